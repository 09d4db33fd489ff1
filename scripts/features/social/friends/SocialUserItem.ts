import { ModeDataMgr } from '#common/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, hex, type Label, register, type Sprite, type Touch } from '#engine'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { getLadderRankIconPath } from '#ui/view/paths'
import type { SocialEntry } from '../data/SocialEntry'
import { greyRow } from '../greyRow'

/** The player within a row of the friends' windows. */
export class SocialUserItem extends Component {
  userHead!: UserHeadComp
  lbLevel!: Label
  lbNickName!: Label
  lbGroupName!: Label
  rankRuntime!: RuntimeImg
  titleIcon!: Sprite
  vipLv!: RuntimeImg
  private userId = 0

  setData({ userId, userInfo: user, onlineInfo }: SocialEntry): void {
    this.userId = userId
    this.userHead.avatar = user.avatar_data
    this.lbGroupName.text = ''
    this.lbNickName.text = user.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.lbLevel.text = String(user.level)
    const ladder = ModeDataMgr.getUserHighLadderInfo(user)
    const rank = ladder && ModeDataMgr.getLadderScoreByRank(ladder.rank)
    if (rank) this.rankRuntime.load(getLadderRankIconPath(rank.MainRank))
    else this.rankRuntime.unLoad()
    const title = user.show_title?.id
    this.titleIcon.picture = (title && GameCore.getTitleIcon(title)?.path) || ''
    this.vipLv.load(`vip/viplv/V${user.vip_level}`)
    const isOffline = onlineInfo === gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE
    greyRow(this.node, this.node, isOffline)
    if (!user.is_vip_active) this.vipLv.gray = true
  }

  onClickUserInfo(touch: Touch): void {
    if (!this.userId) return
    AudioMgr.inst.playClick()
    TipsMgr.showUserSimpleInfoTips(this.userId, touch)
  }
}
register('SocialUserItem', SocialUserItem)
