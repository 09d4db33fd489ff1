import { CardFilter } from './CardFilter'
import { RoleFilter } from './RoleFilter'
import type { Spell } from './Spell'

type CardFilterClass = new (spell: Spell) => CardFilter
type RoleFilterClass = new (spell: Spell) => RoleFilter

/** Spells whose targets must fulfil more than the tables can say. */
export const cardFilterMap = new Map<number, CardFilterClass>()
export const roleFilterMap = new Map<number, RoleFilterClass>()

export function createCardFilter(spell: Spell): CardFilter {
  return new (cardFilterMap.get(spell.id) ?? CardFilter)(spell)
}

export function createRoleFilter(spell: Spell): RoleFilter {
  return new (roleFilterMap.get(spell.id) ?? RoleFilter)(spell)
}
