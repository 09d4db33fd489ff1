import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { getLadderRankIconPath } from '#ui/describe/paths'

/** Ladders count in hundredths of a star. */
export const starsOf = (score: number) => Math.trunc(score / 100)

/** How high somebody stands on a ladder. Stars are counted from the highest league on. */
export class LeagueCell extends Component {
  ladderRankImg!: Sprite
  rankNameSp!: Sprite
  rankStarIcon!: Node
  rankStarLabel!: Label

  /** 0: he has not played it. */
  set score(score: number) {
    const stars = starsOf(score)
    const row = score ? ModeDataMgr.getLadderScoreByStar(stars) : undefined
    const isHighest = !!row && row.MainRank >= ModeDataMgr.maxMainRank
    this.ladderRankImg.picture = row ? getLadderRankIconPath(row.MainRank) : 'base/userinfo/bg_zanwuduanwei'
    this.rankNameSp.picture = row ? `popup/ladder/rank_${row.Rank}` : ''
    this.rankStarIcon.active = isHighest
    this.rankStarLabel.text = isHighest ? `x${stars}` : ''
  }
}
