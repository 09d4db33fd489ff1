import type { Label, Node } from '#engine'
import type { LeagueCell } from '#features/ranking/cells/LeagueCell'
import type { gamedef } from '#schema/messages'
import type { MoreRanks } from './MoreRanks'
import { RankRow } from './RankRow'

const unplaced = 'base/userinfo/bg_zanwupaiwei'

/** A player on a ladder. */
export class RankItemComp extends RankRow {
  league!: LeagueCell
  more!: MoreRanks
  moreBtn!: Node
  /** Whom the player has to overtake next; only in his own row. */
  goal!: Label

  set rankData(entry: gamedef.UserRankData) {
    this.fill(entry)
    this.league.score = entry.score
    this.more.userId = entry.user_id
  }

  showOwn(entry: gamedef.UserRankData | null, goal: string): void {
    this.fill(entry, true)
    this.league.score = entry?.score ?? 0
    if (!entry) this.league.ladderRankImg.picture = unplaced
    this.moreBtn.active = false
    this.goal.text = goal
  }
}
