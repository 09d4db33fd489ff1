/*
 * Turns the sign-in feature's calls into messages for the server: the calendar is asked for by
 * SendData, while signing a day and claiming a count reward go by SendOnce.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { gamedef } from '#schema/messages'

export const signinRequests = requests({
  ReqSignInList(): void {
    this.SendData(ProtoBufId.CMSG_CREQSIGNINLIST, {})
  },

  ReqSignIn(day: number, sign_in_type: gamedef.SignInType): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSIGNIN, { day, sign_in_type })
  },

  ReqSigninCountReward(sign_in_count: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSIGNINCOUNTREWARD, { sign_in_count })
  },
})
