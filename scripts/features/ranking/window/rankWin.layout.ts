/*
 * Builds the node tree of the ranking window and hands its controls to RankWin as fields. The
 * helpers stand and stage make the champions' side from the table of places; the default export
 * makes the tabs, combo boxes, list, own rows and labels around it. Everything is created first,
 * then gathered into one full-screen frame, and only then is RankWin put on the root, because it
 * needs the finished controls. The click on the reward button is wired last, since its handler
 * belongs to that component.
 */
import { words_ch } from '#common/texts/words_ch'
import { Align, type Kid, label, layout, node, sprite } from '#engine'
import { RankCaiQuanItem } from '#features/ranking/rows/RankCaiQuanItem'
import { RankItemComp } from '#features/ranking/rows/RankItemComp'
import { RankPveItemComp } from '#features/ranking/rows/RankPveItemComp'
import rankCaiQuanItem from '#features/ranking/rows/rankCaiQuanItem.layout'
import rankItemView from '#features/ranking/rows/rankItemView.layout'
import rankPveItemView from '#features/ranking/rows/rankPveItemView.layout'
import { columns, rowWidth } from '#features/ranking/rows/rankRow.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { comboBox } from '#ui/look/controls'
import { framed, fullScreen, hang, hold, listView, page, reachDown, tabStrip } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Champions, type Stand } from './Champions'
import { RankWin } from './RankWin'

/** The middle of the champion. */
const stageX = -310
/**
 * Shared by the column titles, the list, the empty mark and the own rows, so that a change moves
 * them together.
 */
const listX = 396
const ownY = -312

/** By place: where the plinth ends above, and how large the god is. */
const stands = [
  { x: 0, top: -26, w: 336, plinth: 330 },
  { x: -190, top: -64, w: 288, plinth: 300 },
  { x: 190, top: -88, w: 288, plinth: 290 },
]

/**
 * Makes the parts of one place, where i counts from 0 and top is the upper edge of the plinth. The
 * god reaches 62 below that edge, so that his feet overlap the plinth: for the first place h is
 * 448 and y is 136, which puts his lower edge at -88 while top is -26.
 */
function stand({ x, top, w, plinth: height }: (typeof stands)[number], i: number): Stand {
  const h = (w * 4) / 3
  const god = sprite('god', { w, h, x, y: top + h / 2 - 62 }).node
  // Only the first place has i = 0, and it gets the wider and larger name.
  const name = tileName('name', { w: i ? 130 : 166, size: i ? 22 : 26, fit: 'shrink' })
  const star = sprite('star', { picture: 'popup/ladder/start', w: 26, h: 26 }).node
  const score = label('score', { size: 20, bold: true, color: color.gold, outline: 2 })
  const reached = layout('reached', { gapX: 3 }, star, score)
  // Hangs from its upper edge, 134 below the top of the plinth whatever its height: a plinth of
  // 330 gives y = 31.
  const words = layout('words', { dir: 'column', anchorY: 1, y: height / 2 - 134 }, name, reached)
  const plinth = sprite('plinth', { picture: `rank/plinth_${i + 1}`, x, y: top - height / 2 }, words).node
  return { god: god.add(RuntimeImg), plinth, name, star, score }
}

/** The gods stand before the clouds of the night, and their plinths rise from those before them. */
function stage() {
  const made = stands.map(stand)
  // Reversed so that the first place comes last among its siblings and is drawn over its
  // neighbours. The map makes a new array, so made itself keeps the order of the places.
  const behind = (part: (one: Stand) => Kid) => made.map(part).reverse()
  const root = node(
    'stage',
    { x: stageX },
    ...behind(({ god }) => god),
    across(sprite('cloudsBehind', { picture: 'rank/clouds_behind', x: -stageX, y: -246 })),
    sprite('glitter', { picture: 'rank/glitter', y: 80 }),
    ...behind(({ plinth }) => plinth),
    across(sprite('cloudsBefore', { picture: 'rank/clouds_before', x: -stageX, y: -526 })),
  )
  // Champions gets the stands by place, not in the reversed order of drawing.
  return root.add(Champions, { stands: made })
}

export default () => {
  const bg = backdrop('bg')
  const verLayout = layout('tabs', { dir: 'column', gapY: 8, anchorY: 1, x: -686, y: page.top - 4 }).node
  const tabHorGroup = tabStrip('lands', { w: 112, h: 50, across: true, x: -536, y: 432 })
  const rankBox1 = comboBox('land', { w: 170, x: -474, y: 407 })
  const rankBox = comboBox('map', { w: 220, x: -270, y: 407 })
  // The order counts: the fourth title, above the details, is also handed over as lb_rankdetail.
  const heads = [columns.rank, columns.name + 24, columns.league, columns.details]
  const titles = heads.map(x => label('title', { size: 18, bold: true, color: color.label, x }))
  const titleNode = node('titleNode', { x: listX, y: page.top - 18 }, ...titles)
  const ctrl = listView('list', { w: rowWidth, h: 602, x: listX, y: 11 }, { spacingy: 8, numPage: 20 })
  const noflagNode = Object.assign(noFlag(words_ch.rank_no), { x: listX, active: false })
  // The tuple keeps the type of each row, so that each can be asked below for its own component by
  // index.
  const own = [rankItemView(), rankPveItemView(), rankCaiQuanItem()] as const
  // All three rows lie on the same spot and start hidden; showing two at once would draw one over
  // the other.
  for (const row of own) Object.assign(row, { x: listX, y: ownY, active: false })
  const rewardNode = commonButton('rewards', { text: '排名奖励', w: 250, h: 66, x: stageX, y: -396 })
  const nextTimeRefresh = label('refresh', { size: 18, color: color.label, anchorX: 1, x: 772, y: 407 })
  const champions = stage()
  champions.node.add(Align, { centerY: 0 })
  const frame = fullScreen(
    'rankWin',
    '排行榜',
    champions,
    hold('left', verLayout),
    rewardNode,
    hold('right', titleNode),
    hold('right', reachDown(ctrl).node),
    hold('right', noflagNode),
    ...own.map(row => hold('right', row)),
    hold('right', nextTimeRefresh),
    hold('left', tabHorGroup),
    hold('left', rankBox1),
    hold('left', rankBox),
  )
  // Added at index 0, so that the rest of the frame is drawn over the backdrop.
  frame.root.addChild(bg, 0)
  const root = framed(hang(frame), RankWin, {
    bgImg: bg.add(RuntimeImg),
    verLayout,
    tabHorGroup,
    rankBox1,
    rankBox,
    titles,
    lb_rankdetail: titles[3]!,
    ctrl,
    noflagNode,
    champions,
    myLadderRankItem: own[0].need(RankItemComp),
    myPveRankItem: own[1].need(RankPveItemComp),
    myCaiQuanItem: own[2].need(RankCaiQuanItem),
    nextTimeRefresh,
    rewardNode,
  })
  const window = root.need(RankWin)
  rewardNode.node.on('click', window.clickReward, window)
  return root
}
