/*
 * Builds the cover with its shade, robot and text. The root is anchored at its bottom, so the
 * shade, 250 high, needs y 125 to fill it exactly.
 */
import { Button, label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { OnLowerEdge } from '#ui/screen/OnLowerEdge'

/** Lies over the player's cards while he does not play them. */
export default () => {
  const shade = sprite('shade', { picture: 'kit/scrim', w: 1000, h: 250, y: 125 })
  const robot = sprite('robot', { picture: 'battle/hero/playerstate_6', w: 60, h: 60, y: 160 })
  const text = label('text', { size: 30, bold: true, outline: 2, color: color.gold, y: 96 })
  const root = node('trusteeship', { w: 1000, h: 250, anchorY: 0 }, shade, robot, text)
  root.add(Button, { zoom: 1 })
  root.add(OnLowerEdge)
  return root
}
