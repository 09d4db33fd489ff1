import { MenuEntry } from '#ui/controls/choices/MenuEntry'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** One entry of a menu that opens at the mouse. */
export class MouseItemPC extends MenuEntry {
  override onClickItem(): void {
    if (this.callback) TipsMgr.hideTip()
    super.onClickItem()
  }

  override onDestroy(): void {
    this.callback = null
    this.thisArg = null
    this.param = []
  }
}
