/*
 * Turns calls about rooms into messages for the server. Each method packs its arguments under the
 * field names of the message and sends them through `SendOnce` or `SendData` of the object it is
 * called on, as the seat menu does with `WebSocketMgr.instance`. Nothing is returned: an answer
 * arrives as a message of its own.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import { cmsg, gameconf } from '#schema/messages'

const { TSSMTFix, TSSMTRandom } = gameconf.TableSettingSeatModeType

export const roomRequests = requests({
  ReqQuickStart(game_mode: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLEQUICKJOIN, { game_mode })
  },

  // The password may be a number and is sent as text, so 123 becomes '123'; without one an empty
  // text goes out.
  ReqJoinTable(
    table_id: number,
    password: string | number = '',
    req_type = cmsg.CReqTableJoin.ReqType.TYPE_TABLE,
  ): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLEJOIN, { table_id, table_pwd: String(password), req_type })
  },

  /** The second and third argument are left over from an older protocol. */
  ReqCreateTable(
    game_mode: number,
    _waitTime = 15,
    _name = '',
    table_pwd = '',
    is_spectate_allowed = false,
    seat_mode = TSSMTRandom,
  ): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLECREATE, { game_mode, table_pwd, is_spectate_allowed, seat_mode })
  },

  // False takes the readiness back.
  ReqTablePrepare(is_ready: boolean): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLEREADY, { is_ready })
  },

  ReqLeaveTable(): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLELEAVE, {})
  },

  ReqTableKick(dest_user_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLEKICK, { dest_user_id })
  },

  ReqTableStart(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLESTART, {})
  },

  // Uses the same message id as `ReqTableStart`, but passes no body.
  StartGame(): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLESTART)
  },

  // The seat menu passes false and the seat it was opened on.
  ReqTableEnterRobot(fill_all_empty_seat: boolean, seat = 0): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLEENTERROBOT, { fill_all_empty_seat, seat })
  },

  // The three settings travel together, so whoever changes one has to pass the present values of
  // the other two.
  ReqTableModifySetting(pw: string, fixedSeats: boolean, is_spectate_allowed: boolean): void {
    const seat_mode = fixedSeats ? TSSMTFix : TSSMTRandom
    this.SendData(ProtoBufId.CMSG_CREQTABLEMODIFYSETTING, { pw, seat_mode, is_spectate_allowed })
  },

  ReqTableChangeSeat(dest_seat: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLECHANGESEAT, { dest_seat })
  },

  // True closes the seat and false opens it again.
  ReqTableChangeSeatStatus(seat_pos: number, is_close: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLECHANGESEATSTATUS, { seat_pos, is_close })
  },

  ReqTableInvite(dest_user_id: number | null, invite_type: cmsg.CReqTableSendInvite.InviteType, mode_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLESENDINVITE, { dest_user_id, invite_type, mode_id })
  },

  // `is_switch` is true when a player goes from his seat to the spectators of the same room.
  ReqTableLookon(table_id: number, table_pwd: string, is_switch = false, dest_user_id = 0): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTABLESPECTATE, { table_id, table_pwd, is_switch, dest_user_id })
  },

  ReqLeaveLookon(): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESPECTATELEAVE, {})
  },

  ReqTableChangeLookOnSeat(dest_user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESPECTATECHANGEUSER, { dest_user_id })
  },

  ReqKickLooker(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEKICKSPECTATOR, { user_id })
  },
})
