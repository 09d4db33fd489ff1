import { JudgeComp } from '#battle/seats/icons/JudgeComp'
import { sprite } from '#engine'

export default () => {
  const root = sprite('judge', { w: 36, h: 36 }).node
  root.add(JudgeComp)
  return root
}
