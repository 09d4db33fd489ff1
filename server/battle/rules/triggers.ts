/*
 * Asks a role which of several offered powers it wants to use and gives back the chosen offer, or
 * null when there is none. Offers are sifted twice: first by what seems possible and has enough
 * roles to aim at, then by whether the role has the cards. The question goes out when the first
 * list has anything in it, even if the second is empty. A player's answer passes through read, a
 * computed one comes from idea, and both work on the same offers and aims.
 */
import { logicmsg } from '#schema/messages'
import { ask, type Choice, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Reaction, Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { choosableCards, choosableRoles, needsCards, needsRoles, seemsAble } from './filters'
import { cardsOf, targetsOf } from './legal'
import { cheapest } from './price'

const { Mark } = logicmsg.CNotifyTriggerSpell
const triggerSeconds = 15
/** The only skill that is confirmed without naming it. */
const unnamedSkill = 200111

export interface Offer<E> {
  use: Use
  reaction: Reaction<E>
}

/** One of the offers, and what was chosen for it: only an answer that counts changes the offer itself. */
interface Picked<E> extends Pick<Use, 'cards' | 'targets'> {
  offer: Offer<E>
}

/** Whether the player chooses cards or roles together with the power. */
const hasPicks = (battle: Battle, spell: number) => needsCards(battle, spell) + needsRoles(battle, spell) > 0

/**
 * Keyed by the use object itself, so a lookup works with the use of an offer but not with a copy
 * of it.
 */
type Aims = ReadonlyMap<Use, readonly Role[]>

/** Whom the moment concerns, or whoever else can be chosen. */
function aimsOf(battle: Battle, { by, spell, targets }: Use): Role[] {
  const roles = choosableRoles(battle, by, spell)
  // When the moment names A and B but only B and C can be chosen, B alone is left.
  return targets.length ? roles.filter(role => targets.includes(role)) : roles
}

/** Offers powers to their owner, who uses one of them or none. */
export function* chooseTrigger<E>(
  battle: Battle,
  role: Role,
  all: readonly Offer<E>[],
  event: E,
): Steps<Offer<E> | null> {
  const aims: Aims = new Map(all.map(({ use }) => [use, aimsOf(battle, use)]))
  const seeming = all.filter(
    ({ use }) => seemsAble(role, use.spell) && aims.get(use)!.length >= needsRoles(battle, use.spell),
  )
  const offers = seeming.filter(({ use: { spell } }) => choosableCards(role, spell).length >= needsCards(battle, spell))
  if (!seeming.length) return null
  const picked = yield* ask<Picked<E> | null>({
    roles: [role],
    seconds: triggerSeconds,
    read: (_, choice) => (choice ? read(battle, role, offers, aims, choice) : null),
    idea: () => idea(battle, role, offers, aims, event),
    lacks: () => !offers.length,
    tell(to) {
      const describe = ({ use, reaction }: Offer<E>, idx: number) => ({
        role_id: role.id,
        spell_id: use.spell,
        idx,
        mark: (hasPicks(battle, use.spell) ? 0 : Mark.PASSIVE) | (role.isFaceDown ? Mark.FACE_DOWN : 0),
        targetIds: use.targets.map(({ id }) => id),
        params: reaction.params?.(use, event) ?? [],
      })
      const message = { wait_role_id: role.id, wait_time: triggerSeconds }
      // Its skills would give a hidden hero away.
      const insiders = battle.insiders(role)
      for (const seat of to ?? battle.roles) {
        // Insiders get the list that ignores missing cards, so it does not tell them what the hand
        // lacks; the rest get an empty list but still hear who is asked.
        const shown = seat === role ? offers : insiders.includes(seat) ? seeming : []
        battle.tell(logicmsg.CNotifyTriggerSpell, { ...message, datas: shown.map(describe) }, [seat])
      }
    },
  })
  if (!picked) return null
  const { offer, cards, targets } = picked
  Object.assign(offer.use, { cards, targets })
  return offer
}

function read<E>(
  battle: Battle,
  role: Role,
  offers: readonly Offer<E>[],
  aims: Aims,
  choice: Choice,
): Picked<E> | undefined {
  const offer = offers.find(({ use }) => use.spell === (choice.spell || unnamedSkill))
  if (!offer) return undefined
  const { spell, cards: given, targets: meant } = offer.use
  if (!hasPicks(battle, spell)) return { offer, cards: given, targets: meant }
  const cards = cardsOf(role, spell, choice.cards)
  const targets = targetsOf(battle, role, spell, choice.targets)
  // Missing targets fail here as well as unsuitable ones, but an empty list passes and falls back
  // to those the moment named.
  if (!cards || !targets?.every(target => aims.get(offer.use)!.includes(target))) return undefined
  return { offer, cards, targets: targets.length ? targets : meant }
}

/**
 * Tries each offer with its cheapest cards on each possible target. Only a worth above zero counts
 * and the first of equals stays: of 0, 2 and 2 the second is taken. Null means that nothing is
 * worth using.
 */
function idea<E>(battle: Battle, role: Role, offers: readonly Offer<E>[], aims: Aims, event: E): Choice | null {
  let best: { choice: Choice; worth: number } | undefined
  for (const { use, reaction } of offers) {
    const { spell } = use
    const cards = cheapest(choosableCards(role, spell), needsCards(battle, spell))
    const roles = needsRoles(battle, spell) ? aims.get(use)! : [null]
    for (const target of roles) {
      const tried = { ...use, cards, ...(target && { targets: [target] }) }
      const { act } = reaction
      const worth = typeof act === 'function' ? (reaction.worth?.(tried, event) ?? 1) : act.worth(tried)
      const choice = { spell, cards: cards.map(({ id }) => id), targets: target ? [target.id] : [] }
      if (worth > (best?.worth ?? 0)) best = { choice, worth }
    }
  }
  return best?.choice ?? null
}
