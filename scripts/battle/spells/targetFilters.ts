import { CardFilter } from './CardFilter'
import { RoleFilter } from './RoleFilter'
import type { Spell } from './Spell'
import { cardFilters, roleFilters } from './specialFilters'

export function createCardFilter(spell: Spell): CardFilter {
  return new (cardFilters[spell.id] ?? CardFilter)(spell)
}

export function createRoleFilter(spell: Spell): RoleFilter {
  return new (roleFilters[spell.id] ?? RoleFilter)(spell)
}
