/*
 * Shows a trumpet call with the caller's avatar, name and level; the queue and the fading come
 * from TrumpetBanner, which calls setData for each call as its turn comes.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type Sprite } from '#engine'
import { type cmsg, gameconf } from '#schema/messages'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TrumpetBanner } from './TrumpetBanner'

const places = { large: 410, small: -150 }

/** A call across the chat window, with who called. */
export class ChatTrumpetView extends TrumpetBanner {
  lbText!: Label
  userHeadComp!: UserHeadComp
  lbName!: Label
  lblevel!: Label
  bg!: Sprite

  override setData({ chat_message: line }: cmsg.CNotifyChatMessage): void {
    if (!line) return
    const { sender, msg_type, msg } = line
    // The height is set anew per call because one banner serves both kinds: ChatMsgSpeaker goes to
    // 410, any other type to -150.
    this.node.y = msg_type === gameconf.ChatMsgType.ChatMsgSpeaker ? places.large : places.small
    this.userHeadComp.avatar = sender?.avatar_data
    this.lbName.text = sender?.nickname ?? ''
    this.lbName.color = hex(UserDataMgr.instance.getUserNameColor(sender?.gender))
    this.lblevel.text = String(sender?.level ?? '')
    this.bg.picture = `popup/chat/msgType_${msg_type}`
    this.lbText.text = msg
  }
}
