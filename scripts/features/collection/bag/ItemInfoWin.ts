import type { ItemRecord } from '#common/tables/ItemDataMgr'
import { type Node, type Point, tween } from '#engine'
import type { ItemNativeTips } from '#ui/tips/ItemNativeTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** What phones tell of a tapped item. */
export class ItemInfoWin extends BaseWindow {
  override leadsOn = true
  override hideBanner = true
  override isBlur = true
  item!: ItemNativeTips

  override show(item: ItemRecord | null): void {
    super.show()
    TipsMgr.hideTip()
    if (!item) return
    this.item.show(item)
    const { node } = this.item
    node.y = node.height / 2
    const { scale } = node
    node.scale = 0
    tween(node).to(0.1, { scale }).start()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ItemInfoWin': [item: ItemRecord | null, at?: Point, parent?: Node | null, width?: number]
  }
}
