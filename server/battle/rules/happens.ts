import { gameconf, logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Moments } from '#server/battle/state/Moments'
import type { Act, Use } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'
import type { Steps } from './asks'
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
    const offers: Offer<Moments[M]>[] = []
    for (const { use, reaction } of role.powers.at(moment) ?? []) {
      // What came before may have been the end of it.
      if (role.isDead || isOver()) break
      const offer = { use: { ...use, targets: [], cards: [] }, reaction }
      if (!concerns(battle, role, offer, event)) continue
      if (reaction.may) offers.push(offer)
      else yield* react(offer, event)
    }
    while (offers.length && !role.isDead && !isOver()) {
      const chosen = yield* chooseTrigger(battle, role, offers, event)
      if (!chosen) break
      offers.splice(offers.indexOf(chosen), 1)
      yield* react(chosen, event)
    }
  }
}

function concerns<E extends Moments[keyof Moments]>(
  battle: Battle,
  role: Role,
  { use, reaction }: Offer<E>,
  event: E,
): boolean {
  const { whose, aimsItself, perTurn, perBattle, act } = reaction
  const isSkill = !use.card && !use.buff && conf.spells.get(use.spell)?.SpellType === SpellTypeHero
  if (isSkill && role.is('cannotUseSkills')) return false
  const isOwn = event.role === role
  const isWanted =
    whose === 'all' || (whose === 'others' ? !isOwn : whose ? battle.mode.areFriends(role, event.role) : isOwn)
  if (!isWanted || !hasUsesLeft(role, use.spell, perTurn, perBattle)) return false
  // Who helps his friends helps himself as well.
  const other = isOwn && whose !== 'friends' ? event.other : event.role
  if (!aimsItself) {
    // What somebody does for himself aims at nobody, whoever brought it about.
    if (!isAct(act) || act.isAimed) use.targets = other && !other.isDead ? [other] : []
    if (isAct(act) && act.isAimed && !use.targets.length) return false
    if (isAct(act) && !act.reach && act.isVain?.(use)) return false
  }
  return !reaction.if || reaction.if(use, event)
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

export function announce(use: Use): void {
  use.battle.tell(logicmsg.CNotifyUseSpell, {
    src_role_id: use.by.id,
    spell_id: use.spell,
    targets: use.targets.map(({ id }) => ({ target_id: id })),
    effect_index: use.index,
  })
}
