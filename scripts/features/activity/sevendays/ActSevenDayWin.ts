/*
 * Holds two pages under a tab bar and keeps one of them open at a time. Opening subscribes to the
 * events that call for a redraw, then sets up the tabs; a tab change hides the old page and
 * initialises the new one. A redraw goes to the open page alone, while the warning dots are
 * refreshed for both tabs.
 */
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import { onNextRoleDay } from '#features/quest/pieces/roleDay'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { getWarningType } from '#ui/describe/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'

/**
 * The values count from 1 and stand for places in `pages`, so value 2 belongs to pages[1].
 */
enum Tab {
  LOGINREWARD = 1,
  SEVENQUEST = 2,
}

/** A new player's first week: a gift for every login, and tasks for every day. */
export class ActSevenDayWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  tabGroup!: TabGroup
  lb_title!: Label
  /** In the order of the tabs. */
  pages!: readonly TabPageView[]
  private page: TabPageView | null = null

  /** Tabs count from 1. */
  override show(tab: number = Tab.LOGINREWARD): void {
    super.show()
    this.redrawOn(...questEvents, GameCore.NOTIFY_UPDATEHERO, GameCore.NOTIFY_UPDATEBUILDCARD)
    GameCore.onWarning(WarningEvent.sevenDay, this.redrawSoon, this)
    onNextRoleDay(() => this.redraw(), this)
    // Attached before the group is initialised, because `page` is set only in onTabChanged and a
    // change reported during init must find its listener.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = [
      { label: words_ch.act_seven_tab1, value: Tab.LOGINREWARD, sign: 'kit/hint_present', needWarning: true },
      { label: words_ch.act_seven_tab2, value: Tab.SEVENQUEST, sign: 'kit/hint_tied-scroll', needWarning: true },
    ]
    // The group takes an index from 0 here, so SEVENQUEST, which is 2, is passed as 1.
    this.tabGroup.init(tabs, tab - 1, false)
    this.updateDots()
  }

  /**
   * The old page is hidden before the new one is initialised. A value with no page leaves `page`
   * null, and redraws then touch only the dots.
   */
  private onTabChanged(value: number): void {
    this.lb_title.text = this.tabGroup.selectedLabel
    this.page?.hide()
    this.page = this.pages[value - 1] ?? null
    this.page?.init(this.node)
  }

  protected override redraw(): void {
    this.page?.updateView()
    this.updateDots()
  }

  private updateDots(): void {
    const { isSevenLoginRed, isSevenDailyDayRed } = UserDataMgr.activityData
    this.tabGroup.setWarningActive(Tab.LOGINREWARD, getWarningType(isSevenLoginRed, false))
    this.tabGroup.setWarningActive(Tab.SEVENQUEST, getWarningType(isSevenDailyDayRed, false))
  }
}

/**
 * The arguments are taken from show itself, so a change to its parameters reaches this type too.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/actSevenDayWin': Parameters<ActSevenDayWin['show']>
  }
}
