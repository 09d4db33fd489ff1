/*
 * Runs the quest window with its three tabs, of which one page is live at a time. `show`
 * subscribes to the game events, fills the tab bar and passes the wanted page as an index;
 * `onTabChanged` then swaps `page`, on which later redraws depend. Events take one of two paths:
 * the daily page gets targeted updates at once, while the others are redrawn through `redrawSoon`
 * and `redraw`. Both paths end in `updateDots`, so the warning marks on the tabs follow the data
 * even for pages that are not open.
 */
import { words_ch } from '#common/texts/words_ch'
import type { AnyEvent, ArgsOf } from '#core/events/GameEvents'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { getWarningType } from '#ui/describe/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'
import type { DailyContent } from './DailyContent'
import type { ExclusiveView } from './ExclusiveView'

interface QuestTab {
  value: number
  label: string
  glyph: string
  /** Whether something can be claimed there. */
  isDue(): boolean
}

/**
 * These two tabs have no quest type and use numbers of their own. They must differ from `QTDaily`
 * and from each other, since `onTabChanged` finds the page by value alone.
 */
enum Tab {
  LEVELSHOP = 1000,
  EXCLIUVIEW = 1001,
}

/** By the names of their pages. */
const tabs = {
  dailyContent: {
    value: gameconf.QuestType.QTDaily,
    label: words_ch.quest_name_1,
    glyph: 'sun',
    isDue: () => UserDataMgr.questData.dailyCompleteIds.length > 0,
  },
  actLevelView: {
    value: Tab.LEVELSHOP,
    label: words_ch.act_seven_tab3,
    glyph: 'present',
    isDue: () => UserDataMgr.activityData.isLevelGiftRed,
  },
  exclusiveView: {
    value: Tab.EXCLIUVIEW,
    label: words_ch.act_seven_tab4,
    glyph: 'poker-hand',
    isDue: () => UserDataMgr.heroData.exclusiveCompleteQuestIds.size > 0,
  },
} satisfies Record<string, QuestTab>

type PageName = keyof typeof tabs
/**
 * Key order is tab order. `show` turns a page name into its index here, so `exclusiveView` opens
 * the tab at index 2.
 */
const names = Object.keys(tabs) as PageName[]

/** What there is to do every day, the gifts of the player's levels, and the cards that gods give for deeds. */
export class QuestWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_task'
  tabGroup!: TabGroup
  dailyContent!: DailyContent
  actLevelView!: TabPageView
  exclusiveView!: ExclusiveView
  private page: TabPageView | null = null

  override show(page: PageName = 'dailyContent'): void {
    super.show()
    this.redrawOn()
    const { dailyContent: day } = this
    this.tellDay(GameCore.NOTIFY_QUEST, ids => day.onNotifyQuest(ids))
    this.tellDay(GameCore.NOTIFY_QUESTDATA, id => day.onNotifyQuestData(id))
    this.tellDay(GameCore.UPDATE_REWARDED_QUEST, id => day.onUpdateRewarded(id))
    this.tellDay(GameCore.REWARDED_COUNT_CHANGED, id => day.onNotifyQuestData(id))
    const { UPDATE_SHOP_LIMIT_DATA, NOTIFY_UPDATEBUILDCARD, NOTIFY_UPDATE_EXP } = GameCore
    // These events name no task, so an open daily page just gets its dots refreshed.
    for (const event of [UPDATE_SHOP_LIMIT_DATA, NOTIFY_UPDATEBUILDCARD, NOTIFY_UPDATE_EXP]) this.tellDay(event)
    // The handler is in place before `init`, so a tab change raised there already reaches it.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const data = Object.values(tabs).map(({ value, label, glyph }) => ({
      value,
      label,
      sign: `kit/hint_${glyph}`,
      needWarning: true,
    }))
    this.tabGroup.init(data, names.indexOf(page), false)
    this.updateDots()
  }

  /** The daily page updates only the tasks that the event names, if any; other pages are redrawn. */
  private tellDay<E extends AnyEvent>(event: E, tell?: (...args: ArgsOf<E>) => void): void {
    const hear = (...args: ArgsOf<E>) => {
      // `page` is read when the event arrives, not when the listener is added, so one subscription
      // serves whichever tab is open.
      if (this.page !== this.dailyContent) this.redrawSoon()
      else {
        tell?.(...args)
        this.updateDots()
      }
    }
    GameCore.on(event, hear, this)
  }

  private onTabChanged(value: number): void {
    const name = names.find(each => tabs[each].value === value)
    if (!name) return
    this.page?.hide()
    // This works because the keys of `tabs` are also the names of the page fields; renaming one
    // means renaming the other.
    this.page = this[name]
    this.page.init(this.node)
    // The banner is hidden on the card page alone and comes back when another tab is chosen.
    this.hideBanner = value === Tab.EXCLIUVIEW
    this.changeBanner()
  }

  protected override redraw(): void {
    // Cards keep their places while the player looks at them.
    if (this.page === this.exclusiveView) this.exclusiveView.updateItem()
    else this.page?.updateView()
    this.updateDots()
  }

  private updateDots(): void {
    // `isDue` is called detached from its entry, so an implementation must not use `this`.
    for (const { value, isDue } of Object.values(tabs)) {
      this.tabGroup.setWarningActive(value, getWarningType(isDue(), false))
    }
  }
}

/**
 * The window's opening arguments are taken from `show`, so a change to its parameters changes what
 * callers may pass.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/quest/questWin': Parameters<QuestWin['show']>
  }
}
