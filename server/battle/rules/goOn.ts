/*
 * Carries a running combo one card further: it records the card, tells the new state and then
 * deals the damage. The damage may kill either side, so the role is checked again before powers
 * react.
 */
import { gameconf } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { tellCombo } from './combo'
import { happens } from './happens'
import { hurt } from './harm'
import { witness } from './trust'

const { DTPhysical } = gameconf.DamageType
const comboRule = 900000

/** The card that was just played goes on with the combo. */
export function* goOn(battle: Battle, role: Role, card: Card): Steps {
  const { combo } = role
  if (!combo || combo.target.isDead || role.isDead) return
  // The number never drops: a 7 played after a 9 leaves 9 to beat.
  combo.num = Math.max(combo.num, card.num)
  combo.cards.push(card.id)
  tellCombo(battle, role)
  const amount = 1 + role.value('combo')
  witness(role, combo.target, -amount)
  yield* hurt(battle, { target: combo.target, by: role, amount, type: DTPhysical, kind: 'combo', spell: comboRule })
  if (!role.isDead) yield* happens(battle, 'comboed', { role, other: combo.target, card })
}
