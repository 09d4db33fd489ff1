/*
 * Shows the private talk with one chosen player and sends what is typed to him. `setSelectData`
 * chooses the partner, also while the pane is hidden; `onEnable` then shows that talk. New lines
 * arrive through the CHAT_MSG event, which is listened to only while the pane is enabled.
 */
import { isDynamicEmoji } from '#common/tables/chatStickers'
import { GameCore } from '#core/GameCore'
import { Component, type EditBox, type Node } from '#engine'
import type { Conversation } from '#features/social/chat/Conversation'
import type { SentLine } from '#features/social/chat/SentLine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { gameconf, type gamedef } from '#schema/messages'

/** What was said with the chosen player, and what is said next. */
export class ChatContentCtrl extends Component {
  talk!: Conversation
  editMessage!: EditBox
  sentLine!: SentLine
  emojiNode!: Node
  private selectData: FriendData | null = null

  /** What was being written to one is not for the next. */
  setSelectData(partner: FriendData): void {
    if (partner.userId !== this.selectData?.userId) this.editMessage.text = ''
    this.selectData = partner
    // A hidden pane only remembers the partner, and `onEnable` catches up.
    if (this.node.shown) this.talk.show(partner.userId)
  }

  override onEnable(): void {
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    this.editMessage.max = SocialDataMgr.getConfig(gameconf.ChatChannelType.ChatChannelPrivate)?.MaxMessageLen ?? 0
    this.talk.show(this.selectData?.userId ?? 0)
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  private onChat(_channel: number, partner: number, line: gamedef.ChatMessage): void {
    // Dynamic emojis are not added to the talk as lines.
    if (!isDynamicEmoji(line)) this.talk.hear(partner, line)
  }

  onClickEmojiViewOpen(): void {
    this.emojiNode.active = !this.emojiNode.active
  }

  onSendMessage(): void {
    const { text } = this.editMessage
    if (!this.selectData || !text || this.sentLine.isOnItsWay) return
    // A refused line ends here, before the wait starts, so the text stays in the box and can be
    // sent again.
    if (!SocialDataMgr.instance.addPrivateChatData(this.selectData.userId, text)) return
    this.sentLine.wait()
    // It would cover the line.
    this.emojiNode.active = false
    this.nextFrame(() => this.editMessage.focus())
  }
}
