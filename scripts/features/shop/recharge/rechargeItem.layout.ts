/*
 * Builds one cell of the diamond list and hands its changing parts to RechargeItemComp, which
 * fills them when it is given a row.
 */
import { Button, label, node, Opacity, sprite } from '#engine'
import { gilded } from '#ui/look/look'
import { RechargeItemComp } from './RechargeItemComp'

const size = { w: 355, h: 344 }

export default () => {
  // Has no picture yet; it depends on the Id of the row.
  const diamondIcon = sprite('diamondIcon', { y: 72 })
  // The plain look, here and on the price plate; stress() swaps both pictures for the richest
  // offer.
  const frame = sprite('frame', { picture: 'kit/quality_2', ...size })
  const diamondLabel = label('diamondLabel', { ...gilded, size: 30, outline: 2.5, outlineColor: 0x140a1c, y: -46 })
  // No width is given, because updateView() sets it to the width of the text plus a margin. The
  // gem is likewise placed by the text, so its x is left out too.
  const presentBg = sprite('ground', { picture: 'recharge/present', h: 35 })
  const presentLabel = label('presentLabel', { size: 18, bold: true, color: 0xfff3e0, outline: 1.5 })
  const presentIcon = sprite('gem', { picture: 'kit/coin_gem', w: 24, h: 24 })
  const presentNode = node('present', { y: -84 }, presentBg, presentLabel, presentIcon)
  const priceLabel = label('priceLabel', { size: 26, bold: true, color: 0xf3f1e6, y: 1 })
  const pricePlate = sprite('price', { picture: 'kit/button_second', w: 300, h: 50, y: -131 }, priceLabel)
  const firstTimeNode = sprite('firstTimeNode', { picture: 'recharge/first', x: -128, y: 158 }).node
  const root = node(
    'rechargeItem',
    size,
    sprite('ground', { picture: 'recharge/cell', ...size }),
    diamondIcon,
    frame,
    diamondLabel,
    presentNode,
    pricePlate,
    firstTimeNode,
  )
  root.add(Button)
  root.add(Opacity)
  root.add(RechargeItemComp, {
    diamondIcon,
    diamondLabel,
    frame,
    pricePlate,
    priceLabel,
    firstTimeNode,
    presentNode,
    presentBg,
    presentLabel,
    presentIcon,
  })
  return root
}
