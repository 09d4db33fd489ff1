import { HeroDataMgr } from '#common/HeroDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Node, register, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RingCell } from '../ring/SlideRing'

/** One skin in a ring of them. */
export class HeroSkinInfoItem extends RingCell {
  headImg!: RuntimeImg
  rareNode!: Sprite
  selectedNode!: Node
  /** Over skins that the player lacks. */
  mask!: Node
  private _skinId = 0

  set skinId(id: number) {
    this._skinId = id
    this.updateview()
  }

  override set selected(selected: boolean) {
    this.selectedNode.active = selected
    this.node.scale = selected ? 1 : 0.85
  }

  override updateview(): void {
    const { _skinId: skinId } = this
    this.headImg.loadSkinIcon(skinId)
    this.rareNode.picture = HeroDataMgr.getSkinQualityRes(HeroDataMgr.getHeroSkinData(skinId)?.Quality ?? 0)
    this.mask.active = !UserDataMgr.skinData.isOwnSkin(skinId)
  }
}
register('HeroSkinInfoItem', HeroSkinInfoItem)
