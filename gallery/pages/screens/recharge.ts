import { fullScreen, listView, tabStrip } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold } from '#assets/prefabs/common/_look'
import { WarningType } from '#common/enums'
import { JsonUtil } from '#common/JsonUtil'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, type Node, node, richText, sprite } from '#engine'
import { page } from '../../page'
import { currencies } from './shop'

/** The middle of the sun; whoever is the sight of the page stands before it. */
export const sight = { x: -560, y: 60 }

/** The window of all three pages: the sight on the left, tabs over what the page holds on the right. */
export function rechargeWin(tab: number, sights: Kid[], ...content: Kid[]): Node {
  // A strip across begins half a tab before its place.
  const tabs = tabStrip('tabGroup', { across: true, w: 190, h: 54, x: -226, y: 346 })
  const names = [words_ch.recharge_tab_1, words_ch.recharge_tab_2, words_ch.recharge_tab_3]
  tabs.init(
    names.map((text, i) => ({ label: text, value: i + 1, needWarning: i === 2 })),
    tab - 1,
  )
  tabs.setWarningActive(3, WarningType.Warning)
  const sky = node(
    'sky',
    {},
    sprite('night', { picture: 'bg/window', w: 2000, h: 900 }),
    sprite('rays', { picture: 'bg/rays', ...sight }),
    sprite('rings', { picture: 'bg/rings', w: 700, h: 700, ...sight }),
    sprite('sun', { picture: 'bg/sun', w: 860, h: 860, ...sight }),
  )
  const { root } = fullScreen('rechargeWin', names[tab - 1]!, tabs, ...content)
  return node('screen', { w: 1600, h: 900 }, sky, ...sights, root, currencies())
}

interface Offer {
  id: number
  /** In hundredths. */
  price: number
  diamonds: number
  /** Comes on top of the first purchase. */
  present?: number
}

const offers: Offer[] = [
  { id: 190, price: 600, diamonds: 60 },
  { id: 191, price: 3000, diamonds: 300, present: 300 },
  { id: 192, price: 6800, diamonds: 680, present: 680 },
  { id: 193, price: 9800, diamonds: 980, present: 980 },
  { id: 194, price: 12800, diamonds: 1280, present: 1280 },
  { id: 195, price: 32800, diamonds: 3280, present: 3280 },
]

const size = { w: 355, h: 344 }

function rechargeItem({ id, price, diamonds, present }: Offer, i: number): Node {
  const richest = i === offers.length - 1
  const words = label('presentLabel', {
    text: StringUtils.Format(words_ch.recharge_present, present),
    size: 18,
    bold: true,
    color: 0xfff3e0,
    outline: 1.5,
  })
  const presentNode = sprite(
    'presentBg',
    { picture: 'recharge/present', w: words.node.width + 28, h: 35, y: -83 },
    words,
    sprite('gem', { picture: 'kit/coin_gem', w: 24, h: 24, x: 91 - words.node.width / 2 }),
  )
  const cell = node(
    'rechargeItem',
    size,
    sprite('ground', { picture: 'recharge/cell', ...size }),
    sprite('diamondIcon', { picture: `popup/recharge/${id}`, y: 72 }),
    sprite('frame', { picture: `kit/quality_${richest ? 4 : 2}`, ...size }),
    label('diamondLabel', {
      text: diamonds + words_ch.currencyname_1,
      font: 'serif',
      bold: true,
      size: 30,
      gradient: gold,
      outline: 2.5,
      outlineColor: 0x140a1c,
      y: present ? -50 : -66,
    }),
    !!present && presentNode,
    commonButton('priceLabel', {
      text: words_ch.recharge_rmb + price / 100,
      kind: richest ? 'primary' : 'second',
      w: 300,
      h: 50,
      size: 26,
      y: -131,
    }),
    !!present && sprite('firstTimeNode', { picture: 'recharge/first', x: -128, y: 158 }),
  )
  cell.add(Button)
  return cell
}

/** How far the next level of divine power is, and what brings it nearer; leads to the second tab. */
function powerStrip(): Node {
  const strip = sprite(
    'power',
    { picture: 'kit/tip', w: 432, h: 92, x: sight.x, y: -380 },
    sprite('level', { picture: 'vip/viplv/V6', w: 72, h: 34, x: -164, y: 17 }),
    sprite('groove', { picture: 'kit/bar', w: 304, h: 20, x: 42, y: 17 }),
    sprite('fill', { picture: 'kit/bar_gold', w: 116, h: 14, anchorX: 0, x: -107, y: 17 }),
    label('exp', { text: '1240/3200', size: 15, bold: true, outline: 2, x: 42, y: 17 }),
    richText('way', { text: JsonUtil.get('quest')!.VipJumpConf[0]!.Name, size: 16, color: color.text, y: -19 }),
  ).node
  strip.add(Button)
  return strip
}

export function recharge(): Node {
  const list = listView('ctrl', { w: 1114, h: 726, x: 232, y: -87 })
  // The cards end where other pages do; the bar lies in the margin.
  list.node.child('track')!.x = 556
  list.initListCtrl(size.w, size.h, 12, 12)
  offers.forEach((offer, i) => list.addItem(rechargeItem(offer, i)))
  list.resizeContent()
  const sights = [
    sprite('god', { picture: 'god/赫尔墨斯', w: 570, h: 760, x: sight.x, y: -450, anchorY: 0 }),
    sprite('clouds', { picture: 'bg/clouds_3', y: -500 }),
  ]
  return rechargeWin(1, sights, powerStrip(), list)
}

export default [page('recharge', recharge)]
