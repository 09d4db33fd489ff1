// Rooms and teams into which players invite each other in the chat.
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import { GameCore } from './GameCore'
import { UserDataMgr } from './player/UserDataMgr'
import { TableDataMgr } from './TableDataMgr'

type Place = Partial<Pick<gamedef.ChatMessage.Param, 'team_id' | 'table_id'>>

/** Answers of the server: there is no such room; no such team, or nobody else fits in. */
const gone = new Set([30000, 30201])

const nameOf = ({ team_id, table_id }: Place) => (team_id ? `team ${team_id}` : `table ${table_id}`)

/** Places into which nobody can follow any more. */
const over = new Set<string>()

export const isOver = (place: Place) => over.has(nameOf(place))

/** Newcomers read invitations to modes that open to them later, and older pages show some to modes they do not know. */
function isTooEarly(modeId: number): boolean {
  if (!ModeDataMgr.getModeByid(modeId)) {
    GameCore.addActionInfo(words_ch.battle_modeerror)
    return true
  }
  const level = ModeDataMgr.missingLevel(modeId, GameCore.myUserData.level)
  const name = ModeDataMgr.getModeByid(modeId)?.Name ?? ''
  if (level) GameCore.addActionInfo(name + StringUtils.Format(words_ch.lockLevelReqMode, level))
  return level > 0
}

export function joinTeam(team_id: number, modeId: number): void {
  if (isTooEarly(modeId)) return
  if (UserDataMgr.teamData.isInTeam(modeId)) GameCore.addActionInfo(words_ch.inviteTeamErr)
  else {
    UserDataMgr.teamData.forgetLost()
    WebSocketMgr.instance.ReqJoin(team_id)
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPTEAMJOIN, answer => learn({ team_id }, answer), over)
  }
}

export function joinTable(table_id: number, modeId: number): void {
  if (isTooEarly(modeId)) return
  if (TableDataMgr.instance.isInTable) GameCore.addActionInfo(words_ch.inviteTableErr)
  else {
    WebSocketMgr.instance.ReqJoinTable(table_id)
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPTABLEJOIN, answer => learn({ table_id }, answer), over)
  }
}

function learn(place: Place, { error_code }: { error_code: number }): void {
  if (!gone.has(error_code)) return
  over.add(nameOf(place))
  GameCore.emit(GameCore.INVITATION_OVER)
}

/** Whoever is invited once more can follow. */
export function renewInvitation(place: Place): void {
  if (over.delete(nameOf(place))) GameCore.emit(GameCore.INVITATION_OVER)
}
