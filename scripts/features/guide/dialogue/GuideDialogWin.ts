/*
 * Fills in two heroes and plays the voice of the guide step that is on. The spoken words are not
 * set here but come with the layout.
 */
import type { HandlerData } from '#common/HandlerData'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Two gods arrive together and say a line. */
export class GuideDialogWin extends BaseWindow {
  override leadsOn = true
  override hideBanner = true
  override openingSound = ''
  avatar1Img!: RuntimeImg
  avatar2Img!: RuntimeImg
  name1Label!: Label
  name2Label!: Label
  contentLabel!: Label

  /**
   * The step must be set before the window opens, since the voice is chosen by it: step 1011 plays
   * guide_1011.
   */
  override show(heroIdA: number, heroIdB: number, closed: HandlerData | null = null): void {
    super.show()
    this.introduce(heroIdA, this.avatar1Img, this.name1Label)
    this.introduce(heroIdB, this.avatar2Img, this.name2Label)
    this._cb = closed
    AudioMgr.inst.playDub(`guide_${UserDataMgr.guideData.currentIndexedId}`, null, true)
  }

  /**
   * The name is written once the picture has loaded, so the two appear together. A hero that the
   * table lacks leaves both as they were.
   */
  private introduce(heroId: number, avatar: RuntimeImg, name: Label): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (!hero) return
    avatar.loadTransparentSkinById(UserDataMgr.heroData.getHeroSkinId(heroId, true), true, () => {
      name.text = hero.Name
    })
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guide/guideDialogWin': Parameters<GuideDialogWin['show']>
  }
}
