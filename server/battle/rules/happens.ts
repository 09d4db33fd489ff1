import { gameconf } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Moments } from '#server/battle/state/Moments'
import { type Act, announce, type Reaction } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import { faceUp } from './faceUp'
import { chooseTrigger, type Offer } from './triggers'
import { hasUsesLeft, markUse } from './uses'

const { SpellTypeHero } = gameconf.SpellType

const isAct = (act: unknown): act is Act => typeof act !== 'function'

/** Lets every power react to a moment: first those that must, then those whose owner may decide. */
export function* happens<M extends keyof Moments>(battle: Battle, moment: M, event: Moments[M]): Steps {
  if (!battle.roles.some(role => role.powers.at(moment))) return
  // The dying are saved once, and nobody pays to prevent what has been prevented.
  const isOver = () => (moment === 'dying' ? event.role.hp > 0 : 'harm' in event && event.harm.amount <= 0)
  for (const role of battle.from(battle.turn)) {
    const isPast = () => role.isDead || isOver()
    const offers = yield* reactAtOnce(battle, role, moment, event, isPast)
    while (offers.length && !isPast()) {
      const chosen = yield* chooseTrigger(battle, role, offers, event)
      if (!chosen) break
      offers.splice(offers.indexOf(chosen), 1)
      yield* react(chosen, event)
    }
  }
}

/** The role's powers that must react do so. Answers with those that it may use. */
function* reactAtOnce<M extends keyof Moments>(
  battle: Battle,
  role: Role,
  moment: M,
  event: Moments[M],
  isPast: () => boolean,
): Steps<Offer<Moments[M]>[]> {
  const offers: Offer<Moments[M]>[] = []
  for (const { use, reaction } of role.powers.at(moment) ?? []) {
    // What came before may have been the end of it.
    if (isPast()) break
    const offer = { use: { ...use, targets: [], cards: [] }, reaction }
    if (!concerns(battle, role, offer, event)) continue
    if (reaction.may) offers.push(offer)
    else yield* react(offer, event)
  }
  return offers
}

function concerns<E extends Moments[keyof Moments]>(
  battle: Battle,
  role: Role,
  { use, reaction }: Offer<E>,
  event: E,
): boolean {
  const { whose, aimsItself, perTurn, perBattle } = reaction
  const isSkill = !use.card && !use.buff && conf.spells.get(use.spell)?.SpellType === SpellTypeHero
  if (isSkill && role.is('cannotUseSkills')) return false
  if (!watches(battle, role, whose, event.role) || !hasUsesLeft(role, use.spell, perTurn, perBattle)) return false
  if (!aimsItself && !aim(role, { use, reaction }, event)) return false
  return !reaction.if || reaction.if(use, event)
}

/** Whether the owner of a power cares for what happens to a role. */
function watches({ mode }: Battle, owner: Role, whose: Reaction<never>['whose'], role: Role): boolean {
  if (whose === 'all') return true
  if (whose === 'others') return role !== owner
  return whose ? mode.areFriends(owner, role) : role === owner
}

/** Aims a power at whom the moment concerns. Answers whether it can do anything there. */
function aim<E extends Moments[keyof Moments]>(owner: Role, { use, reaction }: Offer<E>, event: E): boolean {
  const { whose, act } = reaction
  // Who helps his friends helps himself as well.
  const other = event.role === owner && whose !== 'friends' ? event.other : event.role
  // What somebody does for himself aims at nobody, whoever brought it about.
  if (!isAct(act) || act.isAimed) use.targets = other && !other.isDead ? [other] : []
  if (!isAct(act)) return true
  if (act.isAimed && !use.targets.length) return false
  return !!act.reach || !act.isVain?.(use)
}

function* react<E>({ use, reaction }: Offer<E>, event: E): Steps {
  const { act, isQuiet, perTurn, perBattle } = reaction
  if (!use.card && !use.buff) faceUp(use.battle, use.by)
  if (isAct(act) && act.reach) use.targets = act.reach(use)
  if (perTurn || perBattle) markUse(use.battle, use.by, use.spell, perTurn, perBattle)
  // Behind a buff stands who gave it.
  if (!isQuiet) announce(use.buff ? { ...use, by: use.buff.caster, targets: [] } : use)
  const steps = isAct(act) ? act.do(use) : act(use, event)
  if (steps) yield* steps
}
