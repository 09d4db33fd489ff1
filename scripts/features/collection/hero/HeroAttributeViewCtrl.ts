/*
 * Names the attribute page's prefab for what HeroPageCtrl does with it.
 */
import { HeroPageCtrl } from './HeroPageCtrl'

export class HeroAttributeViewCtrl extends HeroPageCtrl {
  override readonly prefab = 'heroAttributeView'
}
