/*
 * Builds a price, an earlier price with a line through it and a buy button, and ties them to one
 * BuyViewComp, which the caller gets back.
 */
import { label, type NodeProps, node, sprite } from '#engine'
import { BuyViewComp } from '#features/collection/craft/BuyViewComp'
import { color, commonButton } from '#ui/look/look'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'

/** A price and the button beside it. */
export function buyView(props: NodeProps = {}): BuyViewComp {
  const price = Object.assign(priceview(), { x: -70, y: 10 })
  const stroke = sprite('stroke', { picture: 'kit/rule', w: 60, h: 2 })
  // The stroke is a child of the old price, so it moves and hides with it.
  const orgprice = label('before', { size: 17, color: color.label, x: -70, y: -18 }, stroke)
  const buy = commonButton('buy', { text: '购买', w: 180, h: 60, x: 100 })
  const root = node('buyView', props, price, orgprice, buy)
  const view = root.add(BuyViewComp, { orgprice, priceView: price.need(PriceViewComp) })
  // The view is handed over as the target, so that clickBuy runs with the right this.
  buy.node.on('click', view.clickBuy, view)
  return view
}
