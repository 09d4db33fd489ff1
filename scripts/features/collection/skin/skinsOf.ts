import { HeroDataMgr } from '#common/tables/HeroDataMgr'

/** A god's skins; the look that he came with stands last. */
export function skinsOf(heroId: number): number[] {
  const isOrigin = (id: number) => Number(HeroDataMgr.skinIsOrigin(id))
  return (HeroDataMgr.getHeroSkinIds(heroId) ?? []).toSorted((a, b) => isOrigin(a) - isOrigin(b))
}
