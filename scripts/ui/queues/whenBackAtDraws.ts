import { GameCore } from '#core/GameCore'
import { WinMgr } from '#ui/windows/WinMgr'
import { whenFree } from './whenFree'

const draws: readonly string[] = [WinMgr.RECRUIT, WinMgr.HeroSpiritRECRUIT]
/** They come with a draw, and lie over where it began. */
const celebrations: readonly string[] = [
  WinMgr.GET_DRAWITEM,
  WinMgr.GET_GOLD_ITEM_DRAWITEM,
  WinMgr.HeroSpiritDrawWin,
  WinMgr.NEWGET,
  WinMgr.GET_ITEM,
  WinMgr.vipUpgradeWin,
]

function isAtDraws(): boolean {
  let top = WinMgr.lastPopupWindow
  while (top && celebrations.includes(top.prefabName)) top = WinMgr.below(top)
  return top ? draws.includes(top.prefabName) : GameCore.currentSceneIsLobby
}

/** A draw does not interrupt who has gone on to something else: he sees it where he draws, or back in the lobby. */
export function whenBackAtDraws(show: () => void): void {
  whenFree(show, isAtDraws)
}
