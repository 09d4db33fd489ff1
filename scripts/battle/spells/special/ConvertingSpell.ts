import { type ConvertibleCard, Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'

/** Plays cards as others. While its button is selected, the hand shows what they would become. */
export abstract class ConvertingSpell extends Spell {
  /** 0 for a card that stays what it is */
  abstract becomes(card: Card): number

  override handleSelected(selected: boolean): void {
    BattleMgr.emit(BattleMgr.NOTIFY_CARD_CONVERT, this, selected)
  }

  override convertCardWhenSelected(view: ConvertibleCard): boolean {
    const spellId = view.card && this.becomes(view.card)
    if (spellId) view.updateConvertData(SpellDataMgr.getSpellPromptData(spellId)?.Name)
    return false
  }
}
