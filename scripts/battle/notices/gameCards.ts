/*
 * Keeps the cards known to BattleMgr in step with the notices: creates or refreshes them by id,
 * takes their ids out of one zone's list and appends them to another's. A card's zone field
 * follows those lists.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import type { logicmsg } from '#schema/messages'

/** Every notice that names cards tells what they are now. */
export function updateGameCards(cards: readonly logicmsg.GameCard[]): void {
  for (const card of cards) updateGameCard(card)
}

export function updateGameCard({ id, template_id, suit, num, is_dynamic }: logicmsg.GameCard): Card {
  let card = BattleMgr.getGamecardById(id)
  if (card) card.updateData(id, template_id)
  else {
    card = Card.create(id, template_id, true)
    BattleMgr.gamecards.set(id, card)
  }
  return Object.assign(card, { is_dynamic, suit, num })
}

export function removeCards({ from_zone_id, cards }: logicmsg.MoveCard): void {
  const left = BattleMgr.getCardIdsByZone(from_zone_id)
  if (!left) return
  for (const { id } of cards) {
    const place = left.indexOf(id)
    // An id that is not in the list is skipped, since splice(-1, 1) would take out the last card
    // instead.
    if (place < 0) continue
    left.splice(place, 1)
    const card = BattleMgr.getGamecardById(id)
    if (card) card.zone = null
  }
}

export function addCards({ to_zone_id, cards }: logicmsg.MoveCard): void {
  // Missing cards are created first, which the non-null assertion below relies on.
  updateGameCards(cards)
  const there = BattleMgr.getCardIdsByZone(to_zone_id) ?? []
  BattleMgr.cards.set(to_zone_id, there)
  for (const { id } of cards) {
    there.push(id)
    BattleMgr.getGamecardById(id)!.zone = BattleMgr.getZoneData(to_zone_id) ?? null
  }
}
