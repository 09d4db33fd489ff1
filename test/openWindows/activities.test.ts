/*
 * Lists the windows of tasks and activities, with their arguments, for keepUp to compare on all of
 * their tabs with new ones.
 */
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { ofLine, own } from './news'

// With no news given, keepUp tells its default, which includes ofTime.
keepUp('tasks and activities', [
  [WinMgr.QUEST],
  [WinMgr.newBieWin],
  [WinMgr.newbieHeroInfo, 13],
  [WinMgr.SIGNIN],
  [WinMgr.ACTIVITYCENTER],
  [WinMgr.ACTIVITYFIRSTCHARGE],
  [WinMgr.actKaifuWin],
  [WinMgr.ACTIVITYSEVENSHOP],
  [WinMgr.ZSLWin],
  [WinMgr.RewardTomorrowWin],
  [WinMgr.BATTLEPASS],
  [WinMgr.BPBuyLevelWin, 60],
  [WinMgr.BPAdvanceRewardWin, false],
])

/** One lasts for hours, the other for a season. */
keepUp('offers', [[WinMgr.ACTIVITYTIGGER], [WinMgr.BPBuyAdvanceWin]], { ...own, ...ofLine })
