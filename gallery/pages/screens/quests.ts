// The window of tasks, with a day that is half done.
import { type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestWin } from '#features/quest/window/QuestWin'
import questWin from '#features/quest/window/questWin.layout'
import currencyBar from '#ui/look/currencyBar'
import { page } from '../../page'
import { type ClaimState, neededFor, sampleQuest } from '../../questParts'

const { DAILY_SCORE_QUESTIds, WEEKLY_SCORE_QUESTIds } = QuestDataMgr
/**
 * The third value is the progress of a task; where it is left out, sampleQuest decides.
 */
const tasks: [questId: number, state: ClaimState, count?: number][] = [
  [35, 'claimable'],
  [36, 'claimable'],
  [39, 'waiting'],
  [37, 'waiting', 1284],
  [30, 'claimed'],
  [546, 'claimable'],
]

/** Some chests were opened already. */
function track(chests: readonly number[], points: number, opened: number): void {
  // The first chests in the list count as opened, whatever the points say, so opened must not
  // exceed those reached. Progress is capped at the need: with 80 points a chest for 60 shows 60,
  // and one for 100 shows 80 and waits.
  chests.forEach((id, i) => {
    const isReached = neededFor(id) <= points
    sampleQuest(id, i < opened ? 'claimed' : isReached ? 'claimable' : 'waiting', Math.min(points, neededFor(id)))
  })
}

/** By the place of its tab. */
function quests(tab: number): Node {
  // Tasks and chests are put in place before the window is built, so that it opens with them.
  for (const [id, state, count] of tasks) sampleQuest(id, state, count)
  track(DAILY_SCORE_QUESTIds, 80, 3)
  track(WEEKLY_SCORE_QUESTIds, 320, 2)
  const window = questWin()
  const screen = node(
    'page',
    { w: 1600, h: 900 },
    sprite('ground', { picture: 'popup/bg/bg', w: 2000, h: 900 }),
    window,
  )
  window.need(QuestWin).show()
  window.need(QuestWin).tabGroup.selectTabByIndex(tab)
  // Only the first tab has the currencies in its corner.
  if (!tab) screen.addChild(Object.assign(currencyBar(), { x: 784, y: 406 }))
  return screen
}

export default [page('quests', () => quests(0)), page('quest_cards', () => quests(2))]
