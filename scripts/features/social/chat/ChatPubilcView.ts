/*
 * Shows the lines of one channel and builds a long history in portions, so that no single frame
 * has to make all rows. Opening queues the history and builds the first portion; update takes the
 * rest from the queue. New lines join the queue while it lasts and afterwards become rows
 * directly. Whether the player is at the end decides if the list follows or an unread count grows.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, Label, type Node } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { gameconf, gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { ChatLoadingView } from './ChatLoadingView'
import { ChatLobbytem } from './ChatLobbytem'
import { ChatPrivateItem } from './ChatPrivateItem'
import { followsEnd, layOutLines } from './chatList'

/** Long histories take several frames. */
const rowsPerFrame = 12

/** The lines of a channel, the newest at the bottom. */
export class ChatPubilcView extends Component {
  ctrl!: ListViewCtrl
  noFlag!: Node
  /** Tells how many lines came while the player reads further up. */
  noTipsMessage!: Node
  loading!: ChatLoadingView
  private _selectedChannel = -1
  private isShow = false
  private unRead = 0
  /**
   * Lines still without a row, oldest first; a non-empty queue means that the history is being
   * built.
   */
  private waiting: gamedef.ChatMessage[] = []

  show(channel: number): void {
    this._selectedChannel = channel
    this.node.active = true
    this.setUnread(0)
    this.ctrl.scrollView.node.on('at-bottom', this.onAtBottom, this)
    // A list already shown is not built again, so changing the channel needs hide first.
    if (this.isShow) return
    this.isShow = true
    this.initList()
  }

  hide(): void {
    this.isShow = false
    this.waiting = []
    this.node.active = false
    this.ctrl.scrollView.node.offAll(this)
  }

  private initList(): void {
    const channel = this._selectedChannel
    const lines = SocialDataMgr.instance.getChatDatas(channel) ?? []
    this.ctrl.removeAllItems()
    this.addNotice(channel)
    const isSystem = channel === gameconf.ChatChannelType.ChatChannelSystem
    this.tellEmpty(lines.length === 0, isSystem ? words_ch.ChatPubilcView1 : words_ch.ChatPubilcView2)
    // Keeps the newest lines up to the limit. The slice is also a copy, so taking portions from it
    // does not eat the stored history.
    this.waiting = lines.slice(-SocialDataMgr.MAX_CHAT_COUNT)
    this.loading.show()
    // The first portion is built at once, so a history of up to 12 lines, or an empty one, is
    // finished within this call.
    this.build()
  }

  /** How to behave, above everything. */
  private addNotice(channel: number): void {
    const notice = createPrefabNode('prefabs/win/social/mobie/chatLobbyItem')?.need(ChatLobbytem)
    if (!notice) return
    // The width comes before the data, because setting the data measures the wrapped text for the
    // row's height.
    notice.setWidth(this.ctrl.scrollView.node.width - 15)
    notice.data = new gamedef.ChatMessage({ channel })
    this.ctrl.addItem(notice.node, null, true)
  }

  private tellEmpty(isEmpty: boolean, text: string): void {
    this.noFlag.active = isEmpty
    this.noFlag.getDeep(Label)!.text = text
  }

  override update(): void {
    if (this.waiting.length) this.build()
  }

  private build(): void {
    // Splice takes the lines out of the queue: 30 lines become 12, 12 and 6 over three calls.
    for (const line of this.waiting.splice(0, rowsPerFrame)) this.addRow(line)
    layOutLines(this.ctrl, true)
    const isDone = this.waiting.length === 0
    // The rows stay hidden until the last portion is in, so the player does not see the list jump.
    this.ctrl.scrollView.view.active = isDone
    if (isDone) this.loading.hide()
  }

  private addRow(line: gamedef.ChatMessage): void {
    const row = createPrefabNode('prefabs/win/social/mobie/chatPrivateItem')?.need(ChatPrivateItem)
    if (!row) return
    row.setData(line)
    this.ctrl.addItem(row.node, null, true)
  }

  /** A new line. It waits behind a history that is still being built. */
  updateView(line: gamedef.ChatMessage): void {
    if (!this.isShow) return
    this.noFlag.active = false
    if (this.waiting.length) {
      // Queued at the end, so that it does not appear above older lines still to be built.
      this.waiting.push(line)
      return
    }
    // Asked before the row is added, since the new row itself would move the end of the list.
    const follows = followsEnd(this.ctrl)
    this.addRow(line)
    layOutLines(this.ctrl, follows)
    // Own lines do not count as unread, even when the player is reading further up.
    if (follows) this.setUnread(0)
    else if (line.sender?.user_id !== GameCore.myUserData.userId) this.setUnread(this.unRead + 1)
  }

  private setUnread(count: number): void {
    this.unRead = count
    this.noTipsMessage.active = count > 0
    this.noTipsMessage.getDeep(Label)!.text = count + words_ch.ChatPubilcView
  }

  private onAtBottom(): void {
    this.setUnread(0)
  }

  /**
   * Clears the count itself and does not wait for the list to report that it reached the bottom.
   */
  onScrollBottom(): void {
    this.ctrl.scrollToBottom()
    this.setUnread(0)
  }
}
