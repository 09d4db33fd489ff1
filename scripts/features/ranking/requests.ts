/*
 * Sends the two questions of the rankings, for a whole list and for one player's place. Lists
 * without a ladder go through ReqPVERankList, which passes null for it and leaves the choice to
 * param1.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'

export const rankingRequests = requests({
  ReqGameRank(ranking_list_type: number, ladder_type?: number | null, param1 = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQRANKLIST, { ranking_list_type, ladder_type, param1 })
  },

  ReqPVERankList(ranking_list_type: number, param1: number): void {
    this.ReqGameRank(ranking_list_type, null, param1)
  },

  ReqUserRank(user_id: number, ranking_type: number, ladder_type?: number | null, param1 = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQUSERRANK, { user_id, ranking_type, ladder_type, param1 })
  },
})
