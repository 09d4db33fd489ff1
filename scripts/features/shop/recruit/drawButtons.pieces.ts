/*
 * Builds the node tree for the single and the tenfold draw and hands its parts back under the
 * names a window uses as fields. Nothing is filled in here: draw pictures, prices and countdown
 * start without content.
 */
import { Button, label, layout, type NodeProps, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The picture names the draw; its price lies in the hollow below. */
function drawButton(name: string, props: NodeProps, priceY: number) {
  const icon = sprite('icon', { w: 34, h: 34 }).node.add(RuntimeImg)
  const count = label('count', { size: 21, bold: true, color: 0xfff3cf })
  // The price is a child of the picture and moves with it: for the single draw, -22 below a
  // picture at -358 comes to -380 within the group.
  const picture = sprite(name, props, layout('price', { gapX: 4, y: priceY }, icon, count))
  picture.node.add(Button, { pause: 0.2 })
  return { picture, icon, count }
}

/** One draw or ten, and when the next free one comes: the parts of a window with pools. */
export function drawButtons(x = 0) {
  const one = drawButton('drawOne', { x: -178, y: -358 }, -22)
  const ten = drawButton('drawTen', { x: 148, y: -352 }, -25)
  const multiDrawPrompt = sprite('prompt', { x: 264, y: -292 })
  const free_warning = sprite('free', { picture: 'base/baseui/bg_mf', x: -66, y: -312, active: false }).node
  const freeCountdownLabel = label('countdown', { size: 18, bold: true, outline: 2 })
  const freeNode = layout(
    'nextFree',
    { gapX: 8, x: -178, y: -296, active: false },
    label('text', { text: '免费倒计时', size: 18, outline: 2 }),
    freeCountdownLabel,
  ).node
  // The glow shares the place of the tenfold draw and is listed before it. Keep that order, so
  // that where children are painted in turn the glow stays behind the picture.
  const content = node(
    'draws',
    { x },
    one.picture,
    sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 450, h: 230, x: 148, y: -352 }),
    ten.picture,
    multiDrawPrompt,
    free_warning,
    freeNode,
  )
  // singleBtnNode is the very node that carries singleDrawIcon, and likewise for the tenfold draw:
  // hiding the one hides the other.
  return {
    content,
    singleBtnNode: one.picture.node,
    singleDrawIcon: one.picture,
    singleItemIcon: one.icon,
    singleItemCount: one.count,
    multiBtnNode: ten.picture.node,
    multiDrawIcon: ten.picture,
    multiItemIcon: ten.icon,
    multiItemCount: ten.count,
    multiDrawPrompt,
    free_warning,
    freeNode,
    freeCountdownLabel,
  }
}
