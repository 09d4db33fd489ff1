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
  private skinId = 0

  override get id(): number {
    return this.skinId
  }
  override set id(id: number) {
    this.skinId = id
    this.updateView()
  }

  override set selected(selected: boolean) {
    this.selectedNode.active = selected
    this.node.scale = selected ? 1 : 0.85
  }

  override updateView(): void {
    const { skinId } = this
    this.headImg.loadSkinIcon(skinId)
    this.rareNode.picture = HeroDataMgr.getSkinQualityRes(HeroDataMgr.getHeroSkinData(skinId)?.Quality ?? 0)
    this.mask.active = !UserDataMgr.skinData.isOwnSkin(skinId)
  }
}
register('HeroSkinInfoItem', HeroSkinInfoItem)
