/*
 * Creates the filters of a spell, taking the special class for its id if there is one and the
 * general class otherwise.
 */
import type { Spell } from '#battle/spells/Spell'
import { CardFilter } from './CardFilter'
import { RoleFilter } from './RoleFilter'
import { cardFilterMap, roleFilterMap } from './specialFilters'

export function createCardFilter(spell: Spell): CardFilter {
  return new (cardFilterMap[spell.id] ?? CardFilter)(spell)
}

export function createRoleFilter(spell: Spell): RoleFilter {
  return new (roleFilterMap[spell.id] ?? RoleFilter)(spell)
}
