/*
 * Builds a player's card for either half of the versus screen from one description, and lists the
 * pictures that the screen shows. The side gives a sign that mirrors the positions, and the text
 * rows take their anchor from it too. The labels and sprites are made without content and handed
 * to MatchStartUserInfo on the card's root.
 */
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { MatchStartUserInfo } from './MatchStartUserInfo'

/** What the versus screen shows of any two sides. */
export const versusPictures = [
  ...['left', 'right', 'clouds_left', 'clouds_right', 'light', 'bolt', 'shards', 'emblem'].map(
    part => `versus/${part}`,
  ),
  'popup/match/matchstart_bg_1',
  'popup/match/matchstart_bg_2',
]

/** The cards of columns stand closer than their grounds are high. */
const size = { w: 640, h: 136 }

/**
 * The count is returned beside its row: the component takes the number's label of both scores, but
 * the row itself just for the losses.
 */
function score(name: string, text: string, tint: number) {
  const count = label('count', { size: 26, bold: true, color: tint, outline: 2 })
  return { count, root: layout(name, { gapX: 6 }, label('text', { text, size: 18, color: color.label }), count) }
}

/** The head of a card lies at the edge of the screen, its texts run to the middle. */
export function versusCard(name: string, side: 'left' | 'right'): Node {
  // 1 on the left, -1 on the right: the head stands at x -240 or 240, the rank opposite it at 236
  // or -236.
  const toMiddle = side === 'left' ? 1 : -1
  // Anchored at its outer end, so a longer name grows toward the middle. On the right the kids are
  // reversed, which keeps the first one given nearest to the head.
  const row = (rowName: string, y: number, gapX: number, ...kids: Kid[]) =>
    layout(
      rowName,
      { gapX, y, x: -142 * toMiddle, anchorX: side === 'left' ? 0 : 1 },
      ...(side === 'left' ? kids : kids.reverse()),
    )
  const head = Object.assign(userHead(), { x: -240 * toMiddle, y: 2, scale: 1.16 })
  const nameLabel = label('name', { size: 32, bold: true, color: 0xffcb5b, outline: 2 })
  const gender = sprite('gender', { w: 28, h: 28 })
  const levelLabel = label('level', { size: 19, color: color.text })
  const titleIcon = sprite('title', { w: 165, h: 45 })
  // Wins stand before losses on both sides: the record's row is mirrored by its anchor, but its
  // kids are not reversed.
  const win = score('win', '胜', color.good)
  const lose = score('lose', '负', 0xff9a7a)
  const rankIcon = sprite('rankIcon', { w: 124, h: 124, x: 236 * toMiddle, y: 14 })
  const rankName = label('rankName', { ...gilded, size: 22, outline: 2.5, x: 236 * toMiddle, y: -54 })
  const bg = sprite('bg', { w: 640, h: 160 }).node
  const body = node(
    'seen',
    { y: -216 },
    bg,
    head,
    row('nickname', 40, 8, nameLabel, gender),
    row('honours', -2, 10, levelLabel, titleIcon),
    layout('record', { gapX: 22, y: -44, x: -142 * toMiddle, anchorX: side === 'left' ? 0 : 1 }, win.root, lose.root),
    rankIcon,
    rankName,
  )
  const root = node(name, size, body)
  root.add(MatchStartUserInfo, {
    bg: bg.add(RuntimeImg),
    gender,
    head: head.need(UserHeadComp),
    nameLabel,
    levelLabel,
    rankName,
    rankIcon: rankIcon.node.add(RuntimeImg),
    titleIcon,
    winCount: win.count,
    loseNode: lose.root.node,
    loseCount: lose.count,
    body,
  })
  return root
}
