/*
 * Turns presses on the entry's buttons into requests to the server. Nothing is changed here on the
 * strength of a request; what follows from it is left to the server's answers. Who may do what
 * depends on the team: its leader searches and cancels, a member reports whether he is ready, and
 * a player on his own goes through searchAlone, which asks first if some team would be left.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { askToLeaveTeam } from './askToLeaveTeam'
import type { BeginnerHints } from './BeginnerHints'
import { checkTargetLadderMode, type ModeChoice } from './modes/ModeChoice'
import { isPunished } from './punishment'

const leadsTeam = () => UserDataMgr.teamData.isLeader(GameCore.myUserData.userId)

/** A link may have led the player here from a team that plays something else. */
export function searchAlone(seasonId: number, modeId: number): void {
  // Kept as a function, because the request may go out only after the player has agreed to leave
  // his team.
  const search = () => WebSocketMgr.instance.ReqMatch(seasonId, modeId)
  if (UserDataMgr.teamData.isInAnyTeam) askToLeaveTeam(words_ch.teamleave_confirm, search)
  else search()
}

/** In a team only its leader searches; the others say whether they are ready. */
export function startSearch(choice: ModeChoice, hints: BeginnerHints): void {
  const { userId, baseInfo } = GameCore.myUserData
  const socket = WebSocketMgr.instance
  // A punished player, or one without a chosen mode, gets no message here.
  if (isPunished() || !choice.modeId) return
  if (!choice.isInHours) {
    GameCore.addActionInfo(words_ch.arena_unactive_prompt)
    return
  }
  if (choice.isInTeam) {
    // A member's request carries the state he wants, the opposite of is_prepare. If he is not
    // found in the team he counts as not ready, so true is sent.
    if (leadsTeam()) socket.ReqMatch(choice.seasonId, choice.modeId)
    else socket.ReqTeamPrepare(!UserDataMgr.teamData.getMember(userId)?.is_prepare)
    return
  }
  let modeId = checkTargetLadderMode(choice.modeId)
  // Until the beginner mode is finished, a search for 1V1 becomes one for the guide mode. Without
  // baseInfo this is not known, and the mode stays as it is.
  if (modeId === ModeDataMgr.NORMAL_MODE_1V1 && baseInfo && !baseInfo.is_beginner_mode_finished) {
    modeId = ModeDataMgr.GUIDE_MODE
    hints.clearFocus()
  }
  // A competitionId of 0 gives way to the season.
  searchAlone(choice.competitionId || choice.seasonId, modeId)
}

export function cancelSearch({ isInTeam }: ModeChoice): void {
  if (isInTeam && !leadsTeam()) {
    GameCore.addActionInfo(words_ch.cancel_match)
    return
  }
  AudioMgr.inst.playUIEffect('ui_cancel')
  WebSocketMgr.instance.ReqCancelMatch()
}

/** Founds a team, or leaves the one that there is. */
export function changeTeam({ isInTeam, modeId }: ModeChoice): void {
  const socket = WebSocketMgr.instance
  // Leaving a full team has to be confirmed, leaving one with free places does not.
  if (!isInTeam) socket.ReqCreateTeam(modeId)
  else if (!UserDataMgr.teamData.teamIsfull) socket.ReqTeamLeave()
  else askToLeaveTeam(words_ch.leave_team_prompt)
}
