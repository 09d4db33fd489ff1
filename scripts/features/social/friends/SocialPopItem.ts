/*
 * Draws one row for either a friend request or a blocked player and sends the decision to the
 * server. Which of the two it is follows from the class of the row's data, and that choice steers
 * the labels, the visible buttons and the request that is sent. The buttons do not change the
 * lists themselves.
 */
import { words_ch } from '#common/texts/words_ch'
import type { Label } from '#engine'
import { FriendBlackData, type FriendData } from '#features/social/data/FriendData'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { DataRow } from '#ui/lists/DataRows'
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
export class SocialPopItem extends DataRow<FriendData> {
  lbStatus!: Label
  social!: SocialUserItem
  refuse!: CommonBtn
  agree!: CommonBtn

  get kind(): SocialPopType {
    // Anything that is not a FriendBlackData counts as a request, so blocked players must be held
    // as that class.
    return this.data instanceof FriendBlackData ? SocialPopType.Block : SocialPopType.Accept
  }

  override refreshUI(): void {
    const { userId, userInfo, onlineInfo } = this.data
    const isRequest = this.kind === SocialPopType.Accept
    this.refuse.labelstring = isRequest ? words_ch.SocialPopItem1 : words_ch.SocialPopItem
    this.agree.labelstring = words_ch.SocialPopItem2
    this.agree.node.active = isRequest
    this.social.setData(userInfo, userId, onlineInfo)
    // Copies text and colour from the result onto the label in one go.
    Object.assign(this.lbStatus, statusOf(this.data, words))
  }

  onClickAdd(): void {
    // The agree button is hidden for blocked players; the check keeps a stray call from sending an
    // answer to a request that does not exist.
    if (this.kind === SocialPopType.Accept) WebSocketMgr.instance.ReqFriendApplyOpt(true, this.data.userId)
  }

  onClickDelete(): void {
    const { userId } = this.data
    const { FRIEND_GROUP_TYPE_BLACKLIST } = gamedef.FriendGroupType
    const socket = WebSocketMgr.instance
    // The same button takes a blocked player off the blacklist or turns a request down, depending
    // on the row.
    if (this.kind === SocialPopType.Block) socket.ReqSocialListRemove(userId, FRIEND_GROUP_TYPE_BLACKLIST)
    else socket.ReqFriendApplyOpt(false, userId)
  }
}
