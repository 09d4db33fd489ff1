import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { LadderSeasonConfRow } from '#common/tables/rows'

/** Who is played in a season; one that names nobody is open to every god. */
export function seasonHeroes({ Hero = [], FreeHero = [] }: LadderSeasonConfRow): readonly number[] {
  if (Hero.length || FreeHero.length) return Hero
  return HeroDataMgr.heroCards.filter(({ HideInBook }) => !HideInBook).map(({ Id }) => Id)
}
