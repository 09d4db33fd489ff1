/*
 * Lays out the week and the month card side by side and binds their buttons to ActPasscardView.
 * One function builds both cards from a name, a title and a DailyCard, and ends by adding the
 * DailyCardPanel that fills the empty places and texts. The view is made after the panels, since
 * it holds both.
 */
import { label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { section } from '#ui/look/frames'
import { sink, tall } from '#ui/look/higher'
import { color, commonButton, gilded, panel } from '#ui/look/look'
import { ActPasscardView } from './ActPasscardView'
import { DailyCardPanel } from './DailyCardPanel'
import { type DailyCard, monthCard, weekCard } from './dailyCards'

const size = { w: 538, h: 700 }
/** What buying a card brings at once. */
const prize = { x: 136, y: 204 }

/**
 * Returns the row and its three places apart, because the panel fills and hides the places one by
 * one. At two items a place, a row shows up to six. The gap serves both between places and inside
 * them.
 */
const places = (name: string, props: NodeProps, gapX: number): [Node, Node[]] => {
  const each = ['first', 'second', 'third'].map(name => layout(name, { gapX }).node)
  return [layout(name, { gapX, ...props }, ...each).node, each]
}

function card(name: 'week' | 'month', title: string, data: DailyCard, x: number): DailyCardPanel {
  // Some node names need the capital, such as btnWeek, which the tests tap.
  const Name = name === 'week' ? 'Week' : 'Month'
  const [atOnce, buyPlaces] = places(`${name}BuyReward`, prize, 12)
  // Shares its position with the places, so it surrounds the middle one, where the panel puts a
  // pack of a single item.
  const setting = sprite('setting', { picture: 'kit/quality_4', w: 200, h: 200, ...prize }).node
  const [daily, dailyPlaces] = places(`daily${Name}Reward`, { y: -86 }, -6)
  const timeLabel = label(`${name}LeftTime`, { size: 19, bold: true, color: color.good, outline: 2, y: -172 })
  const desc = label('desc', { size: 18, color: color.text, w: 490, align: 'center', anchorY: 0, y: 8 })
  const hint = label('words', { text: '首次充值，另有首充好礼', size: 17, bold: true, color: 0xfff3e0, outline: 1.5 })
  // The strip grows with its words and is 40 wider than they are.
  const firstHint = sprite(
    `${name}Charge`,
    { picture: 'recharge/present', w: hint.node.width + 40, h: 35, y: -212 },
    hint,
  ).node
  const btn = commonButton(`btn${Name}`, { w: 320, h: 68, size: 28, y: -284 })
  const root = panel(
    name,
    { ...size, x },
    sprite('guard', { picture: `cards/${name}`, y: 192 }),
    label('title', { text: title, ...gilded, size: 44, outline: 3, x: -196, y: 304 }),
    atOnce,
    setting,
    sink(desc, 0.12),
    sink(section('each', '每日领取', { x: -240, y: -16, w: 480 }), 0.25),
    sink(daily, 0.4),
    sink(timeLabel, 0.6),
    sink(firstHint, 0.8),
    btn,
  ).node
  tall(root, [], [btn])
  return root.add(DailyCardPanel, { card: data, desc, buyPlaces, setting, dailyPlaces, timeLabel, firstHint, btn })
}

export default () => {
  // Two cards of 538 with centres 554 apart leave a gap of 16 and span 554 + 538 = 1092, the width
  // of the root.
  const week = card('week', '周卡', weekCard, -277)
  const month = card('month', '月卡', monthCard, 277)
  const root = node('actPasscardView', { w: 1092, h: 700 }, week, month)
  const view = root.add(ActPasscardView, { week, month })
  week.btn.node.on('click', view.onClickGetWeekReward, view)
  month.btn.node.on('click', view.onClickGetMonthReward, view)
  return root
}
