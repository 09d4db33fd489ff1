import { register } from '#engine'
import { SlideRing } from '../ring/SlideRing'
import { HeroSkinInfoItem } from './HeroSkinInfoItem'

/** Skins side by side, to be looked at one after the other. */
export class HeroSkinSlideComp extends SlideRing<HeroSkinInfoItem> {
  override maxCount = Infinity
  protected override readonly prefab = 'prefabs/win/illustratedbook/heroSkinInfoItem'
  protected override readonly cellType = HeroSkinInfoItem
}
register('HeroSkinSlideComp', HeroSkinSlideComp)
