/*
 * Builds one condition row: the text begins 20 inside the left edge, at -260, and the mark is
 * placed 36 before the right edge, at 244.
 */
import { label, sprite } from '#engine'
import { color } from '#ui/look/look'
import { SurrenderConditionItem } from './SurrenderConditionItem'

const w = 560

export default () => {
  const descLabel = label('desc', { size: 21, color: color.text, anchorX: 0, x: 20 - w / 2 })
  const sp = sprite('met', { w: 32, h: 32, x: w / 2 - 36 })
  const root = sprite('surrendConditionItem', { picture: 'kit/row', w, h: 56 }, descLabel, sp).node
  root.add(SurrenderConditionItem, { descLabel, sp })
  return root
}
