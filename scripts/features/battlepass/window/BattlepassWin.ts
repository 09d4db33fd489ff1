/*
 * Runs the window of the battle pass: three tab pages, the stage with the great reward, the level
 * bar, and the buttons that buy and claim. show subscribes to the data events, draws once and then
 * sets up the tabs; after that redraw follows the data, while a tick each second renews the
 * remaining time. The fields tab and season hold what is on display, which lets redraw tell a new
 * season from mere new data. Tasks are claimed before levels, since their experience can unlock
 * more.
 */
import { WarningEvent } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, RichText, Sprite } from '#engine'
import { tellFullWeek } from '#features/battlepass/tasks/tellFullWeek'
import { questEvents } from '#features/quest/data/questEvents'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getWarningType } from '#ui/describe/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleBigRewardComp } from './BattleBigRewardComp'

/**
 * These values are also the keys of pages and the values of the tabs, so the layout must number
 * its pages in the same way.
 */
enum Tab {
  REWARD = 1,
  QUEST = 2,
  SHOP = 3,
}

/** The pass of the season: its track of rewards, its shop, and the tasks that bring experience. */
export class BattlepassWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  tabGroup!: TabGroup
  pages!: { readonly [tab: number]: TabPageView }
  /** What rewards and tasks have above and below them. */
  stage!: Node
  bigestReward!: BattleBigRewardComp
  buyAdvanceNode!: Node
  numLabel!: NumLabel
  progressLabel!: RichText
  progress!: Sprite
  /** Of the whole level. */
  progressWidth = 0
  buyLevelBtn!: CommonBtn
  getAllBtn!: CommonBtn
  remainText!: RichText
  /** In place of everything else between two seasons. */
  seasonOver!: Node
  private tab = 0
  private season = 0

  override show(): void {
    super.show()
    this.redrawOn(
      GameCore.NOTIFY_UPDATEBATTLEPASS,
      ...questEvents,
      GameCore.UPDATE_ITEM,
      GameCore.DELETE_ITEM,
      GameCore.NOTIFY_UPDATEHERO,
      GameCore.UPDATE_SHOP_LIMIT_DATA,
      GameCore.UER_COUTER,
    )
    GameCore.on(GameCore.SECOND_TICK, this.updateRemainTime, this)
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tab = (label: string, value: number, glyph: string) => ({
      label,
      value,
      sign: `kit/hint_${glyph}`,
      needWarning: true,
    })
    const tabs = [
      tab(words_ch.battlepass_tab_1, Tab.REWARD, 'present'),
      tab(words_ch.battlepass_tab_3, Tab.SHOP, 'shop'),
      tab(words_ch.battlepass_tab_2, Tab.QUEST, 'tied-scroll'),
    ]
    // On a first opening tab is still 0, so this stores the season without opening a page. It has
    // to run before the tabs are set up, because showPage relies on season once a tab is chosen.
    this.redraw()
    this.tabGroup.init(tabs, 0, false)
    // redraw has set the dots already, but before init gave the strip its tabs, so they are set
    // again.
    this.updateDots()
    const { bpData } = UserDataMgr
    const isLastDay = bpData.currentTimeRemain < daySeconds
    // With less than a day left, a player without the advanced pass is shown its rewards as soon
    // as the window opens.
    if (this.season && isLastDay && !bpData.hasAdvanced) {
      WinMgr.showWin(WinMgr.BPAdvanceRewardWin, WinMgr.None, false)
    }
  }

  private onTabChanged(tab: number): void {
    // Before the first choice tab is 0 and has no page, so nothing is hidden.
    this.pages[this.tab]?.hide()
    this.tab = tab
    this.showPage()
  }

  private showPage(): void {
    const { tab, season } = this
    // The shop page brings scenery of its own, so the stage gives way to it, and it is hidden
    // between seasons as well.
    this.stage.active = season > 0 && tab !== Tab.SHOP
    if (season) this.pages[tab]?.init(this.node)
    else this.pages[tab]?.hide()
    this.updateGetAllBtn()
    // The banner is wanted only on the shop page during a season. The flag is set before
    // changeBanner is called, so that the call meets the new value.
    this.hideBanner = !season || tab !== Tab.SHOP
    this.changeBanner()
  }

  protected override redraw(): void {
    const { bpData } = UserDataMgr
    const season = bpData.currentSeasonData?.SeasonId ?? 0
    this.seasonOver.active = !season
    this.tabGroup.node.active = season > 0
    // A changed season goes through showPage, which initialises the page anew, or hides it when
    // season is 0. The same season only updates the page. Both season and the banner's items must
    // be set before showPage, which uses the one and calls changeBanner for the other.
    if (season !== this.season) {
      this.season = season
      this.banner_itemIds = bpData.currentSeasonData ? [bpData.currentSeasonData.CurrencyItem] : null
      if (this.tab) this.showPage()
    } else this.pages[this.tab]?.updateView()
    this.bigestReward.setData()
    this.buyAdvanceNode.active = !bpData.hasAdvanced
    this.updateExp()
    this.updateBuyLevel()
    this.updateGetAllBtn()
    this.updateRemainTime()
    this.updateDots()
  }

  private updateExp(): void {
    const { bpData } = UserDataMgr
    const { exp, expTotal } = bpData.getExpNextLevel()
    this.numLabel.num = bpData.currentLevel
    this.progressLabel.text = StringUtils.Format(words_ch.bg_week_current_prompt, exp, expTotal)
    // A total of 0 is divided as 1, which avoids a division by zero. With a full width of 406 and
    // 250 of 1000 points, 101.5 is cut to 101.
    this.progress.node.width = Math.floor((this.progressWidth * exp) / Math.max(1, expTotal))
    this.progress.node.active = exp > 0
  }

  private updateRemainTime(): void {
    const left = DateUtils.countdownFormatHour(UserDataMgr.bpData.currentTimeRemain)
    this.remainText.text = this.season ? StringUtils.Format(words_ch.bp_remainTime, left) : ''
  }

  private updateDots(): void {
    this.updateBattlePassPoint()
    this.updateBPTaskRedPoint()
  }

  private updateBattlePassPoint(): void {
    this.tabGroup.setWarningActive(Tab.REWARD, getWarningType(UserDataMgr.bpData.canReward, false))
  }

  private updateBPTaskRedPoint(): void {
    const kinds = [WarningEvent.pbPassSeason, WarningEvent.pbPassWeek]
    const isDue = kinds.some(kind => UserDataMgr.questData.getCompleteQuestCount(kind) > 0)
    this.tabGroup.setWarningActive(Tab.QUEST, getWarningType(isDue, false))
  }

  private updateBuyLevel(): void {
    const { bpData } = UserDataMgr
    this.buyLevelBtn.node.active = !bpData.isMaxLevel(bpData.currentLevel)
  }

  buyLevelClick(): void {
    const { currentLevel, currentSeasonData, maxLevel } = UserDataMgr.bpData
    // The button is hidden at the highest level, yet the level is tested here too. Without a
    // LevelUpShopId the tap does nothing.
    if (currentLevel >= maxLevel) GameCore.addActionInfo(words_ch.battlepass_buylevelPrompt)
    else if (currentSeasonData?.LevelUpShopId) {
      WinMgr.showWin(WinMgr.BPBuyLevelWin, WinMgr.None, currentSeasonData.LevelUpShopId)
    }
  }

  /** The button also takes what lies beside it on the page of the tasks. */
  private get dueTasks(): readonly number[] {
    // On the other tabs the list is empty, so there the button deals with levels alone.
    return this.tab === Tab.QUEST ? UserDataMgr.questData.passCompleteIds : []
  }

  private updateGetAllBtn(): void {
    this.getAllBtn.interactable = UserDataMgr.bpData.canReward || this.dueTasks.length > 0
  }

  getAllClick(): void {
    const { dueTasks } = this
    const { canReward, isWeekFull } = UserDataMgr.bpData
    if (dueTasks.length > 0) {
      WebSocketMgr.instance.ReqQuestsReward(dueTasks)
      tellFullWeek()
    }
    // Levels that are ready are taken at once, and a tap with neither levels nor tasks gets a
    // message. With tasks alone, the levels are tried at the next update of the pass; in a full
    // week the tasks bring no experience, so nothing is waited for.
    if (canReward) this.takeLevels()
    else if (dueTasks.length === 0) GameCore.addActionInfo(words_ch.bp_rewarded_all)
    // Their experience may raise the level.
    else if (!isWeekFull) GameCore.on(GameCore.NOTIFY_UPDATEBATTLEPASS, this.takeLevels, this)
  }

  /** Levels that come later, as those that are bought, wait for another tap. */
  private takeLevels(): void {
    // Unsubscribes first, so a wait answers a single update. When getAllClick calls this directly,
    // it also ends a wait left by an earlier tap.
    GameCore.off(GameCore.NOTIFY_UPDATEBATTLEPASS, this.takeLevels, this)
    const { canReward, currentLevel } = UserDataMgr.bpData
    if (canReward) WebSocketMgr.instance.ReqGetBattlePassReward(currentLevel, cmsg.CReqBattlePassGetReward.GetType.ALL)
  }

  buyAdvanceClick(): void {
    WinMgr.showWin(WinMgr.BPBuyAdvanceWin)
  }

  moreRewardClick(): void {
    WinMgr.showWin(WinMgr.BPAdvanceRewardWin)
  }
}

/**
 * Enters the window's path in the shared map of arguments; the empty tuple says that it opens
 * without any.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battlepass/battlepassWin': []
  }
}
