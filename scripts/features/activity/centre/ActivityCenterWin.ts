/*
 * Opens the activity window as a bar of tabs over pages and keeps the red dot on its one tab
 * current. A tab change swaps the page under the window's node. The two card warnings only ask for
 * a redraw, which then reads the state of both cards afresh.
 */
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { getWarningType } from '#ui/describe/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'

const cardsTab = 1

/** Has a tab for each activity without a window of its own: the week and month cards. */
export class ActivityCenterWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = ''
  tabGroup!: TabGroup
  /** In the order of the tabs. */
  pages!: readonly TabPageView[]
  private page: TabPageView | null = null

  /** Tabs count from 1. */
  override show(tab = cardsTab): void {
    super.show()
    // No page is opened here directly: the first one can only come through this listener, so it
    // has to be in place before the tabs are set up below.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    for (const dot of [WarningEvent.actWeekCard, WarningEvent.actMonthCard]) {
      GameCore.onWarning(dot, this.redrawSoon, this)
    }
    const cards = { label: words_ch.activity_tab_1, value: cardsTab, sign: 'kit/hint_calendar', needWarning: true }
    // The default tab 1 goes in as index 0.
    this.tabGroup.init([cards], tab - 1, false)
    this.redraw()
  }

  private onTabChanged(value: number): void {
    // Value 1 picks pages[0]. A value without a page gives null, which hides the old page and
    // opens nothing.
    const page = this.pages[value - 1] ?? null
    if (page === this.page) return
    this.page?.hide()
    this.page = page
    page?.init(this.node)
  }

  protected override redraw(): void {
    const player = UserDataMgr.instance
    const isDue = player.actWeekRewardWarning() || player.actMonthRewardWarning()
    this.tabGroup.setWarningActive(cardsTab, getWarningType(isDue, false))
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/activityCenterWin': Parameters<ActivityCenterWin['show']>
  }
}
