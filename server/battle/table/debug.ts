/*
 * Carries out developer commands on a running battle: cards for a hand, or another hero for the
 * own seat or a chosen one. Whatever changes a hero goes through replace, which sets it first and
 * then tells hero, skills and tags. Nothing happens before the battle is open or once the asking
 * role is dead.
 */
import { logicmsg } from '#schema/messages'
import { type Fighter, setHero, tellHero, tellSkills } from '#server/battle/rules/heroes'
import { give } from '#server/battle/rules/setup'
import type { Battle } from '#server/battle/state/Battle'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'

const { GET_CARD, SET_HERO, NEW_ROLE } = logicmsg.CReqDebugCommand.CMDType

/** Commands of the developer panel. */
export function debug(battle: Battle, role: Role, command: number, params: readonly number[]): void {
  if (!battle.isOpen || role.isDead) return
  if (command === GET_CARD) give(battle, role, params)
  else if (command === SET_HERO) replace(battle, role, { hero: params[0] ?? 0 })
  else if (command === NEW_ROLE) {
    // [2, 13, 0, 0, 55] puts hero 13 on seat 2 with hp and attack left undefined, then gives card
    // 55.
    const [seat = 0, hero = 0, hp, attack, card] = params
    const other = battle.living.find(each => each.seat === seat)
    if (!other) return
    replace(battle, other, { hero, hp: hp || undefined, attack: attack || undefined })
    if (card) give(battle, other, [card])
  }
}

function replace(battle: Battle, role: Role, fighter: Fighter): void {
  if (!conf.heroes.has(fighter.hero)) return
  setHero(battle, role, fighter)
  tellHero(battle, role)
  tellSkills(battle, role)
  battle.tags(role)
}
