/*
 * Makes the shared list of battles a page of the profile.
 */
import { node } from '#engine'
import { coverLater, hangPage } from '#ui/look/frames'
import { recordList } from './recordList.pieces'
import { UserBattleInfoView } from './UserBattleInfoView'

export default () => {
  const { list, parts, totals } = recordList()
  const root = node('userBattleInfoView', {}, ...parts)
  coverLater(root)
  hangPage(root)
  root.add(UserBattleInfoView, list)
  // The view emits on its own node, which is this root, so the totals follow its filter.
  root.on('listChanged', totals.show, totals)
  return root
}
