// The activity centre two days after the week card was bought: today's gift waits.
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import { ActivityCenterWin } from '#features/activity/centre/ActivityCenterWin'
import activityCenterWin from '#features/activity/centre/activityCenterWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'

const day = 86_400

function centre(): Node {
  const now = GameCore.serverTimeStamp
  const card = { active_time: now - 2 * day, expire_time: now + 5 * day, last_get_reward_time: now - day }
  UserDataMgr.activityData.weekinfo = new gamedef.WeekCard(card)
  UserDataMgr.questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id: 190 }))
  const window = activityCenterWin()
  window.need(ActivityCenterWin).show()
  return window
}

export default [page('activity_centre', centre)]
