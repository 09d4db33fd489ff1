/*
 * Assembles the chat window: tabs, channel lines, private talks, a writing row with its emoji
 * panel, and a trumpet banner. Three helpers build their own trees and return the view component
 * instead of the node, because ChatWin takes these components and node() accepts them as children.
 * Channel lines and private talks share one body area, and the talks start hidden. The default
 * function builds the parts first, then the tree and ChatWin, and connects the clicks last, since
 * the handlers are methods of that ChatWin.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, opacity, sprite, view } from '#engine'
import { ChatTrumpetView } from '#features/social/trumpet/ChatTrumpetView'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { SelectContrl } from '#ui/lists/SelectContrl'
import { hold, listView, tabStrip } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import {
  closeButton,
  commonButton,
  gilded,
  gold,
  panel,
  roundButton,
  rule,
  scrim,
  well,
  windowRoot,
} from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { convertionNotchScreen, isNotchScreen } from '#ui/motion/geometry'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { ChatFriend1v1View } from './ChatFriend1v1View'
import { ChatLoadingView } from './ChatLoadingView'
import { ChatPubilcView } from './ChatPubilcView'
import { ChatWin } from './ChatWin'
import { Conversation } from './Conversation'
import chatLoading from './chatLoading.layout'
import { emojiPanel } from './emojis.pieces'
import { SentLine } from './SentLine'

/**
 * Positions in the window count from its middle: x runs from -504 to 504 and y from -393 to 393.
 */
const size = { w: 1008, h: 786 }
/**
 * The body reaches 293 up and down, which keeps it below the rule at 306 and above the message
 * field, whose top is at -309.
 */
const body = { h: 586, y: 0 }

function channelView() {
  const ctrl = listView('lines', { w: 780, h: body.h, x: 72 }, { spacingy: 8 })
  const empty = Object.assign(noFlag(), { x: 72 })
  const tip = sprite(
    'news',
    { picture: 'kit/toast', w: 260, h: 40, x: 72, y: -264, active: false },
    label('text', { size: 17 }),
  ).node
  tip.add(Button)
  const ground = well('ground', { w: 812, h: body.h + 2, x: 76 })
  // At 264 the toast ends at 284, still inside the body's 293. The news toast mirrors it at the
  // bottom.
  const loading = Object.assign(chatLoading(), { x: 72, y: 264 }).need(ChatLoadingView)
  const root = node('channels', {}, ground, ctrl, empty, tip, loading)
  const view = root.add(ChatPubilcView, { ctrl, noFlag: empty, noTipsMessage: tip, loading })
  tip.on('click', view.onScrollBottom, view)
  return view
}

function privateView() {
  const partners = listView('partners', { w: 270, h: body.h, x: -340 }, { spacingy: 6 })
  const ctrl = listView('lines', { w: 650, h: body.h, x: 140 }, { spacingy: 8 })
  const empty = Object.assign(noFlag(), { x: 140 })
  const ground = well('ground', { w: 680, h: body.h + 2, x: 144 })
  const root = node('talks', { active: false }, ground, partners, ctrl, empty)
  // Conversation and the friend view sit on the same node. The conversation comes first because
  // the friend view is given it, and rowWidth has to match the width of the list.
  const talk = root.add(Conversation, { ctrl, noFlag: empty, rowWidth: 650 })
  return root.add(ChatFriend1v1View, { talk, ctrlFriendChat: partners })
}

function trumpetBanner() {
  const head = Object.assign(userHead(), { x: -446, scale: 0.54 })
  const lbName = label('name', { size: 18, bold: true, outline: 2, anchorX: 0, x: -388, y: 19 })
  const lblevel = label('level', { size: 14, bold: true, outline: 2, x: -446, y: -26 })
  const lbText = label('text', {
    size: 25,
    bold: true,
    gradient: gold,
    outline: 2.5,
    anchorX: 0,
    x: -388,
    y: -12,
    w: 800,
    fit: 'shrink',
    align: 'left',
  })
  const bg = sprite('ground', { w: size.w, h: 76 })
  // The view gets the opacity component and the ground separately, so it can reach either one.
  const light = opacity('trumpet', { active: false }, bg, head, lbName, lblevel, lbText)
  return light.node.add(ChatTrumpetView, {
    lbText,
    userHeadComp: head.need(UserHeadComp),
    lbName,
    lblevel,
    bg,
    light,
  })
}

export default () => {
  // The panel reaches below it, all else begins beside it.
  const notch = Math.max(isNotchScreen() ? convertionNotchScreen(80) : 0, view.coveredLeft)
  const selectTab = layout('views', { gapX: 8, anchorX: 0, x: -324, y: 346 }).node.add(SelectContrl, {
    mPrefabItem: 'prefabs/win/social/mobie/selectChatTabItem',
  })
  const channels = tabStrip('channelTabs', { w: 140, h: 60, x: -480, y: 296 }) as TabGroup
  const channelList = channelView()
  const talks = privateView()
  const trumpetView = trumpetBanner()
  // The field is what gets placed, edit is what is written in. The emoji panel, SentLine and
  // ChatWin all share this one edit, so it is made before them.
  const { field, edit } = inputField('message', { max: 30, w: 496, h: 64, x: -80, y: -341 })
  const trumpet = commonButton('callAll', { text: '喇叭', kind: 'special', w: 140, h: 64, x: -410, y: -341 })
  const faces = roundButton('faces', 'baby-face', { w: rounded(60), x: 222, y: -341 })
  const emojiNode = emojiPanel(edit, { x: 92, y: -210 })
  const btnSend = commonButton('send', { text: '发送', w: 200, h: 64, x: 376, y: -341 })
  const title = label('title', { text: '聊天', ...gilded, size: 34, outline: 2.5, x: -410, y: 346 })
  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  // The notch moves the box to the right while the panel grows back to the left by the same
  // amount. With a notch of 80 the panel is 1088 wide at -40, so it spans -584 to 504 and its
  // right edge stays put.
  const box = node(
    'window',
    { ...size, x: notch - 280, y: -40 },
    panel('panel', { ...size, w: size.w + notch, x: -notch / 2 }),
    title,
    rule('line', { w: 960, y: 306 }),
    selectTab,
    channels,
    channelList,
    talks,
    field,
    trumpet,
    faces,
    btnSend,
    emojiNode,
    close,
  )
  // Stands beside the box, not in it: it takes the same shift for the notch but not the drop of
  // 40.
  const calls = node('calls', { w: size.w, x: notch - 280 }, trumpetView)
  const root = windowRoot('chatWin', {}, scrim(), hold('left', box), hold('left', calls))
  const window = root.add(ChatWin, {
    tabChannelGroup: channels,
    selectTab,
    chat1v1View: talks,
    chatPubilc: channelList,
    editMessage: edit,
    sentLine: edit.node.add(SentLine, { edit }),
    emojiNode,
    btnFaces: faces,
    btnSend,
    TrumpetView: trumpetView,
  })
  btnSend.node.on('click', window.onSendMessage, window)
  // On a phone this key only puts the keyboard away.
  if (!GameCore.isNative) edit.node.on('entered', window.onSendMessage, window)
  trumpet.node.on('click', window.onClickTrumpet, window)
  faces.node.on('click', window.onClickEmojiViewOpen, window)
  close.node.on('click', window.onClose, window)
  return root
}
