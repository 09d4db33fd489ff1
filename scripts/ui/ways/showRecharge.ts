import type { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

/** Diamonds are on tab 1, VIP levels on 2, daily cards on 3. An open window turns to it. */
export function showRecharge(tab = 1): void {
  if (!WinMgr.isPopWin(WinMgr.RECHARGE)) WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide, tab)
  else WinMgr.getWin<BaseWindow & { setTab(index: number): void }>(WinMgr.RECHARGE)?.setTab(tab - 1)
}
