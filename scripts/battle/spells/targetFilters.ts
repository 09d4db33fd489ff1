/*
 * Builds a spell's card and role filters, taking the class registered for its id or else the plain
 * base class.
 */
import { CardFilter } from './CardFilter'
import { RoleFilter } from './RoleFilter'
import type { SpellConditions } from './SpellConditions'
import { cardFilters, roleFilters } from './specialFilters'

export function createCardFilter(spell: SpellConditions): CardFilter {
  return new (cardFilters[spell.id] ?? CardFilter)(spell)
}

export function createRoleFilter(spell: SpellConditions): RoleFilter {
  return new (roleFilters[spell.id] ?? RoleFilter)(spell)
}
