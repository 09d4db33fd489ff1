import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import type { LadderProtectComp } from '#features/match/ladder/LadderProtectComp'
import type { LadderWinStreak } from '#features/match/ladder/LadderWinStreak'
import { RankChange, type RankStars, showEmblem, showStars, updateStars } from '#features/match/ladder/rankView'
import type { gamedef } from '#schema/messages'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { ModeChoice } from './modes/ModeChoice'

/** Where the rank is drawn. */
interface Places extends RankStars {
  readonly labelScoreName: Label
  readonly seasonDuration: Label
  /** The emblem with its stars. */
  readonly rankNode: Node
  readonly ladderScoreIcon: RuntimeSpine
  readonly ladderProtect: LadderProtectComp
  readonly ladderWinStreak: LadderWinStreak
}

const span = ({ StartTime, EndTime }: { StartTime: string; EndTime: string }) =>
  [StartTime, EndTime].map(time => DateUtils.formatDateStringFull2(DateUtils.stringFormatToDate(time)))

/** The player's rank in the season of a ladder, and what protects it. */
export class SeasonRank {
  /** The record that is on show: what else is redrawn must not cut its animations short. */
  private shown: gamedef.LadderData | null = null

  constructor(private readonly places: Places) {}

  open({ ladderType, seasonId }: ModeChoice): void {
    const { ladderProtect, ladderWinStreak } = this.places
    this.shown = null
    ladderProtect.init(ladderType)
    ladderWinStreak.node.active = false
    ladderWinStreak.setLadderStreakData(seasonId, ladderType)
  }

  /** Whether the record has to be drawn: it is another one than before. */
  enter({ season, record }: ModeChoice): boolean {
    const { seasonDuration, rankNode } = this.places
    if (season) seasonDuration.text = StringUtils.Format(`${words_ch.LadderWin}：{0} - {1}`, span(season))
    rankNode.active = !!record
    const isOther = record !== this.shown
    this.shown = record
    return isOther
  }

  /** Between two seasons nobody has a rank. */
  await({ ladderType }: ModeChoice): void {
    const { seasonDuration, rankNode, ladderWinStreak } = this.places
    const next = ModeDataMgr.getNextLadderSeason(ladderType)
    seasonDuration.text = next ? StringUtils.Format(words_ch.nextSeasonDesc, span(next)) : ''
    rankNode.active = false
    ladderWinStreak.node.active = false
  }

  draw(record: gamedef.LadderData, change = RankChange.None): void {
    const row = ModeDataMgr.getLadderScoreByRank(record.rank)
    if (!row) return
    const { labelScoreName, ladderScoreIcon, ladderProtect } = this.places
    labelScoreName.text = row.Name
    showEmblem(ladderScoreIcon, row.MainRank)
    showStars(this.places, record, change)
    ladderProtect.interactable = record.total_score > GameCore.globalData.LadderProtectScore
  }

  /** What the last game has changed is seen to change. */
  move(former: number, record: gamedef.LadderData): void {
    if (record.rank === former) updateStars(this.places, record)
    else this.draw(record, former > record.rank ? RankChange.Fell : RankChange.Rose)
    this.shown = record
    this.places.ladderWinStreak.setWinStreakData(record.winning_streak)
  }

  /** Sets the box that protects the rank, and answers what the player is to know of it. */
  protect(record: gamedef.LadderData): string | null {
    const row = ModeDataMgr.getLadderScoreByStar(record.star)
    if (!row) return null
    const { ladderProtect: box } = this.places
    box.updateItem()
    const isOn = UserDataMgr.ladderData.isUseProtect(record.ladder_type) ?? false
    box.updateBtnProtect(isOn)
    const safeScore = GameCore.globalData.LadderProtectScore
    const isSafe = row.Protection ? record.star <= row.TotalStar : record.total_score <= safeScore
    box.interactable = !isSafe
    const { ladderscore_protecting, ladderscore_protecting_item, ladderscore_protecting_item_prompt } = words_ch
    if (isSafe) return row.Protection ? ladderscore_protecting : ladderscore_protecting_item_prompt
    return isOn && box.count > 0 ? StringUtils.Format(ladderscore_protecting_item, box.count) : ''
  }
}
