/*
 * Builds the sign-in window: the calendar on a grid of seven columns, the make-up card in the
 * grid's free corner, the streak and the sign button, and the way with its chests. The nodes that
 * change are handed to SigninWin through framed, together with the grid's steps. SigninWin creates
 * the cells and chests later and measures the way in its own units, so the last lines scale those
 * units to the sizes used here.
 */
import { Label, label, layout, node, sprite } from '#engine'
import { framed, section } from '#ui/look/frames'
import { closeButton, color, commonButton, letters, scrim, titlePlate, windowRoot } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { SigninWin } from './SigninWin'
import { cell } from './signinItem.layout'

const gap = 6
/**
 * The centre of the first day, from which the steps count: the seventh column is at -296 + 6 * 124
 * = 448.
 */
const first = { x: -296, y: 252 }
/** The boxes stand on a way that goes up; each at the end of its step. */
const way = { x: 572, y: -350, step: 120, chests: 5 }

/** Lies in the four places that even the longest month leaves free. */
function makeUpCard() {
  const card = Object.assign(item(), { scale: 0.78, x: -182 }).need(ItemComp)
  card.enableTips = true
  const words = { anchorX: 0, x: -116 }
  // 31 days fill four rows and three cells, so columns four to seven of the fifth row stay free.
  // Their centres run from 76 to 448, hence x 262; the width is 4 * 118 + 3 * 6 = 490 and y is 252
  // - 4 * 138 = -300.
  const place = { w: 4 * cell.w + 3 * gap, h: cell.h, x: 262, y: first.y - 4 * (cell.h + gap) }
  const rule = label('rule', { ...words, most: place.w / 2 + 100, size: 19, color: 0xc3cdea, align: 'left', y: -24 })
  const root = sprite(
    'makeUp',
    { picture: 'kit/well', ...place },
    card,
    label('name', { ...words, text: '补签卡', font: 'serif', size: 24, bold: true, color: color.gold, y: 30 }),
    rule,
  )
  return { root, card, rule }
}

function streak() {
  const consecutiveLabel = label('consecutive', { ...letters, size: 76 })
  const words = { size: 23, bold: true, color: color.dialog }
  const days = layout(
    'days',
    { gapX: 18 },
    label('caption', { text: '连续签到', ...words }),
    consecutiveLabel,
    label('unit', { text: '天', ...words }),
  )
  const root = sprite('streak', { picture: 'signin/streak', w: 312, h: 124, x: -564, y: -216 }, days)
  return { root, consecutiveLabel }
}

export default () => {
  const { words: title, plate } = titlePlate('每月签到', { w: 380, y: 394 })
  const close = closeButton({ x: 745, y: 390 })
  const signItemContainer = node('days', first)
  const { root: cards, card, rule } = makeUpCard()
  const { root: inARow, consecutiveLabel } = streak()
  const signBtn = commonButton('sign', { w: 312, h: 84, size: 34, x: -564, y: -330 })
  const length = way.step * way.chests
  // Turned by 90 degrees and anchored at its start, a bar grows upwards from way.y when its width
  // grows.
  const upwards = { angle: 90, anchorX: 0, x: way.x, y: way.y }
  const progressTrans = sprite('fill', { picture: 'kit/bar_gold', h: 14, ...upwards }).node
  // Half a step up, because the window puts the first chest half a unit above this node: -350 + 60
  // + 60 = -230, the end of the first step.
  const countRewardContainer = node('chests', { x: way.x, y: way.y + way.step / 2 })
  const signed = section('signed', '', { x: -350, y: 340, w: 620 })
  const root = windowRoot(
    'signinWin',
    { w: 1510, h: 800, y: -14 },
    scrim(),
    sprite('ground', { picture: 'popup/bg_signin' }),
    plate,
    cards,
    inARow,
    signBtn,
    sprite('way', { picture: 'kit/well', w: 216, h: 684, x: 626, y: -24 }),
    sprite('bar', { picture: 'kit/bar', w: length, h: 18, ...upwards }),
    progressTrans,
    countRewardContainer,
    signed,
    section('counts', '累计奖励', { x: 526, y: 340, w: 276 }),
    signItemContainer,
    close,
  )
  framed({ root, title, close }, SigninWin, {
    signItemContainer,
    stepX: cell.w + gap,
    stepY: cell.h + gap,
    signedLabel: signed.node.child('words')!.need(Label),
    consecutiveLabel,
    progressTrans,
    countRewardContainer,
    card,
    rule,
    signBtn,
  })
  // The component is there once framed has run, and its two measures are needed below. Halfway to
  // the last chest it sets a width of 280, which the scale 600 / 560 draws as 300.
  const window = root.need(SigninWin)
  // The window measures the way in units of its own.
  progressTrans.scaleX = length / window.progressWidthTotal
  // 120 / 140 brings the window's chest distance to one step. The 7 / 6 in the chest's own layout
  // cancels it for the chest's size.
  countRewardContainer.scale = way.step / window.countRewardHeight
  signBtn.node.on('click', window.signDue, window)
  return root
}
