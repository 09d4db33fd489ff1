import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'

const favouritesFirst = 4

const qualityOf = (heroId: number) => HeroDataMgr.getHeroCard(heroId)?.Quality ?? 0

/** Heroes that the player often plays first, then the better ones, or those of more worth; else as they were offered. */
export function inPickOrder(heroIds: readonly number[], worth = qualityOf): number[] {
  const uses = new Map(UserDataMgr.instance.getOftenUseHero(favouritesFirst).map(use => [use.heroId, use.useCount]))
  return heroIds.toSorted((a, b) => (uses.get(b) ?? 0) - (uses.get(a) ?? 0) || worth(b) - worth(a))
}

/**
 * Whom the player is eager to try: the god he asked for, else who came last and has not fought yet; 0 for nobody. The
 * first battle begins with whoever is easy to win with.
 */
export function awaitedHero(offered: readonly number[]): number {
  const { heroData, matchData } = UserDataMgr
  const fresh = TableDataMgr.isTimingGuideMode ? [] : heroData.newGet
  return [...fresh, matchData.wantedHero].findLast(id => offered.includes(id)) ?? 0
}

/** Who fights is no longer new, and the player's wish is fulfilled. */
export function goesToFight(heroId: number): void {
  const { heroData, matchData } = UserDataMgr
  matchData.wantedHero = 0
  heroData.consumeNewGet(heroId)
  heroData.updateNewGet()
}
