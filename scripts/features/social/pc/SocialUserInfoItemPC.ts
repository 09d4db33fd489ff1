/*
 * Shows a player with the buttons that suit the row's type: agree and reject for a request, the
 * add button otherwise. The type that setData stored decides both what is seen and what a click
 * sends.
 */
import type { Node } from '#engine'
import { SocialDataType } from '#features/social/data/SocialDataMgr'
import type { AskButton } from '#features/social/friends/AskButton'
import type { SocialUserItem } from '#features/social/friends/SocialUserItem'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { SocialitemPC } from './SocialitemPC'

/** Somebody who asks to be a friend, or who could be asked. */
export class SocialUserInfoItemPC extends SocialitemPC {
  social!: SocialUserItem
  btnAdd!: AskButton
  btnAgree!: Node
  btnJect!: Node

  override refreshUI(): void {
    const { mData: entry } = this
    if (!entry) return
    this.social.setData(entry.userInfo, entry.userId, entry.onlineInfo)
    const isRequest = this.type === SocialDataType.Accept
    this.btnAgree.active = isRequest
    this.btnJect.active = isRequest
    // The add button gets the entry just outside requests, so onClickButton must split by the same
    // type before it calls ask.
    if (isRequest) this.btnAdd.node.active = false
    else this.btnAdd.setData(entry)
  }

  /**
   * A row that has no entry yet sends nothing.
   */
  private answer(agree: boolean): void {
    if (this.mData) WebSocketMgr.instance.ReqFriendApplyOpt(agree, this.mData.userId)
  }

  /** Agrees, or asks. */
  onClickButton(): void {
    if (this.type === SocialDataType.Accept) this.answer(true)
    else this.btnAdd.ask()
  }

  onClickReject(): void {
    this.answer(false)
  }
}
