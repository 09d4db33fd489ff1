/*
 * Gathers a god's strength, intellect and speed into records keyed by attribute number. Own
 * values, defaults and maxima share these keys, so that callers can compare them by one index, as
 * HeroRefineView does with the index of its rows.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { gameconf } from '#schema/messages'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

/** By attribute. */
export type HeroValues = Record<number, number>

export function valuesOf({
  strength,
  intellect,
  speed,
}: Record<'strength' | 'intellect' | 'speed', number>): HeroValues {
  return { [HSTStrength]: strength, [HSTIntellect]: intellect, [HSTSpeed]: speed }
}

/** With which everybody's god fights in matches. */
export function defaultsOf(heroId: number): HeroValues {
  return {
    [HSTStrength]: HeroDataMgr.getHeroStengthDefault(heroId),
    [HSTIntellect]: HeroDataMgr.getHeroIntelelctDefault(heroId),
    [HSTSpeed]: HeroDataMgr.getHeroSpellDefault(heroId),
  }
}

/**
 * Speed comes from the getter that says Spell, here as in defaultsOf.
 */
export function maximaOf(heroId: number): HeroValues {
  return {
    [HSTStrength]: HeroDataMgr.getHeroStengthMax(heroId),
    [HSTIntellect]: HeroDataMgr.getHeroIntelelctMax(heroId),
    [HSTSpeed]: HeroDataMgr.getHeroSpellMax(heroId),
  }
}
