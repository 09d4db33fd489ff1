import { Button, register, Sprite } from '#engine'
import { MenuEntry } from '#ui/controls/MenuEntry'

/** One button of a menu on phones. */
export class TableMenuItem extends MenuEntry {
  setEnable(isEnabled: boolean): void {
    this.node.need(Button).interactable = isEnabled
    this.node.need(Sprite).grey = !isEnabled
  }
}
register('TableMenuItem', TableMenuItem)
