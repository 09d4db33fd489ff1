/*
 * Assembles the quest window: builds the three pages, puts them with the tab bar into a
 * full-screen frame and attaches `QuestWin` to it.
 */
import { levelGifts } from '#features/quest/levelgift/actLevelView.pieces'
import { barTabs, behind, cover, framed, fullScreen, hang } from '#ui/look/frames'
import { dailyContent } from './dailyContent.pieces'
import { exclusiveView } from './exclusiveView.pieces'
import { QuestWin } from './QuestWin'

export default () => {
  const { root: bar, tabGroup } = barTabs('tabs')
  // These keys become fields of `QuestWin`, which looks pages up by the same names.
  const pages = { dailyContent: dailyContent(), actLevelView: levelGifts(), exclusiveView: exclusiveView() }
  const nodes = Object.values(pages).map(({ node }) => node)
  const frame = fullScreen('questWin', '任务', ...nodes, bar)
  cover(frame, ...nodes)
  behind(frame, pages.actLevelView.ground)
  return framed(hang(frame, ...nodes), QuestWin, { tabGroup, ...pages })
}
