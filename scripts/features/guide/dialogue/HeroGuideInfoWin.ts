/*
 * Shows one hero with given numbers and explains attack first, then hit points. When its node is
 * destroyed, the guide moves on, so whoever opens it need not do that.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

const secondsToHitPoints = 0.3

/** What the two numbers on a hero mean. */
export class HeroGuideInfoWin extends BaseWindow {
  override leadsOn = true
  override hideBanner = true
  override openingSound = ''
  atkImg!: RuntimeImg
  hpImg!: RuntimeImg
  heroItem!: HeroItemComp

  override show(heroId: number, attack: number, hitPoints: number): void {
    super.show()
    this.heroItem.heroId = heroId
    // Hit points go first here, the reverse of the order in which show takes them.
    this.heroItem.initHpAndAtk(hitPoints, attack)
    this.atkImg.load('guide/hero_intro_atk', true)
    this.after(secondsToHitPoints, () => this.hpImg.load('guide/hero_intro_hp', true))
  }

  /**
   * The next step begins after the base class has done its own teardown.
   */
  protected override destoryNode(): void {
    super.destoryNode()
    UserDataMgr.guideData.gotoNext()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guide/heroGuideInfoWin': Parameters<HeroGuideInfoWin['show']>
  }
}
