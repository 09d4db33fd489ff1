import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'

/** Those whom the player has for good come first, then those for whom he has built most decks. */
export function byUse(heroIds: readonly number[]): number[] {
  const { heroData, deckData } = UserDataMgr
  const score = (id: number) => (heroData.hasHero(id) ? 100 : 0) + deckData.getHeroDeckCount(id)
  return heroIds.toSorted((a, b) => score(b) - score(a))
}

/** Heroes whom the player does not have can be his as long as the gods' token lasts. */
export function canTake(heroId: number): boolean {
  const { heroData, itemData } = UserDataMgr
  return heroData.hasHero(heroId) || (itemData.hasGodsToken && HeroDataMgr.heroCanTokenFree(heroId))
}
