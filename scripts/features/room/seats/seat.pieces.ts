/*
 * Builds one seat of the room from plain nodes and hands them to a TablePlayerItem, which seat
 * returns. A layout first calls figure for the picture that stands behind the clouds, then gives
 * the result to seat, which sets the plate, the words of an empty place and those of a taken one
 * around it. The figure's root is not added to the seat: the layout has to put it into its own
 * tree, between ground and front. Without a figure the seat is smaller and shows the head above
 * the plate.
 */
import { Button, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { TablePlayerItem } from './TablePlayerItem'

type Side = 'left' | 'right'

const plate = { w: 266, h: 136 }

/**
 * kind picks the strip behind the words and glyph the sign before them. All strips lie at y -40 of
 * their parent, so two that are active at once cover each other.
 */
function state(name: string, kind: string, glyph: string, text: string, tint: number): Node {
  return sprite(
    name,
    { picture: `room/state_${kind}`, w: 240, h: 40, y: -40 },
    layout(
      'words',
      { gapX: 8 },
      sprite('sign', { picture: `room/sign_${glyph}`, w: 22, h: 22 }),
      label('text', { text, size: 18, bold: true, color: tint }),
    ),
  ).node
}

const emptyName = (text: string, tint: number) => label('name', { text, size: 24, bold: true, color: tint, y: 26 })

/** What stands behind the clouds while somebody has the seat. */
export function figure(side: Side, x: number) {
  // The god has no picture yet; it goes into the RuntimeImg added below, and path is the beginning
  // of its address for this side.
  const god = sprite('god', { scale: 0.6, y: 64 }).node
  const root = node('figure', { x, active: false }, sprite('sun', { picture: `room/sun_${side}`, y: 98 }), god)
  return { root, god: god.add(RuntimeImg), path: `versus/guest_${side}/` }
}

/**
 * Whatever else a caller passes, such as x and y, goes on to the root node of the seat.
 */
interface SeatLook extends NodeProps {
  /** The player himself; without one his head stands above the plate. */
  figure?: ReturnType<typeof figure>
}

/** Who sits here, what he is, and whether he is ready. */
function user(head: Node, { isBesideHead, y }: { isBesideHead: boolean; y: number }) {
  // Beside the head the name has 176 from x 36, so it reaches from -52 to 124 and keeps clear of
  // the head at -91. Without a head on the plate it takes 250 of the 266 in the middle.
  const [w, x] = isBesideHead ? [176, 36] : [250, 0]
  const nicknameLabel = label('nickname', { size: 24, bold: true, outline: 2, w, fit: 'shrink', align: 'center' })
  const titleImg = node('title', { w: 150, h: 41 })
  const robotNode = layout(
    'robot',
    { gapX: 6 },
    sprite('sign', { picture: 'kit/hint_vintage-robot', w: 26, h: 26 }),
    label('text', { text: '电脑', size: 18, color: color.label }),
  ).node
  const isReadyNode = state('ready', 'ready', 'check-mark', '已准备', color.good)
  const hostNode = state('host', 'host', 'crown', '房主', color.gold)
  const playingNode = state('playing', 'closed', 'hourglass', '对战中', color.off)
  const awayNode = state('away', 'closed', 'hourglass', '掉线', color.bad)
  const userInfoNode = node(
    'user',
    { y },
    layout('name', { dir: 'column', gapY: 4, x, y: 25 }, nicknameLabel, titleImg, robotNode),
    state('waiting', 'closed', 'hourglass', '未准备', color.off),
    isReadyNode,
    hostNode,
    playingNode,
    awayNode,
    head,
  )
  // From here on titleImg means the RuntimeNode component, not its node; the object below passes
  // it on under that name.
  const title = titleImg.add(RuntimeNode)
  return { userInfoNode, nicknameLabel, titleImg: title, robotNode, isReadyNode, hostNode, playingNode, awayNode }
}

/** What an empty seat says, and the sign above it to invite somebody. */
function nobody({ size, signY, plateY }: { size: number; signY: number; plateY: number }) {
  // Stands last in the empty node, so it is drawn over the rings. It gets no picture here.
  const inviteBg = sprite('sign', { w: 104 * size, h: 104 * size, y: signY })
  const openNode = node(
    'open',
    {},
    sprite('ring', { picture: 'room/seat_open', scale: size, y: signY }),
    node('words', { y: plateY }, emptyName('空位', color.text), state('state', 'open', 'plus', '等待加入', 0xffffff)),
  )
  const closedWords = [emptyName('座位已关闭', color.label), state('state', 'closed', 'padlock', '未开放', color.off)]
  const closedNode = node(
    'closed',
    {},
    sprite('ring', { picture: 'room/seat_closed', scale: size, y: signY }),
    node('words', { y: plateY }, ...closedWords),
  )
  return { emptyNode: node('empty', {}, openNode, closedNode, inviteBg), inviteBg, openNode, closedNode }
}

/** A seat: the plate with the player's name, above it the sign of an empty one. */
export function seat(name: string, { figure, ...props }: SeatLook): TablePlayerItem {
  // The plate is 136 high and rests near the lower edge: -212 - 68 = -280 is just the edge of a
  // seat 560 high, and -72 - 68 = -140 lies 4 above that of one 288 high. Change these four
  // numbers together.
  const [h, plateY, signY, size] = figure ? [560, -212, 98, 1] : [288, -72, 72, 0.5]
  // The head is a child of the user node, which itself lies at plateY. Without a figure, 72 -
  // (-72) = 144 therefore brings it to 72 in the seat, the place of the empty seat's sign.
  const head = Object.assign(userHead(), figure ? { x: -91, y: 24, scale: 0.49 } : { y: signY - plateY, scale: 0.84 })
  const taken = user(head, { isBesideHead: !!figure, y: plateY })
  const empty = nobody({ size, signY, plateY })
  // Above the sign: 98 + 130 = 228 at full size, 72 + 65 = 137 at half size.
  const countdownY = signY + 130 * size
  const cooldownLabel = label('countdown', { size: 40, bold: true, color: color.gold, outline: 3, y: countdownY })
  // In the upper right corner of the plate: x is 133 - 20 = 113, and y is -146 with a figure or -6
  // without. Hidden at first.
  const seatSp = sprite('number', { w: 40, h: 40, x: plate.w / 2 - 20, y: plateY + plate.h / 2 - 2, active: false })
  // The props come after w and h, so a caller may override the size.
  const root = node(
    name,
    { w: plate.w, h, ...props },
    sprite('plate', { picture: 'kit/tip', ...plate, y: plateY }),
    empty.emptyNode,
    taken.userInfoNode,
    cooldownLabel,
    seatSp,
  )
  root.add(Button, { zoom: 1 })
  // The keys returned by user and nobody are spread here and become fields of the item, so
  // renaming one there means renaming it in TablePlayerItem too.
  const item = root.add(TablePlayerItem, {
    ...taken,
    ...empty,
    userhead: head.need(UserHeadComp),
    figure: figure ?? null,
    cooldownLabel,
    seatSp,
  })
  root.on('click', item.onClick, item)
  return item
}
