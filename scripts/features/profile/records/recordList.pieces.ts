// Somebody's battles: the victories feed the sun, the defeats the moon; the latest lie beside them.

import { words_ch } from '#common/texts/words_ch'
import { type Label, label, layout, type Node, node, sprite } from '#engine'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { comboBox } from '#ui/look/controls'
import { hold, listView, middle, page, reachDown } from '#ui/look/frames'
import { backdrop, color, gilded } from '#ui/look/look'
import { Cover } from '#ui/screen/Cover'
import { recordSize } from './battleinfoItemView.layout'
import { RecordTotals } from './RecordTotals'

/** The middle of the sun. */
const sunX = -564
/**
 * The gold bar starts 4 from the left end and is at most 332 wide in RecordTotals, which leaves 4
 * at the right as well. Change both numbers together.
 */
const barW = 340
const listX = 226

/**
 * A number with its caption above, both placed by the size of the number: 90 gives a caption of
 * 26.4 at y 55.8, and 48 one of 19.68 at y 29.76.
 */
function count(name: string, text: string, ink: number, size: number, y: number): { root: Node; number: Label } {
  const number = label('count', { font: 'serif', bold: true, size, color: ink, y: -size * 0.08 })
  const textSize = 12 + size * 0.16
  // The colon is light.
  const place = { x: textSize * 0.4, y: size * 0.62 }
  const words = label('text', { text, font: 'serif', bold: true, size: textSize, color: ink, ...place })
  return { root: node(name, { y }, words, number), number }
}

/** The parts of a full screen, and what fills them. */
export function recordList() {
  const wins = count('wins', '胜场：', 0x6a2e0a, 90, 134)
  const losses = count('losses', '负场：', 0x16245a, 48, -78)
  const rate = label('number', { ...gilded, size: 46, outline: 3 })
  const rateText = label('text', { text: words_ch.winrate, size: 22, color: color.text, outline: 2 })
  // Anchored at its left end, so that a new width moves only the right one.
  const winBar = sprite('wins', { picture: 'kit/bar_gold', h: 16, anchorX: 0, x: 4 - barW / 2 })
  const bar = sprite('bar', { picture: 'kit/bar', w: barW, h: 24, y: -48 }, winBar)
  // UserBattleInfoView cuts its pages by the numPage given here.
  const ctrl = listView(
    'list',
    { w: recordSize.w, h: page.height + 6, x: listX, y: page.top + 3 - page.height / 2 },
    { spacingy: 14, numPage: 12 },
  )
  // Hidden until the view knows that there is nothing to list.
  const noflagNode = Object.assign(noFlag(words_ch.UserBattleInfoView), { x: listX, active: false })
  const w = 172
  // The boxes stand side by side: this one from -545 to -373, the next from -361 to -189.
  const groupBox = comboBox('group', { w, x: w / 2 - 545, y: 407 })
  const modeBox = comboBox('mode', { w, x: 1.5 * w - 533, y: 407 })
  const sum = node(
    'totals',
    { x: sunX },
    wins.root,
    sprite('moon', { picture: 'profile/moon', y: -78 }),
    losses.root,
    node('rate', { y: -300 }, layout('words', { gapX: 6 }, rateText, rate), bar),
  )
  // The view's filter decides what is counted here; the two meet only through 'listChanged'.
  const totals = sum.add(RecordTotals, { wins: wins.number, losses: losses.number, rate, winBar })
  const parts = [
    middle(sum),
    hold('right', reachDown(ctrl).node),
    noflagNode,
    hold('left', groupBox.node),
    hold('left', modeBox.node),
  ]
  const ground = backdrop('ground', 'profile/victories')
  // The same x as the totals, so that picture and numbers share one middle.
  ground.need(Cover).focusX = sunX
  // The names in the list are those of UserBattleInfoView's fields, as both layouts pass it on
  // unchanged.
  return { parts, totals, list: { ground, ctrl, noflagNode, groupBox, modeBox } }
}
