import { Component, type RichText } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { gamedef } from '#schema/messages'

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
