/*
 * Fills a list with stickers and sends the touched one as a chat message. `initEmoji` belongs to
 * each opening: it builds the tiles anew, so that their locks follow the current rank and items,
 * and places the list. `sendMsg` asks the tile again whether it may be sent; a locked one shows
 * its prompt instead.
 */
import { chatStickerConfig } from '#common/tables/chatStickers'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Point } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createEmojiSpineNode } from '#ui/prefabs/widgetFactories'
import { DynamicEmojiComp } from './DynamicEmojiComp'

const { ChatChannelTable, ChatChannelTeam } = gameconf.ChatChannelType
const gapAbove = 32

/** All stickers. A touch sends one to the table or the team. */
export class ChatDynamicEmojiView extends Component {
  ctrl!: ListViewCtrl
  private touched: DynamicEmojiComp | null = null

  override onLoad(): void {
    this.node.on('back', this.hide, this)
    this.node.add(OpenMenu)
  }

  initEmoji({ x, y }: Point): void {
    // The remembered tile goes with the old list, so it must be forgotten too.
    this.touched = null
    this.ctrl.removeAllItems()
    for (const row of chatStickerConfig()) {
      const node = createEmojiSpineNode()
      const sticker = node?.get(DynamicEmojiComp)
      if (!node || !sticker) continue
      sticker.initData(`UI/dynamic_emoji/dynamic_emoji_${row.ResId}`, 0.8, row)
      node.on('touch-end', () => this.sendMsg(sticker), this)
      this.ctrl.addItem(node)
    }
    if (!this.ctrl.items.length) return
    this.ctrl.resizeContent()
    // The node's origin is its lower left corner, so half its width, 270 of 540, is taken off to
    // centre it over the point.
    this.node.x = x - Math.floor(this.node.width / 2)
    this.node.y = y + gapAbove
  }

  hide(): void {
    this.node.active = false
  }

  private sendMsg(sticker: DynamicEmojiComp): void {
    AudioMgr.inst.playClick()
    // The prompt of the tile touched before goes first, so that two are not open together.
    this.touched?.stop()
    if (!sticker.isCanSend) {
      sticker.tweenAnimation()
      this.touched = sticker
      return
    }
    const id = String(sticker.emojiId)
    // Who was matched sits at a table without a number.
    const isAtTable = TableDataMgr.instance.isInTable || GameCore.isInGame
    // The table goes before the team; with neither, nothing is sent.
    if (isAtTable) WebSocketMgr.instance.ReqDynamicEmojiChatMsg(ChatChannelTable, id)
    else if (UserDataMgr.teamData.isInAnyTeam) WebSocketMgr.instance.ReqDynamicEmojiChatMsg(ChatChannelTeam, id)
  }
}
