/*
 * Lays out the trader's window: the trader and his speech on the left, the rug with its goods on
 * the right, the buttons at the bottom. The helpers return their nodes under the names of
 * EventShopWin's fields, so their results can be spread straight into it; a renamed field has to
 * be renamed here too. The goods and the discount's slot start empty and are filled by the window.
 */
import { label, layout, node, richText, sprite } from '#engine'
import { floor, framed, fullScreen, hold } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { EventShopWin } from './EventShopWin'

/** What he says of the chosen good, or of himself. */
function speech() {
  // The bubble is 440 wide and reaches from -220 to 220 about its middle. Text from -196 with a
  // width of 396 ends at 200, inside both edges.
  const left = -196
  const name = { font: 'serif', bold: true, size: 28, color: color.gold } as const
  const goodName = label('name', { ...name, anchorX: 0, x: left, y: 42 })
  const words = { size: 20, lineHeight: 30, maxWidth: 396 }
  // Anchored at its top, so longer text grows downwards and stays clear of the name.
  const goodDesc = richText('desc', { ...words, anchorX: 0, anchorY: 1, x: left, y: 16 })
  const bubble = sprite('speech', { picture: 'kit/tip', w: 440, h: 150, x: -554, y: -252 }, goodName, goodDesc).node
  return { bubble, goodName, goodDesc }
}

function discount() {
  // Empty until a discount is in use; updateInUse puts the item in and clears it again.
  const inUseItem = node('slot')
  const inUseName = label('name', { size: 20, bold: true, color: color.gold, anchorX: 0, x: 44, y: 14 })
  const inUseDesc = label('desc', { size: 16, color: color.ice, anchorX: 0, x: 44, y: -14 })
  return {
    inUse: node('inUse', { x: -744, y: -402 }, inUseItem, inUseName, inUseDesc),
    inUseItem,
    inUseName,
    inUseDesc,
  }
}

export default () => {
  // Four tiles of 228 with three gaps of 14 make a full row 954 wide.
  const itemContent = layout('itemContent', { dir: 'grid', columns: 4, gapX: 14, gapY: 14, x: 238, y: 8 }).node
  // The bubble is only placed in the frame; the rest are fields of the window.
  const { bubble, ...said } = speech()
  const held = discount()
  const refreshLabel = richText('refreshLabel', { size: 18, color: color.label, anchorX: 1, x: 316, y: -402 })
  const refreshCost = label('cost', { size: 22, bold: true, outline: 2, x: 76 })
  const brain = sprite('icon', { picture: 'kit/round_brain', w: 36, h: 36, x: 42 })
  const look = { text: '刷新', kind: 'second', w: 216, h: 68, size: 26, x: 438, y: -402 } as const
  const refresh = commonButton('refresh', look, brain, refreshCost)
  // Moves the word left to make room for the icon at 42 and the cost at 76.
  refresh.label!.node.x = -30
  const buyBtn = commonButton('buyBtn', { text: '购买', w: 216, h: 68, size: 28, x: 668, y: -402 })
  const frame = fullScreen(
    'eventShopWin',
    '商店',
    sprite('trader', { picture: 'adventure/shop/trader', x: -540, y: -56 }),
    sprite('rug', { picture: 'adventure/shop/rug', x: 238, y: 4 }),
    itemContent,
    bubble,
    floor(92),
    hold('left', held.inUse),
    ...[refreshLabel, refresh, buyBtn].map(part => hold('right', part)),
  )
  const root = framed(frame, EventShopWin, { itemContent, ...said, ...held, buyBtn, refreshCost, refreshLabel })
  const window = root.need(EventShopWin)
  // Bound after the component exists, with the window as this, which both handlers read their
  // state from.
  refresh.node.on('click', window.clickRefresh, window)
  buyBtn.node.on('click', window.clickBuy, window)
  return root
}
