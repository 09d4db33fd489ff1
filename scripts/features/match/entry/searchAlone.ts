import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { askToLeaveTeam } from './askToLeaveTeam'

/** A link may have led the player here from a team that plays something else. */
export function searchAlone(seasonId: number, modeId: number): void {
  const search = () => WebSocketMgr.instance.ReqMatch(seasonId, modeId)
  if (UserDataMgr.teamData.isInAnyTeam) askToLeaveTeam(words_ch.teamleave_confirm, search)
  else search()
}
