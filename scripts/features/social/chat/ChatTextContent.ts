/*
 * Shows one chat line as text in a bubble. setContent chooses the picture, fills the label and
 * then sizes the background and the component's own node from it, so isSelf and maxWidth must be
 * set before the call.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'

const { ChatMsgSpeaker, ChatMsgLittleSpeaker } = gameconf.ChatMsgType
/** What the bubble has round its text */
const margin = { w: 90, h: 60 }

/** What somebody wrote, in his bubble. */
export class ChatTextContent extends Component {
  lbText!: Label
  ndTextBg!: Sprite
  isSelf = false
  maxWidth = 550

  setContent(line: gamedef.ChatMessage): void {
    this.ndTextBg.picture = `chatbubble/${this.bubbleOf(line)}`
    this.lbText.maxWidth = this.maxWidth
    this.lbText.text = line.msg
    const { node } = this.ndTextBg
    // Measured only after text and maxWidth are set: a label 200 wide gives a bubble of 290.
    node.width = this.lbText.node.width + margin.w
    node.height = this.lbText.node.height + margin.h
    // The player's own bubble is the same picture mirrored.
    node.scaleX = this.isSelf ? -1 : 1
    this.node.width = node.width
    this.node.height = node.height
  }

  private bubbleOf({ chat_bubble_item_id, msg_type }: gamedef.ChatMessage): number | string {
    const own = chat_bubble_item_id && ItemDataMgr.getItemEffectId(chat_bubble_item_id)
    // Without an item, or with an effect id of 0, the message type decides.
    if (own) return own
    if (msg_type === ChatMsgLittleSpeaker) return 'trumpet_nomal_bg'
    if (msg_type === ChatMsgSpeaker) return 'trumpet_super_bg'
    return this.isSelf ? 0 : 1
  }

  getContentHeight(): number {
    return this.node.height
  }
}
