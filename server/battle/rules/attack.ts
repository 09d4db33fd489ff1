/*
 * Carries out a physical attack from the announcement to the clearing of the stack. `attack`
 * shares one `strike` object with the effects it triggers, so they can change the target, the
 * cards needed or the damage before the outcome is settled. `defend` then asks the target for
 * cards, or lets chance answer for a boss, and a won attack goes on to `hurt`. Attack and defence
 * cards both wait on the stack until the end, where they are put away together.
 */
import { MoveCardType } from '#common/GameEnum'
import { gameconf, logicmsg } from '#schema/messages'
import { ask, type Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import type { Role } from '#server/battle/state/Role'
import { happens } from './happens'
import { hurt } from './harm'
import { move } from './moves'
import { isReadied, parryBuff } from './readied'
import { attackRuleId, defenceId } from './spellIds'
import { spellQuestion } from './spellQuestion'
import { witness } from './trust'
import { putAway } from './useCard'
import { markUse } from './uses'

const hitRule = 900000
const defenceSeconds = 15
/** How many of a hundred attacks a boss defends. */
const bossDefends = 35
const { DTPhysical } = gameconf.DamageType

/** Attacks with any number of cards, or by a skill without any; returns whether the target could not defend itself. */
export function* attack(battle: Battle, by: Role, cards: readonly Card[], chosen: Role): Steps<boolean> {
  markUse(battle, by, attackRuleId, by.value('attacks'))
  witness(by, chosen, -by.value('attack'))
  const targets = [{ target_id: chosen.id }]
  for (const spell_id of [hitRule, attackRuleId]) {
    battle.tell(logicmsg.CNotifyUseSpell, { src_role_id: by.id, spell_id, targets })
  }
  move(battle, cards, battle.stack, MoveCardType.MoveCardTypeUseCard, { spell: attackRuleId, caster: by })
  // Two cards with a pierce of 1 need three defence cards; a skill without cards still needs one.
  const strike = {
    target: chosen,
    need: Math.max(1, cards.length) + by.value('pierce'),
    damage: by.value('attack'),
    cards,
  }
  yield* happens(battle, 'attacking', { role: by, other: chosen, attack: strike })
  yield* happens(battle, 'attacked', { role: chosen, other: by, attack: strike })
  // Read only now, because effects of `attacking` and `attacked` may have put somebody else in the
  // way. From here on the target is fixed, even if a later effect changes `strike.target`.
  const { target } = strike
  yield* happens(battle, 'facing', { role: by, other: target, attack: strike })
  // The order matters: a dead target or one with a readied parry is never asked, and so spends no
  // defence cards.
  const isWon =
    !target.isDead && !isReadied(battle, target, parryBuff) && !(yield* defend(battle, by, target, strike.need))
  battle.tell(logicmsg.CNotifyUpdatePKResultData, {
    role_id: by.id,
    update_type: logicmsg.CNotifyUpdatePKResultData.UpdateType.UPDATE,
    is_win: isWon,
    dest_role_id: target.id,
  })
  if (isWon) {
    by.tally.attacksWon++
    const harm = { target, by, amount: strike.damage, type: DTPhysical, kind: 'attack', spell: hitRule } as const
    yield* hurt(battle, { ...harm })
    if (target.isBoss) plunder(battle, by, target)
    // The attacker is checked again because `hurt` can set off effects that kill him.
    if (!by.isDead) yield* happens(battle, 'won', { role: by, other: target, attack: strike })
  } else if (!target.isDead) yield* happens(battle, 'defended', { role: target, other: by, attack: strike })
  putAway(battle, by, battle.stack.cards)
  // This comes after every attack its user survives, won or defended, and only once the cards are
  // off the stack.
  if (!by.isDead) yield* happens(battle, 'struck', { role: by, other: target, attack: strike })
  // A won attack still returns false if either of the two has died by now.
  return isWon && !by.isDead && !target.isDead
}

/** The target plays as many defence cards as asked, or none. */
function* defend(battle: Battle, by: Role, target: Role, need: number): Steps<boolean> {
  // For a boss the number of cards needed plays no part.
  if (target.isBoss) return conjureDefence(battle, target)
  const tellDefence = (count: number) => {
    const opt_type = logicmsg.CNotifyOperateResult.OptType.FANG_SHOU_CARD_COUNT
    battle.tell(logicmsg.CNotifyOperateResult, { opt_type, opt_role_id: target.id, datas: [count, need] })
  }
  // Everybody sees that too few cards are left.
  if (target.publicCards.length < need || target.is('cannotDefend')) {
    // No question is put here, so the result is told at once: none of the cards needed.
    tellDefence(0)
    return false
  }
  // Counted anew at each call, so that an answer is checked against the hand as it is then.
  const usable = () => target.hand.cards.filter(card => card.spell === defenceId)
  const cards = yield* ask<readonly Card[] | null>({
    roles: [target],
    seconds: defenceSeconds,
    read(_, choice) {
      if (!choice) return null
      // The set drops repeated ids: with two cards needed, the answer 5, 5 shrinks to one id and
      // does not count. Comparing its size as well turns down answers that name cards beyond the
      // usable ones.
      const ids = new Set(choice.numbers)
      const chosen = usable().filter(card => ids.has(card.id))
      return chosen.length === need && ids.size === need ? chosen : undefined
    },
    idea() {
      // Whoever lets light blows pass to keep his cards for heavier ones wins less: a combo may follow.
      const cards = usable().slice(0, need)
      return cards.length === need ? { numbers: cards.map(card => card.id) } : null
    },
    // Unlike the check above, this looks at the real defence cards, which the others cannot see.
    lacks: () => usable().length < need,
    tell(to) {
      const more = { can_cancel: true, datas: [need] }
      const question = spellQuestion({ spell: attackRuleId, by }, [target], defenceSeconds, more)
      battle.tell(logicmsg.CAskOperate, question, to)
    },
  })
  tellDefence(cards?.length ?? 0)
  if (!cards) return false
  // They join the attack cards on the stack, and `attack` puts them all away.
  move(battle, cards, battle.stack, MoveCardType.MoveCardTypeUseCard, { spell: defenceId, caster: target })
  return true
}

/** Nobody defeats a boss, but whoever hits it gets one of its build cards. */
function plunder(battle: Battle, by: Role, boss: Role): void {
  // One card at random out of both lists together, so each card has the same chance.
  const cards = battle.random.some([...boss.build.cards, ...boss.buildCards], 1)
  if (by.isDead || !cards.length) return
  move(battle, cards, by.hand, MoveCardType.MoveCardTypeGetCard, { spell: hitRule, caster: by })
}

/** A boss does not play defence cards: chance shows whether one appears. */
function conjureDefence(battle: Battle, boss: Role): boolean {
  // Drawn once per attack, so that the client is shown the same result that decides it.
  const isDefended = battle.random.happens(bossDefends)
  const opt_type = logicmsg.CNotifyOperateResult.OptType.VIRTUAL_PK_CARD
  battle.tell(logicmsg.CNotifyOperateResult, { opt_type, opt_role_id: boss.id, datas: [Number(isDefended)] })
  return isDefended
}
