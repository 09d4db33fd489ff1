/*
 * Lets the user and his first target each lay a public card, compares the numbers and hurts the
 * one with the lower. Both are asked in one question, whose callbacks share a map of who has laid
 * what, so a repeated question names just those still missing. Other seats hear of a laid card
 * without its id until both are in; then the cards are shown and dropped, and the damage comes
 * last.
 */
import { gameconf, logicmsg } from '#schema/messages'
import { hurt } from '#server/battle/rules/harm'
import { drop } from '#server/battle/rules/moves'
import { price } from '#server/battle/rules/price'
import { spellQuestion } from '#server/battle/rules/spellQuestion'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { hostile } from './acts'

const { JUE_DOU_CARD_SELECT_CARD, JUE_DOU_CARD_RESULT } = logicmsg.CNotifyOperateResult.OptType
const { DTPhysical } = gameconf.DamageType
const answerSeconds = 15

/** Both put down a card at the same time; the lower one costs a hit point. */
export const duel = hostile(function* (use) {
  const {
    battle,
    by,
    targets: [foe],
    spell,
    card,
  } = use
  // Both sides need a card, also because strongest reduces without a start value and would throw
  // on an empty list.
  if (!foe?.publicCards.length || !by.publicCards.length) return
  const laid = yield* layCards(use, [by, foe])
  const [own, theirs] = [laid.get(by), laid.get(foe)]
  // Somebody gave up instead.
  if (!own || !theirs) return
  battle.tell(logicmsg.CNotifyShowCard, { cards: [own.face, theirs.face], spell_caster_id: by.id, spell_id: spell })
  const datas = [by.id, own.id, own.num, foe.id, theirs.id, theirs.num]
  battle.tell(logicmsg.CNotifyOperateResult, { opt_type: JUE_DOU_CARD_RESULT, spell_id: spell, datas })
  yield* drop(battle, [own, theirs])
  // A tie costs both their cards but no hit point.
  if (own.num === theirs.num) return
  const [loser, winner] = own.num < theirs.num ? [by, foe] : [foe, by]
  yield* hurt(battle, { target: loser, by: winner, amount: 1, type: DTPhysical, kind: 'spell', spell, card })
}, 0.3)

/** High, unless the card is worth more than a hit point. */
const strongest = (cards: readonly Card[]) =>
  cards.reduce((best, card) => (card.num / 6 - price(card) > best.num / 6 - price(best) ? card : best))

function* layCards({ battle, by, spell }: Use, roles: readonly [Role, Role]): Steps<ReadonlyMap<Role, Card>> {
  const laid = new Map<Role, Card>()
  yield {
    roles,
    seconds: answerSeconds,
    // The id is looked up among the public cards he has now, so a card that is not his cannot be
    // laid.
    read: (role, choice) => (role.isDead ? null : role.publicCards.find(card => card.id === choice?.numbers?.[0])),
    // A 12 with a price of 0.5 scores 1.5 and goes before a 6 of the same price, which scores 0.5;
    // on equal scores the earlier card stays.
    idea: role => ({ numbers: [strongest(role.publicCards).id] }),
    answered(role, card) {
      if (!card) return
      laid.set(role, card as Card)
      tellLaid(battle, role, card as Card, spell)
    },
    // Asks those without an entry in laid and then repeats the laid cards to the same seats, so
    // that somebody who comes back catches up.
    tell(to) {
      const waiting = roles.filter(role => !laid.has(role))
      const question = spellQuestion({ spell, by }, waiting, answerSeconds, { datas: [roles[1].id] })
      battle.tell(logicmsg.CAskOperate, question, to)
      for (const [role, card] of laid) tellLaid(battle, role, card, spell, to)
    },
  }
  return laid
}

/** Only its owner knows the card so far. */
function tellLaid(battle: Battle, role: Role, card: Card, spell: number, to: readonly Role[] = battle.roles): void {
  const message = { opt_type: JUE_DOU_CARD_SELECT_CARD, opt_role_id: role.id, spell_id: spell }
  for (const seat of to) {
    // Each seat gets its own message, because the owner reads the id where the others read 0.
    const datas = [role.id, seat === role ? card.id : 0]
    battle.tell(logicmsg.CNotifyOperateResult, { ...message, datas }, [seat])
  }
}
