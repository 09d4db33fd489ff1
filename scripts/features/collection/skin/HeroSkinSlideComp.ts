import { SlideRing } from '#features/collection/ring/SlideRing'
import { HeroSkinInfoItem } from './HeroSkinInfoItem'

/** Skins side by side, to be looked at one after the other. */
export class HeroSkinSlideComp extends SlideRing<HeroSkinInfoItem> {
  protected override readonly prefab = 'prefabs/win/illustratedbook/heroSkinInfoItem'
  protected override readonly cellType = HeroSkinInfoItem

  /** Shows all of them, unless there is room for fewer. */
  override setData(skinIds: readonly number[], index = 0, maxCount = skinIds.length): void {
    this.maxCount = maxCount
    super.setData(skinIds, index)
  }

  protected override fill(cell: HeroSkinInfoItem, skinId: number): void {
    cell.skinId = skinId
  }
}
