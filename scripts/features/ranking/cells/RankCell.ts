import { Component, type Node, type Sprite } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'

const medals = 3

/** A place in a ranking: a medal for the first three, digits for all others, words for whoever has none. */
export class RankCell extends Component {
  rankLabel!: NumLabel
  topRankSp!: Sprite
  rankNumNode!: Node
  /** Behind the digits, on ladders. */
  rankNumBg: Node | null = null

  set rank(rank: number) {
    const hasMedal = rank > 0 && rank <= medals
    this.topRankSp.node.active = hasMedal
    this.rankLabel.node.active = rank > medals
    this.rankNumNode.active = rank <= 0
    if (this.rankNumBg) this.rankNumBg.active = rank > medals
    if (hasMedal) this.topRankSp.picture = `base/rank/rank_${rank}`
    else this.rankLabel.num = rank
  }
}
