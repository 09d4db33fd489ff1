import { UserConfMgr } from '#common/UserConfMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Progress } from '#engine'

/** The player's way through a VIP level. */
export class VipExpBar extends Component {
  bar!: Progress
  text!: Label

  /** Levels below his own are behind the player, those above have not begun. */
  show(level = Math.max(1, UserDataMgr.vipData.level)): void {
    const { vipData } = UserDataMgr
    const total = UserConfMgr.vipDataMap.get(level)?.TotalExp ?? 0
    if (level < vipData.level) this.fill(total, total)
    else if (level === vipData.level) this.fill(vipData.getCurExp(), vipData.getTotalExp())
    else this.fill(0, total)
  }

  private fill(exp: number, total: number): void {
    this.text.text = total ? `${exp}/${total}` : ''
    this.bar.value = total ? exp / total : 1
  }
}
