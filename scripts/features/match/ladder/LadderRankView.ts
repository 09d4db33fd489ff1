import { Component, Label, type Node, register } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { LadderStars } from './LadderStars'
import { type Standing, starsToFill, starsWithin, TOP_RANK } from './ranks'

/** How the player came to the rank that is shown. */
export enum RankChange {
  None,
  Rose,
  Fell,
}

/** The emblem of a league with the stars of the rank below it. */
export class LadderRankView extends Component {
  emblem!: RuntimeSpine
  ladderStars!: LadderStars
  /** One star with a number, in place of the arc. */
  topStar!: Node

  showEmblem(mainRank: number): void {
    const path = `UI/ladder/duanwei/duanwei${mainRank}`
    this.emblem.loadAndPlay(path, 'enter', false, () => this.emblem.loadAndPlay(path, 'loop', true, null, false), false)
  }

  /** After a rise the stars light up from none, after a fall they go out from all. */
  showStars(standing: Standing, change = RankChange.None): void {
    const isTop = standing.rank >= TOP_RANK
    this.topStar.active = isTop
    this.ladderStars.container.active = !isTop
    if (isTop) {
      this.updateStars(standing)
      return
    }
    this.ladderStars.maxCount = starsToFill(standing.rank)
    if (change === RankChange.None) this.ladderStars.count = starsWithin(standing)
    else {
      this.ladderStars.count = change === RankChange.Rose ? 0 : this.ladderStars.maxCount
      this.updateStars(standing)
    }
  }

  /** Stars were won or lost within the rank. */
  updateStars(standing: Standing): void {
    const stars = starsWithin(standing)
    if (standing.rank < TOP_RANK) this.ladderStars.updateCurrentCount(stars)
    else this.topStar.child('count')!.need(Label).text = `x${stars}`
  }
}
register('LadderRankView', LadderRankView)
