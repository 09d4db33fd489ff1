import { CommonBtn } from '#ui/controls/CommonBtn'
import { MenuEntry } from '#ui/controls/MenuEntry'

/** One button of a menu on phones. */
export class TableMenuItem extends MenuEntry {
  setEnable(isEnabled: boolean): void {
    this.node.need(CommonBtn).interactable = isEnabled
  }
}
