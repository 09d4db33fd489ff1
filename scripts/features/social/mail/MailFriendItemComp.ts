/*
 * Fills the row of one friend in a list for choosing whom to write to: head, name, title and VIP
 * sign. `refreshUI` sets each part in both directions, on and off, so a row can pass from one
 * friend to another without keeping traces.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { greyRow } from '#features/social/greyRow'
import { gameconf, gamedef } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeNode } from '#ui/runtime/RuntimeNode'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

const aboveTitle = 20

/** A friend to write to. */
export class MailFriendItemComp extends DataRow<FriendData> {
  selectedNode!: Node
  userHead!: UserHeadComp
  lbNickName!: Label
  nameRow!: Node
  runSpineNode!: RuntimeNode
  vipLv!: RuntimeImg

  override refreshUI(): void {
    const { userInfo, onlineInfo } = this.data
    this.selectedNode.active = this.selected
    this.userHead.avatar = userInfo.avatar_data
    this.lbNickName.text = userInfo.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(userInfo.gender))
    const title = userInfo.show_title?.id ?? 0
    this.runSpineNode.node.active = title > 0
    // With a title the name moves up by 20 to make room below it; without one it goes back to the
    // middle.
    this.nameRow.y = title ? aboveTitle : 0
    if (title) this.runSpineNode.showVipEff(title, gameconf.ItemType.ITTitle)
    this.vipLv.load(`vip/viplv/V${userInfo.vip_level}`)
    this.vipLv.gray = !userInfo.is_vip_active
    // Has to come after the name got its colour: `greyRow` remembers the colours it finds as the
    // labels' own, and a colour set later would undo the grey.
    greyRow(this.node, this.userHead.node, onlineInfo === gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE)
  }
}
