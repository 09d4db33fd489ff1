import { HeroDataMgr } from '#common/HeroDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'

/** How many of the player's favourites come first. */
const favourites = 4

/** Heroes that the player often plays first, then the better ones; else as they were offered. */
export function inPickOrder(heroIds: readonly number[]): number[] {
  const uses = new Map(UserDataMgr.instance.getOftenUseHero(favourites).map(use => [use.heroId, use.useCount]))
  const quality = (id: number) => HeroDataMgr.getHeroCard(id)?.Quality ?? 0
  return heroIds.toSorted((a, b) => (uses.get(b) ?? 0) - (uses.get(a) ?? 0) || quality(b) - quality(a))
}
