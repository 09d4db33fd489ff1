/*
 * Fits the general ring to gods: it names the prefab and the component of a cell and gives each
 * cell its hero id.
 */
import { SlideRing } from '#features/collection/ring/SlideRing'
import { HeroBookInfoItem } from './HeroBookInfoItem'

/** The gods of a collection. */
export class HeroSlideComp extends SlideRing<HeroBookInfoItem> {
  protected override readonly prefab = 'prefabs/win/collectionbook/heroBookInfoItem'
  protected override readonly cellType = HeroBookInfoItem

  protected override fill(cell: HeroBookInfoItem, heroId: number): void {
    cell.heroId = heroId
  }
}
