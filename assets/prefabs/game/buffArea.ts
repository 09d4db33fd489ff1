/*
 * Builds an empty column layout with gaps of 2 and puts the BuffArea component on it.
 */
import { BuffArea } from '#battle/seats/icons/BuffArea'
import { layout } from '#engine'

export default () => {
  const root = layout('buffArea', { dir: 'column', gapY: 2 }).node
  root.add(BuffArea)
  return root
}
