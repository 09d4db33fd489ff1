/*
 * Has keepUp compare the windows of spirits and adventures with new ones.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { answered } from '#test/players/liveGame'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { ofLine, own } from './news'

keepUp('spirits and adventures', [
  [WinMgr.HeroSpiritListWin],
  [WinMgr.HeroSpiritDetailWin, 1],
  [WinMgr.HeroSpiritReshapeWin, 7],
  [WinMgr.HeroSpiritInfoWin, 7],
  [WinMgr.HeroSpiritDisBanWin, 7],
  [WinMgr.SelectSpiritWin, 1],
  [WinMgr.HeroSpiritRECRUIT],
  [WinMgr.ExpeditionWin],
  [WinMgr.TreasuryWin],
  [WinMgr.AdventureWin],
  [WinMgr.LandWin],
  [WinMgr.LandMapWin, 1],
])

/**
 * A function, because no player has entered yet when this list is built.
 */
const voyage = () => [UserDataMgr.spiritData.questData!.quests[0]!.quest_id]
// The last argument runs after every log-in and before the listed window opens, so voyage finds
// its first quest.
keepUp('a voyage', [[WinMgr.ExpeditionStartWin, voyage]], { ...own, ...ofLine }, async () => {
  WinMgr.showWin(WinMgr.ExpeditionWin)
  await answered()
})
