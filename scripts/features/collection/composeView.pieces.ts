/*
 * Builds the panel for crafting and wires it from the inside out. The price view is made first,
 * since both the tips on the icon and ComposeViewComp hold on to it. The button is bound last, to
 * the finished view, which is also what the caller gets back.
 */
import { label, type NodeProps, Progress, richText, sprite } from '#engine'
import { color, commonButton, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { ComposeViewComp } from './craft/ComposeViewComp'
import { PriceTips } from './craft/PriceTips'

/** What crafting costs, how far the player is, and the one thing to do. */
export function composeView(props: NodeProps = {}): ComposeViewComp {
  const icon = sprite('icon', { w: 84, h: 84, x: -282 }).node
  // Left edge of name, groove and bar. The groove runs from -222 to 78, where the price ends too;
  // the bar runs from -220 to 76, which leaves 2 on either side.
  const x = -222
  const itemName = label('name', { size: 20, bold: true, anchorX: 0, x, y: 20 })
  const priceLabel = richText('price', { size: 20, bold: true, outline: 2, anchorX: 1, x: 78, y: 20 })
  const bar = sprite('bar', { picture: 'kit/bar_gold', w: 296, h: 14, anchorX: 0, x: x + 2, y: -18 }).node
  const groove = sprite('groove', { picture: 'kit/bar', w: 300, h: 20, anchorX: 0, x, y: -18 })
  const notEnoughNode = label('short', {
    text: '不足',
    size: 16,
    bold: true,
    color: color.bad,
    outline: 2,
    anchorX: 1,
    anchorY: 0,
    x: -240,
    y: -43,
  }).node
  const btn = commonButton('btn', { text: '合成', kind: 'second', w: 210, h: 72, x: 214 })
  const { node: root } = panel(
    'composeView',
    { w: 700, h: 128, ...props },
    icon,
    sprite('frame', { picture: 'base/item/quality_2', w: 84, h: 84, x: -282 }),
    itemName,
    priceLabel,
    groove,
    bar,
    notEnoughNode,
    btn,
  )
  const priceView = root.add(PriceViewComp, {
    currencyIcon: icon.add(RuntimeImg),
    priceLabel,
    showOwnCount: true,
  })
  icon.add(PriceTips, { priceView })
  // The bar is a sibling of the groove and not its child, so Progress has to be given it.
  const share = groove.node.add(Progress, { bar })
  const view = root.add(ComposeViewComp, { notEnoughNode, priceView, btn, itemName, share })
  btn.node.on('click', view.clickCompose, view)
  return view
}
