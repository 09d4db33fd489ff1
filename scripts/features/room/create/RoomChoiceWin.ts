import { LocalDataMgr } from '#common/device/LocalDataMgr'
import type { Node } from '#engine'
import { gameconf } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { TSSMTFix, TSSMTRandom } = gameconf.TableSettingSeatModeType

/** How seats and spectators of a room are handled. The last choice is offered for the next room. */
export abstract class RoomChoiceWin extends BaseWindow {
  lockSeatYes!: CheckBox
  lockSeatNo!: CheckBox
  lookAtYes!: CheckBox
  lookAtNo!: CheckBox
  /** The row of the spectators; some modes leave no choice. */
  allowSpectate!: Node

  protected showSeatChoice(isFixed: boolean): void {
    this.lockSeatYes.selected = isFixed
    this.lockSeatNo.selected = !isFixed
  }

  protected showSpectatorChoice(isAllowed: boolean): void {
    this.lookAtYes.selected = isAllowed
    this.lookAtNo.selected = !isAllowed
  }

  /** Either box of a pair flips both. */
  clickSeatChoice(): void {
    const isFixed = !this.lockSeatYes.selected
    this.showSeatChoice(isFixed)
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.isLockSeat, isFixed ? TSSMTFix : TSSMTRandom)
  }

  clickSpectatorChoice(): void {
    const isAllowed = !this.lookAtYes.selected
    this.showSpectatorChoice(isAllowed)
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.isSpectate, Number(isAllowed))
  }
}
