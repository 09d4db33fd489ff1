import { barTabs, behind, cover, framed, fullScreen, hang } from '#ui/look/frames'
import { backdrop } from '#ui/look/look'
import { ActSevenDayWin } from './ActSevenDayWin'
import { sevenLogins } from './sevenLogins.pieces'
import { sevenTasks } from './sevenTasks.pieces'

export default () => {
  const { root: bar, tabGroup } = barTabs('tabs', { w: 184, x: -512 })
  const pages = [sevenLogins(), sevenTasks()]
  const nodes = pages.map(({ node }) => node)
  const frame = fullScreen('actSevenDayWin', '', ...nodes, bar)
  cover(frame, ...nodes)
  behind(frame, backdrop('ground', 'popup/bg_sevenDays'))
  return framed(hang(frame, ...nodes), ActSevenDayWin, { tabGroup, lb_title: frame.title, pages })
}
