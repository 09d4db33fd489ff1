import type { ItemPair } from '#common/tables'
import { Component, node } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'

const SIDE = 118

/** What a task, a day or a level brings: tiles in the layout on its node. */
export class RewardTiles extends Component {
  /** Of the tiles. */
  size = 0.8
  private shown: readonly ItemPair[] = []
  private tiles: ItemComp[] = []

  show(rewards: readonly ItemPair[], isClaimed = false): void {
    if (!this.holds(rewards)) this.build(rewards)
    for (const tile of this.tiles) if (tile.isRewarded !== isClaimed) tile.isRewarded = isClaimed
  }

  /** Off while a tap on the tiles claims them: phones tell of an item by a tap, too. */
  set enableInfo(on: boolean) {
    for (const tile of this.tiles) tile.enableNativeClickTips = on
  }

  private holds(rewards: readonly ItemPair[]): boolean {
    const { shown } = this
    return (
      rewards.length === shown.length &&
      rewards.every((each, i) => each.Id === shown[i]!.Id && each.Count === shown[i]!.Count)
    )
  }

  private build(rewards: readonly ItemPair[]): void {
    this.node.destroyChildren()
    this.shown = rewards
    this.tiles = rewards.flatMap(({ Id, Count }) => {
      const tile = createItem()?.need(ItemComp)
      if (!tile) return []
      tile.node.scale = this.size
      // A layout goes by sizes, not by scales.
      this.node.addChild(node('slot', { w: SIDE * this.size, h: SIDE * this.size }, tile))
      Object.assign(tile, { seenAt: this.size, enableTips: true, item: { item_id: Id, count: Count > 1 ? Count : 0 } })
      return tile
    })
  }
}
