import { logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { isPlain } from './legal'

const { Type, SubPhase } = logicmsg.CNotifySubPhase

export function tellCombo(battle: Battle, role: Role, to?: readonly Role[]): void {
  const { combo } = role
  const combo_data = {
    is_open: combo !== null,
    can_combo: combo !== null,
    // Stones have no numbers to go by.
    no_limit: role.is('comboFree') || combo?.num === 0,
    card_num: combo?.num ?? 0,
    cards: combo?.cards ?? [],
  }
  battle.tag(role, logicmsg.RoleTag.ROLE_TAG_COMBO_DATA, { combo_data }, to)
}

/** After a won attack, higher public cards hurt the target too. */
export function beginCombo(battle: Battle, role: Role, target: Role, cards: readonly Card[]): void {
  if (target.isDead || role.is('cannotCombo')) return
  role.combo = { target, num: Math.max(0, ...cards.map(card => card.num)), cards: [cards[0]?.id ?? 0] }
  battle.tell(logicmsg.CNotifySubPhase, { role_id: role.id, type: Type.BEGIN, sub_phase: SubPhase.COMBO })
  tellCombo(battle, role)
}

export function endCombo(battle: Battle, role: Role): void {
  role.combo = null
  tellCombo(battle, role)
  battle.tell(logicmsg.CNotifySubPhase, { role_id: role.id, type: Type.END, sub_phase: SubPhase.COMBO })
}

export const continues = (role: Role, card: Card): boolean =>
  role.combo !== null && card.isPublic && (!card.num || card.num > role.combo.num || role.is('comboFree'))

/** The same, but a card that does nothing else also goes on when its number is too low. */
export const follows = (role: Role, card: Card): boolean =>
  continues(role, card) || (role.combo !== null && isPlain(card))
