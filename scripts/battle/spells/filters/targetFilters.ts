import type { SpellConditions } from '#battle/spells/SpellConditions'
import { CardFilter } from './CardFilter'
import { RoleFilter } from './RoleFilter'
import { cardFilterMap, roleFilterMap } from './specialFilters'

export function createCardFilter(spell: SpellConditions): CardFilter {
  return new (cardFilterMap[spell.id] ?? CardFilter)(spell)
}

export function createRoleFilter(spell: SpellConditions): RoleFilter {
  return new (roleFilterMap[spell.id] ?? RoleFilter)(spell)
}
