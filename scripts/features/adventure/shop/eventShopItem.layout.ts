/*
 * Builds the tile of one good and hands its parts to EventShopItem, which later changes them by
 * reference. What depends on the good, such as texts, icon and price, is left blank here. The
 * component sits on the root, where EventShopWin looks for it when it makes a tile.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { chosenGlow, color, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { EventShopItem } from './EventShopItem'

const cell = { w: 228, h: 284 }
/**
 * Shared by picture and frame, so that the frame fits round the icon.
 */
const size = { w: 138, h: 138 }

export default () => {
  const selectedNode = chosenGlow('selected', cell)
  const nameLabel = label('nameLabel', { font: 'serif', bold: true, size: 22, color: color.gold, y: 116 })
  const picture = sprite('shopImg', size).node
  const frame = sprite('frame', size)
  const thing = node('item', { y: 20 }, picture, frame)
  // Has no place, size or color yet: showOwned sets them for each good.
  const ownLabel = label('own', { bold: true, outline: 2 })
  const price = priceview()
  const line = sprite('line', { picture: 'kit/scroll', color: 0xb4bedc, w: 26, h: 2 })
  // The line is a child of the label, so it vanishes with the full price.
  const fullPrice = label('full', { size: 18, color: color.label }, line)
  const pay = well('pay', { w: 194, h: 46, y: -108 }, layout('price', { gapX: 10 }, price, fullPrice))
  const maskSp = sprite('mask', { ...cell, active: false })
  const soldOutNode = sprite('sold', { picture: 'shop/sold', y: 30, active: false }).node
  const words = label('text', { text: '即买即用', size: 16, bold: true, color: 0x6a2a14 })
  const useAtOnce = sprite('useAtOnce', { picture: 'shop/paper', w: 100, h: 28, x: -60, y: 82 }, words).node
  const ground = sprite('ground', { picture: 'wsqz/shopitem_bg', ...cell })
  const root = node('eventShopItem', cell, ground, selectedNode, nameLabel, thing, pay, maskSp)
  // Added after the mask so that its shade does not cover these marks.
  for (const part of [ownLabel.node, soldOutNode, useAtOnce]) root.addChild(part)
  root.add(Button, { zoom: 0.98 })
  root.add(EventShopItem, {
    thing,
    shopImg: picture.add(RuntimeImg),
    frame,
    priceview: price.need(PriceViewComp),
    fullPrice,
    nameLabel,
    ownLabel,
    selectedNode,
    soldOutNode,
    maskSp,
    useAtOnce,
  })
  return root
}
