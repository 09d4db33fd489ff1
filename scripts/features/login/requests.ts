/*
 * Turns login and account calls into messages for the server, each method filling one message and
 * handing it to SendData or SendOnce. Nothing is returned here, so answers must be picked up
 * elsewhere. ReqAccountAuth does more than send: it first records the chosen login type in
 * clientState, then adds channel and system name to the message.
 */
import { clientState } from '#network/clientState'
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { cmsg, gamedef } from '#schema/messages'

/** Name of the player's operating system, as the server's statistics want it. */
function osName(): string {
  const agent = globalThis.navigator?.userAgent ?? ''
  // The first match wins, so the order matters: Android agents also contain Linux, and those of
  // iPhones also contain Mac OS.
  const systems: [RegExp, string][] = [
    [/Android/, 'Android'],
    [/iPhone|iPad/, 'iOS'],
    [/Windows/, 'Windows'],
    [/Mac OS/, 'OS X'],
    [/Linux/, 'Linux'],
  ]
  // Without a navigator the agent is empty, no pattern matches, and the result is Unknown.
  return systems.find(([pattern]) => pattern.test(agent))?.[1] ?? 'Unknown'
}

export const loginRequests = requests({
  /** The token proves that the account is his: of an earlier login, of a channel, a code or a password. */
  ReqAccountAuth(
    account: string,
    login_type: gamedef.AccountLoginType = 0,
    token = '',
    mac_key = '',
    anti_addiction_token = '',
    age = -1,
    bind_phone = '',
    sms_code = '',
    is_temp_token = false,
    bind_login_name = '',
    bind_login_pwd = '',
  ): void {
    // An empty account ends the call before the login type is recorded, so nothing changes and
    // nothing is sent.
    if (!account) return
    clientState.loginTypeChosen(login_type)
    this.SendData(ProtoBufId.CMSG_CREQACCOUNTAUTH, {
      account,
      login_type,
      token,
      mac_key,
      anti_addiction_token,
      age,
      bind_phone,
      sms_code,
      is_temp_token,
      bind_login_name,
      bind_login_pwd,
      extra_info: { channel: clientState.channel(), client_os_type: osName() },
    })
  },

  ReqLogin(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQLOGIN, { user_id })
  },

  // A number is turned into text, since the message carries phone_number as a string.
  ReqSmsCode(phone: number | string, code_type: cmsg.CReqSendSmsCode.CodeType): void {
    this.SendData(ProtoBufId.CMSG_CREQSENDSMSCODE, { phone_number: String(phone), code_type })
  },

  ReqReqSetRealName(name: string, id_num: string): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSETREALNAME, { name, id_num })
  },

  ReqServerTime(): void {
    this.SendData(ProtoBufId.CMSG_CREQSERVERTIME, { client_time: 0 })
  },

  ReqReconnect(reconnect = true): void {
    this.SendData(ProtoBufId.CMSG_CREQRECONNECT, { reconnect })
  },

  ReqChangeAccountPwd(new_pwd: string): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCHANGEACCOUNTPWD, { new_pwd })
  },

  ReqCancelAccount(): void {
    this.SendData(ProtoBufId.CMSG_CREQCANCELACCOUNT, {})
  },
})
