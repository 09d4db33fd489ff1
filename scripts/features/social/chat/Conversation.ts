/*
 * Lists the private lines exchanged with one partner and marks them read. show empties the list
 * and fills it from SocialDataMgr; hear adds a single new line if it belongs to that partner. Both
 * go through add, which keeps lastTime from line to line to find the silences.
 */
import { Component, type Node } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ChatPrivateItem } from './ChatPrivateItem'
import { followsEnd, layOutLines } from './chatList'

/** All that was said with one other player. */
export class Conversation extends Component {
  ctrl!: ListViewCtrl
  noFlag!: Node
  rowWidth = 780
  /** A line that is seen as it comes tells its time, too. */
  timesNews = true
  private partner = 0
  /** When the last line was said */
  private lastTime = 0

  override onLoad(): void {
    // Whoever scrolls back down to the end has read what came meanwhile.
    this.ctrl.scrollView.node.on('at-bottom', this.markRead, this)
  }

  /** 0 is nobody. */
  show(partner: number): void {
    this.partner = partner
    this.lastTime = 0
    this.ctrl.removeAllItems()
    this.add(SocialDataMgr.instance.getPrivateChatData(partner) ?? [], true)
  }

  hear(partner: number, line: gamedef.ChatMessage): void {
    // followsEnd must be asked before the row is added, while the end is still the old one.
    if (partner && partner === this.partner) this.add([line], followsEnd(this.ctrl), this.timesNews)
  }

  private add(lines: readonly gamedef.ChatMessage[], follows: boolean, tellsTime = true): void {
    for (const line of lines.slice(-SocialDataMgr.MAX_CHAT_COUNT)) {
      const row = createPrefabNode('prefabs/win/social/mobie/chatPrivateItem')?.need(ChatPrivateItem)
      if (!row) continue
      // The first line has no predecessor and gets 0. Lines at 1000, 1299 and 1599 give 0, 299 and
      // 300.
      const gap = line.send_time - (this.lastTime || line.send_time)
      this.lastTime = line.send_time
      row.setItemWidth(this.rowWidth)
      row.setData(line, tellsTime && gap >= SocialDataMgr.MINGAPTIME ? gap : 0)
      this.ctrl.addItem(row.node, null, true)
    }
    layOutLines(this.ctrl, follows)
    this.noFlag.active = this.ctrl.items.length === 0
    // A reader further up has not seen the new line, so it stays unread.
    if (follows) this.markRead()
  }

  private markRead(): void {
    if (this.partner) SocialDataMgr.instance.clearUnRead(this.partner)
  }
}
