import { Align, type RichText, register, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { trumpetString } from '../data/chatLines'
import { TrumpetBanner } from './TrumpetBanner'

/** A call in one line, above the chat of the lobby. */
export class ChatTrumpetLobbyView extends TrumpetBanner {
  lbText!: RichText
  bg!: Sprite

  protected override draw(line: gamedef.ChatMessage): void {
    this.node.get(Align)?.apply()
    this.bg.picture = `popup/chat/msgType_${line.msg_type}PC`
    this.lbText.text = trumpetString(line)
  }
}
register('ChatTrumpetLobbyView', ChatTrumpetLobbyView)
