/*
 * Builds an icon with the price text beside it and hands both to PriceViewComp, which fills them
 * once it has a unit and a price.
 */
import { layout, richText, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from './PriceViewComp'

export default () => {
  const icon = sprite('icon', { w: 30, h: 30 }).node
  const priceLabel = richText('price', { size: 22, bold: true, outline: 2 })
  const { node: root } = layout('priceview', { gapX: 6 }, icon, priceLabel)
  root.add(PriceViewComp, { currencyIcon: icon.add(RuntimeImg), priceLabel })
  return root
}
