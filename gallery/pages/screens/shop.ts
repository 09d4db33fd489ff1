import { buyRow } from '#assets/prefabs/common/_controls'
import { counter } from '#assets/prefabs/common/_counter'
import { fullScreen, hold, listView, page as place, tabStrip } from '#assets/prefabs/common/_frames'
import { color, gold, panel, rule, tileName } from '#assets/prefabs/common/_look'
import itemTile from '#assets/prefabs/common/item'
import { WarningType } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, drawing, label, layout, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { ItemComp } from '#ui/tiles/ItemComp'
import { page } from '../../page'

const size = { w: 228, h: 300 }

interface Good {
  item: number
  price: number
  /** In place of the price, crossed out beside it. */
  special?: number
  /** How often it was bought, and may be. */
  limit?: [bought: number, most: number]
  countdown?: string
  badge?: 'hot' | 'new'
}

const goods: Good[] = [
  { item: 404002, price: 1288, special: 988, limit: [0, 1], countdown: '2天', badge: 'new' },
  { item: 402001, price: 1288, limit: [0, 1] },
  { item: 4777779, price: 150, special: 128, limit: [1, 5], countdown: '5小时', badge: 'hot' },
  { item: 417001, price: 1288, limit: [0, 1] },
  { item: 10078, price: 1200 },
  { item: 403002, price: 688, limit: [1, 1] },
  { item: 433002, price: 1288, limit: [0, 1], badge: 'hot' },
  { item: 4666669, price: 120, special: 98, limit: [0, 5], countdown: '5小时' },
  { item: 427001, price: 1288, limit: [0, 1] },
  { item: 10012, price: 60 },
  { item: 408001, price: 688, limit: [0, 1] },
  { item: 428001, price: 1288, limit: [0, 1] },
]

const tabs: [text: string, glyph: string][] = [
  [words_ch.shoptab_1, 'kit/glyph_spartan-helmet'],
  [words_ch.shoptab_3, 'kit/glyph_knapsack'],
  [words_ch.shoptab_4, 'kit/glyph_cut-diamond'],
  [words_ch.shoptab_7, 'kit/glyph_coins'],
  [words_ch.shoptab_5, 'kit/glyph_price-tag'],
  [words_ch.shoptab_8, 'kit/glyph_present'],
  [words_ch.shoptab_9, 'kit/glyph_calendar'],
  [words_ch.shoptab_6, 'kit/glyph_hourglass'],
]

/** The old price, struck through; the line is 6 wider than the number. */
export function oldPrice(price: number, props: NodeProps) {
  const number = label('number', { text: String(price), size: 17, color: color.label, outline: 1.5 })
  const half = Math.floor((number.node.width + 6) / 2)
  const line = drawing('line')
  line.line(
    [
      { x: -half, y: 0 },
      { x: half, y: 0 },
    ],
    2,
    0xff6b6b,
  )
  return node('oldPrice', { w: number.node.width, h: 24, ...props }, number, line)
}

function priceRow(good: Good, size: number, props: NodeProps = {}) {
  const number = label('number', {
    text: String(good.special ?? good.price),
    size,
    bold: true,
    color: good.special ? color.gold : color.ice,
    outline: 2,
  })
  const coin = sprite('coin', { picture: 'kit/coin_gem', w: size * 1.25, h: size * 1.25 })
  return layout('price', { gapX: 7, ...props }, coin, number, !!good.special && oldPrice(good.price, {}))
}

function countdown(text: string, props: NodeProps) {
  const sign = sprite('sign', { picture: 'kit/glyph_hourglass', w: 17, h: 17 })
  const words = label('words', { text, size: 14, bold: true, color: 0xffd88c })
  return sprite('countdown', { picture: 'kit/chip', h: 28, ...props }, layout('row', { gapX: 5 }, sign, words))
}

function name(text: string, y: number) {
  const made = tileName('name', { size: 21, w: 204, y })
  made.text = text
  return made
}

function cell(good: Good, selected = false): Node {
  const { item, limit, badge } = good
  const row = ItemDataMgr.getItemDataById(item)!
  const isSold = !!limit && limit[0] >= limit[1]
  return node(
    'shopCommonItem',
    size,
    selected && sprite('selected', { picture: 'shop/selected', w: size.w + 36, h: size.h + 36 }),
    sprite('picture', { picture: `shop/good/${item}`, ...size }),
    sprite('frame', { picture: `kit/quality_${row.QualityType}`, ...size }),
    !!good.countdown &&
      countdown(StringUtils.Format(words_ch.shopsell_specialendCountdown, good.countdown), { w: 146, x: 26, y: 121 }),
    name(row.Name, limit ? -62 : -72),
    !!limit &&
      richText('limit', { text: StringUtils.Format(words_ch.common_buyLimitLabel_daily, ...limit), size: 14, y: -88 }),
    sprite('plaque', { picture: 'kit/chip', w: 196, h: 38, y: -120 }, priceRow(good, 21)),
    isSold && sprite('dark', { picture: 'popup/shop/bg_zz_db', ...size }),
    isSold && sprite('sold', { picture: 'shop/sold', y: 48 }),
    !!badge && sprite('badge', { picture: `shop/${badge}`, x: -86, y: 140 }),
  )
}

function buying({ price, special = price }: Good): Node {
  const row = buyRow('buying', { y: -274 })
  row.offer = { price: special, currencyType: gameconf.CurrencyType.CURTDiamond }
  return row.node
}

/** What is chosen, large, and all that buying it needs. */
function info(good: Good): Node {
  const { Name, Desc = '' } = ItemDataMgr.getItemDataById(good.item)!
  const pack = itemTile()
  Object.assign(pack.need(ItemComp), { item: { item_id: good.item, count: 1 } })
  pack.scale = 0.56
  const words = label('desc', {
    text: Desc,
    size: 16,
    color: color.text,
    w: 300,
    maxWidth: 300,
    lineHeight: 25,
    fit: 'clamp',
    align: 'center',
    h: 50,
    y: -62,
  })
  return panel(
    'shopItemInfo',
    { w: 360, h: 768, x: 596, y: place.top - 8 - 384 },
    sprite('stage', { picture: `shop/stage/${good.item}`, y: 185 }),
    countdown(StringUtils.Format(words_ch.shopsell_specialendCountdown, good.countdown!), { w: 170, y: 26 }),
    label('name', {
      text: Name,
      font: 'serif',
      bold: true,
      size: 29,
      gradient: gold,
      outline: 2.5,
      outlineColor: 0x140a1c,
      y: -12,
    }),
    words,
    rule('rule', { w: 300, y: -98 }),
    Object.assign(pack, { y: -144 }),
    buying(good),
  ).node
}

/** Stands for the game's own bar, which lies over every window. */
export function currencies() {
  const add = () => sprite('add', { picture: 'base/baseui/bg_tianjia', w: 30, h: 30, x: 68 })
  const gems = counter('diamonds', 'kit/coin_gem', {}, add())
  const coins = counter('gold', 'kit/coin_gold', {}, add())
  gems.count.text = '6300'
  coins.count.text = '82000'
  return layout('currencies', { gapX: 8, anchorX: 1, x: 782, y: 407 }, coins.root, gems.root)
}

/** Where the diamonds come from. */
export function rechargeEntry(): Node {
  const words = tileName('words', { size: 26, w: 160, y: -42 })
  words.text = words_ch.recharge_tab_1
  const entry = sprite(
    'recharge',
    { picture: 'shop/recharge', x: -686, y: -348 },
    sprite('frame', { picture: 'kit/quality_4', w: 180, h: 156 }),
    words,
  ).node
  entry.add(Button)
  return entry
}

/** The strip, and the sign of each tab beside its name. */
export function shopTabs(selected: number) {
  const strip = tabStrip('tabGroup', { w: 180, x: -776, y: place.top })
  strip.init(
    tabs.map(([text], value) => ({ label: text, value, needWarning: true })),
    selected,
  )
  strip.setWarningActive(5, WarningType.Warning)
  const signs = tabs.map(([, picture], i) =>
    sprite('sign', { picture, w: 28, h: 28, x: -755, y: place.top - 37 - i * 66 }),
  )
  return { strip, signs }
}

function shop(): Node {
  const list = hold('both', listView('goods', { w: 984, h: 804, x: -96, y: place.top + 4 - 402 }))
  list.initListCtrl(size.w, size.h, 14, 14)
  goods.forEach((good, i) => list.addItem(cell(good, i === 0)))
  list.resizeContent()
  const { strip, signs } = shopTabs(2)
  const background = sprite('background', { picture: 'popup/bg_shop', w: 2000, h: 900 })
  const left = [strip.node, ...signs.map(sign => sign.node), rechargeEntry()].map(part => hold('left', part))
  const { root } = fullScreen('shopWin', '商城', ...left, list, hold('right', info(goods[0]!)))
  return node('screen', { w: 1600, h: 900 }, background, root, currencies())
}

export default [page('shop', shop)]
