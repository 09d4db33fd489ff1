import type { CompetitionPrizeRow } from '#common/tables/rows'
import { Component, type Label, type Node, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { ItemComp } from '#ui/tiles/items/ItemComp'

/** Better ranks stand higher; the last is for all others. */
const heights = [300, 236, 190, 150] as const
const ranksHeight = 42

/** What some ranks of the tournament win: something that is sent by post, an item, or both. */
export class CompetitionPrizeItem extends Component {
  item!: ItemComp
  /** The picture of what is sent by post. */
  bgImg!: RuntimeImg
  descLabel!: Label
  /** The light behind the prize. */
  prizeNode!: Node

  set data({ Level, RankDesc, EntityPrize, PrizeItem }: CompetitionPrizeRow) {
    if (Level) this.node.need(Sprite).picture = `popup/competition/bg_prize_${Level}`
    const height = heights[Level - 1] ?? heights[3]
    Object.assign(this.node, { height, y: height / 2 })
    this.descLabel.text = RankDesc ?? ''
    this.descLabel.node.y = ranksHeight - height / 2
    Object.assign(this.item, { enableName: true, enableTips: false })
    this.item.node.active = !!PrizeItem
    if (EntityPrize) this.bgImg.load(`competition/prize/${EntityPrize}`)
    if (PrizeItem) this.item.item = { item_id: PrizeItem.Id, count: PrizeItem.Count }
    if (EntityPrize && PrizeItem) return
    const alone = { x: 0, y: Math.trunc((this.node.height + 40) / 2) }
    for (const node of [this.bgImg.node, this.item.node, this.prizeNode]) Object.assign(node, alone)
  }
}
