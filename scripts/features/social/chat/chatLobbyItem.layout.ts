/*
 * Builds a chat row around one rich text whose origin is its top left corner, so longer text grows
 * downwards; kind swaps the row class.
 */
import { node, richText } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { ChatLobbytem } from './ChatLobbytem'

export function chatText(name: string, kind = ChatLobbytem) {
  const content = richText('text', { size: 17, lineHeight: 26, anchorX: 0, anchorY: 1 })
  content.node.add(RichtextComp)
  const root = node(name, { anchorX: 0, anchorY: 1 }, content)
  root.add(kind, { content })
  return root
}

export default () => chatText('chatLobbyItem')
