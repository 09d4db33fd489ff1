import { HeroDataMgr } from '#common/HeroDataMgr'
import type { Node } from '#engine'
import { RuntimeSpine } from './RuntimeSpine'
import { createSpineNode } from './view/widgetFactories'

/** What animated skins are made for; tiles show them smaller. */
const width = 420
const height = 560

/** The moving figure over a tile's still picture, for skins that have one. */
export class LivingSkin {
  private spine: RuntimeSpine | null = null

  show(picture: Node, skinId: number): void {
    if (!HeroDataMgr.getHeroSkinData(skinId)?.battleAnimateSkinId) {
      this.spine?.stop()
      return
    }
    if (!this.spine?.alive) {
      this.spine = createSpineNode()?.need(RuntimeSpine) ?? null
      if (!this.spine) return
      const { node } = this.spine
      node.scaleX = picture.width / width
      node.scaleY = picture.height / height
      picture.addChild(node, 1)
    }
    this.spine.loadAndPlay(`skin/${skinId}`, 'animation', true, null, false)
  }
}
