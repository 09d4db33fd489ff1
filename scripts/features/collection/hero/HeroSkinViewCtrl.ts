/*
 * Serves the skin tab: hands out the selected skin and passes on the request for crafting, which
 * does nothing without a page.
 */
import type { HeroSkinInfoView } from '#features/collection/skin/HeroSkinInfoView'
import { HeroPageCtrl } from './HeroPageCtrl'

export class HeroSkinViewCtrl extends HeroPageCtrl<HeroSkinInfoView> {
  override readonly prefab = 'heroSkinInfoView'

  /** 0 until the skins have been looked at. */
  get selectedSkinId(): number {
    return this.page?.skinId ?? 0
  }

  updateSkinComposeView(): void {
    this.page?.showComposeComp()
  }
}
