/*
 * Shows a player's head and the border around it from two item ids, or a hero's head in the same
 * picture. Writing `avatar` writes both ids. Each id first falls back to a default, then goes
 * through the item tables to an effect id, from which the picture's path is made.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import { Component } from '#engine'
import type { gamedef } from '#schema/messages'
import { getheadIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const defaultHead = 900001

/** A player's head in its border, or the head of a hero. */
export class UserHeadComp extends Component {
  headImg!: RuntimeImg
  borderImg!: RuntimeImg
  isDecRefImmidiate = true
  private head = 0
  private border = 0

  get headId(): number {
    return this.head
  }
  set headId(itemId: number) {
    this.head = itemId || defaultHead
    this.showItem(this.headImg, this.head)
  }

  get borderId(): number {
    return this.border
  }
  set borderId(itemId: number) {
    this.border = itemId || (GameCore.globalData.DefaultAvatarBorderItem[0] ?? 0)
    this.showItem(this.borderImg, this.border)
  }

  /** What a player wears. */
  set avatar(avatar: gamedef.AvatarData | null | undefined) {
    // Without an avatar both ids become 0, so the head turns into 900001 and the border into the
    // configured default.
    this.headId = avatar?.head_item_id ?? 0
    this.borderId = avatar?.head_border_item_id ?? 0
  }

  set heroId(heroId: number) {
    this.headImg.loadHeroHead(heroId)
  }

  /** The tile takes the border's size. */
  resizeContainer(): void {
    const { width, height } = this.borderImg.node
    this.node.width = width
    this.node.height = height
  }

  private showItem(image: RuntimeImg, itemId: number): void {
    // Handed on before the picture changes, so a change of the switch counts from the next item
    // shown.
    image.decRefImmidiate = this.isDecRefImmidiate
    const effect = ItemDataMgr.getItemEffectId(itemId)
    if (effect) image.load(getheadIconPath(effect))
    else image.unLoad()
  }
}
