/*
 * Shows the text on drawing rates that belongs to a pool, looked up by category in one table.
 */
import { words_ch } from '#common/texts/words_ch'
import type { RichText, ScrollView } from '#engine'
import { gameconf } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { RCTHero, RCTBuildCard, RCTHeroSpirit, RCTGold } = gameconf.RecruitCategoryType
const rates: Record<number, string> = {
  [RCTHero]: words_ch.draw_card_spirit,
  [RCTBuildCard]: words_ch.draw_card_spirit2,
  [RCTHeroSpirit]: words_ch.draw_card_spirit3,
  [RCTGold]: words_ch.draw_card_spirit4,
}

/** How often a pool yields what. */
export class RecruitRateWin extends BaseWindow {
  override updateCurrency = false
  richText!: RichText
  scrollview!: ScrollView

  override show(category: number): void {
    super.show()
    const text = rates[category]
    // A category without a text leaves the label as it is.
    if (text) this.richText.text = text
    // Done on each show, after the text is set, so that a window opened again does not keep an
    // earlier scroll position.
    this.scrollview.scrollTo({ y: 1 })
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/recruitRateWin': Parameters<RecruitRateWin['show']>
  }
}
