import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type Sprite } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { greyRow } from '#features/social/greyRow'
import { gamedef } from '#schema/messages'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { MailItemComp } from './MailItemComp'

/** A letter from another player or from the guild, with the head of who wrote it. */
export class MailPlayerItemComp extends MailItemComp {
  userHead!: UserHeadComp
  lbNickName!: Label
  vipSp!: Sprite

  override refreshUI(): void {
    super.refreshUI()
    if (this.data.sender) this.showSender(this.data.sender)
    this.title.text = ''
    this.rewardNode.active = false
    this.bgSp.picture = ''
  }

  /** What is known of him today comes before what the letter says; of some strangers nothing is known yet. */
  private showSender({ user_id, nickname, head, border }: gamedef.MailSender): void {
    const entry = SocialDataMgr.instance.getSocialData(user_id)
    const user = entry?.userInfo.nickname ? entry.userInfo : undefined
    this.lbNickName.text = user ? user.nickname : nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(user?.gender))
    this.userHead.headId = user ? (user.avatar_data?.head_item_id ?? 0) : head
    this.userHead.borderId = user ? (user.avatar_data?.head_border_item_id ?? 0) : border
    const isOffline = !!user && entry?.onlineInfo === gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE
    greyRow(this.node, this.userHead.node, isOffline)
  }
}
