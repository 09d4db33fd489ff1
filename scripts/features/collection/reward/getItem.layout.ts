/*
 * Builds the window of received items and wires it to GetItemWin. Two grids share the middle: a
 * tall one that uses all the room, and a lower one that leaves space for the advanced rewards and
 * the line with the buy button. The parts are created first, then placed in the root in their
 * order from back to front, and at last handed to the window under its field names. The clicks are
 * bound after that, as they need the window.
 */
import { label, node, opacity, scrollView, sprite } from '#engine'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { listView } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { color, commonButton, gilded, rule, scrim, well, windowRoot } from '#ui/look/look'
import { GetItemWin } from './GetItemWin'

/** A grid in the middle of its view; more than fits scrolls. */
function grid(name: string, w: number, h: number, y: number) {
  const scroll = scrollView(name, { w, h, y })
  return scroll.node.add(ListViewCtrl, { scrollView: scroll, alginHorizonCenter: true })
}

/** Laurels around a sun, and the headline on its ribbon. */
function headline() {
  return node(
    'headline',
    { y: 318 },
    sprite('sun', { picture: 'bg/sun', w: 320, h: 320, y: 40 }),
    sprite('laurels', { picture: 'kit/laurels', y: 40 }),
    sprite('ribbon', { picture: 'kit/ribbon', w: 560, h: 80 }),
    label('words', { text: '恭喜获得', ...gilded, size: 44, outline: 3.5, y: 6 }),
  )
}

function advanced() {
  const list = listView('advanced', { w: 900, h: 146, y: -11 }, { raw: 1, spacingx: 12, alginHorizonCenter: true })
  return {
    list,
    root: node(
      'advancedRewards',
      { y: -144 },
      well('well', { w: 960, h: 168 }),
      label('title', { text: '进阶奖励', size: 18, color: color.gold, y: 70 }),
      list,
    ),
  }
}

export default () => {
  const rays = sprite('rays', { picture: 'bg/burst', y: 358 })
  const band = across(sprite('shade', { picture: 'bg/band', w: 2200, h: 560, y: -10 }))
  // The band is 560 high around -10, so its edges lie at 270 and -290.
  const edges = [270, -290].map(y => rule('edge', { w: 1900, y }))
  const bg = opacity('band', {}, rays, band, ...edges)
  const normalList = grid('normal', 1380, 500, -10)
  // Reaches from 224 down to -52; the well of the advanced rewards begins at -60, which leaves a
  // gap of 8.
  const commonContainer = grid('withPass', 1380, 276, 86)
  const { root: advanceNode, list: advanceContainer } = advanced()
  const lbBuy = label('words', { size: 22, color: color.gold, x: -90 })
  // Starts without words: the window receives the button's label as `btnBuy` and the click is
  // bound separately below.
  const buy = commonButton('buy', { text: '', w: 180, h: 54, x: 150 })
  const bpNode = node('pass', { y: -260 }, lbBuy, buy)
  const sanbei = sprite(
    'triple',
    { picture: 'kit/ribbon', w: 240, h: 60, x: 560, y: 300 },
    label('words', { text: '三倍奖励', size: 22, bold: true, y: 4 }),
  ).node
  const ok = commonButton('ok', { text: '确 定', w: 280, h: 74, size: 30, y: -362 })
  const root = windowRoot(
    'getItem',
    {},
    // The band reaches the edges of the screen, where it would be seen to grow.
    node('behind', {}, scrim(), bg),
    headline(),
    normalList,
    commonContainer,
    advanceNode,
    bpNode,
    sanbei,
    ok,
  )
  const window = root.add(GetItemWin, {
    bg,
    normalList,
    commonContainer,
    bpNode,
    btnBuy: buy.label!,
    lbBuy,
    advanceNode,
    advanceContainer,
    sanbei,
  })
  // The methods are passed unbound, so the window goes along as their target.
  ok.node.on('click', window.onClose, window)
  buy.node.on('click', window.onClickBuy, window)
  return root
}
