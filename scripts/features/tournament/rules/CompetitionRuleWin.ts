import { word, words_ch } from '#common/texts/words_ch'
import type { RichText } from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** How each stage of the tournament is entered and played. */
export class CompetitionRuleWin extends BaseWindow {
  override updateCurrency = false
  tabGroup!: TabGroup
  ruleText!: RichText

  override show(): void {
    super.show()
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const { competitionTab_1, competitionTab_2, competitionTab_3 } = words_ch
    const stages = [competitionTab_1, competitionTab_2, competitionTab_3]
    this.tabGroup.init(stages.map((label, i) => ({ label, value: i + 1 })))
  }

  private onTabChanged(stage: number): void {
    this.ruleText.text = word(`competitionRule_desc${stage}`) ?? ''
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/competitionRuleWin': Parameters<CompetitionRuleWin['show']>
  }
}
