import { gameconf, logicmsg } from '#schema/messages'
import type { Steps } from '#server/battle/state/asks'
import type { Battle } from '#server/battle/state/Battle'
import { addBuff } from '#server/battle/state/buffs'
import type { Role } from '#server/battle/state/Role'
import { lose } from './harm'

const furyBuff = 155
const furyRule = 900003
/** From then on everybody strikes harder in every round, so that a battle grows until it is decided. */
const firstRound = 3
const minMoreAttack = 2
/** Hands are full of defences by then: from now on an attack takes one more of them. */
export const piercingRound = 6
/** Whoever still stands after it loses more and more hit points. */
const lastRound = 7

/** Where nobody answers attacks with defences, none can be asked for. */
export const isPiercing = ({ mode, round }: Battle) =>
  round >= piercingRound && mode.conf.TurnType === gameconf.GameTurnType.GTTRole

/** A round that changes the rules says so when it begins. */
export function announceFury(battle: Battle): void {
  const { round } = battle
  const effect_index = [firstRound, isPiercing(battle) ? piercingRound : 0, lastRound + 1].indexOf(round)
  if (effect_index >= 0) battle.tell(logicmsg.CNotifyUseSpell, { spell_id: furyRule, effect_index })
}

export function* rage(battle: Battle, role: Role): Steps {
  if (battle.round < firstRound) return
  const stack = Math.max(minMoreAttack, battle.round - firstRound + 1)
  addBuff(battle, { conf: furyBuff, role, caster: role, spell: furyRule, stack })
  yield* lose(battle, role, battle.round - lastRound, { spell: furyRule })
}
