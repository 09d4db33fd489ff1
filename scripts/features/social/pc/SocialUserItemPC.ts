/*
 * Fills a row of the friends' window from its entry and the type of the group it stands in. The
 * type decides whether the status or the button is seen, what the button says and what its click
 * does, so refreshUI and onClickButton have to agree on it.
 */
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import type { Label, Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import type { SocialUserItem } from '#features/social/friends/SocialUserItem'
import { statusOf } from '#features/social/friends/status'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { showBlockRemoveConfirm } from '#ui/ways/confirms'
import { SocialitemPC } from './SocialitemPC'

const words = {
  free: words_ch.user_statu_1,
  offline: words_ch.user_statu_0,
  busy: words_ch.user_statu_3,
  unknown: '',
  ago: words_ch.SocialUserItemPC,
}

/** Somebody in a group of the friends' window: how a friend is, or what can be done about the others. */
export class SocialUserItemPC extends SocialitemPC {
  social!: SocialUserItem
  lbStatus!: Label
  btnAdd!: CommonBtn
  selectNode!: Node
  /** Private lines that wait to be read */
  unread!: WarningComponent

  override setData(entry: FriendData, index: number, type: SocialDataType): void {
    const isFriend = SocialDataMgr.instance.isFriend(entry.userId)
    // The kind of mark is chosen here and not in refreshUI, so a row whose player becomes a friend
    // needs setData again to change it.
    this.unread.setData(isFriend ? WarningEvent.privatemessage : WarningEvent.privateOthermessage, entry.userId)
    super.setData(entry, index, type)
  }

  override refreshUI(): void {
    const { mData: entry, type } = this
    if (!entry) return
    const isBlocked = type === SocialDataType.Black
    this.social.setData(entry.userInfo, entry.userId, entry.onlineInfo)
    // Copies the fields of the result straight onto the label, so their names must be those of the
    // label.
    Object.assign(this.lbStatus, statusOf(entry, words))
    this.lbStatus.node.active = type === SocialDataType.Friend
    // A recent contact who is a friend gets no button, one who is not gets the add text, and a
    // blocked player gets the other text whether friend or not.
    this.btnAdd.node.active =
      isBlocked || (type !== SocialDataType.Friend && !SocialDataMgr.instance.isFriend(entry.userId))
    this.btnAdd.labelstring = isBlocked ? words_ch.SocialUserItemPC2 : words_ch.SocialUserItemPC1
  }

  /** The position that is chosen in its group, or -1 */
  set selectedIndex(index: number) {
    // Compared just when it is assigned, so it has to be set again after setData gives the row
    // another index.
    this.selectNode.active = index === this.index
  }

  onClickButton(): void {
    const { mData: entry, type } = this
    if (!entry) return
    if (type === SocialDataType.Black) showBlockRemoveConfirm(entry.userId)
    else if (type !== SocialDataType.Friend) WebSocketMgr.instance.ReqFriendAdd(entry.userId)
  }
}
