import type { CardFilter } from '#battle/spells/filters/CardFilter'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { isPlayable, isUsable } from '#battle/state/usable'

// Which cards can be tapped. In free play those count that can: without any the turn is over.

/** Of the hand, in free play; only the card that started an operation stays selected. */
export function activateHand(cards: readonly Card[], started: Card | null): void {
  for (const card of cards) {
    card.activated = isPlayable(card)
    if (card !== started) card.selected = false
    if (card.activated) BattleMgr.activeSpellCount++
  }
}

/** Worn ones can be used themselves, or be among what the running operation takes. */
export function activateWorn(cardIds: readonly number[], filter: CardFilter | null): void {
  const operating = BattleMgr.lastOperateSpell
  for (const id of cardIds) {
    const card = BattleMgr.getGamecardById(id)
    const spell = card?.spell
    if (!card || !spell) continue
    if (operating) {
      card.activated = operating.cardId === id ? spell.activated : !!filter?.targetCntMin && filter.isAllow(card)
    } else {
      card.activated = BattleMgr.isActive && isUsable(spell)
      if (card.activated) BattleMgr.activeSpellCount++
    }
  }
}
