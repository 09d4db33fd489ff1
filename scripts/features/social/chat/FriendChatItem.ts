import { DateUtils } from '#common/DateUtils'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, hex, type Label, type Node, register, type Sprite } from '#engine'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/UserHeadComp'
import { SocialDataMgr } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'
import { greyRow } from '../greyRow'

const { USER_GAME_STATUS_FREE, USER_GAME_STATUS_OFFLINE } = gamedef.UserGameStatus
const minute = 60
const colours = { free: 0x31f797, busy: 0xff6b6b }
const mostShown = 99

/** Somebody the player talks to. */
export class FriendChatItem extends Component {
  userHead!: UserHeadComp
  lbLevel!: Label
  lbNickName!: Label
  lbStatus!: Label
  rankSmall!: Sprite
  vipLv!: RuntimeImg
  lbUnRead!: Label
  ndUnRead!: Node
  selectNode!: Node
  private mData: SocialEntry | null = null

  get data(): SocialEntry | null {
    return this.mData
  }

  setData(entry: SocialEntry): void {
    this.mData = entry
    this.refreshUI()
  }

  refreshUI(): void {
    const entry = this.mData
    if (!entry) return
    const { userInfo: user, onlineInfo: status } = entry
    this.userHead.borderId = user.avatar_data?.head_border_item_id ?? 0
    this.userHead.headId = user.avatar_data?.head_item_id ?? 0
    this.lbNickName.text = user.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.lbLevel.text = String(user.level)
    const best = Math.max(0, ...user.ladder_info.map(({ rank }) => rank))
    const rank = best ? ModeDataMgr.getLadderScoreByRank(best) : undefined
    this.rankSmall.picture = (rank && GameCore.getRankIcon(rank.MainRank)?.path) ?? ''
    this.vipLv.load(`vip/viplv/V${user.vip_level}`)
    this.vipLv.gray = !user.is_vip_active
    const isOffline = status === USER_GAME_STATUS_OFFLINE
    const isFree = status === USER_GAME_STATUS_FREE
    this.lbStatus.text = isOffline ? this.awayFor(user) : isFree ? words_ch.user_statu_1 : words_ch.user_statu_3
    this.lbStatus.color = isFree ? colours.free : colours.busy
    greyRow(this.node, this.userHead.node, isOffline)
    this.updateUnReadNum()
  }

  private awayFor({ last_offline_time: left }: gamedef.FriendUserInfo): string {
    const seconds = GameCore.serverTimeStamp - left
    if (!left || seconds < minute) return words_ch.user_statu_0
    return DateUtils.timeRemainDesc(seconds, false) + words_ch.FriendChatItem
  }

  updateUnReadNum(): void {
    const id = this.mData?.userId ?? 0
    const count = SocialDataMgr.instance.getUnReadPrivateNum(id, SocialDataMgr.instance.isFriend(id))
    this.ndUnRead.active = count > 0
    this.lbUnRead.text = String(Math.min(count, mostShown))
  }

  set selected(selected: boolean) {
    this.selectNode.active = selected
  }
}
register('FriendChatItem', FriendChatItem)
