import type { Node, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CommonTips } from '#ui/tips/CommonTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** A text over any node, such as what a pack holds. */
export class ChestItemTips extends BaseComponent {
  private _data = ''

  init(text: string): void {
    this._data = text
    this.nativeEnableTips = true
    this.toolTip = CommonTips
  }

  override showTips(touch?: Touch): Node | null {
    return TipsMgr.showTip(CommonTips, 'CommonTips', this._data, touch)
  }
}
