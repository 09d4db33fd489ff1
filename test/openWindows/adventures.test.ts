import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'

keepUp('spirits and adventures', [
  [WinMgr.HeroSpiritListWin],
  [WinMgr.HeroSpiritDetailWin, 1],
  [WinMgr.HeroSpiritReshapeWin, 7],
  [WinMgr.HeroSpiritRECRUIT],
  [WinMgr.ExpeditionWin],
  [WinMgr.TreasuryWin],
  [WinMgr.AdventureWin],
  [WinMgr.LandWin],
  [WinMgr.LandMapWin, 1],
])
