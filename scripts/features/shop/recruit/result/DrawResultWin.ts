import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Opacity, Skeleton } from '#engine'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

/** The scene of the recruit window, whose sun opens, and then what was drawn. */
export abstract class DrawResultWin extends BaseWindow {
  override isFullScreen = true
  override openingSound = ''
  override celebrates = true
  bgImg!: RuntimeImg
  enterSpine!: RuntimeSpine
  /** Covers the scene and lies below the cards. */
  mask!: Opacity
  ground!: Skeleton
  btnClose!: CommonBtn
  againBtn!: CommonBtn
  protected notice = new cmsg.CNotifyGetItems()
  /** Where it was drawn, and of which pool. */
  protected readonly pools: typeof WinMgr.RECRUIT | typeof WinMgr.HeroSpiritRECRUIT = WinMgr.RECRUIT
  protected abstract readonly category: number

  override show(notice: cmsg.CNotifyGetItems): void {
    super.show()
    this.notice = notice
    this.btnClose.labelstring = words_ch.DrawCardWin
    this.againBtn.labelstring = this.isSingle ? words_ch.DrawCardWin4 : words_ch.DrawCardWin1
    this.mayLeave = false
    this.mask.value = 0
  }

  protected get isSingle(): boolean {
    return this.notice.get_items.length + this.notice.replace_items.length <= 1
  }

  protected setLand(category: number): void {
    this.bgImg.load(`popup/bg_recruit_${category}`)
    this.ground.path = `UI/recruit/ground_${category}`
    this.ground.play('animation', { loop: true })
  }

  /** Everything has been seen. */
  protected set mayLeave(mayLeave: boolean) {
    this.leadsOn = mayLeave
    for (const { node } of [this.btnClose, this.againBtn]) node.active = mayLeave
  }

  protected finish(): void {
    this.mayLeave = true
  }

  /** The VIP level may have risen meanwhile. While gods, cards or spirits are drawn, nobody else tells of it. */
  protected tellVipRise(): void {
    if (UserDataMgr.vipData.vipUpgradeInfo) WinMgr.showWin(WinMgr.vipUpgradeWin, WinMgr.Hide)
  }

  override goOn(): void {
    this.onBack()
  }

  onBack(): void {
    GameCore.emit(GameCore.DRAW_AGAINST, false)
    this.onClose()
  }

  drawAgain(): void {
    this.againBtn.interactable = false
    // He may have left it before the answer came.
    if (!WinMgr.getWin(this.pools)) WinMgr.showWin(this.pools, WinMgr.None, this.category)
    GameCore.emit(GameCore.DRAW_AGAINST, true, this.isSingle)
    this.onClose()
  }
}
