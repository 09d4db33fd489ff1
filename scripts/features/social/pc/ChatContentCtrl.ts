import { GameCore } from '#core/GameCore'
import { Component, type EditBox, register } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { Conversation } from '../chat/Conversation'
import { SocialDataMgr } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'

/** What was said with the chosen player, and what is said next. */
export class ChatContentCtrl extends Component {
  talk!: Conversation
  editMessage!: EditBox
  private partner: SocialEntry | null = null

  setSelectData(partner: SocialEntry): void {
    this.partner = partner
    if (this.node.shown) this.talk.show(partner.userId)
  }

  override onEnable(): void {
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE, this.onSent, this)
    this.editMessage.max = SocialDataMgr.getConfig(gameconf.ChatChannelType.ChatChannelPrivate)?.MaxMessageLen ?? 0
    this.talk.show(this.partner?.userId ?? 0)
  }

  override onDisable(): void {
    GameCore.removeAll(this)
    WebSocketMgr.instance.removeAll(this)
  }

  private onChat(_channel: number, partner: number, line: gamedef.ChatMessage): void {
    if (!SocialDataMgr.instance.isDynamicEmoji(line)) this.talk.hear(partner, line)
  }

  onSendMessage(): void {
    const { text } = this.editMessage
    if (this.partner && text) SocialDataMgr.instance.addPrivateChatData(this.partner.userId, text)
  }

  private onSent({ error_code }: cmsg.CRespSendChatMessage): void {
    if (!error_code) this.editMessage.text = ''
  }
}
register('ChatContentCtrl', ChatContentCtrl)
