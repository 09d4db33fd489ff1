/*
 * Draws the chat window over the lobby, with a trumpet message above it and the sticker tray at
 * its right. Lines of talk are made in two steps: a bubble or an invitation is built with its size
 * known, then row() sets it beside the sender's head and derives the row's height from it. The
 * finished rows go into a scrolling list. The senders are constants, and the player's VIP level
 * also decides which stickers are locked.
 */
import { listView } from '#assets/prefabs/common/_frames'
import { inputField } from '#assets/prefabs/common/_inputField'
import {
  closeButton,
  color,
  commonButton,
  gold,
  panel,
  roundButton,
  rule,
  scrim,
  well,
} from '#assets/prefabs/common/_look'
import lobbyscene from '#assets/scenes/lobbyscene'
import { GameStyles } from '#common/GameStyles'
import { JsonUtil } from '#common/JsonUtil'
import { words_ch } from '#common/words_ch'
import { hex, type Kid, label, layout, type Node, type NodeProps, node, richText, sprite } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { page } from '../../page'
import { head, signTab } from '../../parts'

/**
 * The keys double as the type of a sender's gender, so a colour cannot be missing for one.
 */
const gender = { male: hex(GameStyles.hex_text_gender_1), female: hex(GameStyles.hex_text_gender_2) }
/** Of a row; a bubble's text wraps at 550. */
const rowWidth = 780

interface Sender {
  name: string
  gender: keyof typeof gender
  level: number
  vip: number
  head: number
  border: number
}

/** Head and name of the writer; on an own line everything lies the other way round. */
function row(sender: Sender, channel: number, content: Node, mirrored = false): Node {
  // Offsets from the edge are multiplied by this, so one set of numbers serves both directions.
  const side = mirrored ? -1 : 1
  // The extra 30 hold the name line: with the content 9 below the middle, 24 stay free above it
  // and 6 beneath.
  const height = content.height + 30
  // The edge is the head's side: -390 for others, 390 for the player's own lines.
  const [edge, top] = [(-rowWidth / 2) * side, height / 2]
  // Anchor and order flip together with the side, so the name starts 104 from the edge and grows
  // away from the head either way.
  const name = layout(
    'name',
    { gapX: 8, reverse: mirrored, anchorX: mirrored ? 1 : 0, x: edge + 104 * side, y: top - 15 },
    sprite('channel', { picture: `popup/chat/channel_${channel}`, w: 48, h: 24 }),
    label('nickname', { text: sender.name, size: 18, bold: true, color: gender[sender.gender] }),
    sprite('vip', { picture: `vip/viplv/V${sender.vip}`, w: 56, h: 22 }),
  )
  const level = sprite('level', { picture: 'kit/chip', w: 40, h: 22, x: edge + 46 * side, y: top - 88 })
  level.node.addChild(label('text', { text: String(sender.level), size: 14, bold: true }).node)
  // Half the width is added because content is placed by its centre. A bubble 300 wide gets -390 +
  // 92 + 150 = -148, or 148 when mirrored, and its near side keeps 92 from the edge. The content
  // passed in is moved, so a node can serve in one row only.
  content.x = edge + (92 + content.width / 2) * side
  content.y = -9
  const picture = head(sender.head, sender.border, { x: edge + 46 * side, y: top - 48, scale: 0.62 })
  return node('chatRow', { w: rowWidth, h: height }, content, name, picture, level)
}

/** Takes its size from the text: 90 wider and 60 higher. */
function bubble(text: string, skin: number | string, mirrored = false): Node {
  // The label is built first because its measured width and height determine the bubble. At the
  // wrapping limit a bubble is 640 wide, which with the 92 for the head still fits the row of 780.
  const words = label('text', { text, size: 20, color: color.text, maxWidth: 550, align: 'left' })
  const size = { w: words.node.width + 90, h: words.node.height + 60 }
  // Just the ground is flipped; the words are its sibling, not its child, and so stay readable.
  const ground = sprite('ground', { picture: `chatbubble/${skin}`, ...size, scaleX: mirrored ? -1 : 1 })
  return node('bubble', size, ground, words)
}

/**
 * A line without a sender, so it skips row() and is centred over the width. Its text may hold
 * colour and underline tags, which need richText.
 */
function systemLine(text: string): Node {
  const words = richText('text', { text, size: 18, color: hex(GameStyles.hex_channel_6) })
  const ground = sprite('ground', { picture: 'kit/toast', w: rowWidth - 60, h: 40 })
  return node('systemLine', { w: rowWidth, h: 56 }, ground, words)
}

function invitation(): Node {
  const title = richText('title', {
    text: '双人排位(<color=#E4B97D>1</color>/2)',
    size: 22,
    bold: true,
    anchorX: 0,
    x: -152,
    y: 17,
  })
  const card = sprite(
    'card',
    { picture: 'kit/row_ready', w: 520, h: 92, y: -6 },
    sprite('mode', { picture: 'mode/mode_2', w: 76, h: 76, x: -206 }),
    title,
    label('prompt', { text: words_ch.invite_prompt, size: 16, color: 0xd8c9a4, anchorX: 0, x: -152, y: -17 }),
    commonButton('join', { text: '加入', kind: 'second', w: 112, h: 56, x: 184 }),
  )
  // Carries a size like a bubble does, since row() reads width and height from whatever content it
  // gets.
  return node('invitation', { w: 564, h: 107 }, card)
}

/** One of the views in the window's head. */
function view(text: string, x: number, chosen = false, dot = false): Node {
  // The const assertion keeps 'serif' a literal type, which the label's font can accept after
  // spreading.
  const words = { text, font: 'serif', size: 26, bold: true } as const
  // The caption is also the node's name. A chosen view swaps its flat colour for the gradient and
  // gets a line beneath; the dot is independent of that.
  return node(
    text,
    { w: 130, h: 60, x, y: 346 },
    chosen ? label('text', { ...words, gradient: gold, outline: 2 }) : label('text', { ...words, color: 0x8fa0cc }),
    chosen && sprite('line', { picture: 'chat/chosen', w: 130, h: 12, y: -40 }),
    dot && sprite('dot', { picture: 'kit/dot', x: 46, y: 16 }),
  )
}

const messenger: Sender = { name: '赫尔墨斯的信使', gender: 'male', level: 32, vip: 3, head: 900001, border: 100079 }
const moonlight: Sender = { name: '月下听潮', gender: 'female', level: 47, vip: 6, head: 900003, border: 100081 }
/**
 * The one whose lines are mirrored; his VIP level is passed to the sticker tray as well.
 */
const player: Sender = { name: '观星者', gender: 'male', level: 38, vip: 5, head: 900004, border: 100078 }
const herald: Sender = { name: '云中君', gender: 'male', level: 60, vip: 10, head: 900062, border: 100081 }

function conversation(): ListViewCtrl {
  const list = listView('lines', { w: rowWidth, h: 586, x: 72 }, { spacingy: 8 })
  // From top to bottom in the order of talk. The second argument of row() is the channel, and it
  // picks the little picture before the name; system lines have none.
  const lines = [
    row(herald, 1, bubble('新赛季开了，今晚谁冲大师？', 800014)),
    row(messenger, 1, bubble('算我一个！', 1)),
    row(herald, 5, bubble('公会签到还差两个人，大家帮帮忙。', 800014)),
    systemLine('恭喜 <color=#49a7ff>云中君</color> 获得神灵 <color=#FF7A59><u>哪吒</u></color>'),
    row(messenger, 1, bubble('三缺一，来人！打完这局就睡觉。', 1)),
    row(moonlight, 4, invitation()),
    row(moonlight, 4, bubble('我拿嫦娥，你出波塞冬，水系连锁一回合就能清场。', 800013)),
    row(player, 4, bubble('好主意，马上来！', 0, true), true),
  ]
  for (const line of lines) list.addItem(line, null, true)
  // Asked for once, after the last row is in, so the list is laid out with its full content.
  list.setLayoutDirty()
  return list
}

/** Over the chat's head, 3 seconds long; a small trumpet is green and sounds at y -150. */
function trumpet(sender: Sender, text: string, props: NodeProps): Node {
  // The result is unwrapped to its node, as sprite() returns more than that. Size can be
  // overridden by props, but the texts inside keep their fixed offsets.
  return sprite(
    'trumpet',
    { picture: 'popup/chat/msgType_2', w: 1008, h: 76, ...props },
    head(sender.head, sender.border, { x: -446, scale: 0.54 }),
    label('name', { text: sender.name, size: 18, bold: true, color: 0x9fd0ff, outline: 2, anchorX: 0, x: -388, y: 19 }),
    label('text', { text, size: 26, bold: true, gradient: gold, outline: 2.5, anchorX: 0, x: -388, y: -12 }),
  ).node
}

function stickerTray(vipLevel: number, props: NodeProps): Node {
  const cells = JsonUtil.get('user')!.ChatStickerConf.map(({ Id, ResId, VipLevelReq = 0 }) => {
    // A missing requirement counts as 0, so such a sticker is open from the start. With VIP 5, a
    // requirement of 5 is open and 6 is locked: darkened, with a lock in its corner.
    const locked = VipLevelReq > vipLevel
    return node(
      String(Id),
      { w: 126, h: 126 },
      sprite('picture', { picture: `sticker/${ResId}`, w: 122, h: 122, color: locked ? 0x444444 : 0xffffff }),
      locked && sprite('lock', { picture: 'base/baseui/lock', w: 30, h: 30, x: 40, y: 40 }),
    )
  })
  // A tap on a locked sticker tells for two seconds who may send it.
  cells.at(-1)!.addChild(Object.assign(bubble('激活圣王获取', 800006), { x: 156 }))
  // Four cells of 126 fill the width of 504 exactly, without gaps.
  const grid = layout('stickers', { dir: 'grid', columns: 4, w: 504 }, ...cells)
  return sprite('tray', { picture: 'kit/tip', w: 536, h: 412, ...props }, grid).node
}

function chat(): Node {
  const [w, h] = [1008, 786]
  // Caption and glyph for each channel; the first is drawn as chosen, and the others follow 72
  // lower each time, from 258 down to 42.
  const channels: [string, string][] = [
    ['综合', 'star-swirl'],
    ['世界', 'galaxy'],
    ['队伍', 'shaking-hands'],
    ['系统', 'megaphone'],
  ]
  const channelTabs = channels.map(([text, glyph], i) =>
    signTab(text, glyph, { w: 140, x: -410, y: 258 - i * 72 }, { chosen: i === 0 }),
  )
  const { field } = inputField('message', { hint: '点击输入', w: 560, h: 64, x: -48, y: -341 })
  // Listed from back to front: the panel first, then what lies on it, with the close button last,
  // over the panel's corner.
  const body: Kid[] = [
    panel('panel', { w, h }),
    label('title', {
      text: '聊天',
      font: 'serif',
      size: 34,
      bold: true,
      gradient: gold,
      outline: 2.5,
      x: -410,
      y: 346,
    }),
    view('频道', -258, true),
    view('好友', -108, false, true),
    view('陌生人', 42),
    ...channelTabs,
    rule('line', { w: 960, y: 306 }),
    well('ground', { w: 812, h: 588, x: 76 }),
    conversation(),
    field,
    commonButton('trumpet', { text: '喇叭', kind: 'special', w: 140, h: 64, x: -410, y: -341 }),
    roundButton('emoji', 'duality-mask', { w: 64, x: 268, y: -341 }),
    commonButton('send', { text: '发送', w: 170, h: 64, x: 396, y: -341 }),
    closeButton({ x: w / 2 - 10, y: h / 2 - 10 }),
  ]
  // The scrim comes first, to lie between lobby and chat. Trumpet and tray are siblings of the
  // window, so their positions count from the page: the tray begins at 242, just right of the
  // window's edge at 224, and the trumpet's lower edge at 372 clears its top at 353.
  return node(
    'chat',
    {},
    scrim(),
    node('window', { w, h, x: -280, y: -40 }, ...body),
    trumpet(herald, '天帝降临！今晚八点诸神争霸，四域英雄速来集合！', { x: -280, y: 410 }),
    stickerTray(player.vip, { x: 510, y: -227 }),
  )
}

function chatOverLobby(): Node {
  const scene = lobbyscene()
  // A scene without a node called bg is left as it is, and the chat is added all the same.
  scene.child('bg')?.need(RuntimeImg).load('popup/bg_lobby')
  scene.addChild(chat())
  return scene
}

export default [page('chat', chatOverLobby)]
