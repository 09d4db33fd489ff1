// A new player's first week: gifts for every login, and tasks for every day, whose points lead to a goddess.
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { sevenDayChests } from '#features/activity/data/sevenDayChests'
import { ActSevenDayWin } from '#features/activity/sevendays/ActSevenDayWin'
import { ActSevenTaskView } from '#features/activity/sevendays/ActSevenTaskView'
import actSevenDayWin from '#features/activity/sevendays/actSevenDayWin.layout'
import { page } from '../../page'
import { type ClaimState, neededFor, sampleQuest } from '../../questParts'

const today = 4
const points = 100
const tasks: [questId: number, count: number, state: ClaimState][] = [
  [220, 8, 'claimable'],
  [219, 13, 'waiting'],
  [221, 1, 'claimed'],
]

function sevenDays(tab: number): Node {
  // The first day counts as day 1, so day 4 means a start three full days ago, hence `today - 1`.
  GameCore.myUserData.baseInfo!.complete_info_time = GameCore.serverTimeStamp - (today - 1) * daySeconds
  UserDataMgr.activityData.init()
  for (const [id, count, state] of tasks) sampleQuest(id, state, count)
  // The first chest is claimed whatever it costs. The others compare their price with `points`,
  // and a price of exactly 100 is already claimable.
  sevenDayChests().forEach((id, i) => {
    sampleQuest(id, i < 1 ? 'claimed' : neededFor(id) <= points ? 'claimable' : 'waiting', points)
  })
  // Quests 200 to 206 are the seven logins: 200 to 202 are claimed, 203 is today's and claimable,
  // and 204 to 206 wait.
  for (let i = 0; i < 7; i++) {
    sampleQuest(200 + i, i < today - 1 ? 'claimed' : i < today ? 'claimable' : 'waiting', today)
  }
  const window = actSevenDayWin()
  window.need(ActSevenDayWin).show(tab)
  // Only the task tab is moved to today's day. The view is looked up after `show`, and nothing
  // happens when it is not there.
  if (tab === 2) window.getDeep(ActSevenTaskView)?.onClickDayCB(today)
  return window
}

export default [page('seven_logins', () => sevenDays(1)), page('seven_days', () => sevenDays(2))]
