/*
 * Builds the friends' window out of two sheets side by side: the list of people on the left, and
 * on the right three panes that lie in the same place. Each pane function makes its nodes, ties
 * their events to its own controller and returns that controller. The default function puts the
 * controllers into the right sheet and hands them to FriendWinPC. All three panes start inactive,
 * so one has to be switched on before the right sheet shows more than its title.
 */
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { Align, Blocker, type Kid, label, type Node, type NodeProps, node, sprite } from '#engine'
import { Conversation } from '#features/social/chat/Conversation'
import { emojiPanel } from '#features/social/chat/emojis.pieces'
import { SentLine } from '#features/social/chat/SentLine'
import { GuildNames } from '#features/social/friends/GuildNames'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { listView, section } from '#ui/look/frames'
import { inputField } from '#ui/look/inputField'
import { closeButton, commonButton, gilded, panel, roundButton, well, windowRoot } from '#ui/look/look'
import { AcceptContentCtrl } from './AcceptContentCtrl'
import { ChatContentCtrl } from './ChatContentCtrl'
import { FriendWinPC } from './FriendWinPC'
import { SearchContentCtrl } from './SearchContentCtrl'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'
import socialUserInfoItemPC from './socialUserInfoItemPC.layout'

const list = { w: 374, h: 660 }
const main = { w: 844, h: 660 }
const headline = { ...gilded, size: 28, outline: 2.5 } as const

/** Lies on the game that goes on behind it; its shadow sets it apart. */
function sheet(name: string, { x, ...size }: Required<Pick<NodeProps, 'x' | 'w' | 'h'>>, ...kids: Kid[]): Node {
  // Drawn at half size and doubled, the shadow reaches 58 beyond the sheet on each side: for the
  // list, 374 / 2 + 58 = 245, and twice that is 490 = 374 + 116.
  const shadow = { picture: 'kit/shadow', w: size.w / 2 + 58, h: size.h / 2 + 58, scale: 2 }
  const made = node(name, { ...size, x }, sprite('shadow', shadow), panel('panel', size), ...kids)
  made.add(Blocker)
  return made
}

function empty(text: string, y = 0) {
  return Object.assign(noFlag(text), { y })
}

function talkPane() {
  const ctrl = listView('lines', { w: 780, h: 472, y: 18 }, { spacingy: 8 })
  // The bottom row leaves gaps of 14: the field ends at 158, the faces button goes from 172 to
  // 226, and the send button starts at 240.
  const { field, edit } = inputField('message', { w: 556, h: 58, x: -120, y: -276, hint: words_ch.chat_prompt_enable })
  const faces = roundButton('faces', 'baby-face', { w: 54, x: 199, y: -276 })
  const emojiNode = emojiPanel(edit, { x: 60, y: -150 })
  const send = commonButton('send', { text: '发送', w: 160, h: 58, x: 320, y: -276 })
  const none = empty(words_ch.ChatFriend1v1View, 18)
  // The ground is 478 high and the list 472 around the same middle, which leaves 3 above and below
  // the lines.
  const root = node(
    'talk',
    { active: false },
    well('ground', { w: 808, h: 478, y: 18 }),
    ctrl,
    none,
    field,
    faces,
    send,
    emojiNode,
  )
  // Has to be made before ChatContentCtrl, which is given it as a field.
  const talk = root.add(Conversation, { ctrl, noFlag: none, timesNews: false })
  const view = root.add(ChatContentCtrl, {
    talk,
    editMessage: edit,
    sentLine: edit.node.add(SentLine, { edit }),
    emojiNode,
  })
  faces.node.on('click', view.onClickEmojiViewOpen, view)
  send.node.on('click', view.onSendMessage, view)
  edit.node.on('entered', view.onSendMessage, view)
  return view
}

function requestPane() {
  const ctrl = listView('people', { w: 790, h: 540, y: -20 }, { spacingy: 8 })
  const none = empty(words_ch.AcceptContentCtrl)
  // Here add returns the new component, so the caller gets the controller and not the node, as
  // with the other two panes.
  return node('requests', { active: false }, ctrl, none).add(AcceptContentCtrl, { ctrl, noFlag: none })
}

/** How high the recommendations are: by themselves, and below whoever was found. */
const rest = { whole: 484, below: 388 }

function searchPane() {
  const { field, edit } = inputField('nameOrId', {
    hint: words_ch.name_or_id,
    glyph: 'magnifying-glass',
    w: 630,
    h: 52,
    x: -75,
    y: 226,
    size: 20,
  })
  const search = commonButton('search', { text: '搜索', w: 130, h: 52, x: 320, y: 226 })
  // Shares its height of 140 with the note that nobody was found; SearchContentCtrl shows one of
  // them at most.
  const found = Object.assign(socialUserInfoItemPC(), { x: -5, y: 140, active: false })
  const noflag = label('nobody', { text: words_ch.SearchContentCtrl, size: 22, y: 140, active: false }).node
  const ctrl = listView('people', { w: 790, h: rest.whole - 54 }, { spacingy: 8 })
  // Tied to both edges, the list follows its parent: 484 - 54 = 430 high by itself, and 388 - 54 =
  // 334 below an answer.
  ctrl.node.add(Align, { top: 54, bottom: 0 })
  const none = empty(words_ch.FriendWin3)
  // The middle of the list lies half of the 54 for the heading below the middle of the parent, at
  // either height.
  none.add(Align, { centerY: -27 })
  const change = commonButton('change', { text: '换一批', kind: 'second', w: 130, h: 44, x: 320 })
  const heading = node('heading', {}, section('words', '推荐好友', { x: -390, w: 620 }), change)
  heading.add(Align, { top: 22 })
  // Stands on its lower edge, so a change of height moves just the top: from -298 + 484 = 186 down
  // to -298 + 388 = 90. The answer at 140 lies in the strip that this frees.
  const recommended = node('recommended', { h: rest.whole, anchorY: 0, y: -298 }, heading, ctrl, none)
  const root = node('searching', { active: false }, field, search, found, noflag, recommended)
  const view = root.add(SearchContentCtrl, {
    editNode: edit,
    resultItem: found.need(SocialUserInfoItemPC),
    ctrl,
    noflag,
    noRecommonFlag: none,
    recommended,
    rest,
  })
  search.node.on('click', view.onClickSearchPlayer, view)
  edit.node.on('entered', view.onClickSearchPlayer, view)
  change.node.on('click', view.onClickChangeRecommon, view)
  return view
}

export default () => {
  const mainCtrl = listView('people', { w: 332, h: 500, y: -2 }, { spacingy: 4 })
  // The three buttons of the bottom row reach from -168 to -28, from -20 to 120 and from 127 to
  // 173, inside the sheet's half width of 187.
  const add = commonButton('addFriend', { text: words_ch.FriendWinPC1, kind: 'second', w: 140, h: 50, x: -98, y: -290 })
  const requests = commonButton('requests', {
    text: words_ch.FriendWinPC,
    kind: 'second',
    w: 140,
    h: 50,
    x: 50,
    y: -290,
  })
  requests.node.add(WarningComponent, { warningType: WarningEvent.friend, offsetx: 62, offsety: 18 })
  const fold = roundButton('fold', 'expand', { w: 46, x: 150, y: -290 })
  const drap = node('handle', { w: list.w, h: 60, y: 296 }, label('title', { text: '好友', ...headline }))
  // The middle of this sheet is at -844 / 2 - 6 = -428, so it covers -615 to -241. The right one
  // is at 374 / 2 + 6 = 193 and starts at -229, which leaves a gap of 12 between them.
  const left = sheet('list', { ...list, x: -main.w / 2 - 6 }, drap, mainCtrl, add, requests, fold)
  const titleView = label('title', { ...headline, y: 294 })
  const chatView = talkPane()
  const accpet = requestPane()
  const search = searchPane()
  const right = sheet('main', { ...main, x: list.w / 2 + 6 }, titleView, chatView, accpet, search)
  // Its middle is 14 in from the left and upper edges of the list sheet, at -601 and 316, so the
  // button juts out over the corner.
  const close = closeButton({ x: -main.w / 2 - 6 - list.w / 2 + 14, y: list.h / 2 - 14, w: 46 })
  // Above the chat in the corner of the screen
  const box = node('window', { y: 106 }, left, right, close)
  // 374 + 844 + 12 = 1230 wide: both sheets and the gap. A new width for either sheet carries
  // through here and into the positions above.
  const root = windowRoot('friendWinPC', { w: list.w + main.w + 12, h: list.h }, null, box)
  // The handle belongs to the left sheet, but the target is the box around both sheets and the
  // close button.
  const window = root.add(FriendWinPC, {
    mainCtrl,
    mainNode: right,
    titleView,
    chatView,
    accpet,
    search,
    drap,
    targetNode: box,
  })
  root.add(GuildNames)
  add.node.on('click', window.onClickAddFriend, window)
  requests.node.on('click', window.onClickAcceptList, window)
  fold.node.on('click', window.onClickMainView, window)
  close.node.on('click', window.onClose, window)
  return root
}
