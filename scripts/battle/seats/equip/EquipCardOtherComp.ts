/*
 * Shows one piece of another role's equipment with its icon, name, quality and the turns that its
 * spell still counts. Setting the card fills in the fixed parts and subscribes to the data of its
 * spell; each change then runs onSpellDataChanged, which refreshes just the two turn marks.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { type Label, type Node, Sprite, type Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { playOnce } from '#ui/runtime/playOnce'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** A longer cool-down is shown without its number. */
const maxShownRest = 9

/** One thing that somebody else wears. */
export class EquipCardOtherComp extends BaseComponent {
  label!: Label
  equipIcon!: Sprite
  /** Turns until it breaks. */
  remainNode!: Node
  remainLabel!: Label
  /** Turns until it can be used again. */
  cdNode!: Node
  cdLabel!: Label
  /**
   * Read when the card is set, so a change takes effect only with the next card.
   */
  enableTips = false
  private _card: Card | null = null

  get card(): Card | null {
    return this._card
  }
  set card(card: Card | null) {
    // Drops the subscription to the former card's spell, which would otherwise go on refreshing
    // this entry.
    BattleMgr.removeAll(this)
    this._card = card
    this.toolTip = card && this.enableTips ? CardTips : null
    if (card) {
      const row = CardDataMgr.GetCardTmplData(card.tmplId)
      this.equipIcon.picture = `tips/cardtips/cardtype_${row?.Type ?? 0}`
      this.label.text = row?.Name ?? ''
      // Cards without a row in the build table get the background of quality 1.
      const quality = CardDataMgr.GetBuildCardByTmplId(card.tmplId)?.Quality ?? 1
      this.node.need(Sprite).picture = `battle/equip/bg_quality_${quality}`
      BattleMgr.onSpellData(card.spellId, card.spell?.roleId ?? 0, this.onSpellDataChanged, this)
    }
    // Also runs without a card: cd falls back to 0 and remain to -1, which hides both marks.
    this.onSpellDataChanged()
  }

  get cardId(): number {
    return this._card?.id ?? 0
  }

  get cardType(): number {
    return this._card?.type ?? 0
  }

  setSpellUsed(): void {
    playOnce(this.node, 'battle/zbzt/zbzt_sl', 'used')
  }

  private onSpellDataChanged(): void {
    const spell = this._card?.spell
    const cd = spell?.cd ?? 0
    this.cdNode.active = cd > 0
    this.cdLabel.text = cd > maxShownRest ? '' : String(cd)
    // While it cools down, the turns that were left stay as they were.
    if (cd > 0) return
    // Negative means that no turns are counted; 0 still shows the mark.
    const remain = spell?.existRemainTurn ?? -1
    this.remainNode.active = remain >= 0
    this.remainLabel.text = String(remain)
  }

  override showTips(touch?: Touch): Node | null {
    return this._card && TipsMgr.showTip(CardTips, 'CardTips', this._card, touch)
  }
}
