import { VipRewardType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { WinMgr } from '#ui/windows/WinMgr'
import type { VipExpBar } from './VipExpBar'
import type { VipPrivilegesComp } from './VipPrivilegesComp'
import type { VipRewardComp } from './VipRewardComp'
import { vipName } from './vipName'

const { Week, Exclusive } = VipRewardType

/** All about one VIP level, and how far the player is. */
export class VipPageNodeComp extends Component {
  vipIcon!: RuntimeSpine
  /** The level of the page, and that of the player. */
  viplv2!: Sprite
  viplv!: Sprite
  lbName!: Label
  isActive!: Label
  /** Says that this level is the player's. */
  words!: Label
  expBar!: VipExpBar
  compPrivileges!: VipPrivilegesComp
  compReward!: VipRewardComp
  compWeekReward!: VipRewardComp
  level = 0

  init(level: number): void {
    if (level !== this.level) this.vipIcon.loadAndPlay(`UI/vip/vip${level}`, 'loop', true, null, false)
    this.level = level
    this.viplv2.picture = `vip/viplv2/V${level}`
    this.lbName.text = vipName(level)
    this.compPrivileges.init(level)
    this.compReward.init(Exclusive, level)
    this.compWeekReward.init(Week, level)
    this.expBar.show(level)
    this.updateVipInfo()
  }

  /** The weekly gift is a quest: the server tells of it after the level, and again each week. */
  updateGift(questId: number): void {
    const gift = UserDataMgr.vipData.getQuestConfig(this.level)?.QuestId
    if (questId === gift) this.compWeekReward.init(Week, this.level)
  }

  updateVipInfo(): void {
    const { vipData } = UserDataMgr
    this.viplv.picture = `vip/viplv/V${Math.max(1, vipData.level)}`
    this.viplv.grey = !vipData.isActiveVip
    const left = (vipData.vipInfo.expire_time ?? 0) - GameCore.serverTimeStamp
    // On phones there is no room for it beside the way to activate a level.
    this.words.node.active = vipData.isActiveVip || !GameCore.isNative
    if (!vipData.isActiveVip) this.isActive.text = words_ch.vip_noActive
    else if (left <= 0) this.isActive.text = ''
    else this.isActive.text = StringUtils.Format(words_ch.vip_expiretime_prompt, DateUtils.secondFormat(left * 1000))
  }

  onClickOpenView(): void {
    WinMgr.showWin(WinMgr.vipGuildView)
  }
}
