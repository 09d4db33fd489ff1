/*
 * Shows one place of a player in the unfolded part of a row. init names the list and blanks the
 * place. An entry then comes through updateView, or as a server answer through data, which does
 * both steps.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { word } from '#common/texts/words_ch'
import { Component, type Label, type Node } from '#engine'
import type { LeagueCell } from '#features/ranking/cells/LeagueCell'
import type { RankCell } from '#features/ranking/cells/RankCell'
import type { cmsg, gamedef } from '#schema/messages'

/** Somebody's place on one ladder, or in the game of stones. */
export class LadderRankInfoItemComp extends Component {
  body!: Node
  ladderNameLabel!: Label
  place!: RankCell
  league!: LeagueCell
  rankType = 0
  ladderType = 0

  set width(width: number) {
    this.node.width = width
    // The node is placed by its left edge, so the body moves to the middle of the new width.
    this.body.x = width / 2
  }

  init(rankType: number, ladderType: number): void {
    this.rankType = rankType
    this.ladderType = ladderType
    // Ladder type 0 means the game of stones, which takes its name from the table of modes.
    const name = ladderType ? word(`ladderType_${ladderType}`) : ModeDataMgr.getModeByid(ModeDataMgr.MODE_CAIQUAN)?.Name
    this.ladderNameLabel.text = name ?? ''
    this.updateView(null)
  }

  set data({ ranking_type, ladder_type, data }: cmsg.CRespUserRank) {
    this.init(ranking_type, ladder_type)
    this.updateView(data)
  }

  updateView(entry: gamedef.UserRankData | null): void {
    this.place.rank = entry?.rank ?? 0
    // Stones have no league, and neither has somebody without an entry. He gets rank 0, for which
    // RankCell shows words.
    this.league.node.active = this.ladderType > 0 && entry !== null
    this.league.score = entry?.score ?? 0
  }
}
