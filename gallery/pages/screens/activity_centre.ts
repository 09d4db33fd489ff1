// The activity centre two days after the week card was bought: today's gift waits.
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { ActivityCenterWin } from '#features/activity/centre/ActivityCenterWin'
import activityCenterWin from '#features/activity/centre/activityCenterWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'

function centre(): Node {
  // Read once, so that the three times below lie exactly whole days apart.
  const now = GameCore.serverTimeStamp
  // The card spans seven days, with five still to go, and the last reward was taken exactly one
  // day ago.
  const card = {
    active_time: now - 2 * daySeconds,
    expire_time: now + 5 * daySeconds,
    last_get_reward_time: now - daySeconds,
  }
  // The data goes in before the window is built and shown, so that it finds the card and the
  // rewarded quest.
  UserDataMgr.activityData.weekinfo = new gamedef.WeekCard(card)
  UserDataMgr.questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id: 190 }))
  const window = activityCenterWin()
  window.need(ActivityCenterWin).show()
  return window
}

export default [page('activity_centre', centre)]
