import type { Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { SocialDataMgr } from '../data/SocialDataMgr'
import { ChatLobbytem } from './ChatLobbytem'

/** The player does not read further up, so that the list goes along with new lines. */
export function followsEnd({ scrollView }: ListViewCtrl): boolean {
  return !scrollView.scrolling && scrollView.offset.y >= scrollView.max.y - 1
}

/** Long lists lose their oldest lines. */
export function addLine(ctrl: ListViewCtrl, row: Node): void {
  ctrl.addItem(row, null, true)
  while (ctrl.items.length > SocialDataMgr.MAX_CHAT_COUNT) ctrl.removeItem(ctrl.items[0]!)
}

export function layOutLines(ctrl: ListViewCtrl, toEnd: boolean): void {
  ctrl.relayoutItems()
  ctrl.resizeContent()
  if (toEnd) ctrl.scrollToBottom()
}

/** Each line as one text. */
export function addTexts(ctrl: ListViewCtrl, lines: readonly gamedef.ChatMessage[], toEnd = followsEnd(ctrl)): void {
  for (const line of lines) {
    const row = createPrefabNode('prefabs/win/social/mobie/chatLobbyItem')?.need(ChatLobbytem)
    if (!row) continue
    row.setWidth(ctrl.scrollView.view.width)
    row.data = line
    addLine(ctrl, row.node)
  }
  layOutLines(ctrl, toEnd)
}
