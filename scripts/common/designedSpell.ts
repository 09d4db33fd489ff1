import { gameconf, type gamedef } from '#schema/messages'
import { HeroSpellType } from './GameEnum'
import type { RoleFilterData, SpellRow } from './tables'

const { SpellTypeHero } = gameconf.SpellType
const { SpellTagActive } = gameconf.SpellTagType

/** Active skills are used by hand; all others wait for an event. */
export const needsEvent = (type: HeroSpellType): boolean =>
  type !== HeroSpellType.Active && type !== HeroSpellType.ActiveLimit

/** A skill that a player has designed, as if it stood in the table of spells. */
export function spellRowOf({ spell_id, name, client_spell_type }: gamedef.WorkshopSpell): SpellRow {
  const IsActive = !needsEvent(client_spell_type)
  const Tags = IsActive ? [SpellTagActive] : []
  const Animation = [{ AnimType: 8, WaitTime: 500 }]
  return { SpellId: spell_id, Name: name, SpellType: SpellTypeHero, IsActive, Tags, TagData: new Set(Tags), Animation }
}

/** Whom its user may choose; nothing when he chooses nobody. */
export const roleFilterOf = ({ name, target_count, not_self }: gamedef.WorkshopSpell): RoleFilterData | undefined =>
  target_count ? { name, targetCntMin: 1, targetCntMax: target_count, ...(not_self && { cannotSelf: 1 }) } : undefined
