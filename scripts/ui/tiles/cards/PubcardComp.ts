/*
 * Shows a public card's art with its suit and number, and explains the card on request. On native
 * builds a touch opens the information window; elsewhere a tip appears.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GameCore } from '#core/GameCore'
import type { Node, Sprite, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { inkOf } from './cardModel'

/** The tile of a public card. */
export class PubcardComp extends BaseComponent {
  img!: RuntimeImg
  cardSuit!: Sprite
  cardNum!: Sprite
  private template = 0

  setData(templateId: number, suit: number, num: number): void {
    this.template = templateId
    this.cardSuit.picture = `card/suit_${suit}`
    // Spades and clubs take the letter b, other suits r, so a 7 of spades loads card/b_7.
    this.cardNum.picture = `card/${inkOf(suit)}_${num}`
    this.toolTip = CardTips
    this.updateView()
  }

  updateView(): void {
    this.img.loadCard(this.template)
    if (GameCore.isNative) this.node.on('touch-end', this.showWin, this)
  }

  override showTips(touch?: Touch): Node | null {
    const row = CardDataMgr.GetCardTmplData(this.template)
    return GameCore.isNative || !row ? null : TipsMgr.showTip(CardTips, 'CardTips', row, touch)
  }

  showWin(): void {
    // A template that the tables do not know opens nothing, just as it gets no tip.
    if (CardDataMgr.GetCardTmplData(this.template)) openCardInfo(this.node, { tmplId: this.template })
  }
}
