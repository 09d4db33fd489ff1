import { fullScreen } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, panel, well } from '#assets/prefabs/common/_look'
import { CardDataMgr } from '#common/CardDataMgr'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { page } from '../../page'
import { chatLine, namedButton, head as playerHead } from '../../parts'

type Side = 'left' | 'right'

interface Occupant {
  nickname: string
  color: number
  /** The god of the player's head. */
  god: number
  title?: number
  isHost?: boolean
  isReady?: boolean
  isRobot?: boolean
}
type Seat = Occupant | 'open' | 'closed'
/** The first seat of a side is the one at the middle of the screen. */
type Seats = Record<Side, [Seat, Seat]>

const own: Occupant = { nickname: '观星者', color: 0xffcb5b, god: 61, title: 90008 }
const robot: Occupant = { nickname: '霜原守卫', color: 0xffffff, god: 13, isRobot: true, isReady: true }
const waiting: Seats = { left: [{ ...own, isHost: true }, 'open'], right: [robot, 'closed'] }
const full: Seats = {
  left: [
    { nickname: '北境来客', color: 0xffcb5b, god: 14, title: 90005, isHost: true },
    { ...own, color: 0x49a7ff },
  ],
  right: [
    { nickname: '尼罗河畔', color: 0xff53ac, god: 20, title: 90003, isReady: true },
    { nickname: '东海来信', color: 0x49a7ff, god: 23, title: 90002, isReady: true },
  ],
}

const watchers = [
  { nickname: '猫头鹰来信', head: 900004, border: 100078, level: 52, color: 0xff53ac, isJudge: true },
  { nickname: '云中君', head: 900019, border: 100077, level: 33, color: 0x49a7ff },
  { nickname: '尼罗河畔', head: 900020, border: 100079, level: 27, color: 0xff53ac },
  { nickname: '第十支箭', head: 900017, border: 100082, level: 24, color: 0x49a7ff },
  { nickname: '风起云涌', head: 900024, border: 100080, level: 19, color: 0xffffff },
]
const deckCards = [1000, 1004, 1013, 1050, 1006, 1019, 1024, 1131]

/** Behind the clouds of its side: who sits there, or a ring with the sign of an empty seat. */
function figure(side: Side, seat: Seat): Kid[] {
  if (typeof seat === 'object') {
    return [
      sprite('sun', { picture: `room/sun_${side}`, y: 98, scale: 1.08 }),
      sprite('god', { picture: `versus/guest_${side}/${seat.god}`, scale: 0.6, y: 64 }),
    ]
  }
  const sign = seat === 'open' ? 'base/baseui/invite' : 'popup/table/lock'
  return [
    sprite('ring', { picture: `room/seat_${seat}`, y: 98 }),
    sprite('sign', { picture: sign, w: 104, h: 104, y: 98 }),
  ]
}

function state(kind: 'host' | 'ready' | 'open' | 'closed', glyph: string, text: string, tint: number): Kid {
  return sprite(
    'state',
    { picture: `room/state_${kind}`, w: 240, h: 40, y: -40 },
    layout(
      'words',
      { gapX: 8 },
      sprite('sign', { picture: `room/sign_${glyph}`, w: 22, h: 22 }),
      label('text', { text, size: 18, bold: true, color: tint }),
    ),
  )
}

function robotMark(): Kid {
  return layout(
    'robot',
    { gapX: 6, y: 6 },
    sprite('sign', { picture: 'kit/hint_vintage-robot', w: 26, h: 26 }),
    label('text', { text: '电脑', size: 18, color: color.label }),
  )
}

function plateKids(seat: Seat): Kid[] {
  const emptyName = (text: string, tint: number) => label('name', { text, size: 24, bold: true, color: tint, y: 26 })
  if (seat === 'open') return [emptyName('空位', color.text), state('open', 'plus', '邀请玩家', 0xffffff)]
  if (seat === 'closed') return [emptyName('座位已关闭', color.label), state('closed', 'padlock', '点击开放', 0xa6afc8)]
  return [
    label('nickname', { text: seat.nickname, size: 26, bold: true, color: seat.color, outline: 2, y: 44 }),
    seat.title ? sprite('title', { picture: `base/title/${seat.title}`, w: 150, h: 41, y: 6 }) : null,
    seat.isRobot ? robotMark() : null,
    state('closed', 'hourglass', '未准备', 0xa6afc8),
    seat.isHost ? state('host', 'crown', '房主', color.gold) : null,
    seat.isReady ? state('ready', 'check-mark', '已准备', color.good) : null,
  ]
}

function team(side: Side, seats: Seats, x: number, ground: string): Node {
  const inwards = side === 'left' ? 1 : -1
  const places = seats[side].map((seat, i) => ({ seat, x: (i === 0 ? 146 : -146) * inwards }))
  return node(
    side,
    { x, y: 32 },
    sprite('ground', { picture: `table/${ground}` }),
    ...places.map(({ seat, x }) => node('figure', { x }, ...figure(side, seat))),
    sprite('front', { picture: `room/front_${side}` }),
    ...places.map(({ seat, x }) =>
      sprite('plate', { picture: 'kit/tip', w: 266, h: 136, x, y: -212 }, ...plateKids(seat)),
    ),
  )
}

function watcher({ nickname, head, border, level, color: tint, isJudge }: (typeof watchers)[number], i: number): Kid {
  const text = { anchorX: 0, x: -42 }
  return sprite(
    'watcher',
    { picture: 'kit/row', w: 258, h: 78, y: 208 - i * 86 },
    playerHead(head, border, { x: -84, scale: 0.48 }),
    label('name', { text: nickname, size: 19, bold: true, color: tint, y: 14, ...text }),
    label('level', { text: `Lv.${level}`, size: 15, color: color.label, y: -15, ...text }),
    isJudge
      ? sprite(
          'judge',
          { picture: 'kit/chip_ready', w: 54, h: 28, x: 90, y: -15 },
          label('text', { text: '裁判', size: 15, bold: true }),
        )
      : null,
  )
}

function spectators(): Kid[] {
  const entry = sprite(
    'spectators',
    { picture: 'kit/title', w: 302, h: 56, x: 623, y: 306 },
    layout(
      'words',
      { gapX: 10 },
      sprite('sign', { picture: 'kit/glyph_eye-of-horus', w: 34, h: 34 }),
      label('text', { text: '观战', font: 'serif', bold: true, size: 24, gradient: gold, outline: 2 }),
      label('count', { text: String(watchers.length), size: 24, bold: true }),
    ),
  )
  entry.node.add(Button)
  const change = commonButton('watch', { text: '加入观战', kind: 'second', w: 258, h: 54, y: -224 })
  return [entry, panel('list', { w: 294, h: 536, x: 623 }, ...watchers.map(watcher), change)]
}

function deck(): Kid {
  return well(
    'deck',
    { w: 828, h: 132, x: 46, y: -368 },
    label('title', {
      text: '通用牌组',
      font: 'serif',
      bold: true,
      size: 21,
      color: color.gold,
      anchorX: 0,
      x: -396,
      y: 34,
    }),
    label('count', { text: '8 / 8', size: 18, bold: true, color: color.good, anchorX: 1, x: -238, y: 33 }),
    commonButton('edit', { text: '编辑牌组', kind: 'second', w: 160, h: 52, x: -318, y: -22 }),
    layout(
      'cards',
      { gapX: 9, x: 92 },
      ...deckCards.map(id => {
        const quality = CardDataMgr.GetBuildCardData(id)?.Quality ?? 1
        const size = { w: 70, h: 96 }
        const frame = sprite('frame', { picture: `base/quality/card_quailty_${quality}`, ...size })
        return sprite('card', { picture: `card/${id}`, ...size }, frame)
      }),
    ),
  )
}

/** Only the host can switch it; the others see the lock while seats are fixed. */
function fixedSeats(isHost: boolean): Kid {
  return well(
    'fixed seats',
    { w: 396, h: 56, x: -582, y: -331 },
    sprite('lock', { picture: 'kit/glyph_padlock', w: 30, h: 30, x: -168 }),
    label('text', { text: '固定座位', size: 19, bold: true, anchorX: 0, x: -126 }),
    isHost ? sprite('switch', { picture: 'kit/switch_on', x: 148 }) : null,
  )
}

/** The host's own comes first: without it no gap is left. */
const functions: [glyph: string, text: string][] = [
  ['cog', '设置'],
  ['poker-hand', '公共牌'],
  ['video-camera', '战绩'],
  ['rule-book', '规则'],
]

function room(seats: Seats, isHost: boolean): Node {
  const id = sprite(
    'id',
    { picture: 'kit/chip', w: 150, h: 36, x: -472, y: 406 },
    label('text', { text: `${words_ch.roomid}204816`, size: 18, bold: true }),
  )
  const buttons = functions
    .slice(isHost ? 0 : 1)
    .map(([glyph, text], i, shown) => namedButton(text, glyph, { x: 740 - (shown.length - 1 - i) * 68, y: 415, w: 50 }))
  const { root } = fullScreen(
    'room',
    '双人对决',
    sprite('floor', { picture: 'kit/floor', w: 2100, h: 184, y: -358 }),
    team('left', seats, -472, 'bg_duiwu_zhuangshi_02'),
    team('right', seats, 156, 'bg_duiwu_zhuangshi_01'),
    sprite('versus', { picture: 'versus/emblem', scale: 0.44, x: -158, y: 136 }),
    ...spectators(),
    fixedSeats(isHost),
    chatLine('云中君：再来一位，马上开始！'),
    deck(),
    commonButton('start', {
      text: isHost ? words_ch.start_game : words_ch.prepare,
      w: 294,
      h: 124,
      size: 44,
      x: 623,
      y: -368,
    }),
    id,
    ...buttons,
  )
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_match' }), root)
}

export default [page('room', () => room(waiting, true)), page('room_guest', () => room(full, false))]
