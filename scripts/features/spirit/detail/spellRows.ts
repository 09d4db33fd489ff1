import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'

/** One row for each spell of a kind: the step that works at this level, or the first one as long as none does. */
export function spellRows(kind: number, level: number): { spellId: number; isLocked: boolean }[] {
  const awake = HeroSpiritDataMgr.getSpiritSpells(kind, level)
  return HeroSpiritDataMgr.getSpiritMinReqSpells(kind).map(({ SpellId: first }) => {
    const family = HeroSpiritDataMgr.getSpellIndexId(first)
    const known = awake.find(({ SpellId }) => HeroSpiritDataMgr.getSpellIndexId(SpellId) === family)
    return { spellId: known?.SpellId ?? first, isLocked: !known }
  })
}
