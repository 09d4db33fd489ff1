/*
 * Turns the id of a deck's card into its template and shows that card's tip when asked; init has
 * to run first, since the template id starts at 0.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { Node, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** What a card does, told over its picture. */
export class ShopCardTips extends BaseComponent {
  /** Its template. */
  cardId = 0

  init(buildCardId: number): void {
    const row = CardDataMgr.GetBuildCardData(buildCardId)
    // An unknown card leaves the previous template and tip type as they were.
    if (!row) return
    this.cardId = row.TemplateId
    this.toolTip = CardTips
  }

  override showTips(touch?: Touch): Node | null {
    const card = cardOfTemplate(this.cardId)
    // Without a card for the template no tip opens and the empty value is passed back.
    return card && TipsMgr.showTip(CardTips, 'CardTips', card, touch)
  }
}
