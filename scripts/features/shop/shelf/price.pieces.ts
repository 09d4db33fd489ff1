// How a price is praised: the old one struck through, the share that is left, and how long it lasts.
import { GameCore } from '#core/GameCore'
import { drawing, label, layout, type NodeProps, sprite } from '#engine'
import { color } from '#ui/look/look'
import { DiscountView } from './DiscountView'
import { PriceComp } from './PriceComp'

/** Beside a price in the same currency it needs no sign of its own. */
export function oldPrice(
  name: string,
  { size = 17, sign = false, ...props }: NodeProps & { size?: number; sign?: boolean } = {},
) {
  const labelGraphics = drawing('line')
  const priceLabel = label('number', { size, color: color.label, outline: 1.5 }, labelGraphics)
  const iconCurrency = sprite('icon', { w: size * 1.25, h: size * 1.25, active: sign })
  const { node } = layout(name, { gapX: 5, ...props }, iconCurrency, priceLabel)
  return node.add(PriceComp, { iconCurrency, priceLabel, labelGraphics })
}

export function discountTag(name: string, props: NodeProps = {}) {
  const digit = (id: string) => sprite(id, { w: 18, h: 27 })
  const firstNum = digit('first')
  const dotNum = digit('tenth')
  const word = (id: string, text: string) => label(id, { text, size: 19, bold: true, color: 0xfff3e0, outline: 1.5 })
  const number = layout('number', { gapX: -3 }, firstNum, word('dot', '.'), dotNum, word('unit', '折'))
  const { node } = sprite(name, { picture: 'shop/discount', ...props }, number)
  return node.add(DiscountView, { firstNum, dotNum })
}

/** How long an offer lasts, on a plate as long as the words. */
export function countdown(name: string, props: NodeProps = {}) {
  // The words need its room on phones.
  const sign = GameCore.isNative ? null : sprite('sign', { picture: 'kit/glyph_hourglass', w: 17, h: 17 })
  const words = label('words', { size: 14, bold: true, color: 0xffd88c })
  const plate = { picture: 'kit/chip', gapX: 5, pad: 10, h: GameCore.isNative ? 36 : 28 }
  return { node: layout(name, { ...plate, ...props }, sign, words).node, words }
}
