/*
 * Turns plain arguments into the messages of the profile and sends them. The methods use SendOnce
 * or SendData of the object that requests binds them to, and none returns the answer.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'

export const profileRequests = requests({
  ReqGetGift(gift_code: string): void {
    this.SendOnce(ProtoBufId.CMSG_CREQGETGIFT, { gift_code })
  },

  // The two head items travel nested in avatar_data, not beside the name.
  ReqCompleteUserInfo(nickname: string, gender: number, head_item_id: number, head_border_item_id: number): void {
    const avatar_data = { head_item_id, head_border_item_id }
    this.SendOnce(ProtoBufId.CMSG_CREQCOMPLETEUSERINFO, { nickname, gender, avatar_data })
  },

  ReqModifyNickname(nickname: string): void {
    this.SendOnce(ProtoBufId.CMSG_CREQMODIFYNICKNAME, { nickname })
  },

  // The second value is sent even when the caller leaves it out, and then as false.
  ReqChangeSetting(change_mark: number, is_hand_card_spectate_allowed = false): void {
    this.SendData(ProtoBufId.CMSG_CREQCHANGESETTING, { change_mark, is_hand_card_spectate_allowed })
  },

  ReqUserInfo(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQUSERDETAILINFO, { user_id })
  },

  // An id of 0 means nobody, and nothing is sent.
  ReqUserSimpleInfo(user_id: number): void {
    if (user_id) this.SendData(ProtoBufId.CMSG_CREQUSERSIMPLEINFO, { user_id })
  },

  ReqSelfGameRecord(): void {
    this.SendData(ProtoBufId.CMSG_CREQUSERGAMERECORD, {})
  },

  // Ids may come as number or bigint and leave as bigint. A number with a fraction would throw in
  // BigInt.
  CReqGameRecordDetailInfo(game_id: bigint | number, start_time: number, end_time: number): void {
    this.SendData(ProtoBufId.CMSG_CREQGAMERECORDDETAILINFO, { game_id: BigInt(game_id), start_time, end_time })
  },

  ReqSetTitle(title_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSETTITLE, { title_id })
  },
})
