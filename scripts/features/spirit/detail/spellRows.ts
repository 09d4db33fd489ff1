import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'

/** One row for each spell of a kind: the step that works at this level, or the first one as long as none does. */
export function spellRows(kind: number, level: number): { spellId: number; isLocked: boolean }[] {
  return HeroSpiritDataMgr.getSpiritMinReqSpells(kind).map(first => {
    const steps = HeroSpiritDataMgr.getSpiritSpellDataList(first, kind)
    const known = steps.find(id => (HeroSpiritDataMgr.getSpiritSpellData(id)?.LevelReq ?? 0) <= level)
    return { spellId: known ?? first, isLocked: !known }
  })
}
