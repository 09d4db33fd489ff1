import { GameCore } from '#core/GameCore'
import { WinMgr } from '#ui/windows/WinMgr'
import { whenFree } from './whenFree'

const draws: readonly string[] = [WinMgr.RECRUIT, WinMgr.HeroSpiritRECRUIT]

/** What comes with a draw lies over where that began. */
function isAtDraws(): boolean {
  let top = WinMgr.lastPopupWindow
  while (top && (top.celebrates || top.prefabName === WinMgr.GET_ITEM)) top = WinMgr.below(top)
  return top ? draws.includes(top.prefabName) : GameCore.currentSceneIsLobby
}

/** A draw does not interrupt who has gone on to something else: he sees it where he draws, or back in the lobby. */
export function whenBackAtDraws(show: () => void): void {
  whenFree(show, isAtDraws)
}
