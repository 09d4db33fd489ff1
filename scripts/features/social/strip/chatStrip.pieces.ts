/*
 * Builds the chat strip: a box with the list of chat lines, the news text, a sticker button and
 * the unread dot, and above it the line for trumpet calls. The same ListViewCtrl is a child of the
 * box and is handed to ChatLobbyView, which sits on the root and also gets the trumpet line. The
 * caller gets back the parts it still has to drive: root, box, dot and ticker.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, node, richText, scrollView, sprite } from '#engine'
import { trumpetLine } from '#features/social/trumpet/trumpetLine.pieces'
import { StickerTray } from '#ui/chat/StickerTray'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { color, roundButton, well } from '#ui/look/look'
import { readable } from '#ui/look/phones'
import { ChatLobbyView } from './ChatLobbyView'
import { ChatTicker } from './ChatTicker'

/** The last lines of the chat; a touch opens the chat. Its place is the lower left corner of the screen. */
export function chatStrip() {
  // Two lines and no beginning of a third: on small phones they are higher.
  const [h, least] = GameCore.isNative ? [72, 54] : [58, 50]
  // The least height holds until 2.3 * readable() exceeds it: a readable size of 20 gives 46 and
  // leaves 54 on native, while 30 gives 69.
  const twoLines = Math.max(least, 2.3 * readable())
  const lines = scrollView('lines', { w: 264, h: twoLines, x: 4 }, node('content'))
  const ctrl = lines.node.add(ListViewCtrl, { scrollView: lines, spacingy: 2 })
  const text = richText('text', { size: 16, lineHeight: 20, w: 306, h: twoLines, anchorX: 0 })
  text.node.add(RichtextComp)
  const news = node('news', { x: -128, active: false }, text)
  const chatTicker = news.add(ChatTicker, { text, lines: lines.node })
  const stickers = roundButton('stickers', 'drama-masks', { w: 46, x: 166 })
  const unread = sprite('unread', { picture: 'kit/dot', x: 190, y: 24, active: false }).node
  const box = well(
    'chat',
    { w: 396, h, x: 218, y: 48 },
    sprite('icon', { picture: 'kit/glyph_chat-bubble', w: 32, h: 32, x: -168, y: 8 }),
    label('name', { text: '聊天', size: 13, bold: true, color: color.gold, x: -168, y: -16 }),
    ctrl,
    news,
    stickers,
    unread,
  ).node
  box.add(Button, { zoom: 1 })
  const call = trumpetLine({ w: 396, x: 218, y: 104 }, { alone: 3, busy: 1.5 })
  const root = node('strip', {}, box, call)
  root.add(ChatLobbyView, { ctrl, trumpetLobbyView: call })
  // The tray takes the button's node, so the button must exist first; the tray is also passed to
  // on() as the receiver of its handler.
  const tray = root.add(StickerTray, { button: stickers.node })
  stickers.node.on('click', tray.onClickEmojiDynamic, tray)
  return { root, box, unread, chatTicker }
}
