/*
 * Names the exclusive cards' prefab for what HeroPageCtrl does with it.
 */
import { HeroPageCtrl } from './HeroPageCtrl'

export class ExclusiveBuildCardCtrl extends HeroPageCtrl {
  override readonly prefab = 'exclusivebuildcardView'
}
