import { UserConfMgr } from '#common/tables/UserConfMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Progress } from '#engine'

/** The player's way through a VIP level. */
export class VipExpBar extends Component {
  vipProgress!: Progress
  lbVipExp!: Label

  /** Levels below his own are behind the player, those above have not begun. */
  show(level?: number): void {
    const { vipData } = UserDataMgr
    const own = Math.max(1, vipData.level)
    const shown = level ?? own
    const total = UserConfMgr.vipDataMap.get(shown)?.TotalExp ?? 0
    if (shown < own) this.fill(total, total)
    else if (shown === own) this.fill(vipData.getCurExp(), vipData.getTotalExp())
    else this.fill(0, total)
  }

  private fill(exp: number, total: number): void {
    this.lbVipExp.text = total ? `${exp}/${total}` : ''
    this.vipProgress.value = total ? exp / total : 1
  }
}
