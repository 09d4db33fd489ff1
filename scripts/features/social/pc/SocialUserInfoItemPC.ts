import { AudioMgr } from '#core/AudioMgr'
import { Component, type Node, register } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { SocialDataMgr, SocialDataType } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'
import type { AskButton } from '../friends/AskButton'
import type { SocialUserItem } from '../friends/SocialUserItem'

/** Somebody who asks to be a friend, or who could be asked. */
export class SocialUserInfoItemPC extends Component {
  social!: SocialUserItem
  btnAdd!: AskButton
  btnAgree!: Node
  btnJect!: Node
  private userId = 0

  setData(entry: SocialEntry, type: SocialDataType): void {
    this.userId = entry.userId
    this.social.setData(entry)
    const isRequest = type === SocialDataType.Accept
    this.btnAgree.active = isRequest
    this.btnJect.active = isRequest
    this.btnAdd.node.active = !isRequest && !SocialDataMgr.instance.isFriend(entry.userId)
    this.btnAdd.setData(entry)
  }

  private answer(agree: boolean): void {
    AudioMgr.inst.playClick()
    WebSocketMgr.instance.ReqFriendApplyOpt(agree, this.userId)
  }

  onClickAgree(): void {
    this.answer(true)
  }

  onClickReject(): void {
    this.answer(false)
  }
}
register('SocialUserInfoItemPC', SocialUserInfoItemPC)
