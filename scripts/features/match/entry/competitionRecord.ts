import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'

const { RLTCompetition } = gameconf.RankingListType

/** A tournament is entered with the player's record and rank. `onRank` is called whenever the rank comes. */
export function requestCompetitionData(competitionId: number, onRank: () => void, listener: object): void {
  const socket = WebSocketMgr.instance
  /** Rankings ask for other lists and other players with the same message. An answer need not repeat the question. */
  const onRespUserRank = ({ error_code, user_id, ranking_type, data }: cmsg.CRespUserRank) => {
    const { userId } = GameCore.myUserData
    if (error_code || (user_id || userId) !== userId || (ranking_type || RLTCompetition) !== RLTCompetition) return
    UserDataMgr.competitionData.myRankData = data
    onRank()
  }
  const onSignUp = ({ error_code }: cmsg.CRespCompetitionSignUp) => {
    if (!error_code) UserDataMgr.competitionData.getMyRank()
  }
  const ask = () => {
    if (UserDataMgr.competitionData.competitionData) UserDataMgr.competitionData.getMyRank()
    else socket.ReqCompetitionSignUp(competitionId)
  }
  socket.on(ProtoBufId.CMSG_CRESPUSERRANK, onRespUserRank, listener)
  socket.on(ProtoBufId.CMSG_CRESPCOMPETITIONSIGNUP, onSignUp, listener)
  // The rank does not come with the player's other data, and the answer may be lost with the line.
  GameCore.on(GameCore.NOTIFY_RECONNECTINFO, ask, listener)
  ask()
}
