import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { clamp } from '#engine'
import { RingCell } from '#features/collection/ring/SlideRing'
import { besideSign } from '#ui/tiles/heroes/movingSign.pieces'

/** One skin in a ring of them. */
export class HeroSkinInfoItem extends RingCell {
  frame!: Sprite
  rareNode!: Sprite
  moving!: Node
  selectedNode!: Node
  /** Over skins that the player lacks. */
  mask!: Node
  skinName!: Label
  private _skinId = 0

  get skinId(): number {
    return this._skinId
  }
  set skinId(id: number) {
    this._skinId = id
    this.updateview()
  }

  override get selected(): boolean {
    return this.selectedNode.active
  }
  override set selected(selected: boolean) {
    this.selectedNode.active = selected
    this.node.scale = selected ? 1 : 0.85
  }

  override updateview(): void {
    const { _skinId: skinId } = this
    this.headImg.loadSkinIcon(skinId)
    const { Name = '', Quality = 0, IsDynamic } = HeroDataMgr.getHeroSkinData(skinId) ?? {}
    // Without the god's name before the dot: all skins of the ring are his.
    this.skinName.text = besideSign(Name.split('·').at(-1)!)
    this.moving.active = !!IsDynamic
    this.frame.picture = `kit/skin_${clamp(Quality - 1, 1, 5)}`
    this.rareNode.picture = HeroDataMgr.getSkinQualityRes(Quality)
    this.mask.active = !UserDataMgr.skinData.isOwnSkin(skinId)
  }
}
