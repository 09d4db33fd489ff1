/*
 * Shows the season, rank, winning streak and protection of the ladder that the player has
 * selected. open() prepares the protection and the streak for a ladder, then either the current or
 * the next season is shown. Later notices are compared with the rank last shown, which
 * showSeason() sets, so it has to run before onUpdateLadder(). The texts about protection are
 * returned to the caller or told as a short message.
 */
import { DateUtils } from '#common/DateUtils'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, register } from '#engine'
import { gamedef } from '#schema/messages'
import type { LadderProtectComp } from '../ladder/LadderProtectComp'
import { type LadderRankView, RankChange } from '../ladder/LadderRankView'
import type { LadderWinStreak } from '../ladder/LadderWinStreak'
import type { ModeChoice } from './ModeChoice'

const { Mark } = gamedef.GameOver

/**
 * Gives start and end as a pair, which fills {0} and {1} of the season texts.
 */
const span = ({ StartTime, EndTime }: { StartTime: string; EndTime: string }) =>
  [StartTime, EndTime].map(time => DateUtils.formatDateStringFull2(DateUtils.stringFormatToDate(time)))

/** The player's rank in the season of the selected ladder, and what protects it. */
export class LadderPanel extends Component {
  labelScoreName!: Label
  seasonDuration!: Label
  rankView!: LadderRankView
  ladderProtect!: LadderProtectComp
  ladderWinStreak!: LadderWinStreak
  /**
   * The rank on show; the next notice is measured against it to tell a rise from a fall.
   */
  private currentRank = 1

  open({ ladderType, seasonId }: ModeChoice): void {
    this.ladderProtect.init(ladderType)
    this.ladderWinStreak.node.active = false
    this.ladderWinStreak.setLadderStreakData(seasonId, ladderType)
  }

  // The season

  showSeason({ season, record }: ModeChoice): void {
    this.currentRank = record?.rank ?? 1
    if (season) this.seasonDuration.text = StringUtils.Format(`${words_ch.LadderWin}：{0} - {1}`, span(season))
    this.rankView.node.active = !!record
    this.updateLadderView(record)
  }

  showNextSeason({ ladderType }: ModeChoice): void {
    const next = ModeDataMgr.getNextLadderSeason(ladderType)
    // If no further season is known, the dates of the former one are emptied too.
    this.seasonDuration.text = next ? StringUtils.Format(words_ch.nextSeasonDesc, span(next)) : ''
    this.rankView.node.active = false
  }

  // The rank

  private updateLadderView(record: gamedef.LadderData | null, change = RankChange.None): void {
    const row = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    if (!record || !row) return
    this.labelScoreName.text = row.Name
    this.rankView.showEmblem(row.MainRank)
    this.rankView.showStars(record, change)
    // Strictly above: a score equal to LadderProtectScore keeps the box off.
    this.ladderProtect.interactable = record.total_score > (GameCore.globalData.LadderProtectScore ?? 0)
    // Reached only when a rank was drawn; without a record or a row for its rank, oldLadder stays.
    GameCore.oldLadder = null
  }

  /** Shows what the last notice changed, unless it was told of a season that is over. */
  onUpdateLadder({ ladderType, seasonId }: ModeChoice): void {
    const news = UserDataMgr.ladderData.getNotifiedLadderData(ladderType)
    if (news?.season_id === seasonId) this.showChange(news)
    // Called in either case, also when the news belongs to another season and nothing of it was
    // shown.
    UserDataMgr.ladderData.setLadderData(ladderType)
  }

  private showChange(news: gamedef.LadderData): void {
    // From 9 to 10 is a rise, from 10 to 9 a fall; with the same rank only the stars are updated.
    if (news.rank !== this.currentRank) {
      const change = this.currentRank > news.rank ? RankChange.Fell : RankChange.Rose
      this.currentRank = news.rank
      this.updateLadderView(news, change)
    } else this.rankView.updateStars(news)
    this.ladderWinStreak.setWinStreakData(news.winning_streak)
  }

  // Its protection

  /** Sets the box, and answers what the player is to know of it. */
  updateLadderProtectView(record: gamedef.LadderData): string {
    const row = ModeDataMgr.getLadderScoreByStar(record.star)
    if (!row) return ''
    const box = this.ladderProtect
    box.updateItem()
    const isOn = UserDataMgr.ladderData.isUseProtect(record.ladder_type) ?? false
    box.updateBtnProtect(isOn)
    const usesCards = StringUtils.Format(words_ch.ladderscore_protecting_item, box.count)
    // In a row with Protection the stars decide. If TotalStar is 67, then 67 stars keep the rank
    // by themselves and the box is off; 68 stars switch it on, and the line counts the cards if
    // protection is on.
    if (row.Protection) {
      box.interactable = record.star > row.TotalStar
      if (record.star === row.TotalStar) return words_ch.ladderscore_protecting
      return isOn && box.count > 0 ? usesCards : ''
    }
    box.interactable = record.total_score > (GameCore.globalData.LadderProtectScore ?? 0)
    if (record.total_score <= (GameCore.globalData.LadderProtectScore ?? 0)) {
      return words_ch.ladderscore_protecting_item_prompt
    }
    return isOn ? usesCards : ''
  }

  /** Tells once what saved a star or the rank in the last game. */
  showProtectTips({ record }: ModeChoice): void {
    const player = UserDataMgr.instance
    const mark = player.lastGameResultProtectMark
    if (!mark || !record) return
    // Emptied before the message, so a second call says nothing. Without a record the mark is kept
    // for a later call.
    player.lastGameResultProtectMark = 0
    // The marks are bit positions. If both bits are set, only the message of the item is told.
    if (mark & (1 << Mark.LADDER_SCORE_PROTECT_ITEM)) GameCore.addActionInfo(words_ch.protect_star_use_ok)
    else if (mark & (1 << Mark.LADDER_RANK_PROTECT)) GameCore.addActionInfo(words_ch.protect_use_ok)
  }
}
register('LadderPanel', LadderPanel)
