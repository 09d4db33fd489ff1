/*
 * Builds the dialog for quick buying: the thing, three lines of text, and a count picker with
 * price and buy button. Those last three share one node, where BuyRow ties them together. A
 * purchase reaches the window as the buy event of that node, while cancel is bound to the window
 * directly.
 */
import { label, layout, node, sprite } from '#engine'
import { countSelect } from '#ui/look/controls'
import { framed, titledDialog } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuyRow } from '#ui/tiles/money/BuyRow'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { QuickBuyWin } from './QuickBuyWin'

export default () => {
  const icon = sprite('icon', { w: 118, h: 118, y: 154 }).node
  const itemName = label('name', { size: 24, bold: true, color: color.gold, outline: 2, y: 78 })
  const line = { size: 18, color: color.label, w: 620, fit: 'shrink', align: 'center' } as const
  const promptLabel = label('prompt', line)
  const noteLabel = label('note', line)
  // The colour after the spread wins over the shared one. The line begins hidden.
  const goldLabel = label('gold', { ...line, color: color.gold, active: false })
  const lines = layout('lines', { dir: 'column', gapY: 4, y: 10 }, promptLabel, noteLabel, goldLabel)
  const countSelector = countSelect('countSelect', { y: -72 })
  const price = Object.assign(priceview(), { y: -128 })
  const confirmBtn = commonButton('buy', { text: '购买', w: 220, h: 68, x: 124, y: -192 })
  const cancel = commonButton('cancel', { text: '取消', kind: 'second', w: 220, h: 68, x: -124, y: -192 })
  // Picker, price and button need a common node, since BuyRow sits on it and its event is heard
  // there.
  const buying = node('buying', {}, countSelector, price, confirmBtn)
  const frame = titledDialog(
    'quickBuy',
    { title: '快捷购买', w: 720, h: 510 },
    sprite('ground', { picture: 'base/item/quality_2', w: 118, h: 118, y: 154 }),
    icon,
    itemName,
    lines,
    buying,
    cancel,
  )
  const priceView = price.need(PriceViewComp)
  const buyRow = buying.add(BuyRow, { countSelect: countSelector, priceview: priceView, buyBtn: confirmBtn })
  // Picker, price and button go to the window as well as to BuyRow, so both work on the same
  // controls.
  const root = framed(frame, QuickBuyWin, {
    icon: icon.add(RuntimeImg),
    itemName,
    promptLabel,
    noteLabel,
    goldLabel,
    buyRow,
    countSelector,
    priceView,
    confirmBtn,
  })
  const window = root.need(QuickBuyWin)
  // No click is bound to the buy button here: it was given to BuyRow, and the window listens for
  // the event of the row.
  buying.on('buy', window.clickBuy, window)
  cancel.node.on('click', window.clickCancel, window)
  return root
}
