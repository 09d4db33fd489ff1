import { node } from '#engine'
import { coverLater } from '#ui/look/frames'
import { recordList } from './recordList.pieces'
import { UserBattleInfoView } from './UserBattleInfoView'

export default () => {
  const { ground, parts, fill } = recordList()
  const root = node('userBattleInfoView', {}, ...parts)
  coverLater(root)
  root.add(UserBattleInfoView, { ground, list: fill(root) })
  return root
}
