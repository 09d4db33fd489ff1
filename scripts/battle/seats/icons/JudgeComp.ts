/*
 * Shows a waiting card as an icon. Setting cardId chooses the picture by the card's spell and
 * turns the tip on; the tip looks the card up afresh and gives null if it is not found.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { type Node, Sprite, type Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** A card that waits to judge its role. */
export class JudgeComp extends BaseComponent {
  private id = 0

  get cardId(): number {
    return this.id
  }
  set cardId(id: number) {
    this.id = id
    // A card that BattleMgr does not know gets the picture with number 0.
    this.node.need(Sprite).picture = `battle/hero/judge_${BattleMgr.getGamecardById(id)?.spellId ?? 0}`
    this.toolTip = CardTips
  }

  override showTips(touch?: Touch): Node | null {
    const card = BattleMgr.getGamecardById(this.id)
    return card ? TipsMgr.showTip(CardTips, 'CardTips', card, touch) : null
  }
}
