// One battle of the past: both players above, whoever won stands in the light.

import { words_ch } from '#common/texts/words_ch'
import { Align, label, node, sprite } from '#engine'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { framed, fullScreen, hang, hold } from '#ui/look/frames'
import { backdrop, color, gold } from '#ui/look/look'
import { Cover } from '#ui/screen/Cover'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { BattleDetailinfoWin } from './BattleDetailinfoWin'
import { BattleDetailTitleComp, type Head } from './BattleDetailTitleComp'
import { detailSize } from './battleDetailItemView.layout'

/**
 * Rows are 748 wide, so each column ends 28 from the middle. The gap of 56 between them holds the
 * signs of the games.
 */
const columnX = 402
const firstRow = -98
const numerals = ['I', 'II', 'III']

/**
 * Side is -1 for left and 1 for right and mirrors each x. God and wins are no children of root, so
 * BattleDetailTitleComp has to switch them on and off separately.
 */
function head(side: -1 | 1): Head {
  const god = sprite('god', { w: 405, h: 300, x: side * 560, y: 214 })
  const wreath = sprite('wreath', { picture: 'kit/laurels', w: 226, h: 226, y: 8 }).node
  const face = Object.assign(userHead(), { y: 14 })
  const nickname = label('nickname', { size: 26, bold: true, outline: 2, y: -84 })
  const root = node('player', { x: side * 252, y: 252 }, wreath, face, nickname)
  const gradient = side < 0 ? gold : [0xffffff, 0xc4dcff, 0x7a98dc]
  const wins = label('wins', { font: 'serif', bold: true, size: 136, gradient, outline: 5, x: side * 84, y: 258 })
  return { god, root, wreath, userHead: face.need(UserHeadComp), nickname, wins }
}

/**
 * The signs follow the rows below: the name stands at the inner end, at 172 on the left and -172
 * on the right, where the rows have their words, and the cards are at the outer end.
 */
function headings(side: -1 | 1) {
  const heading = (text: string, x: number) => label('heading', { text, size: 17, bold: true, color: 0xb9c6e6, x })
  const look = { picture: 'kit/chip', w: detailSize.w, h: 32, x: side * columnX }
  return sprite('headings', look, heading('名称', -side * 172), heading('卡组', side * 130))
}

export default () => {
  // The order matters: BattleDetailTitleComp gives the first head to the left side.
  const both: [Head, Head] = [head(-1), head(1)]
  const colon = label('colon', {
    text: ':',
    font: 'serif',
    bold: true,
    size: 92,
    color: color.ice,
    outline: 4,
    y: 266,
  }).node
  // Inactive until an answer tells whether the rows leave room for heads. Gods come first among
  // the children, then the players, then the score, so that the later ones lie on top.
  const heads = node(
    'heads',
    { active: false },
    ...both.map(({ god }) => god),
    ...both.map(({ root }) => root),
    ...both.map(({ wins }) => wins),
    colon,
  ).add(BattleDetailTitleComp, { heads: both, colon })
  const titleResult = sprite('result', { w: 262, h: 138, y: 256 })
  const left = node('left', { x: -columnX, y: firstRow })
  const right = node('right', { x: columnX, y: firstRow })
  // The step of 162 is that of the rows in BattleDetailinfoWin, so the signs stand at -98, -260
  // and -422, level with the first three rows. If one step changes, the other must too.
  const games = numerals.map((text, i) =>
    sprite(
      'game',
      { picture: 'ladder/step', y: firstRow - i * 162 },
      label('number', { text, font: 'serif', bold: true, size: 26, color: 0xfff3cf, outline: 2 }),
    ),
  )
  // Lies in the lower part of the victor's picture. That picture is 480 high around -422, so it
  // begins at -182, just under the only row, which ends at -176.
  const winForce = sprite('force', { w: 558, h: 126, y: -176 })
  // Below the only row of its side.
  const victor = sprite('victor', { w: 748, h: 480, x: columnX, y: -422, active: false }, winForce)
  // Must start inactive: BattleDetailinfoWin takes active rows as the sign that the details have
  // arrived and would otherwise never ask for them.
  const rows = node('rows', { active: false }, headings(-1), headings(1), left, right, victor, ...games)
  const time = label('time', { size: 20, color: color.text, anchorX: 1, x: 772, y: 407 })
  // Hidden at first, so that nothing claims the battle is missing while the answer is still on its
  // way.
  const noflagNode = Object.assign(noFlag(words_ch.UserBattleInfoView), { active: false })
  const frame = fullScreen('battleDetailinfoWin', '对局信息', heads, titleResult, rows, noflagNode, hold('right', time))
  const ground = backdrop('ground', 'profile/sides')
  ground.need(Cover).h = Number.POSITIVE_INFINITY
  ground.add(Align, { top: 0, bottom: 0 })
  // Inserted at index 0 to lie behind everything else in the window.
  frame.root.addChild(ground, 0)
  return framed(hang(frame), BattleDetailinfoWin, {
    heads,
    titleResult,
    rows,
    left,
    right,
    games,
    victor,
    winForce,
    time,
    noflagNode,
  })
}
