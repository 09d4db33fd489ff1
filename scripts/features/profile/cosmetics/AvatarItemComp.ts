import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node, register, type Sprite } from '#engine'
import type { gameconf } from '#schema/messages'
import { isDefault, worn } from './kinds'
import type { Look } from './Look'

/** Something to wear, as it would look on the player. */
export class AvatarItemComp extends Component {
  ground!: Sprite
  look!: Look
  usingMark!: Node
  locked!: Node
  type = 0 as gameconf.ItemType
  effectId = 0

  init(type: gameconf.ItemType, effectId: number): void {
    this.type = type
    this.effectId = effectId
    this.look.only(type)
    this.updateView()
  }

  /** The item with which the player has it; 0 for what needs none, and while he has none. */
  get itemId(): number {
    return UserDataMgr.itemData.getItemByEffectId(this.type, this.effectId)?.item_id ?? 0
  }

  get isUsing(): boolean {
    return worn(this.type) === this.effectId
  }

  get isGet(): boolean {
    return this.isUsing || this.itemId > 0 || isDefault(this.type, this.effectId)
  }

  updateView(): void {
    this.look.wear(new Map([[this.type, this.effectId]]))
    this.look.isLocked = !this.isGet
    this.locked.active = !this.isGet
    this.usingMark.active = this.isUsing
  }

  set selected(selected: boolean) {
    this.ground.picture = selected ? 'profile/shelf_chosen' : 'profile/shelf'
  }
}
register('AvatarItemComp', AvatarItemComp)
