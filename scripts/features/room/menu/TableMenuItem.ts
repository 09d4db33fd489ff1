import { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { MenuEntry } from '#ui/controls/choices/MenuEntry'

/** One button of a menu on phones. */
export class TableMenuItem extends MenuEntry {
  setEnable(isEnabled: boolean): void {
    this.node.need(CommonBtn).interactable = isEnabled
  }
}
