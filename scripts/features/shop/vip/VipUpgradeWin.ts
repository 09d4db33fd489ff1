import { UIEffectName, VipRewardType } from '#common/GameEnum'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import type { LevelUpgradeInfo } from '#core/player/UserData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { blurredScreen, type Opacity, type Sprite, tween } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { VipPrivilegesComp } from './VipPrivilegesComp'
import type { VipRewardComp } from './VipRewardComp'

const emblem = (level: number) => `UI/vip/vip${level}`
/** Between the old emblem's last turn and its end. */
const pauseSeconds = 0.6

/** Celebrates a new VIP level: its emblem takes the place of the old one, and its privileges follow. */
export class VipUpgradeWin extends BaseWindow {
  override leadsOn = true
  override celebrates = true
  override isBlur = true
  override openingSound = ''
  /** What lies behind, out of focus. */
  backdrop!: Sprite
  comp!: VipPrivilegesComp
  compReward!: VipRewardComp
  /** Hold them until the old emblem goes. */
  gains!: Opacity
  vipIcon!: RuntimeSpine
  vipIcon1!: RuntimeSpine
  /** Unseen: the new emblem is painted while the old one plays. */
  next!: Sprite
  private rise: LevelUpgradeInfo | null = null
  private isChanged = false

  override show(): void {
    super.show()
    const rise = UserDataMgr.vipData.vipUpgradeInfo
    this.rise = rise
    if (!rise) {
      // Another window has told of it meanwhile.
      this.nextFrame(() => this.handleClose())
      return
    }
    this.backdrop.picture = blurredScreen()
    const { oldLevel, newLevel } = rise
    AudioMgr.inst.playUIEffect(UIEffectName.vip_up)
    this.redrawOn(GameCore.NOTIFY_UPDATEVIPEXP)
    this.vipIcon.loadAndPlay(
      emblem(oldLevel),
      'loop',
      false,
      () => this.after(pauseSeconds, () => this.change(rise)),
      false,
    )
    this.next.picture = `vip/emblem/${newLevel}`
    this.showGains(oldLevel, newLevel)
    this.compReward.init(VipRewardType.Exclusive, newLevel)
    this.redraw()
  }

  /** The new level first. A rise of several levels tells of the old one too. */
  private showGains(oldLevel: number, newLevel: number): void {
    this.comp.init(newLevel, true)
    if (newLevel - oldLevel === 1) return
    const { vipConfigData } = UserDataMgr.vipData
    for (let level = newLevel - 1; level >= oldLevel; level--) this.comp.appendVipItem(level, vipConfigData[level - 1])
  }

  private change({ oldLevel, newLevel }: LevelUpgradeInfo): void {
    if (this.isChanged) return
    this.isChanged = true
    tween(this.gains).to(0.2, { value: 255 }).start()
    this.vipIcon.loadAndPlay(emblem(oldLevel), 'exit', false, () => {
      const first = oldLevel === 1 ? 'loop' : 'enter'
      this.vipIcon1.loadAndPlay(emblem(newLevel), first, false, () => this.vipIcon1.playAnimtion(true, 'loop'), false)
    })
  }

  /** Nobody leaves before he has seen what he gained. */
  override goOn(): void {
    if (this.rise && !this.isChanged) this.change(this.rise)
    else this.onClose()
  }

  protected override redraw(): void {
    this.updateActive()
  }

  /** Whoever is no VIP at the moment sees how he becomes one again. */
  updateActive(): void {
    this.compReward.setBtnPostion(UserDataMgr.vipData.isActiveVip ? VipRewardType.goto : VipRewardType.active)
  }

  override handleClose(byUser?: boolean): void {
    // The next rise may wait already.
    const { vipData } = UserDataMgr
    if (vipData.vipUpgradeInfo === this.rise) vipData.vipUpgradeInfo = null
    super.handleClose(byUser)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recharge/vipUpgradeWin': Parameters<VipUpgradeWin['show']>
  }
}
