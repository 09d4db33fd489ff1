import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** A god in one of his skins, and nothing else. */
export class HeroFullSkinWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  skinImg!: RuntimeImg

  override show(skinId: number): void {
    super.show()
    this.skinImg.loadFullSkinById(skinId, true)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/heroFullSkinWin': Parameters<HeroFullSkinWin['show']>
  }
}
