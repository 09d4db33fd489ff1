import { ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

const { Hide } = WinMgr

/** The window of the mode that was played last opens again. */
export function returnToMode(): boolean {
  const mode = ModeDataMgr.getModeByid(GameCore.lastMatchModeId)
  if (!mode) return false
  if (mode.RuleType === gameconf.GameRuleType.GRTBeginnerChallenge) {
    // One more of them is chosen there: the match window must not begin a game when somebody opens it.
    GameCore.autoMatch = false
    WinMgr.showWin(WinMgr.ChallengeWin, Hide)
    return true
  }
  const filter = mode.ModeId === ModeDataMgr.GUIDE_MODE ? ModeFilterType.COMMMON : mode.ClientFilterType
  const isCompetition = mode.ModeGameType === gameconf.ModeGameType.MGTCompetition
  const competition = isCompetition ? (ModeDataMgr.competitionData?.Id ?? 0) : 0
  WinMgr.showWin(WinMgr.LADDERWIN, Hide, mode.ModeId, competition, filter)
  return true
}

/** After a login, a leader would speak to his team and not see that he has one. */
export function returnToTeam(): boolean {
  const { teamData } = UserDataMgr
  if (!teamData.isLeader(GameCore.myUserData.userId) || WinMgr.hasPopup) return false
  WinMgr.showWin(WinMgr.LADDERWIN, Hide, teamData.modeId)
  return true
}

export function returnToRoom(): boolean {
  if (!TableDataMgr.instance.tableInfo || !TableDataMgr.instance.isFromGameExit) return false
  WinMgr.showWin(WinMgr.TABLE, Hide)
  return true
}
