import { HandRow } from '#battle/hand/cards/HandRow'
import type { SpellArea } from '#battle/hand/spells/SpellArea'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { ComboNumber } from '#battle/state/cards/comboRule'
import { strengthensCombo } from '#battle/state/usable'
import type { Arrival } from '#battle/table/arrivals'
import type { CardComp } from '#battle/table/card/CardComp'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { gameconf } from '#schema/messages'

/** With a single attack card it is worth attacking only somebody who can hardly defend himself. */
const fewCards = 3

/** The row with lights that point at what would be good to play now. */
export abstract class HandHints extends HandRow {
  spellArea!: SpellArea

  protected override addCards(...arrival: Arrival): void {
    super.addCards(...arrival)
    this.udpateMainStatuView()
  }

  /** A skill that is worth it comes before the cards. */
  startPrompt(): void {
    if (!this.spellArea.activePromptSpell()) this.findPromptCard()
  }

  private findPromptCard(): void {
    const self = BattleMgr.selfRole
    if (!self) return
    const noSkills = self.hasZSLR || self.hasBuff(SpellIds.BUFF_PFZY)
    const weight = ({ card }: CardComp) => card?.spell?.operateWeight ?? 0
    const [best] = this.cardComps
      .filter(({ card }) => {
        if (!card?.activated || !card.spell || !BattleMgr.spellIsWorthUsing(card.spell)) return false
        return !(noSkills && card.type === gameconf.CardType.CTSkill)
      })
      .sort((a, b) => weight(b) - weight(a))
    this.clearPrompt(true)
    const attack = self.getSpell(SpellIds.JINGONG_SCENE)
    const attackWeight = attack?.activated ? attack.operateWeight : 0
    if (best && weight(best) > attackWeight) best.updatePromptNode(true)
    else if (attackWeight > 0) this.handleAttckPrompt()
  }

  /** As many attack cards as the opponent may answer, the low ones first. */
  private handleAttckPrompt(): void {
    const opponent = BattleMgr.roles.find(role => !role.isSelf)
    if (!opponent) return
    const attacks = this.cardComps.filter(({ card }) => card?.currentSpellId === SpellIds.JINGONG)
    const { pubCardCount } = opponent
    if (attacks.length === 1) {
      if (pubCardCount - 1 < fewCards) attacks[0]!.updatePromptNode(true)
      return
    }
    const low = attacks.toSorted((a, b) => (a.card?.num ?? 0) - (b.card?.num ?? 0))
    for (const view of low.slice(0, Math.max(pubCardCount, 1))) view.updatePromptNode(true)
  }

  /** Cards that may follow this one in the combo. */
  findComboCard(combo: ComboNumber): void {
    for (const view of this.cardComps) view.updateComboSpine(!!view.card && strengthensCombo(view.card, combo))
  }

  udpateMainStatuView(): void {
    const stat = BattleMgr.enableCardPrompt ? (BattleMgr.selfRole?.mainStat ?? -1) : -1
    for (const view of this.cardComps) {
      view.updateMainStauSpine(stat >= 0 && SpellDataMgr.spellIsMainStat(view.card?.spellId ?? 0, stat))
    }
  }

  clearPrompt(keepCombo = false): void {
    for (const view of this.cardComps) {
      view.updatePromptNode(false)
      if (!keepCombo) view.updateComboSpine(false)
    }
    this.spellArea.clearSpellPrompt()
  }
}
