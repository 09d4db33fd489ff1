/*
 * Draws the player's standing in one of two forms: emblem, stars and dates for a ladder season, or
 * name, head, title and an optional rank for a mode without one. Both forms read the shared choice
 * and note in shown what they drew last, so a refresh can skip animated parts that have not
 * changed. openLadder forgets that note when a ladder is opened, and showSeason then draws the
 * record. Later notices come through onUpdateLadder, which compares them with the rank on show to
 * pick the right animation.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import type { LadderProtectComp } from '#features/match/ladder/LadderProtectComp'
import type { LadderStars } from '#features/match/ladder/LadderStars'
import type { LadderWinStreak } from '#features/match/ladder/LadderWinStreak'
import { RankChange, showEmblem, showStars, updateStars } from '#features/match/ladder/rankView'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { ModeChoice } from './modes/ModeChoice'

/**
 * The members of Mark are bit positions and not masks, hence the shifts in showProtectTips.
 */
const { Mark } = gamedef.GameOver
const ring = 'UI/ladder/ladder_ring/ladder_ring'

/**
 * Gives start and end as two texts, in the order in which {0} and {1} of the season line take
 * them.
 */
const span = ({ StartTime, EndTime }: { StartTime: string; EndTime: string }) =>
  [StartTime, EndTime].map(time => DateUtils.formatDateStringFull2(DateUtils.stringFormatToDate(time)))

/** A window that shows where the player stands: his rank in the season of the chosen ladder, or himself where he climbs none. */
export abstract class StandingWin extends BaseWindow {
  labelScoreName!: Label
  seasonDuration!: Label
  /** The emblem with its stars. */
  rankNode!: Node
  ladderScoreIcon!: RuntimeSpine
  ladderStars!: LadderStars
  topStar!: Node
  ladderProtect!: LadderProtectComp
  ladderWinStreak!: LadderWinStreak
  normalUserHeadComp!: UserHeadComp
  normalUserName!: Label
  titleImg!: Sprite
  normalRankIcon!: Sprite
  normalRankName!: Label
  normalBgSpine!: RuntimeSpine
  /** With whom the player wants to fight, or whose head he wears. */
  god!: RuntimeImg
  protected choice = new ModeChoice()
  /**
   * Kept apart from the record so that a notice can be compared with the rank the player last saw.
   * It is 1 while there is no record.
   */
  private _currentRank = 1
  /** The record or the mode that is on show: what else is redrawn must not cut its animations short. */
  private shown: gamedef.LadderData | ModeChoice | null = null

  protected openLadder(): void {
    const { ladderType, seasonId } = this.choice
    // Without this the next showSeason would skip drawing if it met the same record object again.
    this.shown = null
    this.ladderProtect.init(ladderType)
    this.ladderWinStreak.node.active = false
    this.ladderWinStreak.setLadderStreakData(seasonId, ladderType)
  }

  // The season

  protected showSeason(): void {
    const { season, record } = this.choice
    this._currentRank = record?.rank ?? 1
    if (season) this.seasonDuration.text = StringUtils.Format(`${words_ch.LadderWin}：{0} - {1}`, span(season))
    this.rankNode.active = !!record
    // The comparison is by identity: the same record object leaves emblem and stars alone, so a
    // running animation goes on. A null record is harmless, as updateLadderView returns at once.
    if (record !== this.shown) this.updateLadderView(record)
    this.shown = record
  }

  protected showNextSeason(): void {
    const next = ModeDataMgr.getNextLadderSeason(this.choice.ladderType)
    this.seasonDuration.text = next ? StringUtils.Format(words_ch.nextSeasonDesc, span(next)) : ''
    this.rankNode.active = false
    this.ladderWinStreak.node.active = false
  }

  // The rank

  updateLadderView(record: gamedef.LadderData | null, change = RankChange.None): void {
    // Without a record, or with a rank that has no row in the table, the former picture stays;
    // hiding it is left to rankNode.
    const row = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    if (!record || !row) return
    this.labelScoreName.text = row.Name
    showEmblem(this.ladderScoreIcon, row.MainRank)
    showStars(this, record, change)
    // The limit itself does not suffice: with a limit of 30, a score of 30 locks the box and 31
    // opens it.
    this.ladderProtect.interactable = record.total_score > GameCore.globalData.LadderProtectScore
  }

  /** Shows what the last notice changed, unless it was told of a season that is over. */
  onUpdateLadder(ladderType: number, seasonId: number): void {
    if (ladderType !== this.choice.ladderType) return
    const news = UserDataMgr.ladderData.getNotifiedLadderData(ladderType)
    if (news?.season_id === seasonId) this.showChange(news)
    // Runs after the change has been drawn, and also for a notice of another season, of which
    // nothing is drawn.
    UserDataMgr.ladderData.setLadderData(ladderType)
  }

  /**
   * A new rank redraws name, emblem and stars, while a change within the rank moves the stars
   * alone. With 5 on show, a notice of 4 counts as Fell and one of 6 as Rose.
   */
  private showChange(news: gamedef.LadderData): void {
    if (news.rank !== this._currentRank) {
      const change = this._currentRank > news.rank ? RankChange.Fell : RankChange.Rose
      this._currentRank = news.rank
      this.updateLadderView(news, change)
    } else updateStars(this, news)
    // Keeps a following showSeason from drawing over the animation, provided the choice then holds
    // this very object.
    this.shown = news
    this.ladderWinStreak.setWinStreakData(news.winning_streak)
  }

  /** Tells once what saved a star or the rank in the last game. */
  showProtectTips(): void {
    const player = UserDataMgr.instance
    const mark = player.lastGameResultProtectMark
    if (!mark || !this.choice.record) return
    // Cleared before the message, so a second call finds 0 and stays silent. A call without a
    // record has returned above and leaves the mark for a later one.
    player.lastGameResultProtectMark = 0
    // If both bits are set, the message about the item wins and the other one is dropped.
    if (mark & (1 << Mark.LADDER_SCORE_PROTECT_ITEM)) GameCore.addActionInfo(words_ch.protect_star_use_ok)
    else if (mark & (1 << Mark.LADDER_RANK_PROTECT)) GameCore.addActionInfo(words_ch.protect_use_ok)
  }

  // Without a ladder

  updateNormalUserInfo(): void {
    const { normalBgSpine, choice } = this
    // The choice object itself goes into shown, so the opening animation plays once and passes
    // into the loop, and further refreshes leave it running. showSeason writes to the same field,
    // so coming back from a ladder plays the opening again.
    if (choice !== this.shown) {
      normalBgSpine.loadAndPlay(ring, 'animation', false, () => normalBgSpine.loadAndPlay(ring, 'loop', true), false)
      this.shown = choice
    }
    const user = GameCore.myUserData.baseInfo
    if (!user) return
    this.normalUserName.text = user.nickname
    this.normalUserHeadComp.avatar = user.avatar_data
    // A hero the player has asked for comes first; otherwise the picture follows the head he
    // wears, read from the component after its avatar has been set above.
    const god = UserDataMgr.matchData.wantedHero || ItemDataMgr.getItemEffectId(this.normalUserHeadComp.headId)
    this.god.load(`hero_transparent/${god}`)
    this.titleImg.picture = GameCore.getTitleIcon(user.title_id)?.path ?? ''
    this.titleImg.node.active = this.titleImg.picture !== ''
    this.showNormalRank(choice.mode?.ShowLadderType ?? 0)
  }

  private showNormalRank(ladderType: number): void {
    // Ladder type 0 means that the mode shows no rank. As with a missing record or an unknown
    // rank, icon and name are then both hidden.
    const record = ladderType ? UserDataMgr.ladderData.getLadderDataCurrentSeason(ladderType) : null
    const row = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    this.normalRankIcon.node.active = !!row
    this.normalRankName.node.active = !!row
    if (!row) return
    this.normalRankIcon.picture = GameCore.getRankIcon(row.MainRank)?.path ?? ''
    this.normalRankName.text = row.MainRankName
  }
}
