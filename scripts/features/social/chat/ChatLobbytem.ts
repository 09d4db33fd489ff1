import { Component, type RichText, register } from '#engine'
import type { gamedef } from '#schema/messages'
import { SocialDataMgr } from '../data/SocialDataMgr'

/** A line of the chat in one text: channel, name and words. */
export class ChatLobbytem extends Component {
  content!: RichText

  set data(line: gamedef.ChatMessage) {
    this.content.text = SocialDataMgr.instance.generateChatString(line)
    this.node.height = this.content.node.height
  }

  setWidth(width: number): void {
    this.content.maxWidth = width
    this.node.width = width
  }

  clear(): void {
    this.content.text = ''
  }
}
register('ChatLobbytem', ChatLobbytem)
