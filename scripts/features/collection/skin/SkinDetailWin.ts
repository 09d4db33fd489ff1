/*
 * Lets the hero window be opened by skin id, looking up the hero when the caller names none.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { HeroDetailWin, HeroTab } from '#features/collection/hero/HeroDetailWin'

/** A god's window that begins with one of his skins. */
export class SkinDetailWin extends HeroDetailWin {
  override show(skinId: number, heroId = HeroDataMgr.getSkinFirstHero(skinId) ?? 0): void {
    // A skin without a known hero passes 0 on; the skin tab is chosen when isHasSkin holds for the
    // hero.
    super.show(heroId, HeroDataMgr.isHasSkin(heroId) ? HeroTab.SKIN : HeroTab.INFO, skinId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/skinDetailWin': Parameters<SkinDetailWin['show']>
  }
}
