import { AvatarItemComp } from './AvatarItemComp'
import { isDefault } from './kinds'

/** The border of a card in battle, or a bubble to speak with. Everybody has the usual one, without an item. */
export class BorderItemComp extends AvatarItemComp {
  override get isGet(): boolean {
    return super.isGet || isDefault(this.itemType, this.effectId)
  }
}
