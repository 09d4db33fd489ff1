import { HeroDataMgr } from '#common/HeroDataMgr'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { HeroSkinSlideComp } from './HeroSkinSlideComp'
import { skinsOf } from './skinsOf'

/** A god as large as the screen, in any of his skins. */
export class HeroFullSkinWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  skinImg!: RuntimeImg
  skins!: HeroSkinSlideComp

  override show(skinId: number): void {
    super.show()
    this.skinImg.loadFullSkinById(skinId, true)
    const all = skinsOf(HeroDataMgr.getSkinFirstHero(skinId) ?? 0)
    if (all.length < 2) return
    this.skins.setData(all, Math.max(0, all.indexOf(skinId)))
    this.skins.node.on('indexChanged', () => this.skinImg.loadFullSkinById(this.skins.selectHeroId, true), this)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/heroFullSkinWin': Parameters<HeroFullSkinWin['show']>
  }
}
