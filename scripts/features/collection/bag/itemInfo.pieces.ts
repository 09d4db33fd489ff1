/*
 * Builds the panel with the details of one thing: picture, name, count, description, possible
 * contents, remaining time, source and two buttons. All of them hang from one middle node and are
 * handed to ItemInfoComp. The component and both buttons are given back, because the caller binds
 * the clicks.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, node, richText, sprite } from '#engine'
import { section } from '#ui/look/frames'
import { color, commonButton, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemInfoComp } from './ItemInfoComp'

/** The left edge of the texts. */
const x = -184
/**
 * Half of it also places the middle node: 386 below the upper edge from which the panel hangs. So
 * the heights of the pieces count from the centre of the full panel.
 */
const height = 772

/** The chosen thing stands on a capital, in its own sun. */
export function itemInfo() {
  // The sprite has no picture of its own; RuntimeImg is added to its node below.
  const icon = sprite('icon', { w: 168, h: 168, y: 230 }).node
  const frame = sprite('frame', { w: 168, h: 168, y: 230 })
  const itemName = label('itemName', {
    font: 'serif',
    size: 32,
    bold: true,
    color: 0xffffff,
    outline: 3,
    w: 400,
    y: 36,
  })
  const countLabel = richText('count', { size: 20, y: -2 })
  // Anchored on the left, so texts of any length begin at the same edge.
  const text = { anchorX: 0, x, align: 'left' } as const
  // Anchored at its top, the text grows downwards from -22. Its 368 are twice 184, so it runs from
  // -184 to 184, even on both sides.
  const desc = label('desc', { ...text, size: 19, lineHeight: 28, maxWidth: 368, anchorY: 1, y: -22 })
  const countDownLabel = label('time', { ...text, size: 17, bold: true, color: color.good, y: -222 })
  const contents = layout('items', { gapX: 6, y: -58 }).node
  const contentsNode = node('contents', { y: -108 }, section('title', '可能获得', { w: 460, x }), contents)
  // Two lines of a phone's larger letters stand between what a chest holds and the buttons.
  const [sourceY, buttonsY] = GameCore.isNative ? [-269, -334] : [-254, -322]
  const sourceLabel = label('source', { ...text, size: 16, color: color.label, w: 360, y: sourceY })
  const btnSold = commonButton('sell', { text: '出售', kind: 'second', w: 170, h: 64 })
  const btnUse = commonButton('use', { text: '使用', w: 190, h: 64 })
  const buttons = layout('buttons', { gapX: 14, y: buttonsY }, btnSold, btnUse).node
  // It hangs from its upper edge, so that it can shrink.
  const middle = node(
    'middle',
    { y: height / -2 },
    sprite('stage', { picture: 'bag/stage', y: 206 }),
    sprite('glow', { picture: 'fx/glow', w: 340, h: 340, y: 232 }),
    icon,
    frame,
    itemName,
    countLabel,
    desc,
    contentsNode,
    countDownLabel,
    sourceLabel,
    buttons,
  )
  const root = panel('itemInfo', { w: 440, h: height, x: 556, y: 346, anchorY: 1 }, middle)
  const info = root.node.add(ItemInfoComp, {
    itemIcon: icon.add(RuntimeImg),
    frame,
    itemName,
    desc,
    countLabel,
    countDownLabel,
    btnSold: btnSold.node,
    btnUse: btnUse.node,
    sourceNode: sourceLabel.node,
    sourceLabel,
    contentsNode,
    contents,
    lower: [contentsNode, countDownLabel.node, sourceLabel.node, buttons],
  })
  return { info, btnSold, btnUse }
}
