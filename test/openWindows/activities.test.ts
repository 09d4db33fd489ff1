import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'

keepUp('tasks and activities', [
  [WinMgr.QUEST],
  [WinMgr.newBieWin],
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
