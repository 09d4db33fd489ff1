import { expect, test } from 'vitest'
import { WinMgr } from '#ui/windows/WinMgr'
import { staleWindows } from './staleWindows'

test('an open window shows what a new one shows: tasks, activities and modes', { timeout: 400_000 }, async () => {
  const stale = await staleWindows([
    [WinMgr.LADDERWIN, 2, 0, 1],
    [WinMgr.LADDERWIN, 0, 0, 2],
    [WinMgr.MODESELECTWIN, 3],
    [WinMgr.LADDERTASKWIN, 1, 0],
    [WinMgr.SETTING],
    [WinMgr.QUEST],
    [WinMgr.newBieWin],
    [WinMgr.SIGNIN],
    [WinMgr.ACTIVITYCENTER],
    [WinMgr.ACTIVITYFIRSTCHARGE],
    [WinMgr.actKaifuWin],
    [WinMgr.ACTIVITYSEVENSHOP, 1],
    [WinMgr.ACTIVITYSEVENSHOP, 2],
    [WinMgr.ZSLWin],
    [WinMgr.RewardTomorrowWin],
    [WinMgr.BATTLEPASS],
    [WinMgr.BPBuyLevelWin, 60],
    [WinMgr.BPAdvanceRewardWin, false],
  ])
  expect(stale, stale.join('\n')).toEqual([])
})
