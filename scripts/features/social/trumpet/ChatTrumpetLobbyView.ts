/*
 * Fills the one-line banner of the lobby with a trumpet call, while the inherited queue decides
 * when the call appears and how long it stays.
 */
import { Align, type RichText, type Sprite } from '#engine'
import { trumpetString } from '#features/social/data/chatLines'
import type { cmsg, gamedef } from '#schema/messages'
import { TrumpetBanner } from './TrumpetBanner'

/** A call in one line, above the chat of the lobby. */
export class ChatTrumpetLobbyView extends TrumpetBanner {
  lbText!: RichText
  bg!: Sprite

  override setData({ chat_message: line }: cmsg.CNotifyChatMessage): void {
    if (!line) return
    this.node.get(Align)?.apply()
    // The message type picks the plate: type 2 gives popup/chat/msgType_2PC.
    this.bg.picture = `popup/chat/msgType_${line.msg_type}PC`
    this.lbText.text = this.generateTrumpetChatString(line)
  }

  generateTrumpetChatString(line: gamedef.ChatMessage): string {
    return trumpetString(line)
  }
}
