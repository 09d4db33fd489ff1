import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { ChatLobbytem } from './ChatLobbytem'

/** The player does not read further up, so that the list goes along with new lines. */
export function followsEnd({ scrollView }: ListViewCtrl): boolean {
  return !scrollView.scrolling && scrollView.offset.y >= scrollView.max.y - 1
}

/** Long lists lose their oldest lines; who reads further up stays where he is. */
export function layOutLines(ctrl: ListViewCtrl, toEnd: boolean): void {
  const { items, scrollView } = ctrl
  const surplus = Math.max(0, items.length - SocialDataMgr.MAX_CHAT_COUNT)
  for (const row of items.slice(0, surplus)) ctrl.removeItem(row)
  const first = items[surplus]
  const before = first?.y ?? 0
  ctrl.relayoutItems()
  ctrl.resizeContent()
  if (toEnd) ctrl.scrollToBottom()
  else if (first && surplus) scrollView.offset = { x: 0, y: scrollView.offset.y - (first.y - before) }
}

/** Each line as one text. */
export function addTexts(ctrl: ListViewCtrl, lines: readonly gamedef.ChatMessage[], toEnd = followsEnd(ctrl)): void {
  for (const line of lines) {
    const row = createPrefabNode('prefabs/win/social/mobie/chatLobbyItem')?.need(ChatLobbytem)
    if (!row) continue
    row.setWidth(ctrl.scrollView.view.width)
    row.data = line
    ctrl.addItem(row.node, null, true)
  }
  layOutLines(ctrl, toEnd)
}
