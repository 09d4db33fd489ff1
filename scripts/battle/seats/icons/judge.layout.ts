/*
 * Builds a judge card's icon, 36 wide as BuffArea reckons with.
 */
import { sprite } from '#engine'
import { JudgeComp } from './JudgeComp'

export default () => {
  const root = sprite('judge', { w: 36, h: 36 }).node
  root.add(JudgeComp)
  return root
}
