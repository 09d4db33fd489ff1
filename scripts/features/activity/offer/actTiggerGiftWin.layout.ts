/*
 * Builds the node tree of the gift window and hands the parts that change to ActTiggerGiftWin. One
 * helper draws the scenery on the left, another the percent badge, and the default function sets
 * the badge, name, rewards, old price, countdown and button on one pack sprite. The window class
 * is attached once all its parts exist, and the buy click is wired last because it needs the
 * finished root.
 */
import { label, type Node, node, sprite } from '#engine'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import { countdown, oldPrice } from '#features/shop/shelf/price.pieces'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { behind, framed, fullScreen } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { backdrop, commonButton, gold, ribbon } from '#ui/look/look'
import { ActTiggerGiftWin } from './ActTiggerGiftWin'

const smithX = -410
/** The middle of what the pack says. */
const packX = 330

/**
 * The clouds undo the offset of their parent: 410 inside a node at -410 puts them at x 0 of the
 * frame's content.
 */
function smith(): Node {
  return node(
    'smith',
    { x: smithX },
    sprite('god', { picture: 'god/赫菲斯托斯', w: 600, h: 800, scale: 1, y: 40 }),
    sprite('anvil', { picture: 'triggerGift/anvil', y: -236 }),
    sprite('chest', { picture: 'kit/chest_ready', w: 236, h: 236, y: -106 }),
    across(sprite('clouds', { picture: 'triggerGift/clouds', x: -smithX, y: -424 })),
  )
}

/**
 * Returns the label next to the root, because the window sets the number later, when it knows the
 * pack.
 */
function worth() {
  const numLabel = node('numLabel', { x: -16, y: 10 }).add(NumLabel)
  numLabel.setOriginData('popup/activity/tiggerGift/{1}', 60)
  numLabel.init(60, -24)
  const root = sprite(
    'worth',
    { picture: 'triggerGift/worth', scale: 0.84, x: 352, y: 262, angle: 8 },
    numLabel,
    label('percent', { text: '%', size: 30, bold: true, gradient: gold, outline: 3, x: 58, y: 0 }),
    label('caption', { text: '超值', size: 26, bold: true, color: 0xffe9c0, outline: 2, y: -50 }),
  )
  return { root, numLabel }
}

export default () => {
  const name = ribbon('name', { size: 42, w: 600, h: 92, x: -40, y: 274 })
  const itemLayout = rewardTiles('itemLayout', { gapX: 26, size: 1.36, y: 56 })
  const originPrice = oldPrice('oldPrice', { size: 26, x: -152, y: -106 })
  originPrice.priceLabel.color = 0xd8c8e0
  const time = countdown('time', { scale: 1.2, anchorX: 0, x: -94, y: -106 })
  const btnBuy = commonButton('btnBuy', { w: 380, h: 88, size: 40, y: -192 })
  const value = worth()
  // Children are placed relative to the pack, so moving packX moves them all; the badge at x 352
  // ends up at 330 + 352 = 682.
  const pack = sprite(
    'pack',
    { picture: 'triggerGift/pack', w: 820, h: 590, x: packX, y: -62 },
    name.root,
    itemLayout,
    originPrice,
    time.node,
    btnBuy,
    value.root,
  )
  const frame = fullScreen('actTiggerGiftWin', '限时礼包', smith(), pack)
  behind(frame, backdrop('ground', 'popup/bg_triggerGift'))
  // These keys must match the fields that ActTiggerGiftWin declares with an exclamation mark,
  // since the class uses them without creating them.
  const root = framed(frame, ActTiggerGiftWin, {
    packName: name.words,
    itemLayout,
    numLabel: value.numLabel,
    originPrice,
    timeNode: time.node,
    limitTime: time.words,
    btnBuy,
  })
  btnBuy.node.on('click', () => root.need(ActTiggerGiftWin).onClickBuy())
  return root
}
