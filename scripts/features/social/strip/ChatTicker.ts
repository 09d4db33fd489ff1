import { isDynamicEmoji } from '#common/tables/chatStickers'
import { Component, type Node, type RichText, type Timer } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

const maxChatCount = 25
const secondsShown = 10

/** What somebody just said, from its beginning, in place of the last lines; it goes when nobody speaks. */
export class ChatTicker extends Component {
  text!: RichText
  lines!: Node
  private timer: Timer | null = null

  show(message: gamedef.ChatMessage): void {
    if (isDynamicEmoji(message)) return
    const isSystem = message.channel === gameconf.ChatChannelType.ChatChannelSystem
    // The server's own lines carry markup, which must not be cut in two.
    const words = isSystem ? message.msg.replace(/<[^>]*>/g, '') : message.msg
    const letters = [...words]
    const short = letters.length > maxChatCount ? `${letters.slice(0, maxChatCount).join('')}...` : words
    const line = SocialDataMgr.instance.generateChatString(message, short)
    if (!line) return
    this.text.text = line
    this.node.active = true
    this.lines.active = false
    this.timer?.stop()
    this.timer = this.after(secondsShown, () => this.hide())
  }

  /** Windows need the place for the button of the stickers. */
  override update(): void {
    if (WinMgr.hasPopup) this.hide()
  }

  hide(): void {
    this.node.active = false
    this.lines.active = true
  }
}
