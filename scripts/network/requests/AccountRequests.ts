/*
 * Turns calls about login, profile, settings, rankings and sign-in into protocol messages. The
 * methods pack their arguments under the message's field names and pass them with an id to
 * SendData, which a subclass supplies; they return nothing, so a caller learns no result here.
 * Authentication also draws on clientState, for the channel and to report the chosen login type.
 * TableRequests continues the chain from this class.
 */
import type { cmsg, gamedef, Init } from '#schema/messages'
import { clientState } from '../clientState'
import { ProtoBufId } from '../ProtoBufId'
import { Requests } from './Requests'

/** Name of the player's operating system, as the server's statistics want it. */
function osName(): string {
  // Outside a browser there may be no navigator; the empty text then matches no pattern and gives
  // 'Unknown'.
  const agent = globalThis.navigator?.userAgent ?? ''
  // The first match wins, so the order counts: Android agents also contain "Linux", and those of
  // iPhones contain "like Mac OS X".
  const systems: [RegExp, string][] = [
    [/Android/, 'Android'],
    [/iPhone|iPad/, 'iOS'],
    [/Windows/, 'Windows'],
    [/Mac OS/, 'OS X'],
    [/Linux/, 'Linux'],
  ]
  return systems.find(([pattern]) => pattern.test(agent))?.[1] ?? 'Unknown'
}

/** How somebody proves that the account is his, and what he binds to it. */
export type Credentials = Omit<Init<cmsg.CReqAccountAuth>, 'account' | 'extra_info'>

/** Account, clock, profile, settings and tutorial. */
export abstract class AccountRequests extends Requests {
  /**
   * An empty account ends the call before anything happens: no login type is reported and nothing
   * is sent.
   */
  ReqAccountAuth(account: string, login: Credentials = {}): void {
    if (!account) return
    clientState.loginTypeChosen(login.login_type ?? 0)
    // The order of the fields matters. An age in `login` replaces the -1, while extra_info comes
    // last and is always built here.
    this.SendData(ProtoBufId.CMSG_CREQACCOUNTAUTH, {
      account,
      age: -1,
      ...login,
      extra_info: { channel: clientState.channel(), client_os_type: osName() },
    })
  }

  ReqLogin(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQLOGIN, { user_id })
  }

  /**
   * The number goes out as text, so 13912345678 and '13912345678' make the same message.
   */
  ReqSmsCode(phone: number | string, code_type: cmsg.CReqSendSmsCode.CodeType): void {
    this.SendData(ProtoBufId.CMSG_CREQSENDSMSCODE, { phone_number: String(phone), code_type })
  }

  /**
   * redacted masks `name` only because id_num stands beside it in the same message; split up, the
   * name would stay readable in its output.
   */
  ReqReqSetRealName(name: string, id_num: string): void {
    this.SendData(ProtoBufId.CMSG_CREQSETREALNAME, { name, id_num })
  }

  /**
   * client_time is a constant 0, not the local clock, so the request tells nothing about the
   * client's time.
   */
  ReqServerTime(): void {
    this.SendData(ProtoBufId.CMSG_CREQSERVERTIME, { client_time: 0 })
  }

  ReqHeartBeat(): void {
    this.SendData(ProtoBufId.CMSG_CREQHEARTBEAT, { client_time: 0 })
  }

  ReqReconnect(reconnect = true): void {
    this.SendData(ProtoBufId.CMSG_CREQRECONNECT, { reconnect })
  }

  ReqChangeAccountPwd(new_pwd: string): void {
    this.SendData(ProtoBufId.CMSG_CREQCHANGEACCOUNTPWD, { new_pwd })
  }

  ReqCancelAccount(): void {
    this.SendData(ProtoBufId.CMSG_CREQCANCELACCOUNT, {})
  }

  ReqGetGift(gift_code: string): void {
    this.SendData(ProtoBufId.CMSG_CREQGETGIFT, { gift_code })
  }

  ReqCompleteUserInfo(nickname: string, gender: number, head_item_id: number, head_border_item_id: number): void {
    const avatar_data = { head_item_id, head_border_item_id }
    this.SendData(ProtoBufId.CMSG_CREQCOMPLETEUSERINFO, { nickname, gender, avatar_data })
  }

  ReqModifyNickname(nickname: string): void {
    this.SendData(ProtoBufId.CMSG_CREQMODIFYNICKNAME, { nickname })
  }

  /**
   * The spectate flag is part of the message whatever change_mark says; a call without it sends
   * false, not "unchanged".
   */
  ReqChangeSetting(change_mark: number, is_hand_card_spectate_allowed = false): void {
    this.SendData(ProtoBufId.CMSG_CREQCHANGESETTING, { change_mark, is_hand_card_spectate_allowed })
  }

  ReqGuideReward(step: number, hero_id: number, finished_option_step?: readonly number[]): void {
    this.SendData(ProtoBufId.CMSG_CREQSAVEGUIDESTEP, { step, hero_id, finished_option_step })
  }

  ReqGuideLog(log: string): void {
    this.SendData(ProtoBufId.CMSG_CREQSAVEGUIDELOG, { log })
  }

  ReqChallengeStart(stage_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQBEGINNERCHALLENGESTART, { stage_id })
  }

  ReqUserInfo(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQUSERDETAILINFO, { user_id })
  }

  /**
   * An id of 0 is dropped silently here, whereas ReqUserInfo sends whatever id it gets.
   */
  ReqUserSimpleInfo(user_id: number): void {
    if (user_id) this.SendData(ProtoBufId.CMSG_CREQUSERSIMPLEINFO, { user_id })
  }

  ReqSelfGameRecord(): void {
    this.SendData(ProtoBufId.CMSG_CREQUSERGAMERECORD, {})
  }

  /**
   * The field takes a bigint, because ids above 2^53 do not fit a number exactly. BigInt throws a
   * RangeError when given a number with a fraction.
   */
  CReqGameRecordDetailInfo(game_id: bigint | number, start_time: number, end_time: number): void {
    this.SendData(ProtoBufId.CMSG_CREQGAMERECORDDETAILINFO, { game_id: BigInt(game_id), start_time, end_time })
  }

  ReqSetTitle(title_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSETTITLE, { title_id })
  }

  ReqGameRank(ranking_list_type: number, ladder_type?: number | null, param1 = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQRANKLIST, { ranking_list_type, ladder_type, param1 })
  }

  /**
   * Shares the message of ReqGameRank but has no ladder: (3, 7) sends ranking_list_type 3,
   * ladder_type null and param1 7.
   */
  ReqPVERankList(ranking_list_type: number, param1: number): void {
    this.ReqGameRank(ranking_list_type, null, param1)
  }

  ReqUserRank(user_id: number, ranking_type: number, ladder_type?: number | null, param1 = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQUSERRANK, { user_id, ranking_type, ladder_type, param1 })
  }

  ReqSignInList(): void {
    this.SendData(ProtoBufId.CMSG_CREQSIGNINLIST, {})
  }

  ReqSignIn(day: number, sign_in_type: gamedef.SignInType): void {
    this.SendData(ProtoBufId.CMSG_CREQSIGNIN, { day, sign_in_type })
  }

  ReqSigninCountReward(sign_in_count: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSIGNINCOUNTREWARD, { sign_in_count })
  }
}
