/*
 * Builds one row of the recommended decks and hands its parts to BuildRecommendComp, which also
 * answers the clicks on the use button and on the arrow. The panel with the reason hangs below the
 * row proper.
 */
import { Button, label, layout, node, richText, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildRecommendComp } from './BuildRecommendComp'

const size = { w: 1240, h: 172 }
const cardScale = 136 / 210

/** It hangs from its upper edge, so that it can grow. */
export default () => {
  // The root is anchored at its upper edge, so the middle of the ground lies half a row down: -172
  // / 2 = -86.
  const ground = sprite('ground', { picture: 'kit/row', ...size, y: -size.h / 2 })
  const head = sprite('head', { w: 92, h: 92, x: -552, y: -68 }).node
  const deskName = label('name', { w: 116, size: 19, bold: true, color: color.gold, align: 'center', fit: 'shrink' })
  Object.assign(deskName.node, { x: -552, y: -138 })
  const cards = layout('cards', { gapX: 12, anchorX: 0, x: -478, y: -86, scale: cardScale }).node
  const btnUse = commonButton('use', { w: 150, h: 60, x: 474, y: -86 })
  const arrow = node('arrow', {}, sprite('tip', { picture: 'kit/arrow_down', w: 30, h: 22, angle: 90 }))
  const turn = node('turn', { w: 56, h: 72, x: 586, y: -86 }, arrow)
  turn.add(Button)
  // The text starts at 40 - 620 = -580 and is at most 1160 wide, which leaves 40 free on both
  // sides of the 1240 row.
  const words = richText('reason', {
    size: 19,
    lineHeight: 28,
    maxWidth: size.w - 80,
    color: color.ice,
    anchorX: 0,
    anchorY: 1,
    x: 40 - size.w / 2,
    y: -12,
  })
  // Anchored by its top at y = -172, the lower edge of the row, so more height extends it
  // downwards only.
  const plate = { picture: 'kit/well', w: size.w - 24, h: 60, anchorY: 1, y: -size.h }
  const recommendNode = sprite('why', plate, words).node
  const root = node('buildRecommonItem', { ...size, anchorY: 1 }, recommendNode, ground, head, deskName, cards)
  for (const part of [btnUse.node, turn]) root.addChild(part)
  const row = root.add(BuildRecommendComp, {
    headImg: head.add(RuntimeImg),
    deskName,
    buildDesk: cards,
    btnUse,
    recommendNode,
    richText: words,
    arrow,
  })
  btnUse.node.on('click', row.btnUseCommon, row)
  turn.on('click', row.showReasonNode, row)
  return root
}
