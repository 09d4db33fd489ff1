import { Component, type Node, register, type Sprite } from '#engine'
import type { NumLabel } from '#ui/controls/NumLabel'

const medals = 3

/** A place in a ranking: a medal for the first three, digits for all others, words for whoever has none. */
export class RankCell extends Component {
  digits!: NumLabel
  medal!: Sprite
  none!: Node

  set rank(rank: number) {
    const hasMedal = rank > 0 && rank <= medals
    this.medal.node.active = hasMedal
    this.digits.node.active = rank > medals
    this.none.active = rank <= 0
    if (hasMedal) this.medal.picture = `base/rank/rank_${rank}`
    else this.digits.num = rank
  }
}
register('RankCell', RankCell)
