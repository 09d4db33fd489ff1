/*
 * Lays out one chat message as a row: sender, optional time, and a content node chosen by the kind
 * of message. setData fills the sender's parts, replaces the content and then arranges everything
 * from the content's measured height. The row's width has to be known by then, because it decides
 * both the text width and the positions. Own rows are mirrored by a single sign used in every
 * horizontal offset.
 */
import { DateUtils } from '#common/time/DateUtils'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Layout, type Node, type Sprite, type Touch } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { ChatInviteContent } from './ChatInviteContent'
import { ChatSystemContent } from './ChatSystemContent'
import { ChatTextContent } from './ChatTextContent'

const { ChatChannelSystem } = gameconf.ChatChannelType
const prefabs = 'prefabs/win/social/mobie'
const fullWidth = 780
/** Texts of the narrow rows beside a list of partners, and of all others */
const textWidth = { narrow: 300, wide: 550 }
const gapBelow = 30
const timeHeight = 26
/**
 * Room kept free at the writer's edge of the row for the head, before the content begins.
 */
const headRoom = 92

/** One line of a chat with who wrote it. Own lines lie the other way round. */
export class ChatPrivateItem extends Component {
  userHead!: UserHeadComp
  lbLevel!: Label
  bgLevel!: Node
  lbNickName!: Label
  spChannel!: Sprite
  lbTime!: Label
  /** Name, channel and VIP mark */
  layout!: Layout
  vipLv!: RuntimeImg
  isSelf = false
  isSystem = false
  private _msg: gamedef.ChatMessage | null = null
  private width = fullWidth
  private chatContent: ChatTextContent | ChatSystemContent | ChatInviteContent | null = null

  /**
   * Call this before setData: it does not arrange a row that is already filled.
   */
  setItemWidth(width: number): void {
    this.width = width
    this.node.width = width
  }

  /** `gap`: the silence before this line, in seconds, when it was long enough to be told. */
  setData(line: gamedef.ChatMessage, gap = 0): void {
    this._msg = line
    this.isSelf = line.sender?.user_id === GameCore.myUserData.userId
    this.isSystem = line.channel === ChatChannelSystem
    this.lbTime.node.active = gap !== 0
    this.lbTime.text = gap ? DateUtils.formatHoursTime(line.send_time) : ''
    this.showSender(line)
    // System lines and lines without a sender show neither head nor name row nor level.
    for (const node of [this.userHead.node, this.layout.node, this.bgLevel]) {
      node.active = !this.isSystem && !!line.sender
    }
    // The old content goes first, so a row can be given a new message without keeping two.
    this.chatContent?.node.destroy()
    this.chatContent = this.createContent(line)
    this.arrange()
  }

  private showSender({ sender, channel }: gamedef.ChatMessage): void {
    this.spChannel.picture = `popup/chat/channel_${channel}`
    this.lbNickName.text = sender?.nickname ?? ''
    this.lbLevel.text = String(sender?.level ?? '')
    // Name and level are already emptied above, so a missing sender leaves no text of the one
    // before.
    if (!sender) return
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(sender.gender))
    this.userHead.avatar = sender.avatar_data
    this.vipLv.load(`vip/viplv/V${sender.vip_level}`)
    this.vipLv.gray = !sender.is_vip_active
    // Invitations do not tell it.
    this.vipLv.node.active = sender.vip_level > 0
  }

  private createContent(line: gamedef.ChatMessage) {
    const { isSystem } = this
    // A mode id or the guild type makes an invitation, but a system line is tested first below and
    // stays a system line whatever else it carries.
    const isInvitation = !!line.param?.mode_id || line.msg_type === gameconf.ChatMsgType.ChatMsgGuildInvite
    const type = isSystem ? ChatSystemContent : isInvitation ? ChatInviteContent : ChatTextContent
    const name = isSystem ? 'chatSystemContent' : isInvitation ? 'chatInviteContent' : 'chatTextContent'
    const content = createPrefabNode(`${prefabs}/${name}`)?.need<
      ChatTextContent | ChatSystemContent | ChatInviteContent
    >(type)
    if (!content) return null
    if (content instanceof ChatTextContent) {
      // Side and width have to be set before setContent, which is given only the message.
      content.isSelf = this.isSelf
      content.maxWidth = this.width < fullWidth ? textWidth.narrow : textWidth.wide
    }
    this.node.addChild(content.node)
    content.setContent(line)
    return content
  }

  private arrange(): void {
    const { isSelf, isSystem, chatContent: content, layout, userHead, bgLevel } = this
    if (!content) return
    const above = this.lbTime.node.active ? timeHeight : 0
    // With content 50 high and the time shown, the row is 50 + 30 + 26 = 106 high; without the
    // time it is 80.
    const height = content.getContentHeight() + gapBelow + above
    this.node.height = height
    // The sign turns all offsets round. In a row 780 wide, the edge is -390 for others and 390 for
    // own lines, so the heads lie at -344 and 344.
    const side = isSelf ? -1 : 1
    const [edge, top] = [(-this.width / 2) * side, height / 2 - above]
    layout.reverse = isSelf
    Object.assign(layout.node, { anchorX: isSelf ? 1 : 0, x: edge + 104 * side, y: top - 15 })
    Object.assign(userHead.node, { x: edge + 46 * side, y: top - 48 })
    Object.assign(bgLevel, { x: edge + 46 * side, y: top - 88 })
    this.lbTime.node.y = top + above / 2
    // Half the content's width is added because x is its middle: 200 wide for another's line gives
    // -390 + 92 + 100 = -198, so it begins 92 from the edge.
    content.node.x = isSystem ? 0 : edge + (headRoom + content.node.width / 2) * side
    content.node.y = isSystem ? 0 : -9 - above / 2
  }

  /** Tells more of who wrote it. */
  onClickUserInfo(touch: Touch): void {
    const writer = this._msg?.sender?.user_id
    // Nothing opens for a line without a writer or for one's own.
    if (!writer || writer === GameCore.myUserData.userId) return
    AudioMgr.inst.playClick()
    if (GameCore.isNative) TipsMgr.showUserSimpleInfoTips(writer, touch)
    else TipsMgr.showMousePCTips(writer, touch)
  }
}
