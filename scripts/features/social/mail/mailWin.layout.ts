/*
 * Builds the node tree of the mail window: the mail list with its tabs and bulk buttons, the sheet
 * that shows one letter, and a second sheet for writing to friends. The controls are made first
 * and then handed over by field name, to MailWin for the window and to MailWriteContent for the
 * writing panel. Click handlers are hooked up last, because they need the component instance as
 * their receiver.
 */
import {
  Align,
  editBox,
  type Kid,
  label,
  layout,
  type Node,
  node,
  richText,
  type ScrollView,
  scrollView,
  sprite,
} from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { framed, fullScreen, hang, hold, listView, page, reachDown, tabStrip } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { backdrop, color, commonButton, gilded, rule, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WhenHigher } from '#ui/screen/WhenHigher'
import { MailWin } from './MailWin'
import { MailWriteContent } from './MailWriteContent'
import { rowSize } from './mailRow.pieces'

/**
 * Both sheets share this box. Positions inside a sheet count from its middle, so its left edge is
 * at -458 and `left` leaves a margin of 38.
 */
const sheet = { w: 916, h: 770, x: 318, y: -40 }
const left = -420
/**
 * Counts from the middle of the window, unlike `left`, which counts inside a sheet.
 */
const listX = -370

/** Higher windows have a higher one, which is painted for them. */
function paper(name: string, ...kids: Kid[]): Node {
  const high = sprite('high', { picture: 'mail/letter_high' }).node
  high.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  high.add(WhenHigher, { by: 150 })
  // The higher picture goes in before the other kids, so that they are painted over it.
  return sprite(name, { picture: 'mail/letter', ...sheet }, high, ...kids).node
}

function letter() {
  const titleLabel = label('subject', { ...gilded, size: 38, most: 540, outline: 2.5, anchorX: 0, x: left, y: 326 })
  const senderLabel = label('sender', { size: 17, color: 0xb9c6e6 })
  const receveTimeLabel = label('time', { size: 17, color: 0x93a3ca })
  const mailUserRemainLab = label('left', { size: 17, color: color.good })
  const facts = layout(
    'facts',
    { gapX: 28, anchorX: 0, x: left, y: 276 },
    senderLabel,
    receveTimeLabel,
    mailUserRemainLab,
  )
  const greeting = { size: 22, bold: true, color: color.gold, anchorX: 0, x: left, y: 210 }
  const targetLabel = label('greeting', greeting)
  // Its x of -241 is half the view's width of 482, which puts the text at the left edge. Anchored
  // at its top, it grows downwards as it gets longer.
  const contentText = richText('content', { size: 20, lineHeight: 37, maxWidth: 482, anchorX: 0, anchorY: 1, x: -241 })
  const text: ScrollView = scrollView('text', { w: 482, h: 325, x: left + 241, y: 17 }, contentText.node)
  const rewardContainer = listView(
    'attachments',
    { w: 552, h: 116, x: left + 276, y: -293 },
    { raw: 1, itemWidth: 108, itemHeight: 116 },
  )
  const rewardNode = node('rewards', {}, sprite('tray', { picture: 'mail/tray', y: -293 }), rewardContainer)
  const get = commonButton('get', { text: '领取', w: 156, h: 66, x: 356, y: -291 })
  const remove = commonButton('delete', { text: '删除', kind: 'second', w: 124, h: 66, x: 204, y: -291 })
  // Stands on the very spot of `get`, so showing both at once would stack them.
  const reply = commonButton('reply', { text: '回复', w: 156, h: 66, x: 356, y: -291 })
  const root = paper(
    'letter',
    titleLabel,
    facts,
    rule('line', { w: 540, x: left + 240, y: 248 }),
    targetLabel,
    text,
    rewardNode,
    remove,
    get,
    reply,
  )
  tall(root, [text], [rewardNode, remove, get, reply])
  // The keys are the field names of MailWin, which differ from the local names in places: `text`
  // becomes `mailContentScrollView` and `reply.node` becomes `btnRecive`. `remove` is returned
  // beside them, as only its click is used.
  const parts = {
    titleLabel,
    senderLabel,
    targetLabel,
    contentText,
    mailContentScrollView: text,
    receveTimeLabel,
    mailUserRemainLab,
    rewardNode,
    rewardContainer,
    getRewardBtn: get,
    btnRecive: reply.node,
  }
  return { root, parts, get, remove, reply }
}

function writePanel() {
  const ctrl = reachDown(listView('friends', { w: rowSize.w, h: 720, x: listX, y: -40 }, { spacingy: 10 }))
  const edit = editBox('text', { w: 444, h: 470, x: -184, y: 36, size: 21, mode: 'lines', hintColor: 0xd3daed })
  const lbRemainWord = label('remaining', { size: 17, color: color.label, anchorX: 1, x: 48, y: -234 })
  const icon = sprite('stamp', { w: 52, h: 52 }).node
  const lbConsume = label('price', { size: 22, bold: true })
  const send = commonButton('send', { text: '发送', w: 190, h: 66, x: 320, y: -291 })
  const noneNode = Object.assign(noFlag('还没有好友'), { x: listX })
  // Its left edge is -182 - 238 = -420, which is `left`, and it stands out 15 above and below the
  // text field.
  const frame = well('frame', { w: 476, h: 500, x: -182, y: 36 })
  const cost = layout('cost', { gapX: 10, anchorX: 0, x: left, y: -291 }, icon, lbConsume)
  const title = label('title', { text: '写信', ...gilded, size: 38, outline: 2.5, anchorX: 0, x: left, y: 326 })
  const own = paper('paper', title, frame, edit, lbRemainWord, cost, send)
  tall(own, [frame, edit], [lbRemainWord, cost, send])
  // Starts inactive, since it takes up the same area as the mail list and the letter.
  const root = node('write', { active: false }, ctrl, noneNode, own)
  const view = root.add(MailWriteContent, {
    ctrl,
    editMessage: edit,
    btnSend: send,
    icon: icon.add(RuntimeImg),
    lbConsume,
    lbRemainWord,
    noneNode,
  })
  // `view` is passed along as the receiver; a bare method would lose its `this`.
  edit.node.on('changed', view.onTextChange, view)
  send.node.on('click', view.onSendClick, view)
  return view
}

export default () => {
  const bg = backdrop('bg')
  const tabs = tabStrip('tabs', { w: 180, h: 64, x: -776, y: page.top }) as TabGroup
  const mailCountLabel = label('count', { font: 'serif', size: 20, bold: true, color: color.gold })
  const unreadLabel = label('unread', { font: 'serif', size: 20, bold: true, color: color.gold })
  // Same middle as the list but 16 larger each way, which leaves a rim of 8 around the rows.
  const listGround = reachDown(sprite('ground', { w: rowSize.w + 16, h: 656, x: listX, y: -28 }))
  const ctrl = reachDown(listView('mails', { w: rowSize.w, h: 640, x: listX, y: -28 }, { spacingy: 10 }))
  // Spans -572 to -376, and `getAllBtn` spans -364 to -168: a gap of 12 between them, and a left
  // edge in line with the counts above.
  const deleteAll = commonButton('deleteAll', { text: '全部删除', kind: 'second', w: 196, h: 60, x: -474, y: -392 })
  const getAllBtn = commonButton('getAll', { text: '全部领取', kind: 'second', w: 196, h: 60, x: -266, y: -392 })
  const { root: sheetNode, parts, get, remove, reply } = letter()
  const contentNode = node(
    'content',
    {},
    layout('counts', { gapX: 28, anchorX: 0, x: -572, y: page.top - 26 }, mailCountLabel, unreadLabel),
    listGround,
    ctrl,
    sink(deleteAll, 1),
    sink(getAllBtn, 1),
    sheetNode,
  )
  const noneNode = sink(Object.assign(noFlag(), { x: 90 }), 0.5)
  const write = writePanel()
  const frame = fullScreen('mailWin', '邮件', hold('left', tabs), contentNode, noneNode, write)
  // Put in at place 0 once the frame exists, so that the picture lies beneath the contents.
  frame.root.addChild(bg, 0)
  const root = framed(hang(frame), MailWin, {
    ...parts,
    bgImg: bg.add(RuntimeImg),
    tabGroup: tabs,
    noneNode,
    contentNode,
    ctrl,
    mailCountLabel,
    unreadLabel,
    getAllBtn,
    mailListContentSp: listGround,
    mailWriteContent: write,
  })
  const window = root.need(MailWin)
  get.node.on('click', window.clickGetReward, window)
  remove.node.on('click', window.clickDelete, window)
  reply.node.on('click', window.clickRecive, window)
  deleteAll.node.on('click', window.clickDeleteAll, window)
  getAllBtn.node.on('click', window.clickGetAllReward, window)
  return root
}
