// The bag: things on gilt ledges, and the chosen one in its own sun.
import currencyBar from '#assets/prefabs/common/_currencyBar'
import { fullScreen, listView, section, tabStrip } from '#assets/prefabs/common/_frames'
import { color, commonButton, panel } from '#assets/prefabs/common/_look'
import { WarningType } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { type Kid, label, layout, type Node, type NodeProps, richText, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'

/** By item: how many, and for how many days. */
const owned: [itemId: number, count: number, days?: number][] = [
  [10061, 1, 1.4],
  [4444449, 320],
  [4222229, 1260],
  [4333339, 85],
  [4777779, 12],
  [4666669, 8],
  [4555559, 3],
  [4888889, 2],
  [700004, 1],
  [700003, 3],
  [700002, 12],
  [700001, 26],
  [10078, 1],
  [310004, 1, 7],
  [210001, 1, 7],
  [602001, 1, 3],
  [340001, 1],
  [10045, 6],
  [10044, 15],
  [10049, 4],
  [10017, 48],
  [10012, 2],
  [10011, 9],
  [10040, 1],
  [10055, 4],
  [10060, 2, 0.5],
  [10051, 5],
  [710002, 1],
  [10047, 1],
  [10052, 3],
  [10018, 2],
  [10039, 5],
  [10048, 20],
  [10046, 7],
  [10038, 2],
]
const chosen = 700002
const fresh = 700003

const columns = 7
const gap = 35

function itemTile(item_id: number, count = 0, days = 0): ItemComp {
  const expire_time = days && Date.now() / 1000 + days * 86_400
  return Object.assign(createItem()!.need(ItemComp), { enableName: count > 0, item: { item_id, count, expire_time } })
}

/** Seven to a ledge; the first of them brings it along, so that it scrolls with its row. */
function grid(): Kid {
  const list = listView(
    'ctrl',
    { w: 1106, h: 740, x: -258, y: -80 },
    { itemWidth: 118, itemHeight: 118, spacingx: gap, spacingy: 50 },
  )
  const sorted = [...owned].sort(([a], [b]) => ItemDataMgr.getItemSortIndex(b) - ItemDataMgr.getItemSortIndex(a))
  for (const [i, item] of sorted.entries()) {
    const view = itemTile(...item)
    view.selected = item[0] === chosen
    if (item[0] === fresh) view.node.addChild(sprite('new', { picture: 'base/item/icon_new', x: 44, y: 46 }).node)
    const middle = ((columns - 1) * (118 + gap)) / 2
    if (i % columns === 0) view.node.addChild(sprite('shelf', { picture: 'bag/shelf', x: middle, y: -78 }).node, 0)
    list.addItem(view.node)
  }
  list.resizeContent()
  return list
}

/** As wide as the ledges. */
function tabs(): Kid {
  const strip = tabStrip('tabGroup', { w: 253, h: 52, across: true, x: -657, y: 336 })
  Object.assign(strip, { selectedBgUrl: 'kit/tab_on', labelselectedColor: 0x4a2206 })
  const names = ['全部', '永久', '限时', '体验卡']
  strip.init(
    names.map((text, value) => ({ label: text, value, needWarning: true })),
    0,
    false,
  )
  for (const value of [0, 1]) strip.setWarningActive(value, WarningType.Warning)
  return strip
}

/** What a chest may hold. */
function contents(): Node[] {
  const { ShowItems = [], ItemRandomCount = [] } = ItemDataMgr.getItemDataById(chosen)!
  return ShowItems.map(({ Id }, i) => {
    const { node: tile } = itemTile(Id)
    tile.scale = 0.68
    tile.addChild(label('range', { text: String(ItemRandomCount[i]), size: 24, bold: true, outline: 2, y: -80 }).node)
    return tile
  })
}

function itemInfo(): Kid {
  const { Name, Desc, SourceDesc, SellReturnItems = [] } = ItemDataMgr.getItemDataById(chosen)!
  const left: NodeProps = { anchorX: 0, x: -184 }
  const item = itemTile(chosen).node
  Object.assign(item, { scale: 1.42, y: 230 })
  return panel(
    'itemInfo',
    { w: 440, h: 772, x: 556, y: -40 },
    sprite('stage', { picture: 'bag/stage', y: 206 }),
    sprite('glow', { picture: 'fx/glow', w: 340, h: 340, y: 232 }),
    item,
    label('itemName', { text: Name, font: 'serif', size: 32, bold: true, color: 0xffffff, outline: 3, y: 36 }),
    richText('countLabel', { text: '<color=#C2DCFF>拥有：</color><color=#fecb5f>12</color>', size: 20, y: -2 }),
    label('desc', { ...left, text: Desc, size: 19, lineHeight: 28, maxWidth: 368, align: 'left', anchorY: 1, y: -30 }),
    section('contents', '可能获得', { ...left, w: 460, y: -96 }),
    layout('items', { gapX: 6, y: -156 }, ...contents()),
    label('sourceLabel', { ...left, text: `来源：${SourceDesc}`, size: 16, color: color.label, y: -252 }),
    layout(
      'price',
      { gapX: 5, anchorX: 1, x: 184, y: -252 },
      label('words', { text: '售价', size: 16, color: color.label }),
      sprite('coin', { picture: 'kit/coin_gold', w: 24, h: 24 }),
      label('gold', { text: String(SellReturnItems[0]?.Count), size: 18, bold: true, color: color.gold }),
    ),
    commonButton('btnSold', { text: '出售', kind: 'second', w: 170, h: 64, x: -98, y: -322 }),
    commonButton('btnUse', { text: '使用', w: 190, h: 64, x: 92, y: -322 }),
  )
}

function bagWin(): Node {
  const { root } = fullScreen('bagWin', '背包', grid(), tabs(), itemInfo())
  root.addChild(sprite('night', { picture: 'bg/window', w: 2000, h: 900 }).node, 0)
  root.addChild(Object.assign(currencyBar(), { x: 776, y: 407 }))
  return root
}

export default [page('bag', bagWin)]
