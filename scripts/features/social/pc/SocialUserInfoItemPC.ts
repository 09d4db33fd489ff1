import { AudioMgr } from '#core/AudioMgr'
import { Component, type Node, register } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { FriendData } from '../data/FriendData'
import { SocialDataType } from '../data/SocialDataMgr'
import type { AskButton } from '../friends/AskButton'
import type { SocialUserItem } from '../friends/SocialUserItem'

/** Somebody who asks to be a friend, or who could be asked. */
export class SocialUserInfoItemPC extends Component {
  social!: SocialUserItem
  btnAdd!: AskButton
  btnAgree!: Node
  btnJect!: Node
  private entry: FriendData | null = null
  private type = SocialDataType.Accept

  setData(entry: FriendData, type: SocialDataType): void {
    this.entry = entry
    this.type = type
    this.refreshUI()
  }

  refreshUI(): void {
    if (!this.entry) return
    this.social.setData(this.entry)
    const isRequest = this.type === SocialDataType.Accept
    this.btnAgree.active = isRequest
    this.btnJect.active = isRequest
    if (isRequest) this.btnAdd.node.active = false
    else this.btnAdd.setData(this.entry)
  }

  private answer(agree: boolean): void {
    AudioMgr.inst.playClick()
    if (this.entry) WebSocketMgr.instance.ReqFriendApplyOpt(agree, this.entry.userId)
  }

  onClickAgree(): void {
    this.answer(true)
  }

  onClickReject(): void {
    this.answer(false)
  }
}
register('SocialUserInfoItemPC', SocialUserInfoItemPC)
