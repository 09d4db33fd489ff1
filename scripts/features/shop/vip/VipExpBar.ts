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
    const own = Math.max(1, vipData.level)
    const total = UserConfMgr.vipDataMap.get(level)?.TotalExp ?? 0
    let [exp, of] = [level < own ? total : 0, total]
    if (level === own) [exp, of] = [vipData.getCurExp(), vipData.getTotalExp()]
    this.text.text = of ? `${exp}/${of}` : ''
    this.bar.value = of ? exp / of : 1
  }
}
