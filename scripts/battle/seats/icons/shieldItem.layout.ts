/*
 * Builds a shield's icon; SeatShields finds the label by its name.
 */
import { label, sprite } from '#engine'

export default () => {
  const count = label('count', { size: 17, bold: true, outline: 2, outlineColor: 0xfff7dc, x: 12, y: -7 })
  return sprite('shieldItem', { w: 30, h: 30 }, count).node
}
