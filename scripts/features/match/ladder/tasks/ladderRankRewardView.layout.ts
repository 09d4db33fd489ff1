import { Align, node } from '#engine'
import { listView } from '#ui/look/frames'
import { layer } from '#ui/look/look'
import { Nearer } from '#ui/screen/Nearer'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { LadderRankRewardView } from './LadderRankRewardView'

export default () => {
  const listCtrl = listView('ranks', { h: 752 }, { raw: 1 })
  const near = node('near', {}, listCtrl)
  near.add(Nearer, { most: 4 / 3, inParent: true })
  const root = layer('ladderRankRewardView', near)
  listCtrl.node.add(Align, { left: 0, right: 0, top: 19, bottom: 19 })
  // The page keeps its distance to the edge of long phones; the banners go on behind it, or they would end in mid-air.
  root.add(NotchScreenAdapter, { notChangeNode: [root], listLeft: 0, listRight: -45 })
  return root.add(LadderRankRewardView, { listCtrl }).node
}
