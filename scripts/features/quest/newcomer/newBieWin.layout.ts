/*
 * Puts the window of the new players together: both pages, the tabs in the bar at the left and a
 * backdrop whose picture NewbieWin changes with the tab.
 */
import { layout, node, Sprite } from '#engine'
import { cover, framed, fullScreen, hang, hold, inBar } from '#ui/look/frames'
import { backdrop } from '#ui/look/look'
import { TabPageView } from '#ui/windows/TabPageView'
import { NewbieWin } from './NewbieWin'
import newBieLevelView from './newBieLevelView.layout'
import newBieTravelView from './newBieTravelView.layout'

export default () => {
  const tabContainer = layout('tabs', { gapX: 10, anchorX: 0 })
  const bar = hold('left', node('barTabs', { x: -532 }, tabContainer), inBar)
  // The same order as tabs in NewbieWin, levels first and journey second, because pages are picked
  // by index.
  const nodes = [newBieLevelView(), newBieTravelView()]
  const frame = fullScreen('newBieWin', '', ...nodes, bar)
  cover(frame, ...nodes)
  const ground = backdrop('ground')
  frame.root.addChild(ground, 0)
  return framed(hang(frame, nodes[1]!), NewbieWin, {
    bgImg: ground.need(Sprite),
    titleLabel: frame.title,
    tabContainer,
    pages: nodes.map(page => page.need(TabPageView)),
  })
}
