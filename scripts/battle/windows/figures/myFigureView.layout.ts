/*
 * Builds the plate with the player's own identity, hung from its top edge so that it grows
 * downwards with the text. MyFigureComp sets the height; the 180 here holds only until then.
 */
import { Align, label, node, Opacity, richText, sprite } from '#engine'
import { color } from '#ui/look/look'
import { MyFigureComp } from './MyFigureComp'

const w = 460

export default () => {
  const ground = sprite('ground', { picture: 'kit/tip' }).node
  // Tied to all four edges, the ground takes on the size of the root whenever the alignment is
  // applied.
  ground.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const figure2 = sprite('badge', { w: 56, h: 56, x: 50, y: -46 })
  const figure1 = sprite('name', { w: 168, h: 56, x: 168, y: -46 })
  const seatLabel = label('seat', { size: 20, bold: true, color: color.gold, anchorX: 1, x: w - 22, y: -46 })
  const desc = richText('desc', {
    size: 18,
    lineHeight: 28,
    color: color.ice,
    maxWidth: w - 44,
    anchorX: 0,
    anchorY: 1,
    x: 22,
    y: -86,
  })
  const root = node(
    'myFigureView',
    { w, h: 180, anchorY: 1 },
    ground,
    node('texts', { x: -w / 2 }, figure2, figure1, seatLabel, desc),
  )
  root.add(Opacity)
  root.add(MyFigureComp, { figure1, figure2, seatLabel, desc })
  return root
}
