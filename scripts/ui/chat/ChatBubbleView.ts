import { getChatStickerData, isDynamicEmoji } from '#common/tables/chatStickers'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { runningBattle } from '#core/runningBattle'
import { Component, type Label, type Node, type Point, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { playOnce } from '#ui/runtime/playOnce'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const shownSeconds = 3
/** What the bubble has round its text */
const textMargin = 80
const sideMark = { x: 134, y: 40 }

/** One line that somebody said, next to him for a moment; or his sticker. */
export class ChatBubbleView extends Component {
  bgImg!: RuntimeImg
  chatLabel!: Label
  sideSp!: Sprite
  /** Where stickers play at a seat */
  stickerPlace!: Node
  private _isRight = false
  private line: gamedef.ChatMessage | null = null

  /** In a battle stickers are played above the table, at the place. */
  setData(line: gamedef.ChatMessage, side = 0, isMirrored = false, stickerAt: Point = { x: 0, y: 0 }): void {
    this.begin(line)
    this._isRight = isMirrored
    this.node.active = false
    if (!isDynamicEmoji(line)) {
      this.node.active = true
      this.showText(line, side)
      return
    }
    this.showParts(false)
    const sticker = getChatStickerData(Number(line.msg))
    if (sticker) runningBattle.current?.animateMgr?.playChatEmoji(sticker.ResId, stickerAt, () => this.end(line))
  }

  /** At a seat of a room or team they play within the bubble, which always opens to the same side. */
  setTableInfoData(line: gamedef.ChatMessage, side = 0, _isMirrored = false): void {
    this.begin(line)
    if (isDynamicEmoji(line)) this.playSticker(line)
    else this.showText(line, side)
  }

  private begin(line: gamedef.ChatMessage): void {
    this.stopTimers()
    this.stickerPlace.destroyChildren()
    this.line = line
  }

  /** A sticker can outlast the line that came after it. */
  private end(line: gamedef.ChatMessage): void {
    if (line === this.line) this.reset()
  }

  private showParts(shown: boolean): void {
    for (const { node } of [this.chatLabel, this.bgImg, this.sideSp]) node.active = shown
  }

  private showText({ chat_bubble_item_id, msg }: gamedef.ChatMessage, side: number): void {
    this.showParts(true)
    this.sideSp.node.active = side > 0
    if (side > 0) this.sideSp.picture = `battle/ui/icon_side_${side}`
    this.chatLabel.text = msg
    const item = chat_bubble_item_id || UserDataMgr.vipData.defaultChatBubbleID
    this.bgImg.load(`chatbubble/${item}`, false, () => this.resizeContent())
    this.after(shownSeconds, () => this.reset())
  }

  resizeContent(): void {
    const { node } = this.bgImg
    const away = this._isRight ? -1 : 1
    node.height = this.chatLabel.node.height + textMargin
    node.scaleX = away
    this.chatLabel.node.y = -node.height / 2
    Object.assign(this.sideSp.node, { x: sideMark.x * away, y: sideMark.y - node.height })
  }

  private playSticker(line: gamedef.ChatMessage): void {
    this.showParts(false)
    const sticker = getChatStickerData(Number(line.msg))
    if (!sticker) return
    const path = `UI/dynamic_emoji/dynamic_emoji_${sticker.ResId}`
    playOnce(this.stickerPlace, path, 'animation', () => this.end(line))
  }

  /** Until the next line the bubble belongs to nobody. */
  reset(): void {
    this.line = null
    this.stopTimers()
    this.node.detach()
  }
}
