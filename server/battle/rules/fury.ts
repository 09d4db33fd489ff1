import { gameconf, logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import type { Steps } from './asks'
import { addBuff } from './buffs'
import { lose } from './harm'

const FURY = 155
const FURY_RULE = 900003
/** From then on everybody strikes harder in every round, so that a battle grows until it is decided. */
const FIRST_ROUND = 3
const LEAST_MORE_ATTACK = 2
/** Hands are full of defences by then: from now on an attack takes one more of them. */
const PIERCING_ROUND = 5
/** Whoever still stands after it loses more and more hit points. */
const LAST_ROUND = 7

/** Where nobody answers attacks with defences, none can be asked for. */
export const isPiercing = ({ mode, round }: Battle) =>
  round >= PIERCING_ROUND && mode.conf.TurnType === gameconf.GameTurnType.GTTRole

/** A round that changes the rules says so when it begins. */
export function announceFury(battle: Battle): void {
  const { round } = battle
  const effect_index = [FIRST_ROUND, isPiercing(battle) ? PIERCING_ROUND : 0, LAST_ROUND + 1].indexOf(round)
  if (effect_index >= 0) battle.tell(logicmsg.CNotifyUseSpell, { spell_id: FURY_RULE, effect_index })
}

export function* rage(battle: Battle, role: Role): Steps {
  if (battle.round < FIRST_ROUND) return
  const stack = Math.max(LEAST_MORE_ATTACK, battle.round - FIRST_ROUND + 1)
  addBuff(battle, { conf: FURY, role, caster: role, spell: FURY_RULE, stack })
  yield* lose(battle, role, battle.round - LAST_ROUND, { spell: FURY_RULE })
}
