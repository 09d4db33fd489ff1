/*
 * Asks the server for the reward of one level, with `get_type` to say which kind of getting is
 * meant.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { cmsg } from '#schema/messages'

export const battlepassRequests = requests({
  ReqGetBattlePassReward(level: number, get_type: cmsg.CReqBattlePassGetReward.GetType): void {
    this.SendOnce(ProtoBufId.CMSG_CREQBATTLEPASSGETREWARD, { level, get_type })
  },
})
