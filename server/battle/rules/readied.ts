import type { Battle } from '#server/battle/state/Battle'
import { wearOff } from '#server/battle/state/buffs'
import { announce } from '#server/battle/state/Power'
import type { Role } from '#server/battle/state/Role'

/** Answers that a skill has readied: a defence against an attack, and a ban on what a foe's card does. */
export const parryBuff = 164
export const wardBuff = 165

/** The role answers without a card, as often as it has been readied. */
export function isReadied(battle: Battle, role: Role, conf: number): boolean {
  const buff = role.buff(conf)
  if (!buff) return false
  announce(role.use(buff.spell))
  wearOff(battle, role, conf, 1)
  return true
}
