/*
 * Composes a payment dialog by hand from shared look pieces and lays it over the recharge screen.
 * channels() makes the price text once, then uses it both in the goods panel and on the pay
 * button, so the two agree. app() builds the rows for the ways to pay, whose chosen state is fixed
 * by the caller. The Button on a row gets no handler here, so a touch does not move the tick.
 */
import { titledDialog } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, well } from '#assets/prefabs/common/_look'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, label, type Node, node, sprite } from '#engine'
import { page } from '../../page'
import { recharge } from './recharge'

/** One of the two apps; the chosen one has the tick and the light. */
function app(name: string, text: string, y: number, chosen: boolean): Node {
  // The name does double duty as node name and as the file name of the sign, so a new row needs a
  // picture of that name under recharge/.
  const row = sprite(
    name,
    { picture: chosen ? 'kit/row_ready' : 'kit/row', w: 568, h: 82, y },
    sprite('sign', { picture: `recharge/${name}`, x: -238 }),
    label('words', { text, size: 23, bold: true, anchorX: 0, x: -194 }),
    sprite('tick', { picture: chosen ? 'kit/check_mark' : 'kit/check', w: 34, h: 34, x: 240 }),
  ).node
  // sprite() hands back a component, so `.node` is taken above for Button to be added to the node
  // itself.
  row.add(Button)
  return row
}

function channels(): Node {
  const price = `${words_ch.recharge_rmb}68`
  const goods = well(
    'goods',
    { w: 568, h: 128, y: 142 },
    sprite('picture', { picture: 'popup/recharge/192', w: 186, h: 105, x: -180 }),
    label('itemLabel', {
      text: '680钻石',
      font: 'serif',
      bold: true,
      size: 28,
      gradient: gold,
      outline: 2,
      anchorX: 0,
      x: -68,
      y: 28,
    }),
    label('showPriceLabel', {
      text: words_ch.rechargePriceDesc + price,
      size: 17,
      color: color.label,
      anchorX: 0,
      x: -76,
      y: -6,
    }),
    label('uidLabel', {
      text: StringUtils.Format(words_ch.uidLabel, 10086),
      size: 16,
      color: color.label,
      anchorX: 0,
      x: -68,
      y: -36,
    }),
    label('priceLabel', { text: price, size: 34, bold: true, color: color.gold, outline: 2, anchorX: 1, x: 256 }),
  )
  // Positions count from the middle of the dialog. The goods reach from 206 down to 78, the first
  // row from 63 to -19 and the second from -31 to -113, which leaves 12 between the rows.
  const { root } = titledDialog(
    'rechargeChannelWin',
    { title: '选择支付方式', w: 640, h: 540 },
    goods,
    app('alipay', '支付宝', 22, true),
    app('wechat', '微信支付', -72, false),
    commonButton('pay', { text: `支付 ${price}`, w: 320, h: 68, size: 28, y: -186 }),
  )
  // The dialog's root comes after the recharge screen among the children, so it lies on top.
  return node('screen', { w: 1600, h: 900 }, recharge(), root)
}

export default [page('recharge_pay', channels)]
