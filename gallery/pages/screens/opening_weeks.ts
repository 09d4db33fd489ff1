// Four weeks of tasks; their points open the chests along the side of a ship.
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { ActKaifuWin } from '#features/activity/weeks/ActKaifuWin'
import actKaifuActiveWin from '#features/activity/weeks/actKaifuActiveWin.layout'
import { chestsOfWeek } from '#features/activity/weeks/weekQuests'
import { page } from '../../page'
import { type ClaimState, neededFor, sampleQuest } from '../../questParts'

/**
 * Given to the chests as their count and used to decide which of them can be opened.
 */
const points = 70
const tasks: [questId: number, count: number, state: ClaimState][] = [
  [272, 5, 'claimable'],
  [270, 9, 'waiting'],
  [271, 10, 'claimed'],
]

function openingWeeks(): Node {
  // Nine days back falls in the second span of seven days, which fits the week selected below.
  GameCore.myUserData.baseInfo!.complete_info_time = GameCore.serverTimeStamp - 9 * daySeconds
  for (const [id, count, state] of tasks) sampleQuest(id, state, count)
  chestsOfWeek(2).forEach((id, i) => {
    // The first two chests are claimed whatever they cost. After them the need decides: one asking
    // for 70 is claimable, since equality is enough, and one asking for 80 waits.
    sampleQuest(id, i < 2 ? 'claimed' : neededFor(id) <= points ? 'claimable' : 'waiting', points)
  })
  const window = actKaifuActiveWin()
  const view = window.need(ActKaifuWin)
  // The window is shown before its week is selected, and the quests are in place before both.
  view.show()
  view.selectWeek(2)
  return window
}

export default [page('opening_weeks', openingWeeks)]
