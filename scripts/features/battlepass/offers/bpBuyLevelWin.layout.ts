/*
 * Builds the window that sells levels: the level now and the level after at the top, the rewards
 * on the way in the middle, then count, price and button. BattlepassBuyLevelWin gets the parts
 * that change and writes the numbers into them.
 */
import { label, type Node, node, sprite } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { countSelect } from '#ui/look/controls'
import { framed, listView, section, titledDialog } from '#ui/look/frames'
import { color, commonButton, countdownDigits } from '#ui/look/look'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { BattlepassBuyLevelWin } from './BattlepassBuyLevelWin'

/**
 * One size drives digits and laurels: 54 scales the laurels by 1.08 and 64 by 1.28, so the level
 * after the purchase stands out.
 */
function levelMark(name: string, caption: string, x: number, size: number): { root: Node; digits: NumLabel } {
  const digits = countdownDigits('level', { y: 4 }, size)
  const root = node(
    name,
    { x, y: 212 },
    sprite('laurels', { picture: 'pass/laurels', scale: size / 50 }),
    digits,
    label('caption', { text: caption, size: 20, bold: true, color: color.text, outline: 2, y: -80 }),
  )
  return { root, digits }
}

export default () => {
  const now = levelMark('now', '当前等级', -324, 54)
  const next = levelMark('next', '购买后', 324, 64)
  // Nine tiles fit side by side: 9 × 92 + 8 × 12 = 924 of 940.
  const rewards = listView(
    'rewards',
    { w: 940, h: 96, y: -8 },
    { raw: 1, itemWidth: 92, itemHeight: 92, spacingx: 12, alginHorizonCenter: true },
  )
  const countSelector = countSelect('countSelector', { y: -120 })
  const price = Object.assign(priceview(), { y: -186, scale: 1.25 })
  const buy = commonButton('buy', { text: '购买', w: 340, h: 76, size: 32, y: -262 })
  const frame = titledDialog(
    'bpBuyLevelWin',
    { title: '购买等级', w: 1020, h: 700 },
    sprite('steps', { picture: 'pass/steps', y: 202 }),
    now.root,
    next.root,
    section('way', '沿途奖励', { w: 940, x: -470, y: 66 }),
    rewards,
    countSelector,
    price,
    buy,
  )
  const root = framed(frame, BattlepassBuyLevelWin, {
    countSelector,
    priceView: price.need(PriceViewComp),
    now: now.digits,
    next: next.digits,
    rewards,
  })
  // Called on the component itself, so that `this` is right inside `clickBuy`.
  buy.node.on('click', () => root.need(BattlepassBuyLevelWin).clickBuy())
  return root
}
