import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { section } from '#ui/look/frames'
import { closeButton, color, commonButton, gold, scrim, titlePlate, windowRoot } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'

const month = { days: 31, signed: 12, inARow: 9 }
/** What the days of a week bring; the seventh is a gift of several things. */
const rewards = [
  { item_id: 100099, count: 800 },
  { item_id: 10017, count: 2 },
  { item_id: 4222229, count: 20 },
  { item_id: 100088, count: 30 },
  { item_id: 4444449, count: 15 },
  { item_id: 10039, count: 1 },
  { item_id: 4777779, count: 0 },
]
const counts = [4, 8, 12, 16, 20]

const cell = { w: 118, h: 132 }
const gap = 6

function day(number: number): Node {
  const received = number <= month.signed
  const today = number === month.signed + 1
  const gift = number % 7 === 0
  const item = createItem()!
  item.need(ItemComp).item = { ...rewards[(number - 1) % 7]! }
  item.need(ItemComp).isRewarded = received
  const made = node(
    `day${number}`,
    {
      ...cell,
      scale: today ? 1.1 : 1,
      x: -296 + ((number - 1) % 7) * (cell.w + gap),
      y: 252 - Math.floor((number - 1) / 7) * (cell.h + gap),
    },
    today && sprite('effect', { picture: 'signin/glow', w: 230, h: 244 }),
    sprite('ground', { picture: today ? 'popup/signin/bg_signed' : 'popup/signin/bg_unsign', ...cell }),
    gift && sprite('gift', { picture: 'signin/gift', ...cell }),
    received && sprite('received', { picture: 'signin/received', ...cell }),
    Object.assign(item, { scale: 0.74, y: -12 }),
    label('day', {
      text: String(number).padStart(2, '0') + words_ch.day,
      size: 18,
      bold: true,
      color: today ? 0x4a2206 : received ? color.label : color.text,
      y: 48,
    }),
    gift && sprite('present', { picture: 'kit/glyph_present', w: 34, h: 34, x: 40, y: -44, grey: received }),
  )
  made.add(Button)
  return made
}

/** The boxes' container (140 a box) has the scale 120 / 140, the bar (560 in all) 600 / 560, so that they meet. */
const way = { x: 572, y: -350, step: 120 }

function countReward(count: number, i: number): Node {
  const reached = month.signed >= count
  const claimed = reached && i < 2
  const ready = reached && !claimed
  const made = node(
    `count${count}`,
    { w: 200, h: 116, x: way.x, y: way.y + way.step * (i + 1) },
    sprite('phase', { picture: `signin/phase_${i + 1}${reached ? '' : '_dark'}` }),
    sprite('ground', { picture: `base/baseui/bg_reward${ready ? '2' : ''}`, w: 166, h: 166, x: 88, y: 12 }),
    sprite('chest', {
      picture: claimed ? 'base/baseui/rewarded' : ready ? 'kit/chest_ready' : 'base/baseui/reward',
      w: 96,
      h: 96,
      x: 88,
      y: 8,
    }),
    claimed && sprite('opened', { picture: 'kit/done', w: 40, h: 40, x: 88, y: 10 }),
    ready && sprite('dot', { picture: 'kit/dot', x: 128, y: 44 }),
    label('label', {
      text: StringUtils.Format(words_ch.signin_count_label, count),
      size: 17,
      bold: true,
      outline: 2,
      color: ready ? 0xffffff : color.ice,
      x: 88,
      y: -50,
    }),
  )
  made.add(Button)
  return made
}

function streak(): Node {
  return sprite(
    'streak',
    { picture: 'signin/streak', w: 312, h: 124, x: -564, y: -216 },
    layout(
      'days',
      { gapX: 18 },
      label('caption', { text: '连续签到', size: 23, bold: true, color: color.dialog }),
      label('consecutive', {
        text: String(month.inARow),
        font: 'serif',
        size: 76,
        bold: true,
        gradient: gold,
        outline: 3,
        outlineColor: 0x140a1c,
      }),
      label('unit', { text: words_ch.day, size: 23, bold: true, color: color.dialog }),
    ),
  ).node
}

/** Fills the four places that even the longest month leaves free. */
function makeUp(): Node {
  const card = createItem()!
  card.need(ItemComp).item = { item_id: 4888889, count: 2 }
  return sprite(
    'makeUp',
    { picture: 'kit/well', w: 4 * cell.w + 3 * gap, h: cell.h, x: 262, y: 252 - 4 * (cell.h + gap) },
    Object.assign(card, { scale: 0.78, x: -182 }),
    label('name', {
      text: '补签卡',
      font: 'serif',
      size: 24,
      bold: true,
      color: color.gold,
      anchorX: 0,
      x: -116,
      y: 24,
    }),
    label('rule', { text: '今日签到后可补签，每月首次免费', size: 19, color: 0xc3cdea, anchorX: 0, x: -116, y: -18 }),
  ).node
}

function signinWindow(): Node {
  const length = way.step * counts.length
  const days = Array.from({ length: month.days }, (_, i) => day(i + 1))
  // The cell that can be signed shines over its neighbours.
  const [today] = days.splice(month.signed, 1)
  return windowRoot(
    'signin',
    { w: 1510, h: 800, y: -14 },
    scrim(),
    sprite('ground', { picture: 'popup/bg_signin' }),
    titlePlate('每月签到', { w: 380, y: 394 }).plate,
    makeUp(),
    ...days,
    today!,
    streak(),
    commonButton('sign', { text: '签到', w: 312, h: 84, size: 34, x: -564, y: -330 }),
    sprite('way', { picture: 'kit/well', w: 216, h: 684, x: 626, y: -24 }),
    sprite('bar', { picture: 'kit/bar', w: length, h: 18, angle: 90, anchorX: 0, x: way.x, y: way.y }),
    sprite('fill', {
      picture: 'kit/bar_gold',
      w: (length * month.signed) / counts.at(-1)!,
      h: 14,
      angle: 90,
      anchorX: 0,
      x: way.x,
      y: way.y,
    }),
    ...counts.map(countReward),
    section('signed', `本月已签到${month.signed}天`, { x: -350, y: 340, w: 620 }),
    section('counts', '累计奖励', { x: 526, y: 340, w: 276 }),
    closeButton({ x: 745, y: 390 }),
  )
}

export default [
  page('signin', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_lobby', w: 2000, h: 900 }), signinWindow()),
  ),
]
