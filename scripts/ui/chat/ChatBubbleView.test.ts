/*
 * Checks that a line which replaces another is shown for its full time: neither the earlier text's
 * timer nor the end of the earlier sticker may take it away.
 */
import { expect, test } from 'vitest'
import { type Node, scenes } from '#engine'
import { gameconf, gamedef } from '#schema/messages'
import { startWidgets } from '#test/widgets'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ChatBubbleView } from './ChatBubbleView'

const { ChatContentTypeSticker, ChatContentTypeText } = gameconf.ChatContentType

test.each([
  { before: 'a text', content_type: ChatContentTypeText },
  { before: 'a sticker', content_type: ChatContentTypeSticker },
])('what follows $before is shown for its own three seconds', async ({ content_type }) => {
  const world = await startWidgets()
  const node: Node = scenes.root.addChild(createPrefabNode('prefabs/game/chatBubbleView')!)
  const bubble = node.need(ChatBubbleView)
  bubble.setTableInfoData(new gamedef.ChatMessage({ msg: '1001', content_type }))
  world.advance(1)
  bubble.setTableInfoData(new gamedef.ChatMessage({ msg: '快点' }))
  // The first text's three seconds would be over two seconds after the second line came, so a
  // leftover timer would have removed the bubble by now.
  world.advance(2.9)
  expect([node.parent, world.texts('chatBubbleView')]).toEqual([scenes.root, ['快点']])
  world.advance(0.2)
  expect(node.parent).toBeNull()
})
