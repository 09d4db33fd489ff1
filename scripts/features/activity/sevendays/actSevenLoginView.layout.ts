/*
 * Makes one card for each sign-in quest: all but the last stand in a three-column grid, and the
 * last is a wide card at the foot beside the god's portrait. The cards go to ActSevenLoginView in
 * order, which matches them to quests by position.
 */
import { node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import { atFoot, tall } from '#ui/look/higher'
import { ribbon } from '#ui/look/look'
import type { ActSevenLoginRewardItem } from './ActSevenLoginRewardItem'
import { ActSevenLoginView } from './ActSevenLoginView'
import { card, loginGift } from './actSevenRewardItems.layout'
import { portrait, prizeOf } from './portrait.pieces'

const columns = 3
const grid = { gap: 20, x: -288, top: 158 }
const last = { w: 432, h: 250, x: 520, y: -286 }

function day(i: number, isLast: boolean): ActSevenLoginRewardItem {
  const name = `day${i + 1}`
  if (isLast) return atFoot(loginGift(name, last, 1.1))
  const row = Math.floor(i / columns)
  // Columns step by 312 + 20 = 332 round the middle one, giving x -620, -288 and 44. For i = 4 the
  // row is 1 and the column 1, so x is -288 and y is 158 - 386 = -228.
  const x = grid.x + ((i % columns) - 1) * (card.w + grid.gap)
  const made = loginGift(name, { ...card, x, y: grid.top - row * (card.h + grid.gap) })
  const grounds = [made.bg, made.effNode, made.mask, made.selectNode]
  return tall(made, grounds, [made.labStatus], { upper: row / 2, lower: (row + 1) / 2 })
}

export default () => {
  const quests = QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTNewbieSignIn) ?? []
  const actSevenLogin = quests.map((_, i) => day(i, i === quests.length - 1))
  const finalLight = node('light')
  // The highest id belongs to the last card, as the view sorts the ids upwards. The extra 0 keeps
  // the maximum from being -Infinity when there are no quests.
  const god = prizeOf(Math.max(0, ...quests))
  const root = node(
    'logins',
    { active: false },
    ...portrait(god, finalLight, 84),
    atFoot(ribbon('name', { text: god.name, size: 42, x: 520, y: -110 }).root),
    ...actSevenLogin,
  )
  root.add(ActSevenLoginView, { actSevenLogin, finalLight })
  return root
}
