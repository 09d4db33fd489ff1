/*
 * Shows the player's rank in a season above two tabs, the daily quests and the rewards for ranks.
 * `show` stores ladder type and season, draws the standing and starts the tabs; `onTabChanged`
 * then builds a page on its first visit and later only switches it on or off. Warning events keep
 * the marks on the tabs current. On a ladder update `redraw` picks up the present season and
 * throws away the page that was tied to the old one.
 */
import { WarningEvent, WarningType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite, Touch } from '#engine'
import type { LadderStars } from '#features/match/ladder/LadderStars'
import { RankChange, showEmblem, showStars } from '#features/match/ladder/rankView'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { LadderRankRewardView } from './LadderRankRewardView'
import { LadderTaskView } from './LadderTaskView'

enum Tab {
  TASK = 1,
  Reward = 2,
}

/**
 * Cuts a table's time text down to its date for the line with the season's span.
 */
const day = (time: string) => DateUtils.formatDateStringYMD(DateUtils.stringFormatToDate(time))

/** Where the player stands in the season, and what he gets for it: every day, and for each rank. */
export class LadderTaskWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_task'
  tabGroup!: TabGroup
  content!: Node
  /** The emblem with its stars. */
  rankNode!: Node
  rankIcon!: RuntimeSpine
  ladderStars!: LadderStars
  topStar!: Node
  ranklv!: Sprite
  seasonDuration!: Label
  private ladderType = 0
  private seasonId = 0
  /**
   * Null until the tab is first opened; `onTabChanged` takes null as the sign to build the page.
   */
  private taskView: LadderTaskView | null = null
  private rankRewardView: LadderRankRewardView | null = null

  override show(ladderType: number = gameconf.LadderType.LT1V1, seasonId = 0, showsRanks = false): void {
    super.show()
    this.ladderType = ladderType
    this.seasonId = seasonId
    this.showStanding()
    // The listener is in place before `init` below, so a tab chosen during `init` is not missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = [
      { label: words_ch.hero_task_tab_1, value: Tab.TASK, needWarning: true },
      { label: words_ch.hero_task_tab_2, value: Tab.Reward, needWarning: true },
    ]
    // The second argument is a position in `tabs`, counted from 0, and not a value of `Tab`, which
    // starts at 1.
    this.tabGroup.init(tabs, showsRanks ? 1 : 0)
    this.updateWarning()
    GameCore.onWarning(WarningEvent.ladderTask, this.updateWarning, this)
    GameCore.onWarning(WarningEvent.ladderReward, this.updateWarning, this)
    this.redrawOn(GameCore.NOTIFY_UPDATE_LADDER)
  }

  /** The season may have ended, or a reward was paid whose answer was lost with the line. */
  protected override redraw(): void {
    // If no current season is known, the one already shown is kept.
    this.seasonId = UserDataMgr.ladderData.getLadderDataCurrentSeason(this.ladderType)?.season_id ?? this.seasonId
    this.showStanding()
    // Quests depend on the ladder type alone, so this page survives a change of season and only
    // updates.
    this.taskView?.updateView()
    // This page got its season in `init`, so it is destroyed rather than updated. The field must
    // be null before `onTabChanged` runs, or no new page would be built. With the quest tab open,
    // it is built at the next visit.
    this.rankRewardView?.node.destroy()
    this.rankRewardView = null
    this.onTabChanged(this.tabGroup.selectedValue)
    this.updateWarning()
  }

  private showStanding(): void {
    const season = ModeDataMgr.getLadderSeasonById(this.ladderType, this.seasonId)
    const record = UserDataMgr.ladderData.getLadderData(this.seasonId, this.ladderType)
    const rank = record && ModeDataMgr.getLadderScoreByRank(record.rank)
    // Without a record, or with a rank missing from the table, emblem and stars are hidden, while
    // the season's dates still appear.
    this.rankNode.active = !!rank
    this.seasonDuration.text = season ? `${words_ch.LadderWin}：${day(season.StartTime)} - ${day(season.EndTime)}` : ''
    if (!record || !rank) return
    this.ranklv.picture = `popup/ladder/rank_${rank.Rank}`
    showEmblem(this.rankIcon, rank.MainRank)
    // `Rose` is passed for its effect, not because the rank changed: below the top the stars light
    // up from none at each opening and redraw.
    showStars(this, record, RankChange.Rose)
  }

  private updateWarning(): void {
    // The same pairs give the tab to mark and the kind of warning to ask for, and the answer is
    // limited to this ladder type.
    const player = UserDataMgr.instance
    const tabs = [
      [Tab.TASK, WarningEvent.ladderTask],
      [Tab.Reward, WarningEvent.ladderReward],
    ] as const
    for (const [tab, kind] of tabs) {
      const isDue = player.userDataNeedwarning(kind, this.ladderType)
      this.tabGroup.setWarningActive(tab, isDue ? WarningType.Warning : WarningType.None)
    }
  }

  private onTabChanged(tab: number): void {
    const refreshItem = GameCore.globalData.LadderHeroDailyQuestRefreshItem.Id
    // The item that pays for new quests is shown in the banner only beside the quests.
    this.banner_itemIds = tab === Tab.TASK ? [refreshItem] : null
    this.changeBanner()
    if (tab === Tab.TASK && !this.taskView) {
      // If the page cannot be created the field stays null, so the next visit to the tab tries
      // again.
      this.taskView = this.page('ladderTaskRewardView')?.need(LadderTaskView) ?? null
      this.taskView?.init(this.ladderType)
    }
    if (tab === Tab.Reward && !this.rankRewardView) {
      this.rankRewardView = this.page('ladderRankRewardView')?.need(LadderRankRewardView) ?? null
      this.rankRewardView?.init(this.ladderType, this.seasonId)
    }
    // Runs after the building above, so a new page also gets its visibility here, and the page of
    // the other tab is hidden if it exists.
    if (this.taskView) this.taskView.node.active = tab === Tab.TASK
    if (this.rankRewardView) this.rankRewardView.node.active = tab === Tab.Reward
  }

  /**
   * Creates a page and puts it into the content; a prefab that yields nothing is passed on as it
   * is.
   */
  private page(name: string): Node | null {
    const page = createPrefabNode(`prefabs/win/ladder/${name}`)
    return page && this.content.addChild(page)
  }

  override onClose(touch?: Touch): void {
    // Claims may have changed what is due, so listeners to the ladder's total warning are told on
    // closing, before the window goes.
    GameCore.emitWarning(WarningEvent.ladderTotal, this.ladderType)
    super.onClose(touch)
  }
}

/**
 * Ties the window's key to the parameters of `show`, so callers that open it by key have their
 * arguments checked.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/ladderTaskWin': Parameters<LadderTaskWin['show']>
  }
}
