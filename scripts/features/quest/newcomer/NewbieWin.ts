/*
 * Opens a full-screen window with two tabs, the gods that come with levels and the seven-day
 * journey. On show it subscribes to the events that call for a redraw, makes the tab buttons and
 * selects the first page. A redraw updates the page in view but the red dots of all tabs, so a
 * hidden page can still call for attention. The tabs, their buttons and the pages are matched by
 * index and must keep the same order.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Layout, Sprite } from '#engine'
import { questEvents } from '#features/quest/data/questEvents'
import { onNextRoleDay } from '#features/quest/pieces/roleDay'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'
import { NewbieTabComp } from './NewbieTabComp'

interface NewbieTab {
  name: string
  ground: string
  isDue(): boolean
}

/**
 * isDue is a function because it is asked again at every update of the dots; name and ground are
 * fixed.
 */
const tabs: NewbieTab[] = [
  {
    name: words_ch.newbie_tab_1,
    ground: 'popup/bg_newbie',
    isDue: () => UserDataMgr.questData.newBieCompleteIds.length > 0,
  },
  {
    name: words_ch.newbie_tab_2,
    ground: 'journey/sky',
    isDue: () => UserDataMgr.questData.hasNewBieTravelReward(),
  },
]

/** Gods for new players: those who come with the levels, and the one who comes along for seven days. */
export class NewbieWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  override openingSound = ''
  bgImg!: Sprite
  titleLabel!: Label
  tabContainer!: Layout
  /** In the order of the tabs. */
  pages!: readonly TabPageView[]
  private page: TabPageView | null = null
  private tabComps: NewbieTabComp[] = []

  override show(): void {
    super.show()
    const { NOTIFY_HeroJourneyData, NOTIFY_UPDATEHERO, NOTIFY_UPDATE_EXP } = GameCore
    this.redrawOn(...questEvents, NOTIFY_HeroJourneyData, NOTIFY_UPDATEHERO, NOTIFY_UPDATE_EXP)
    // The next day of the journey opens.
    onNextRoleDay(() => this.redraw(), this)
    this.tabComps = tabs.flatMap(({ name }, i) => this.makeTab(name, i))
    this.selectTab(0)
  }

  private makeTab(name: string, i: number): NewbieTabComp[] {
    const tab = createPrefabNode('prefabs/win/newbie/newBieTab')?.need(NewbieTabComp)
    if (!tab) return []
    tab.data = { name, day: 0, hasIcon: false, isLock: false }
    tab.node.name = `tab_${i}`
    tab.node.on('click', () => this.selectTab(i))
    this.tabContainer.node.addChild(tab.node)
    return [tab]
  }

  /**
   * Ignores an index without a page and the page already open. Coming back to a tab runs its init
   * again, so a page's init has to bear repeated calls.
   */
  selectTab(index: number): void {
    const page = this.pages[index]
    if (!page || page === this.page) return
    this.tabComps.forEach((tab, i) => (tab.selected = i === index))
    this.page?.hide()
    this.page = page
    page.init(this.node)
    this.titleLabel.text = tabs[index]!.name
    this.bgImg.picture = tabs[index]!.ground
    this.updateDots()
  }

  /**
   * Index 1 is the journey's place in tabs, and has to follow if the tabs are reordered.
   */
  showJourney(): void {
    this.selectTab(1)
  }

  protected override redraw(): void {
    this.page?.updateView()
    this.updateDots()
  }

  private updateDots(): void {
    this.tabComps.forEach((tab, i) => (tab.redPoint = tabs[i]!.isDue()))
  }
}

/**
 * The empty tuple declares that this window is opened without arguments.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/newbie/newBieWin': []
  }
}
