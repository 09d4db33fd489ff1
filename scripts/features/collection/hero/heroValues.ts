import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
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

export function defaultsOf(heroId: number): HeroValues {
  return {
    [HSTStrength]: HeroDataMgr.getHeroStengthDefault(heroId),
    [HSTIntellect]: HeroDataMgr.getHeroIntelelctDefault(heroId),
    [HSTSpeed]: HeroDataMgr.getHeroSpellDefault(heroId),
  }
}

/** As the player has trained him, or as he comes. */
export function trainedValuesOf(heroId: number): HeroValues {
  const own = UserDataMgr.heroData.getHeroById(heroId)
  return own ? valuesOf(own) : defaultsOf(heroId)
}

export function maximaOf(heroId: number): HeroValues {
  return {
    [HSTStrength]: HeroDataMgr.getHeroStengthMax(heroId),
    [HSTIntellect]: HeroDataMgr.getHeroIntelelctMax(heroId),
    [HSTSpeed]: HeroDataMgr.getHeroSpellMax(heroId),
  }
}
