/*
 * Puts the newest chat message into a single line of text and hides its node ten seconds after the
 * last one.
 */
import { Component, type RichText, type Timer } from '#engine'
import { SocialDataMgr } from '#features/social/SocialDataMgr'
import type { gamedef } from '#schema/messages'

const maxChatCount = 25
const secondsShown = 10

/** One line with the last chat message; it leaves when nobody speaks. */
export class ChatTicker extends Component {
  text!: RichText
  private timer: Timer | null = null

  show(message: gamedef.ChatMessage): void {
    // Spreading splits by code points, so the cut never halves a surrogate pair.
    const letters = [...message.msg]
    const short = letters.length > maxChatCount ? `${letters.slice(0, maxChatCount).join('')}...` : message.msg
    const line = SocialDataMgr.instance.generateChatString(message, short)
    if (!line) return
    this.text.text = line
    this.node.active = true
    // Otherwise the earlier message's timer would hide this one too soon.
    this.timer?.stop()
    this.timer = this.after(secondsShown, () => this.hide())
  }

  hide(): void {
    this.node.active = false
  }
}
