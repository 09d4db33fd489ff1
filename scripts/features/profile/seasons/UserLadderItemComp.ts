/*
 * Shows one season as a card. Assigning ladderInfo does all the work: it looks up rank and season
 * in the tables and fills pictures and texts. UserLadderView uses it for the cards of the list and
 * for the large one, and reads ladderInfo back to know which season a card stands for.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { DateUtils } from '#common/time/DateUtils'
import { Component, type Label, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { getRateStr } from '#ui/describe/values'

/** A season of somebody's ladder. */
export class UserLadderItemComp extends Component {
  ground!: Sprite
  seasonName!: Label
  dates!: Label
  wings!: Sprite
  shield!: Sprite
  rank!: Label
  games!: Label
  rate!: Label
  best!: Label
  private data: gamedef.LadderData | null = null

  get ladderInfo(): gamedef.LadderData | null {
    return this.data
  }
  /**
   * Null only forgets the season; pictures and texts stay as they were.
   */
  set ladderInfo(ladder: gamedef.LadderData | null) {
    this.data = ladder
    if (!ladder) return
    const { ladder_type, season_id, total_count, win_count, max_score } = ladder
    // Rank and season may be absent from the tables; their texts and pictures are then left empty,
    // while the counts are still shown.
    const row = ModeDataMgr.getLadderScoreByRank(ladder.rank)
    const season = ModeDataMgr.getLadderSeasonById(ladder_type, season_id)
    const date = (text = '') => DateUtils.formatDateStringYMD(DateUtils.stringFormatToDate(text))
    this.ground.picture = `season/card_${season_id}`
    this.seasonName.text = season?.Name ?? ''
    this.dates.text = season ? `${date(season.StartTime)}-${date(season.EndTime)}` : ''
    this.wings.picture = row ? `ladder/wings_${row.MainRank}` : ''
    this.shield.picture = row ? `ladder/shield_${row.MainRank}` : ''
    this.rank.text = row?.Name ?? ''
    this.games.text = String(total_count)
    this.rate.text = getRateStr(win_count, total_count)
    this.best.text = String(max_score)
  }
}
