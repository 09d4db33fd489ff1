import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ChatLobbytem } from './ChatLobbytem'

/** A last line that is higher than the view is read from its beginning: there stands who said it. */
function endOf({ items, scrollView }: ListViewCtrl): number {
  const last = items.at(-1)
  const top = last ? -last.y - last.height * (1 - last.anchorY) : 0
  return Math.min(scrollView.max.y, top)
}

/** The player does not read further up, so that the list goes along with new lines. */
export function followsEnd(ctrl: ListViewCtrl): boolean {
  const { scrolling, offset } = ctrl.scrollView
  return !scrolling && offset.y >= endOf(ctrl) - 1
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
  if (toEnd) {
    scrollView.offset = { x: 0, y: endOf(ctrl) }
    ctrl.refreshViewRect()
  } else if (first && surplus) scrollView.offset = { x: 0, y: scrollView.offset.y - (first.y - before) }
}

/** Each line as one text. */
export function addTexts(
  ctrl: ListViewCtrl,
  lines: readonly gamedef.ChatMessage[],
  toEnd = followsEnd(ctrl),
  row = 'prefabs/win/social/mobie/chatLobbyItem',
): void {
  for (const line of lines) {
    const text = createPrefabNode(row)?.need(ChatLobbytem)
    if (!text) continue
    text.setWidth(ctrl.scrollView.view.width)
    text.data = line
    ctrl.addItem(text.node, null, true)
  }
  layOutLines(ctrl, toEnd)
}
