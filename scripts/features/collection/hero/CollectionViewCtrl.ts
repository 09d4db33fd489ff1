/*
 * Names the collection page's prefab for what HeroPageCtrl does with it.
 */
import { HeroPageCtrl } from './HeroPageCtrl'

export class CollectionViewCtrl extends HeroPageCtrl {
  override readonly prefab = 'collectionView'
}
