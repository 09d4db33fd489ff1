import type { TimeBar } from '#battle/hand/TimeBar'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The player answers a question in it. It goes when his time is up, or when a computer has answered for him. */
export abstract class AnswerWindow extends BaseWindow {
  override isTimed = true

  protected waitFor(seconds: number, timebar: TimeBar): void {
    BattleMgr.onRemoveTime(BattleMgr.selfRoleId, () => this.onClose(), this)
    timebar.node.on('hide', () => this.onClose(), this)
    timebar.showCountDown(seconds)
  }
}
