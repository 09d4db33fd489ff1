import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Sprite } from '#engine'
import type { TabGroup } from '#ui/controls/TabGroup'
import { getWarningType } from '#ui/view/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'

interface NewbieTab {
  label: string
  glyph: string
  ground: string
  isDue(): boolean
}

const tabs: NewbieTab[] = [
  {
    label: words_ch.newbie_tab_1,
    glyph: 'upgrade',
    ground: 'popup/bg_newbie',
    isDue: () => UserDataMgr.questData.newBieCompleteIds.length > 0,
  },
  {
    label: words_ch.newbie_tab_2,
    glyph: 'star-swirl',
    ground: 'journey/sky',
    isDue: () => UserDataMgr.questData.hasNewBieTravelReward,
  },
]

/** Gods for new players: those who come with the levels, and the one who comes along for seven days. */
export class NewbieWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  bgImg!: Sprite
  titleLabel!: Label
  tabGroup!: TabGroup
  /** In the order of the tabs. */
  pages!: readonly TabPageView[]
  private page: TabPageView | null = null

  override show(): void {
    super.show()
    this.redrawOn(
      GameCore.NOTIFY_HeroJourneyData,
      GameCore.NOTIFY_QUEST,
      GameCore.NOTIFY_QUESTDATA,
      GameCore.UPDATE_REWARDED_QUEST,
      GameCore.NOTIFY_UPDATE_EXP,
    )
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const data = tabs.map(({ label, glyph }, value) => ({ value, label, sign: `kit/hint_${glyph}`, needWarning: true }))
    this.tabGroup.init(data, 0, false)
    this.updateDots()
  }

  private onTabChanged(value: number): void {
    this.page?.hide()
    this.page = this.pages[value] ?? null
    this.page?.init(this.node)
    this.titleLabel.text = tabs[value]?.label ?? ''
    this.bgImg.picture = tabs[value]?.ground ?? ''
  }

  protected override redraw(): void {
    this.page?.updateView()
    this.updateDots()
  }

  private updateDots(): void {
    tabs.forEach(({ isDue }, i) => this.tabGroup.setWarningActive(i, getWarningType(isDue(), false)))
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/newbie/newBieWin': []
  }
}
