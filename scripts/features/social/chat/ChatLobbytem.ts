import { GameCore } from '#core/GameCore'
import { Component, type RichText } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { gamedef } from '#schema/messages'

/** A line of the chat in one text: channel, name and words. */
export class ChatLobbytem extends Component {
  content!: RichText

  private line: gamedef.ChatMessage | null = null

  override onEnable(): void {
    GameCore.on(GameCore.INVITATION_OVER, this.showLine, this)
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  set data(line: gamedef.ChatMessage) {
    this.line = line
    this.showLine()
    this.node.height = this.content.node.height
  }

  /** The row keeps its height: whoever reads further up stays there. */
  private showLine(): void {
    if (this.line) this.content.text = SocialDataMgr.instance.generateChatString(this.line)
  }

  setWidth(width: number): void {
    this.content.maxWidth = width
    this.node.width = width
  }

  clear(): void {
    this.line = null
    this.content.text = ''
  }
}
