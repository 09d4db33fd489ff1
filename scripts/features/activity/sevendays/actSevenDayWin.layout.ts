/*
 * Puts the login page, the task page and the tab bar into one full-screen window.
 */
import { barTabs, behind, cover, framed, fullScreen, hang } from '#ui/look/frames'
import { backdrop } from '#ui/look/look'
import { TabPageView } from '#ui/windows/TabPageView'
import { ActSevenDayWin } from './ActSevenDayWin'
import loginView from './actSevenLoginView.layout'
import taskView from './actSevenTaskView.layout'

export default () => {
  const { root: bar, tabGroup } = barTabs('tabs', { w: 184, x: -512 })
  // The order matters: ActSevenDayWin picks a page by tab value minus 1, so the login page has to
  // come first and the task page second.
  const nodes = [loginView(), taskView()]
  const frame = fullScreen('actSevenDayWin', '', ...nodes, bar)
  cover(frame, ...nodes)
  behind(frame, backdrop('ground', 'popup/bg_sevenDays'))
  return framed(hang(frame, ...nodes), ActSevenDayWin, {
    tabGroup,
    lb_title: frame.title,
    pages: nodes.map(page => page.need(TabPageView)),
  })
}
