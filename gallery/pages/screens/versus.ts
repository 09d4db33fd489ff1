import { color, gold } from '#assets/prefabs/common/_look'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { page } from '../../page'
import { head } from '../../parts'

type Side = 'left' | 'right'

interface Player {
  nickname: string
  color: number
  gender: number
  level: number
  head: number
  border: number
  /** What the head's item gives: the god who stands behind the card. */
  god: number
  title: number
  rank: string
  league: number
  wins: number
  losses: number
  isOwn?: boolean
}

const own: Player = {
  nickname: '观星者',
  color: 0xffcb5b,
  gender: 1,
  level: 38,
  head: 900061,
  border: 100078,
  god: 61,
  title: 90008,
  rank: '高级5',
  league: 4,
  wins: 286,
  losses: 174,
  isOwn: true,
}
const enemy: Player = {
  nickname: '北境来客',
  color: 0xff53ac,
  gender: 2,
  level: 41,
  head: 900023,
  border: 100081,
  god: 23,
  title: 90005,
  rank: '大师1',
  league: 5,
  wins: 302,
  losses: 211,
}
const partner: Player = {
  ...enemy,
  nickname: '云中君',
  color: 0x49a7ff,
  gender: 1,
  level: 33,
  head: 900013,
  border: 100079,
  god: 13,
  title: 90003,
  wins: 158,
  losses: 96,
}
const otherPartner: Player = {
  ...enemy,
  nickname: '尼罗河畔',
  level: 36,
  head: 900012,
  border: 100080,
  god: 12,
  title: 90002,
  rank: '高级4',
  league: 4,
  wins: 203,
  losses: 188,
}

/** Where the gods of a side stand, counted from the middle of the screen: one large, two smaller. */
const stands = [
  [{ x: 404, y: 70, scale: 1 }],
  [
    { x: 282, y: 86, scale: 0.76 },
    { x: 588, y: 112, scale: 0.76 },
  ],
]
/** Where the flight of the cards ends. */
const heights = [[-8], [48, -128]]

function score(name: string, text: string, count: number, tint: number): Kid {
  return layout(
    name,
    { gapX: 6 },
    label('text', { text, size: 18, color: color.label }),
    label('count', { text: String(count), size: 26, bold: true, color: tint, outline: 2 }),
  )
}

/** What is seen of a card lies below its node, so that the gods stay free. */
function playerCard(side: Side, player: Player, y: number): Node {
  const toMiddle = side === 'left' ? 1 : -1
  const line = (name: string, lineY: number, gapX: number, ...kids: Kid[]) =>
    layout(
      name,
      { gapX, y: lineY, x: -142 * toMiddle, anchorX: side === 'left' ? 0 : 1 },
      ...(side === 'left' ? kids : kids.reverse()),
    )
  const seen = node(
    'seen',
    { y: -216 },
    sprite('bg', { picture: `popup/match/matchstart_bg_${player.isOwn ? 1 : 2}`, w: 640, h: 160 }),
    head(player.head, player.border, { x: -240 * toMiddle, y: 2, scale: 1.16 }),
    line(
      'nickname',
      40,
      8,
      label('name', { text: player.nickname, size: 32, bold: true, color: player.color, outline: 2 }),
      sprite('gender', { picture: `base/baseui/gender_${player.gender}`, w: 28, h: 28 }),
    ),
    line(
      'honours',
      -2,
      10,
      label('level', { text: `等级：${player.level}`, size: 19, color: color.text }),
      sprite('title', { picture: `base/title/${player.title}`, w: 165, h: 45 }),
    ),
    layout(
      'record',
      { gapX: 22, y: -44, x: -142 * toMiddle, anchorX: side === 'left' ? 0 : 1 },
      score('win', '胜', player.wins, color.good),
      score('lose', '负', player.losses, 0xff9a7a),
    ),
    sprite('rankIcon', { picture: `laddericon/ladder_${player.league}`, w: 124, h: 124, x: 236 * toMiddle, y: 14 }),
    label('rankName', {
      text: player.rank,
      font: 'serif',
      bold: true,
      size: 22,
      gradient: gold,
      outline: 2.5,
      x: 236 * toMiddle,
      y: -54,
    }),
  )
  return node('card', { x: -431 * toMiddle, y }, seen)
}

/** From back to front: the half of the world, its gods, the clouds before them. */
function half(side: Side, players: Player[]): Record<'world' | 'gods' | 'clouds' | 'cards', Node> {
  const toMiddle = side === 'left' ? 1 : -1
  const gods = players.map(({ god }, i) => {
    const { x, y, scale } = stands[players.length - 1]![i]!
    return sprite('god', { picture: `versus/god_${side}/${god}`, x: -x * toMiddle, y, scale, angle: -4 * toMiddle })
  })
  return {
    world: sprite('world', { picture: `versus/${side}`, x: -380 * toMiddle }).node,
    gods: node('gods', {}, ...gods.reverse()),
    clouds: sprite('clouds', { picture: `versus/clouds_${side}`, x: -380 * toMiddle, y: -280 }).node,
    cards: node('cards', {}, ...players.map((player, i) => playerCard(side, player, heights[players.length - 1]![i]!))),
  }
}

function progress(): Kid {
  return node(
    'progress',
    { y: -442 },
    sprite('groove', { picture: 'kit/bar', w: 2040, h: 20 }),
    sprite('fill', { picture: 'kit/bar_gold', w: 990, h: 12, anchorX: 0, x: -800 }),
    sprite('knob', { picture: 'kit/slider_knob', x: 190 }),
    sprite('strip', { picture: 'kit/toast', w: 260, h: 38, y: 34 }),
    label('words', { text: '即将进入战场', size: 18, bold: true, color: color.gold, y: 34 }),
  )
}

function versus(ownSide: Player[], otherSide: Player[]): Node {
  const left = half('left', ownSide)
  const right = half('right', otherSide)
  return node(
    'versus',
    { w: 1600, h: 900 },
    left.world,
    right.world,
    sprite('light', { picture: 'versus/light' }),
    left.gods,
    right.gods,
    left.clouds,
    right.clouds,
    sprite('bolt', { picture: 'versus/bolt' }),
    sprite('shards', { picture: 'versus/shards' }),
    left.cards,
    right.cards,
    sprite('duel', { picture: 'versus/emblem', y: 50 }),
    sprite(
      'title',
      { picture: 'kit/ribbon', w: 460, h: 76, y: 392 },
      label('words', { text: '诸 神 对 决', font: 'serif', bold: true, size: 34, gradient: gold, outline: 3, y: 6 }),
    ),
    progress(),
  )
}

export default [
  page('versus', () => versus([own], [enemy])),
  page('versus_teams', () => versus([own, partner], [enemy, otherPartner])),
]
