import { StringUtils } from '#common/texts/StringUtils'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'

/** Somebody the player talked to lately. */
export class PrivateChatItemPC extends Component {
  nickLab!: Label
  selectedNode!: Node
  private closeCb: (() => void) | null = null

  setData({ userInfo: user }: FriendData): void {
    this.nickLab.text = StringUtils.formatName(user.nickname, 4)
    this.nickLab.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
  }

  setCloseCb(closeCb: () => void): void {
    this.closeCb = closeCb
  }

  select(): void {
    this.selectedNode.active = true
  }

  onClickClose(): void {
    const close = this.closeCb
    this.closeCb = null
    close?.()
  }
}
