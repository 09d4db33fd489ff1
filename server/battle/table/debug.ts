import { logicmsg } from '#schema/messages'
import { setHero, tellHero, tellSkills } from '../rules/heroes'
import { give } from '../rules/setup'
import type { Battle } from '../state/Battle'
import { conf } from '../state/conf'
import type { Role } from '../state/Role'

const { GET_CARD, SET_HERO } = logicmsg.CReqDebugCommand.CMDType

/** Commands of the developer panel. */
export function debug(battle: Battle, role: Role, command: number, params: readonly number[]): void {
  if (!battle.isOpen || role.isDead) return
  if (command === GET_CARD) give(battle, role, params)
  else if (command === SET_HERO && conf.heroes.has(params[0]!)) {
    setHero(battle, role, { hero: params[0]! })
    tellHero(battle, role)
    tellSkills(battle, role)
    battle.tags(role)
  }
}
