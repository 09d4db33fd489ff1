import { logicmsg } from '#schema/messages'
import type { Battle } from '../state/Battle'
import type { Moments } from '../state/Moments'
import type { Act, Reaction, Use } from '../state/Power'
import type { Role } from '../state/Role'
import { ask, type Choice, type Steps } from './asks'
import { hasUsesLeft, markUse } from './uses'

const { CNotifyTriggerSpell } = logicmsg
const TRIGGER_SECONDS = 15

interface Offer<E> {
  use: Use
  reaction: Reaction<E>
}

const isAct = (act: Reaction<never>['act']): act is Act => typeof act !== 'function'

/** Lets every power react to a moment: first those that must, then those whose owner may decide. */
export function* happens<M extends keyof Moments>(battle: Battle, moment: M, event: Moments[M]): Steps {
  for (const role of battle.from(battle.turn)) {
    const offers: Offer<Moments[M]>[] = []
    for (const { use, reaction } of role.reactions(moment)) {
      const offer = { use: { ...use, targets: [], cards: [] }, reaction }
      if (!concerns(battle, role, offer, event)) continue
      if (reaction.may) offers.push(offer)
      else yield* react(offer, event)
    }
    while (offers.length) {
      const chosen = yield* choose(battle, role, offers)
      if (!chosen) break
      offers.splice(offers.indexOf(chosen), 1)
      announce(chosen.use)
      yield* react(chosen, event)
    }
  }
}

function concerns<E extends Moments[keyof Moments]>(battle: Battle, role: Role, offer: Offer<E>, event: E): boolean {
  const { use, reaction } = offer
  const isOwn = event.role === role
  const isFriend = battle.mode.areFriends(event.role, role)
  if (reaction.whose === 'others' ? isOwn : reaction.whose === 'friends' ? !isFriend : !reaction.whose && !isOwn) {
    return false
  }
  const other = isOwn ? event.other : event.role
  if (other && !other.isDead) use.targets = [other]
  return hasUsesLeft(role, use.spell, reaction.perTurn) && (!reaction.if || reaction.if(use, event))
}

function* react<E>({ use, reaction }: Offer<E>, event: E): Steps {
  const { act } = reaction
  if (isAct(act as never) && (act as Act).reach) use.targets = (act as Act).reach!(use)
  if (reaction.perTurn) markUse(use.battle, use.by, use.spell, reaction.perTurn)
  const steps = isAct(act as Reaction<never>['act'])
    ? (act as Act).do(use)
    : (act as (u: Use, e: E) => Steps)(use, event)
  if (steps) yield* steps
}

export function announce(use: Use): void {
  use.battle.tell(logicmsg.CNotifyUseSpell, {
    src_role_id: use.by.id,
    spell_id: use.spell,
    targets: use.targets.map(({ id }) => ({ target_id: id })),
    effect_index: use.index,
  })
}

/** Offers powers to their owner, who uses one of them or none. */
function choose<E>(battle: Battle, role: Role, offers: readonly Offer<E>[]): Steps<Offer<E> | null> {
  const of = (choice: Choice) =>
    offers.find(({ use }, i) => use.spell === choice.spell && (choice.index === undefined || choice.index === i))
  return ask<Offer<E> | null>({
    roles: [role],
    seconds: TRIGGER_SECONDS,
    read: (_, choice) => (choice ? of(choice) : null),
    idea() {
      const best = offers
        .map(offer => ({
          offer,
          worth: isAct(offer.reaction.act as never) ? (offer.reaction.act as Act).worth(offer.use) : 1,
        }))
        .sort((a, b) => b.worth - a.worth)[0]!
      return best.worth > 0 ? { spell: best.offer.use.spell } : null
    },
    tell(to) {
      const datas = offers.map(({ use }, idx) => ({
        role_id: role.id,
        spell_id: use.spell,
        idx,
        mark: CNotifyTriggerSpell.Mark.PASSIVE,
        targetIds: use.targets.map(({ id }) => id),
      }))
      battle.tell(CNotifyTriggerSpell, { wait_role_id: role.id, wait_time: TRIGGER_SECONDS, datas }, to)
    },
  })
}
