import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type Sprite } from '#engine'
import type { gameconf } from '#schema/messages'
import { worn } from './kinds'
import type { Look } from './Look'

/** Something to wear, as it would look on the player: a head, or the ring round it. */
export class AvatarItemComp extends Component {
  ground!: Sprite
  look!: Look
  usingMark!: Node
  locked!: Node
  itemType = 0 as gameconf.ItemType
  private effect = 0

  get effectId(): number {
    return this.effect
  }
  set effectId(effect: number) {
    this.effect = effect
    this.look.only(this.itemType)
    this.updateView()
  }

  /** The item with which the player has it; 0 while he has none. */
  get itemId(): number {
    return UserDataMgr.itemData.getItemByEffectId(this.itemType, this.effect)?.item_id ?? 0
  }

  get isUsing(): boolean {
    return worn(this.itemType) === this.effect
  }

  get isGet(): boolean {
    return this.isUsing || this.itemId > 0
  }

  updateView(): void {
    this.look.wear(new Map([[this.itemType, this.effect]]))
    this.look.isLocked = !this.isGet
    this.locked.active = !this.isGet
    this.usingMark.active = this.isUsing
  }

  set selected(selected: boolean) {
    this.ground.picture = selected ? 'profile/shelf_chosen' : 'profile/shelf'
  }
}
