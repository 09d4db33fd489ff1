/*
 * Shows one skin of a god over the scenery of his land, with a ring for choosing among his skins.
 * show loads the picture, fills the ring and then fits it into its room. After that 'indexChanged'
 * from the ring swaps the picture, while the two GameCore events redraw the cells. A god with
 * fewer than two skins gets neither ring nor listeners.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import type { Sprite } from '#engine'
import { landOf } from '#ui/describe/landOf'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { HeroSkinInfoItem } from './HeroSkinInfoItem'
import type { HeroSkinSlideComp } from './HeroSkinSlideComp'
import { skinsOf } from './skinsOf'

/** Beside the god. */
const roomForRing = 640

/** A god as large as the screen, in any of his skins. */
export class HeroFullSkinWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  override openingSound = ''
  land!: Sprite
  clouds!: Sprite
  skinImg!: RuntimeImg
  skins!: HeroSkinSlideComp

  override show(skinId: number): void {
    super.show()
    this.skinImg.loadFullSkinById(skinId, true)
    const heroId = HeroDataMgr.getSkinFirstHero(skinId) ?? 0
    const land = landOf(HeroDataMgr.getHeroCard(heroId)?.Force)
    this.land.picture = `profile/open_${land}`
    this.clouds.picture = `profile/haze_${land}`
    const all = skinsOf(heroId)
    if (all.length < 2) return
    // A skin missing from the list gives -1, which becomes 0, the first one.
    this.skins.setData(all, Math.max(0, all.indexOf(skinId)))
    this.placeSkins()
    this.redrawOn(GameCore.NOTIFY_UPDATESKIN, GameCore.NOTIFY_UPDATEHERO)
    // The ring was filled with skins, so selectHeroId is a skin's id here.
    this.skins.node.on('indexChanged', () => this.skinImg.loadFullSkinById(this.skins.selectHeroId, true), this)
  }

  protected override redraw(): void {
    for (const skin of this.skins.getItems()) skin.need(HeroSkinInfoItem).updateview()
  }

  /** The last one ends at the edge of the screen. */
  private placeSkins(): void {
    const { node: ring, spacingx } = this.skins
    const [last] = this.skins.getItems().slice(-1)
    if (!last) return
    const width = this.skins.getItems().length * (last.width + spacingx)
    // Five cells 180 wide and 20 apart take 1000, so the scale is 0.64. The last stands at 400 and
    // ends at 490, which moves the ring to -313.6.
    ring.scale = Math.min(1, roomForRing / width)
    ring.x = -(last.x + last.width / 2) * ring.scale
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/heroFullSkinWin': Parameters<HeroFullSkinWin['show']>
  }
}
