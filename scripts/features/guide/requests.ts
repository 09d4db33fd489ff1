/*
 * Sends the tutorial's steps, its log and the start of a beginner's challenge to the server, the
 * challenge through SendOnce and the others through SendData.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'

export const guideRequests = requests({
  ReqGuideReward(step: number, hero_id: number, finished_option_step?: readonly number[]): void {
    this.SendData(ProtoBufId.CMSG_CREQSAVEGUIDESTEP, { step, hero_id, finished_option_step })
  },

  ReqGuideLog(log: string): void {
    this.SendData(ProtoBufId.CMSG_CREQSAVEGUIDELOG, { log })
  },

  ReqChallengeStart(stage_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQBEGINNERCHALLENGESTART, { stage_id })
  },
})
