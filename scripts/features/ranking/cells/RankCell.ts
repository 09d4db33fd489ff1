import { Component, type Node, type Sprite } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'

const medalPlaces = 3

/** A place in a ranking: a medal for the first three, digits for all others, words for whoever has none. */
export class RankCell extends Component {
  rankLabel!: NumLabel
  topRankSp!: Sprite
  rankNumNode!: Node
  /** Behind the digits, on ladders. */
  rankNumBg: Node | null = null

  set rank(rank: number) {
    const hasMedal = rank > 0 && rank <= medalPlaces
    this.topRankSp.node.active = hasMedal
    this.rankLabel.node.active = rank > medalPlaces
    this.rankNumNode.active = rank <= 0
    if (this.rankNumBg) this.rankNumBg.active = rank > medalPlaces
    if (hasMedal) this.topRankSp.picture = `base/rank/rank_${rank}`
    else this.rankLabel.num = rank
  }
}
