import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/TabGroup'
import { getWarningType } from '#ui/view/values'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { TabPageView } from '#ui/windows/TabPageView'

interface QuestTab {
  value: number
  label: string
  glyph: string
  /** Whether something can be claimed there. */
  isDue(): boolean
}

/** By the names of their pages. A page that a layout does not have has no tab. */
const tabs = {
  daily: {
    value: gameconf.QuestType.QTDaily,
    label: words_ch.quest_name_1,
    glyph: 'sun',
    isDue: () => UserDataMgr.questData.dailyCompleteIds.length > 0,
  },
  levels: {
    value: 1000,
    label: words_ch.act_seven_tab3,
    glyph: 'present',
    isDue: () => UserDataMgr.activityData.isLevelGiftRed,
  },
  exclusive: {
    value: 1001,
    label: words_ch.act_seven_tab4,
    glyph: 'poker-hand',
    isDue: () => UserDataMgr.heroData.exclusiveCompleteQuestIds.size > 0,
  },
} satisfies Record<string, QuestTab>

type PageName = keyof typeof tabs

/** What there is to do every day, the gifts of the player's levels, and the cards that gods give for deeds. */
export class QuestWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  pages!: Partial<Record<PageName, TabPageView>>
  private page: PageName | null = null

  override show(): void {
    super.show()
    AudioMgr.inst.playUIEffect('ui_task')
    this.redrawOn(
      GameCore.NOTIFY_QUEST,
      GameCore.NOTIFY_QUESTDATA,
      GameCore.UPDATE_REWARDED_QUEST,
      GameCore.UPDATE_SHOP_LIMIT_DATA,
      GameCore.NOTIFY_UPDATEBUILDCARD,
    )
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const shown = this.names.map(name => tabs[name])
    const data = shown.map(({ value, label, glyph }) => ({
      value,
      label,
      sign: `kit/hint_${glyph}`,
      needWarning: true,
    }))
    this.tabGroup.init(data, 0, false)
    this.updateDots()
  }

  private get names(): PageName[] {
    return (Object.keys(tabs) as PageName[]).filter(name => this.pages[name])
  }

  private onTabChanged(value: number): void {
    const name = this.names.find(each => tabs[each].value === value)
    if (!name) return
    if (this.page) this.pages[this.page]?.hide()
    this.page = name
    this.pages[name]?.init(this.node)
    this.hideBanner = name === 'exclusive'
    this.updateBannerVisible()
  }

  protected override redraw(): void {
    if (this.page) this.pages[this.page]?.updateView()
    this.updateDots()
  }

  private updateDots(): void {
    for (const name of this.names) {
      const { value, isDue } = tabs[name]
      this.tabGroup.setWarningActive(value, getWarningType(isDue(), false))
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/quest/questWin': []
  }
}
