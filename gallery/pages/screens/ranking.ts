// The ranking: the first three on plinths in the light, everybody in the list beside them, oneself below it.

import { GameStyles } from '#common/GameStyles'
import { words_ch } from '#common/words_ch'
import { Button, hex, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { fullScreen, listView, page as place } from '#ui/look/frames'
import { color, commonButton, tileName } from '#ui/look/look'
import { page } from '../../page'
import { head as playerHead, signTab } from '../../parts'

interface Player {
  rank: number
  name: string
  gender: 1 | 2
  level: number
  vip: number
  head: number
  border: number
  /** What the head shows: the god who stands on the plinth. */
  god: number
  stars: number
  own?: true
}
const players: Player[] = [
  { rank: 1, name: '雷霆之锤', gender: 1, level: 58, vip: 10, head: 900013, border: 100082, god: 13, stars: 146 },
  { rank: 2, name: '瑶池旧梦', gender: 2, level: 60, vip: 8, head: 900027, border: 100080, god: 27, stars: 139 },
  { rank: 3, name: '沉默的法老', gender: 1, level: 55, vip: 9, head: 900024, border: 100081, god: 24, stars: 128 },
  { rank: 4, name: '云中君', gender: 1, level: 60, vip: 10, head: 900062, border: 100081, god: 62, stars: 121 },
  { rank: 5, name: '月下听潮', gender: 2, level: 47, vip: 6, head: 900003, border: 100079, god: 3, stars: 117 },
  { rank: 6, name: '北境白狼', gender: 1, level: 51, vip: 7, head: 900026, border: 100077, god: 26, stars: 110 },
  { rank: 7, name: '深海来客', gender: 1, level: 49, vip: 5, head: 900005, border: 100080, god: 5, stars: 104 },
]
const me: Player = {
  rank: 27,
  name: '观星者',
  gender: 1,
  level: 38,
  vip: 6,
  head: 900061,
  border: 100078,
  god: 61,
  stars: 84,
  own: true,
}

/** The middle of the champion. */
const stageX = -310
/** The middle of the list, and the places of its columns. */
const listX = 396
const columns = { rank: -322, head: -232, name: -166, league: 128, details: 316 }

function nameColor({ own, gender }: Player): number {
  return hex(own ? GameStyles.hex_text_nicknameself : GameStyles[`hex_text_gender_${gender}`])
}

/** A crown of stars counts only from the highest league on. */
function stars(count: number, props: NodeProps = {}): Kid {
  return layout(
    'stars',
    { gapX: 3, ...props },
    sprite('star', { picture: 'popup/ladder/start', w: 26, h: 26 }),
    label('count', { text: `x${count}`, size: 20, bold: true, color: color.gold, outline: 2 }),
  )
}

/** By place: where the plinth ends above, and how large the god is. */
const stands = [
  { x: 0, top: -26, w: 336, plinth: 330 },
  { x: -190, top: -64, w: 288, plinth: 300 },
  { x: 190, top: -88, w: 288, plinth: 290 },
]

function champion(player: Player): { god: Kid; plinth: Kid } {
  const { x, top, w, plinth } = stands[player.rank - 1]!
  const h = (w * 4) / 3
  const name = tileName('name', {
    w: player.rank === 1 ? 176 : 150,
    size: player.rank === 1 ? 26 : 22,
    y: plinth / 2 - 156,
  })
  name.text = player.name
  return {
    god: sprite('god', { picture: `hero_transparent/${player.god}`, w, h, x: stageX + x, y: top + h / 2 - 62 }),
    plinth: sprite(
      'plinth',
      { picture: `rank/plinth_${player.rank}`, x: stageX + x, y: top - plinth / 2 },
      name,
      stars(player.stars, { y: plinth / 2 - 192 }),
    ),
  }
}

function rankCell({ rank }: Player): Kid {
  if (rank <= 3) return sprite('topRankSp', { picture: `base/rank/rank_${rank}`, x: columns.rank })
  return label('rankLabel', {
    text: String(rank),
    font: 'serif',
    bold: true,
    size: 34,
    color: color.ice,
    outline: 2.5,
    x: columns.rank,
  })
}

/** The arrow turns down when the row unfolds. */
function moreInfo(): Node {
  const made = node(
    'moreInfo',
    { w: 116, h: 72, x: columns.details },
    label('text', { text: '更多信息', size: 17, color: 0xb9c6e6, x: -10 }),
    sprite('moreInfoBtn', { picture: 'kit/arrow_down', angle: 90, x: 40 }),
  )
  made.add(Button)
  return made
}

function row(player: Player, props: NodeProps = {}): Node {
  const { rank, name, level, vip, head, border, stars: count } = player
  const face = playerHead(head, border)
  Object.assign(face, { x: columns.head, scale: 0.66 })
  const ground = player.own ? 'kit/row_selected' : rank <= 3 ? `base/rank/bg_db_0${rank}` : 'kit/row'
  return sprite(
    'rankItemView',
    { picture: ground, w: 760, h: 114, ...props },
    rankCell(player),
    face,
    label('nicknameLabel', {
      text: name,
      size: 24,
      bold: true,
      color: nameColor(player),
      outline: 2,
      anchorX: 0,
      x: columns.name,
      y: 17,
    }),
    layout(
      'honours',
      { gapX: 10, anchorX: 0, x: columns.name, y: -20 },
      label('levelLabel', { text: `${level}级`, size: 18, color: color.text }),
      sprite('vipLv', { picture: `vip/viplv/V${vip}`, w: 60, h: 28 }),
    ),
    sprite('ladderRankImg', { picture: 'laddericon/ladder_6', w: 84, h: 84, x: columns.league - 48 }),
    sprite('rankNameSp', { picture: 'popup/ladder/rank_20', w: 112, h: 35, x: columns.league + 42, y: 17 }),
    stars(count, { x: columns.league + 42, y: -19 }),
    moreInfo(),
  ).node
}

function columnTitles(): Kid {
  const titles: [text: string, x: number][] = [
    [words_ch.rank_title0, columns.rank],
    [words_ch.rank_title1, columns.name + 24],
    [words_ch.rank_title2, columns.league],
    [words_ch.rank_title3, columns.details],
  ]
  return node(
    'titleNode',
    { x: listX, y: place.top - 18 },
    ...titles.map(([text, x]) => label('title', { text, size: 18, bold: true, color: color.label, x })),
  )
}

export function rankWin(): Node {
  const champions = players.slice(0, 3).map(champion)
  const list = listView('ctrl', { w: 760, h: 602, x: listX, y: 11 }, { spacingy: 8 })
  for (const player of players) list.addItem(row(player))
  list.resizeContent()
  const { root } = fullScreen(
    'RankWin',
    '排行榜',
    ...champions.map(({ god }) => god).reverse(),
    sprite('cloudsBehind', { picture: 'rank/clouds_behind', y: -246 }),
    sprite('glitter', { picture: 'rank/glitter', x: stageX, y: 80 }),
    ...champions.map(({ plinth }) => plinth).reverse(),
    sprite('cloudsBefore', { picture: 'rank/clouds_before', y: -526 }),
    signTab(words_ch.rank_type_1, 'laurel-crown', { x: -686, y: place.top - 36 }, { chosen: true }),
    signTab(words_ch.rank_type_3, 'swords-emblem', { x: -686, y: place.top - 108 }),
    signTab(words_ch.rank_type_2, 'compass', { x: -686, y: place.top - 180 }),
    commonButton('rewardNode', { text: '排名奖励', w: 250, h: 66, x: stageX, y: -396 }),
    columnTitles(),
    list,
    row(me, { x: listX, y: -369 }),
    label('nextTimeRefresh', { text: '下次刷新时间 05:00', size: 18, color: color.label, anchorX: 1, x: 772, y: 407 }),
  )
  root.addChild(sprite('bgImg', { picture: 'popup/bg_rank', w: 2000, h: 900 }).node, 0)
  return root
}

export default [page('ranking', rankWin)]
