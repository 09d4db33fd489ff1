/*
 * Carries the player from a finished game into the next. A ladder change left in
 * GameCore.oldLadder decides the path: without one the search is tried at once, with one for the
 * chosen ladder the search goes as a callback to the window that shows the change, and with one
 * for another ladder the wish to play again is dropped. That wish is GameCore.autoMatch, and one
 * attempt uses it up.
 */
import { HandlerData } from '#common/HandlerData'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ModeChoice } from './modes/ModeChoice'
import type { ModePanels } from './modes/ModePanels'

/** Back from a game the player sees how his rank changed, and then plays again if he wanted to. */
export function goOnAfterGame(choice: ModeChoice, panels: ModePanels): void {
  const pending = GameCore.oldLadder
  const again = () => autoMatch(choice, panels)
  if (!pending) again()
  else if (pending.ladder_type === choice.ladderType) {
    WinMgr.showWin(WinMgr.LADDERUPGRADE, WinMgr.None, pending.ladder_type, new HandlerData(again))
  } else GameCore.autoMatch = false
  // Emptied in all three cases, so the same change is not shown twice.
  GameCore.oldLadder = null
}

function autoMatch({ modeId, competitionId, mode, seasonId, ladderType }: ModeChoice, panels: ModePanels): void {
  if (!GameCore.autoMatch) return
  // Taken back before the arena is checked, so that a refused attempt cannot start a search later.
  GameCore.autoMatch = false
  if (mode?.ArenaType) {
    const status = UserDataMgr.arenaData.getArenaStatu(modeId)
    if (status !== gamedef.ArenaStatus.ARENA_STATUS_CHALLENGE || panels.arenaIsClosed) return
  }
  WebSocketMgr.instance.ReqMatch(ladderType ? seasonId : competitionId, modeId)
}
