import { words_ch } from '#common/texts/words_ch'
import { Component, type Label } from '#engine'
import { FriendBlackData, type FriendData } from '#features/social/data/FriendData'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { PoolMgr } from '#ui/runtime/PoolMgr'
import type { SocialUserItem } from './SocialUserItem'
import { statusOf } from './status'

export enum SocialPopType {
  Block = 0,
  Accept = 1,
}

const words = {
  free: words_ch.SocialPopItem3,
  offline: words_ch.SocialPopItem4,
  busy: words_ch.SocialPopItem5,
  unknown: words_ch.SocialPopItem6,
  ago: '',
}

/** Who asks for friendship, or who is blocked. */
export class SocialPopItem extends Component {
  lbStatus!: Label
  social!: SocialUserItem
  refuse!: CommonBtn
  agree!: CommonBtn
  private entry: FriendData | null = null

  get kind(): SocialPopType {
    return this.entry instanceof FriendBlackData ? SocialPopType.Block : SocialPopType.Accept
  }

  get userId(): number {
    return this.entry?.userId ?? 0
  }

  setData(entry: FriendData): void {
    this.entry = entry
    const isRequest = this.kind === SocialPopType.Accept
    this.refuse.labelstring = isRequest ? words_ch.SocialPopItem1 : words_ch.SocialPopItem
    this.agree.labelstring = words_ch.SocialPopItem2
    this.agree.node.active = isRequest
    this.social.setData(entry.userInfo, entry.userId, entry.onlineInfo)
    Object.assign(this.lbStatus, statusOf(entry, words))
  }

  onClickAdd(): void {
    if (this.entry && this.kind === SocialPopType.Accept) {
      WebSocketMgr.instance.ReqFriendApplyOpt(true, this.entry.userId)
    }
  }

  onClickDelete(): void {
    const { entry } = this
    if (!entry) return
    const { FRIEND_GROUP_TYPE_BLACKLIST } = gamedef.FriendGroupType
    const socket = WebSocketMgr.instance
    if (this.kind === SocialPopType.Block) socket.ReqSocialListRemove(entry.userId, FRIEND_GROUP_TYPE_BLACKLIST)
    else socket.ReqFriendApplyOpt(false, entry.userId)
  }

  recover(): void {
    PoolMgr.instance.putNode(this.node)
  }
}
