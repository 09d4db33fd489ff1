/*
 * Shows the tasks, points and chests of one week, picked by a tab. selectWeek() marks the tab and
 * fills the page, while redraw() refreshes tabs and page on quest events and on the next role day
 * without changing the week. Weeks count from 1 and tabs from 0, hence the i + 1 throughout.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, type Node, type RichText, type Sprite } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import { NewbieTabComp } from '#features/quest/newcomer/NewbieTabComp'
import type { ChestTrack } from '#features/quest/pieces/ChestTrack'
import { inClaimOrder } from '#features/quest/pieces/claimState'
import type { Points } from '#features/quest/pieces/Points'
import type { QuestChest } from '#features/quest/pieces/QuestChest'
import type { QuestList } from '#features/quest/pieces/QuestList'
import { onNextRoleDay, roleDay } from '#features/quest/pieces/roleDay'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { chestsOfWeek, daysUntil, tasksOfWeek, trackOfWeek, weekOfDay } from './weekQuests'

/** The first four weeks of a role: tasks bring points, and the points of a week open its chests. */
export class ActKaifuWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  /** Has a tab for each week. */
  tabContainer!: Node
  actTaskCtrl!: QuestList
  /** What the week is for. */
  runtimeIcon!: Sprite
  richText!: RichText
  actSorceNode!: ChestTrack
  lastlyIcon!: QuestChest
  lbScore!: Points
  private tabs: readonly NewbieTabComp[] = []
  /**
   * 0 is no week, so the first selectWeek(1) is not taken for a repeat and does fill the page.
   */
  private week = 0

  override show(): void {
    super.show()
    this.redrawOn(...questEvents)
    onNextRoleDay(() => this.redraw(), this)
    // The children's order gives the weeks, and each child must carry a NewbieTabComp.
    this.tabs = this.tabContainer.children.map(tab => tab.need(NewbieTabComp))
    this.tabs.forEach((tab, i) => {
      tab.node.on('click', () => this.selectWeek(i + 1))
    })
    this.updateTabs()
    this.selectWeek(1)
  }

  selectWeek(week: number): void {
    if (week === this.week) return
    this.week = week
    this.tabs.forEach((tab, i) => (tab.selected = i + 1 === week))
    this.updateView(true)
  }

  protected override redraw(): void {
    this.updateTabs()
    this.updateView()
  }

  private updateTabs(): void {
    const today = roleDay()
    const open = weekOfDay(today)
    this.tabs.forEach((tab, i) => {
      // Holds the number of a week, not of a day.
      const day = i + 1
      // On role day 5, week 2 is 7 - 5 = 2 days away and the text gives the number; on day 6 one
      // day is left and it says tomorrow. On day 7 weekOfDay() reaches 2 and the lock goes.
      const left = daysUntil(day, today)
      const opens = left > 1 ? StringUtils.Format(words_ch.kaifu_opens, left) : words_ch.kaifu_opens_tomorrow
      const isLock = day > open
      tab.data = { name: word(`kaifu_week${day}`) ?? '', day, hasIcon: true, isLock, opens: isLock ? opens : '' }
      tab.node.need(Button).interactable = !isLock
      // Asked by score track, which is one above the week: week 1 asks for track 2.
      tab.redPoint = UserDataMgr.questData.hasKaifuCompleteIds(trackOfWeek(day))
    })
  }

  /**
   * Only selectWeek() sets isNew. A redraw of the same week hands its order to follow() instead of
   * show().
   */
  updateView(isNew = false): void {
    const { week } = this
    this.runtimeIcon.picture = `newbie/day${week}`
    this.richText.text = words_ch.kaifu_reward_decs + (word(`kaifu_reward_decs${week}`) ?? '')
    const order = inClaimOrder(tasksOfWeek(week))
    if (isNew) this.actTaskCtrl.show(order, true)
    else this.actTaskCtrl.follow(order)
    const chests = chestsOfWeek(week)
    this.actSorceNode.show(chests)
    this.lastlyIcon.show(chests.at(-1) ?? 0)
    // Comes after the track's show(), because the points are read from the track.
    this.lbScore.show(this.actSorceNode.points)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/actKaifuActiveWin': []
  }
}
