/*
 * Lays out the choice between two payment apps: the goods on top, a row for each app, and the
 * button that pays. The helpers return the nodes together with the parts that change later, and
 * the default function hands these to RechargeChannelWin under the names of its fields. The clicks
 * are tied last, since they need the finished window.
 */
import { Button, label, layout, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton, gilded, well } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import itemTile from '#ui/tiles/items/item.layout'
import { RechargeChannelWin } from './RechargeChannelWin'

const width = 568

/** What is paid for, for whom, and its price. */
function goods() {
  // The picture and the tile share the place at -180, so they cover each other if both show.
  const picture = sprite('picture', { w: 186, h: 105, x: -180 })
  const tile = Object.assign(itemTile(), { x: -180, scale: 0.88 })
  // Starting at -68 with a width of 220, the name ends at 152 and shrinks when it is longer. The
  // price is anchored at its right edge, 256, and grows towards it.
  const name = { ...gilded, size: 28, outline: 2, w: 220, fit: 'shrink', align: 'left' } as const
  const itemLabel = label('itemLabel', { ...name, anchorX: 0, x: -68, y: 28 })
  const quiet = { color: color.label, anchorX: 0 }
  const showPriceLabel = label('showPriceLabel', { ...quiet, size: 17, x: -76, y: -6 })
  const uidLabel = label('uidLabel', { ...quiet, size: 16, x: -68, y: -36 })
  const priceLabel = label('priceLabel', { size: 34, bold: true, color: color.gold, outline: 2, anchorX: 1, x: 256 })
  const words = [itemLabel, showPriceLabel, uidLabel, priceLabel]
  const root = well('goods', { w: width, h: 128, y: 142 }, picture, tile, ...words)
  return { root, parts: { picture, tile: tile.need(ItemComp), itemLabel, showPriceLabel, uidLabel, priceLabel } }
}

/** One of the apps; the chosen one has the tick and the light. */
function app(name: string, text: string, y: number) {
  const tick = sprite('tick', { w: 34, h: 34, x: 240 })
  const row = sprite(
    name,
    { w: width, h: 82, y },
    sprite('sign', { picture: `recharge/${name}`, x: -238 }),
    label('words', { text, size: 23, bold: true, anchorX: 0, x: -194 }),
    tick,
  )
  row.node.add(Button)
  return { row, tick }
}

/** Says once more how much. */
function payButton() {
  const letters = { size: 28, bold: true, color: 0x4a2206 }
  const priceLabel2 = label('price', letters)
  const words = layout('words', { gapX: 8, y: 1 }, label('verb', { ...letters, text: '支付' }), priceLabel2)
  return { pay: commonButton('pay', { w: 320, h: 68, y: -186 }, words), priceLabel2 }
}

export default () => {
  const bought = goods()
  // The rows are 82 high and 94 apart, which leaves 12 between them: the upper one ends at 22 - 41
  // = -19, the lower one begins at -72 + 41 = -31.
  const ali = app('alipay', '支付宝', 22)
  const wx = app('wechat', '微信支付', -72)
  const { pay, priceLabel2 } = payButton()
  const size = { title: '选择支付方式', w: 640, h: 540 }
  const frame = titledDialog('rechargeChannelWin', size, bought.root, ali.row, wx.row, pay)
  const root = framed(frame, RechargeChannelWin, {
    ...bought.parts,
    priceLabel2,
    aliRow: ali.row,
    aliSp: ali.tick,
    wxRow: wx.row,
    wxSp: wx.tick,
  })
  const window = root.need(RechargeChannelWin)
  // The window is passed as the third argument to serve as "this" in its methods.
  ali.row.node.on('click', window.clickAli, window)
  wx.row.node.on('click', window.clickWx, window)
  pay.node.on('click', window.clickPay, window)
  return root
}
