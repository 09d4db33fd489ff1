import { Sprite } from '#engine'
import { barTabs, cover, framed, fullScreen } from '#ui/look/frames'
import { backdrop } from '#ui/look/look'
import { NewbieWin } from './NewbieWin'
import { newbieLevelView } from './newbieLevel.pieces'
import { newbieTravelView } from './newbieTravel.pieces'

export default () => {
  const { root: bar, tabGroup } = barTabs('tabs', { w: 184, x: -532 })
  const pages = [newbieLevelView(), newbieTravelView()]
  const nodes = pages.map(({ node }) => node)
  const frame = fullScreen('newBieWin', '', ...nodes, bar)
  cover(frame, ...nodes)
  const ground = backdrop('ground')
  frame.root.addChild(ground, 0)
  return framed(frame, NewbieWin, { bgImg: ground.need(Sprite), titleLabel: frame.title, tabGroup, pages })
}
