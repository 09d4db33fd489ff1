/*
 * Draws one row of the season rewards. data comes first: it sets the height of the row by its
 * group, then ground, medal or words, and the reward tiles to fit. championHero and own are
 * optional extras on top, for the present holder of the place and for the player himself.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { RankingRewardConfRow } from '#common/tables/rows'
import { Component, type Label, type Node, node, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { createItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { ItemComp } from '#ui/tiles/items/ItemComp'

const heights: Record<number, number> = { 1: 124, 2: 98, 3: 98 }
const otherHeight = 72
/**
 * The unscaled side of an item tile; all scales below are measured against it.
 */
const itemSize = 118
/** How large a fighter is painted, and where he stands in a row of that size. */
const fighter = { height: 136, x: 98, y: 72, over: 6 }

/** What a place, or a group of places, earns at the end of the season. */
export class RankRewardItemComp extends Component {
  ground!: Sprite
  light!: Node
  medal!: Sprite
  rankLabel!: Label
  rewards!: Node
  /** Who has the place now. */
  champion!: RuntimeImg
  /** The player himself would get this. */
  userHead!: UserHeadComp

  set data({ ClientRewardIndex: group, RankDesc = '', Reward = [] }: RankingRewardConfRow) {
    const hasMedal = group <= 3
    const height = heights[group] ?? otherHeight
    this.node.height = this.ground.node.height = height
    // Groups from 4 on share the fourth ground.
    this.ground.picture = `base/rank/bg_db_0${Math.min(group, 4)}`
    this.light.active = this.medal.node.active = hasMedal
    this.light.height = height * 1.5
    this.medal.picture = hasMedal ? `base/rank/rank_${group}` : ''
    this.medal.node.width = this.medal.node.height = height * 0.82
    this.rankLabel.text = hasMedal ? '' : RankDesc
    // Leaves a margin above and below the tiles. The first row gives (124 - 22) / 118 = 0.86, a
    // plain one (72 - 14) / 118 = 0.49.
    const scale = (height - (hasMedal ? 22 : 14)) / itemSize
    // Tiles are added to those already there, so a row takes its data once.
    for (const pack of Reward) this.addReward(ItemDataMgr.createItemData(pack), scale)
  }

  private addReward(item: ReturnType<typeof ItemDataMgr.createItemData>, scale: number): void {
    const tile = createItem()
    if (!tile) return
    const view = tile.need(ItemComp)
    view.isPreview = true
    view.enableTips = true
    view.item = item
    tile.scale = scale
    // The tile is only scaled. The slot around it has the size really taken up, 58 in a plain row,
    // which is what the row of rewards has to space by.
    const size = itemSize * scale
    this.rewards.addChild(node('slot', { w: size, h: size }, tile))
  }

  /**
   * Needs the height that data has set. In the first row size is 124 / 136 = 0.91, which puts him
   * about 89 from the right edge. The negative scaleX mirrors him.
   */
  set championHero(heroId: number) {
    const place = this.champion.node
    const height = this.node.height
    const size = height / fighter.height
    this.champion.load(`profile/fighter/${heroId}`)
    place.x = this.node.width / 2 - fighter.x * size
    place.y = fighter.y * size + fighter.over - height / 2
    place.scaleX = -size
    place.scaleY = size
  }

  /**
   * Without an avatar the head is hidden.
   */
  set own(avatar: gamedef.AvatarData | null | undefined) {
    this.userHead.node.active = !!avatar
    this.userHead.avatar = avatar
  }
}
