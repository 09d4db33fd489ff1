/*
 * Builds the chat panel from its parts, then joins them to ChatViewPC and StickerTray. The parts
 * come first because the components are given them as fields, and the events are tied last because
 * their handlers belong to those components. Positions count from the panel's origin, with the
 * ground's lower left corner at 16, 48.
 */
import { WarningEvent } from '#common/GameEnum'
import { Align, Blocker, Button, node, sprite } from '#engine'
import { SentLine } from '#features/social/chat/SentLine'
import { trumpetLine } from '#features/social/trumpet/trumpetLine.pieces'
import { StickerTray } from '#ui/chat/StickerTray'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { comboBox } from '#ui/look/controls'
import { listView } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { commonButton, roundButton } from '#ui/look/look'
import { ChatPartners } from './ChatPartners'
import { ChatViewPC } from './ChatViewPC'

const size = { w: 400, h: 160 }
const left = 16
const low = 48

/** Channel, lines and input for the mouse. Its place is the lower left corner of the screen. */
export function chatPanel() {
  // The list is 160 - 14 = 146 high, a little less than the ground.
  const ctrl = listView('lines', { w: 330, h: size.h - 14, x: 176 }, { spacingy: 2 })
  const call = trumpetLine({ w: size.w - 8 }, { alone: 5, busy: 2.5 })
  call.node.add(Align, { left: 4, right: 4, top: 4 })
  const contentBg = sprite(
    'ground',
    { picture: 'kit/tip', ...size, anchorX: 0, anchorY: 0, x: left, y: low },
    ctrl,
    call,
  ).node
  contentBg.add(Blocker)
  // The heights add to that of the ground: 98, 60 and 22 give 146, 108 and 70, which is one button
  // every 38.
  const round = (name: string, glyph: string, y: number) => roundButton(name, glyph, { w: 36, x: 391, y: low + y })
  const friends = round('people', 'three-friends', 98)
  friends.node.add(WarningComponent, { warningType: WarningEvent.privatemessage, offsetx: 14, offsety: 14 })
  // Has the same offset as the mark before it, so lines from friends and from others are announced
  // at one spot.
  friends.node.add(WarningComponent, { warningType: WarningEvent.privateOthermessage, offsetx: 14, offsety: 14 })
  const trumpet = round('callAll', 'megaphone', 60)
  const stickers = round('stickers', 'drama-masks', 22)
  const arrowNode = sprite('arrow', { picture: 'kit/round_plain-arrow', w: 36, h: 36, y: -26, angle: 180 }).node
  // Hangs from its upper edge: the arrow's middle is 26 below it, so the arrow reaches from 8 down
  // to 44, the lower edge.
  const height = node('height', { w: 36, h: 44, x: 391, anchorY: 1 }, arrowNode)
  height.add(Button)
  const row = listView('partners', { w: 352, h: 40, x: left + 176 }, { raw: 1, spacingx: 6 })
  const partners = row.node.add(ChatPartners, { ctrl: row })
  const channelBox = comboBox('channel', { w: 104, x: left + 52, y: 24, up: true })
  // Channel, field and button fill the width of the ground: 16 to 120, 124 to 338 and 344 to 416.
  const { field, edit } = inputField('message', { max: 30, w: 214, h: 42, x: 231, y: 24, size: 18 })
  const sendBtn = commonButton('send', { text: '发送', kind: 'second', w: 72, h: 42, x: 380, y: 24 })
  const root = node('chatPanel', {}, contentBg, friends, trumpet, stickers, height, row, field, sendBtn, channelBox)
  const view = root.add(ChatViewPC, {
    ctrl,
    partners,
    chatInput: edit,
    sentLine: edit.node.add(SentLine, { edit }),
    arrowNode,
    arrowBtn: height,
    channelBox,
    contentBg,
    sendBtn,
    trumpetLobbyView: call,
  })
  const tray = root.add(StickerTray, { button: stickers.node })
  edit.node.on('changed', view.textChange, view)
  // The enter key and the send button run the same method.
  edit.node.on('entered', view.sendMsg, view)
  sendBtn.node.on('click', view.sendMsg, view)
  height.on('click', view.resetListHeight, view)
  friends.node.on('click', view.showFriendWin, view)
  trumpet.node.on('click', view.onClickTrumpet, view)
  stickers.node.on('click', tray.onClickEmojiDynamic, tray)
  return root
}
