import type { ItemPair } from '#common/tables/rows'
import { Component, node, type Touch } from '#engine'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { isCard, openCardOf } from './openCardOf'

const tileSize = 118

/** What a task, a day or a level brings: tiles in the layout on its node. */
export class RewardTiles extends Component {
  /** Of the tiles. */
  size = 0.8
  /**
   * Gods and cards show themselves at a touch, in place of what their item says. With 'keep' they also take the touch while
   * they do not.
   */
  cards: 'tell' | 'open' | 'keep' = 'tell'
  private isInfoOn = true
  private shown: readonly ItemPair[] = []
  private tiles: ItemComp[] = []

  show(rewards: readonly ItemPair[], isClaimed = false): void {
    if (!this.holds(rewards)) this.build(rewards)
    for (const tile of this.tiles) if (tile.isRewarded !== isClaimed) tile.isRewarded = isClaimed
  }

  /** Off while a tap on the tiles claims them: phones tell of an item by a tap, too. */
  set enableInfo(on: boolean) {
    this.isInfoOn = on
    for (const tile of this.tiles) tile.enableNativeClickTips = on && !this.opens(tile.itemId)
  }

  private opens(itemId: number): boolean {
    return this.cards !== 'tell' && isCard(itemId)
  }

  private touchCard(tile: ItemComp, touch: Touch): void {
    if (!this.isInfoOn && this.cards !== 'keep') return
    touch.stop()
    if (this.isInfoOn && touch.type === 'touch-end') openCardOf(tile.node, tile.itemId)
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
      this.node.addChild(node('slot', { w: tileSize * this.size, h: tileSize * this.size }, tile))
      const opens = this.opens(Id)
      const item = { item_id: Id, count: Count > 1 ? Count : 0 }
      Object.assign(tile, {
        seenAt: this.size,
        enableTips: !opens || this.cards === 'open',
        enableNativeClickTips: !opens,
        item,
      })
      if (opens)
        for (const phase of ['touch-start', 'touch-end']) tile.node.on(phase, touch => this.touchCard(tile, touch))
      return tile
    })
  }
}
