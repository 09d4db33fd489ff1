import { StringUtils } from '#common/texts/StringUtils'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { DataRow } from '#ui/lists/DataRows'

/** Somebody the player talked to lately. 'close' on its node when he wants to see him no more. */
export class PrivateChatItemPC extends DataRow<FriendData> {
  nickLab!: Label
  selectedNode!: Node

  override refreshUI(): void {
    const { nickname, gender } = this.data.userInfo
    this.nickLab.text = StringUtils.formatName(nickname, 4)
    this.nickLab.color = hex(UserDataMgr.instance.getUserNameColor(gender))
    this.selectedNode.active = this.selected
  }

  onClickClose(): void {
    this.node.emit('close')
  }
}
