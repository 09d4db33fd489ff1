import { gameconf, logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'

const { SET, ADD, DELETE } = logicmsg.CNotifyUpdateNeedCard.UpdateType

/** Who fights in a team of two sees the cards of the other; where sides are hidden, nobody does. */
const arePartners = ({ mode }: Battle, one: Role, other: Role) =>
  mode.conf.RuleType === gameconf.GameRuleType.GRT2v2 && one !== other && mode.areFriends(one, other)

export function handOfPartner(battle: Battle, role: Role, dest_id: number): readonly Card[] | undefined {
  const partner = battle.role(dest_id)
  return partner && arePartners(battle, role, partner) ? partner.hand.cards : undefined
}

/** Asks the partner to keep a card, or takes that back. */
export function wish(battle: Battle, role: Role, dest_id: number, card_id: number, isWanted: boolean): boolean {
  const card = handOfPartner(battle, role, dest_id)?.find(({ id }) => id === card_id)
  if (!card?.template.ClientCanRequest) return false
  if (isWanted) role.needed.add(card_id)
  else role.needed.delete(card_id)
  const message = { role_id: role.id, update_type: isWanted ? ADD : DELETE, cards: [card.face] }
  battle.tell(logicmsg.CNotifyUpdateNeedCard, message, [role, card.zone.owner!])
  return true
}

/** All wishes that a seat knows of. */
export function tellWishes(battle: Battle, to: Role): void {
  for (const role of battle.roles.filter(each => each.needed.size && battle.mode.areFriends(each, to))) {
    const cards = [...role.needed].map(id => ({ id }))
    battle.tell(logicmsg.CNotifyUpdateNeedCard, { role_id: role.id, update_type: SET, cards }, [to])
  }
}
