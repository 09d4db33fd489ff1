import type { ItemRecord } from '#common/tables/ItemDataMgr'
import { type Node, type Point, tween } from '#engine'
import type { ItemNativeTips } from '#ui/tips/ItemNativeTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** From the middle of a tile to its edge, by its width: some are shown larger. */
const edgeShare = 0.7

/** What phones tell of a tapped item. */
export class ItemInfoWin extends BaseWindow {
  override leadsOn = true
  override hideBanner = true
  override isBlur = true
  item!: ItemNativeTips

  /** The tile lies `at` a place in its parent. */
  override show(item: ItemRecord | null, at?: Point, parent?: Node | null, width = 0): void {
    super.show()
    TipsMgr.hideTip()
    if (!item) return
    this.item.show(item)
    const { node } = this.item
    const { scale } = node
    node.y = (node.height * scale) / 2
    if (at && parent) {
      const edge = (way: number) => parent.toWorld(at.x, at.y + way * width * edgeShare)
      // The window fills the screen, once it has grown in.
      Object.assign(node, TipsMgr.placeOver(node, edge(1), edge(-1)))
    }
    node.scale = 0
    tween(node).to(0.1, { scale }).start()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ItemInfoWin': Parameters<ItemInfoWin['show']>
  }
}
