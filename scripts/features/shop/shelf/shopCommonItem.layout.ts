/*
 * Builds the nodes of one shop cell and attaches the component that will run it, handing over the
 * parts to be filled later. The component's class is a parameter, so one arrangement serves
 * ShopCommonItem and classes derived from it; the default export makes the plain one and returns
 * its node. Several marks of a good's state start hidden. Positions count from the middle of the
 * cell, and a few of them differ on phones.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, richText, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { countdown, oldPrice } from './price.pieces'
import { ShopCommonItem } from './ShopCommonItem'

const size = { w: 228, h: 300 }
/** On phones the time needs the whole width below a larger badge, and names have two lines. */
const places = () =>
  GameCore.isNative
    ? { time: { y: 108 }, countY: 2, badge: { x: -78, y: 142, scale: 1.35 } }
    : { time: { anchorX: 1, x: 102, y: 121 }, countY: -22, badge: { x: -86, y: 140 } }

/** A good on the shelf; other shops have cells of their own kind. */
export function shopCell<Cell extends ShopCommonItem>(kind: new () => Cell): Cell {
  // Asked for each cell as it is built, not once when the module loads.
  const { time, countY, badge: corner } = places()
  // Larger than the cell by 36 both ways, so the picture stands out by 18 on every side.
  const selectedIcon = sprite('selectedIcon', {
    picture: 'shop/selected',
    w: size.w + 36,
    h: size.h + 36,
    active: false,
  }).node
  const shopIcon = sprite('shopIcon', size).node
  const frame = sprite('frame', size)
  const { node: countdownNode, words: sellcountdownLabel } = countdown('countdown', time)
  // Anchored at its right end, a longer count grows to the left and stays 18 inside the cell's
  // edge (114 - 96).
  const shopItemCountLabel = label('count', {
    size: 24,
    bold: true,
    outline: 2.5,
    anchorX: 1,
    x: 96,
    y: countY,
  })
  const shopName = tileName('shopName', { size: 21, w: 204, fit: 'shrink' })
  const buyLimitLabel = richText('buyLimitLabel', { size: 14 })
  // Anchored at the bottom, so a name of two lines grows upwards. The plaque reaches from -139 to
  // -101, which leaves 2 between it and these words; moving one means moving the other.
  const words = layout('words', { dir: 'column', anchorY: 0, y: -99 }, shopName, buyLimitLabel)
  const price = priceview()
  const originPrice = oldPrice('originPrice')
  const plaque = sprite(
    'plaque',
    { picture: 'kit/chip', w: 196, h: 38, y: -120 },
    layout('price', { gapX: 13 }, price, originPrice),
  )
  // At the same height as the plaque with the price, so the two share one place.
  const lockLabel = label('lockLabel', { size: 16, bold: true, color: 0xffd88c, outline: 1.5, y: -120 })
  const lock = sprite('lock', { picture: 'battle/hero/icon_notown', y: 30 })
  const lockNode = node('lockNode', { active: false }, lock, lockLabel)
  const bpIcon = sprite('bpIcon', { picture: 'shop/advanced', x: 74, y: 132, active: false }).node
  const disableIcon = sprite('disableIcon', size)
  const buySold = sprite('buySold', { picture: 'shop/sold', y: 48, active: false }).node
  // Both badges get the same corner, so they would cover each other if shown together.
  const badge = (kind: string) => sprite(kind, { picture: `shop/${kind}`, ...corner, active: false }).node
  const newIcon = badge('new')
  const hotIcon = badge('hot')
  const root = node(
    'shopCommonItem',
    size,
    selectedIcon,
    shopIcon,
    frame,
    countdownNode,
    shopItemCountLabel,
    words,
    plaque,
    lockNode,
    bpIcon,
    disableIcon,
    buySold,
    newIcon,
    hotIcon,
  )
  root.add(Button)
  // The parts are typed as those of ShopCommonItem, and the cast gives the caller its own class
  // back. A derived class with further parts has to get them some other way, since nothing here
  // sets them.
  return root.add<ShopCommonItem>(kind, {
    shopIcon: shopIcon.add(RuntimeImg),
    frame,
    shopItemCountLabel,
    shopName,
    disableIcon,
    buySold,
    selectedIcon,
    buyLimitNode: buyLimitLabel.node,
    buyLimitLabel,
    priceview: price.need(PriceViewComp),
    originPrice,
    countdownNode,
    sellcountdownLabel,
    newIcon,
    hotIcon,
    bpIcon,
    lockNode,
    lockLabel,
  }) as Cell
}

export default () => shopCell(ShopCommonItem).node
