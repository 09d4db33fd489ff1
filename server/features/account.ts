import { cmsg, gamedef } from '#schema/messages'
import type { Account } from '#server/accounts/Account'
import { loginCodeOf, oldCodesOf } from '#server/accounts/loginCode'
import { isPassword, isSecret, newToken, passwordHash, tokenHash } from '#server/accounts/secrets'
import { isMinor, needsPhone, needsRealName, testError } from '#server/accounts/testAccounts'
import { logOut } from '#server/connections/logOut'
import type { Session } from '#server/connections/Session'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import settings from '#settings'
import { ageOf, birthdayIn, hasToRest } from './minors'

const { ALT_NONE, ALT_CLIENT, ALT_PHONE_SMS, ALT_STEAM, ALT_WEGAME } = gamedef.AccountLoginType

const maxTokens = 5
const maxNameLength = 64

const plainPhone = (text: string) => text.replace(/[\s-]/g, '').replace(/^(\+|00)?86(?=\d{11}$)/, '')
export const isPhone = (text: string) => /^1[3-9]\d{9}$/.test(text)
const loginName = (type: number, name: string) => `${type}:${name}`

/** The account of that login. Newcomers get one, if it can be kept. */
function enrolled({ server: { store, newcomers }, clientIp }: Session, login: string): Account | number {
  const known = store.find(login)
  if (known) return known
  if (store.isFull) return errors.serverFault
  return newcomers.take(clientIp) ? store.create(login) : errors.tooOften
}

/** As the account keeps a device's token. A new code for its phone number makes all tokens from before worthless. */
function keptToken({ logins }: Account, token: string): string {
  const phones = logins.filter(login => login.startsWith(`${ALT_PHONE_SMS}:`)).map(login => login.split(':')[1]!)
  const oldCodes = phones.reduce((sum, phone) => sum + oldCodesOf(phone), 0)
  return tokenHash(oldCodes ? `${token} ${oldCodes}` : token)
}

/** Why that code is refused, or 0. */
function codeError({ server, clientIp }: Session, phone: string, code: string, wrong: number): number {
  const { loginKey } = settings
  if (loginKey && !(server.codes.take(clientIp) && server.codesOfPhone.take(phone))) return errors.tooOften
  // More than six, because somebody may type his own behind those that the window has filled in.
  const isRight = loginKey ? isSecret(code, loginCodeOf(phone)) : /^\d{6,}$/.test(code)
  return isRight ? 0 : wrong
}

function byCode(session: Session, phone: string, code: string): Account | number {
  if (!isPhone(phone)) return errors.badPhone
  return codeError(session, phone, code, errors.wrongSmsCode) || enrolled(session, loginName(ALT_PHONE_SMS, phone))
}

/** The name may also be the phone number of the account. */
async function byPassword({ server, clientIp }: Session, name: string, password: string): Promise<Account | number> {
  const { store, passwords, unknownNames } = server
  const phone = plainPhone(name)
  if (!passwords.take(clientIp, phone)) return errors.tooOften
  const account = store.find(loginName(ALT_CLIENT, name)) ?? store.find(loginName(ALT_PHONE_SMS, phone))
  if (!account && unknownNames.take(clientIp)) return errors.noAccount
  // Whoever has tried many names reads the same of those that nobody has, after the same time.
  const hash = account?.password ?? ''
  const isRight = await isPassword(password, hash)
  // Meanwhile its owner may have set another one.
  return isRight && account?.password === hash ? account : errors.wrongPassword
}

/** The account that the request proves to own, or the error to answer with. */
async function authenticated(session: Session, request: cmsg.CReqAccountAuth): Promise<Account | number> {
  const { login_type, token } = request
  const name = login_type === ALT_PHONE_SMS ? plainPhone(request.account) : request.account
  if (!name || name.length > maxNameLength) return errors.badRequest
  const error = testError(name)
  if (error && !(error === errors.needsBinding && request.bind_login_name)) return error
  const login = loginName(login_type, name)
  if (request.is_temp_token) {
    const account = session.server.store.find(login)
    return account?.tokens.includes(keptToken(account, token)) ? account : errors.loginAgain
  }
  if (login_type === ALT_PHONE_SMS) return byCode(session, name, token)
  if (login_type === ALT_CLIENT) return byPassword(session, name, token)
  // The platform vouches for its players. Nobody asks it here: any ticket counts as its word where any code is right.
  const isVouchedFor = login_type in gamedef.AccountLoginType && !!token
  const isTaken = !settings.loginKey && (login_type === ALT_NONE || isVouchedFor)
  return isTaken ? enrolled(session, login) : errors.unknownLoginType
}

/** Ties a phone number or a login name to an account that came from a platform. Answers with an error code or 0. */
async function bind(session: Session, account: Account, request: cmsg.CReqAccountAuth): Promise<number> {
  const { server, clientIp } = session
  const { bind_login_name, bind_login_pwd, sms_code } = request
  const phone = plainPhone(request.bind_phone)
  if (phone) {
    if (!isPhone(phone)) return errors.badPhone
    const error = codeError(session, phone, sms_code, errors.wrongBindCode)
    if (error) return error
    const login = loginName(ALT_PHONE_SMS, phone)
    if (server.store.find(login)) return errors.phoneTaken
    server.store.addLogin(account, login)
  }
  return bind_login_name ? register(server, clientIp, bind_login_name, bind_login_pwd, account) : 0
}

/** What the old password has let in ends, but for the device that sets the new one. */
function setPassword(account: Account, hash: string, ownToken = ''): void {
  account.password = hash
  account.tokens = account.tokens.filter(each => each === ownToken)
}

/** Gives an account, or a new one, a name and a password to log in with. */
export async function register(
  { store, passwords, newcomers }: GameServer,
  clientIp: string,
  name: string,
  password: string,
  account?: Account,
): Promise<number> {
  // Strangers have no code: they shall not come in this way either.
  if (settings.loginKey && !account) return errors.notOpen
  if (name.length < 8) return errors.nameTooShort
  if (!/^[A-Za-z][A-Za-z0-9]{7,31}$/.test(name) || password.length < 6) return errors.badName
  const login = loginName(ALT_CLIENT, name)
  if (!passwords.take(clientIp, login)) return errors.tooOften
  if (store.find(login)) return errors.nameTaken
  if (!account && !newcomers.take(clientIp)) return errors.tooOften
  const hash = await passwordHash(password)
  // Somebody else was faster, or has cancelled the account.
  if (store.find(login)) return errors.nameTaken
  if (account && store.account(account.user_id) !== account) return errors.noAccount
  if (store.isFull) return errors.serverFault
  if (account) store.addLogin(account, login)
  setPassword(account ?? store.create(login), hash)
  return 0
}

const has = (account: Account, type: number) => account.logins.find(each => each.startsWith(`${type}:`))

function needsBinding(account: Account): boolean {
  const phones = account.logins.filter(each => each.startsWith(`${ALT_PHONE_SMS}:`)).length
  return needsPhone(account) ? phones < 2 : !!has(account, ALT_WEGAME) && !phones
}

/** Why the owner of the account cannot play with it yet, or 0. */
async function refusal(session: Session, account: Account, request: cmsg.CReqAccountAuth): Promise<number> {
  const error = await bind(session, account, request)
  if (error) return error
  if (has(account, ALT_STEAM) && !has(account, ALT_CLIENT)) return errors.needsBinding
  return hasToRest(account, session.server.now) ? errors.minorHasToRest : 0
}

async function authenticate(session: Session, request: cmsg.CReqAccountAuth) {
  const { server } = session
  const account = await authenticated(session, request)
  const error = typeof account === 'number' ? account : await refusal(session, account, request)
  if (typeof account === 'number' || error) {
    session.close()
    return { error_code: error, server_time: server.now, input_account: request.account }
  }
  // A token that nobody hears of would drive out another device.
  if (!session.isOpen) return undefined

  // A device that is known keeps its token: with a new one each time it would drive out the other devices.
  const token = request.is_temp_token ? request.token : newToken()
  session.account = account
  session.token = keptToken(account, token)
  account.tokens = [...new Set([session.token, ...account.tokens])].slice(0, maxTokens)
  return {
    server_time: server.now,
    input_account: request.account,
    user_id: account.user_id,
    login_type: request.login_type,
    token,
    login_name: has(account, ALT_CLIENT)?.split(':')[1] ?? '',
    need_bind_phone: needsBinding(account),
    real_name_status: isNameKnown(account),
  }
}

/** Unless the law asks for it, the platform answers for its players. */
const isNameKnown = (account: Account) => !needsRealName(account) || account.state.user.age > 0

export default {
  entry: {
    CReqServerTime(session) {
      // The client's clock must run before its data comes.
      if (session.player && !session.synced) session.server.sync(session.player)
      return { server_time: session.server.now }
    },
    CReqHeartBeat: session => ({ server_time: session.server.now }),
    CReqSendSmsCode(_session, request) {
      const phone_number = plainPhone(request.phone_number)
      if (!isPhone(phone_number)) return { phone_number, error_code: errors.badPhone }
      // Whoever shall come knows his code, and would wait in vain for another one.
      return settings.loginKey ? { phone_number, error_code: errors.notOpen } : { phone_number }
    },
    CReqAccountAuth: authenticate,
    CReqSetRealName(session, { name, id_num }) {
      const { account, server } = session
      if (!account) return errors.notAuthenticated
      if (isNameKnown(account)) return errors.nameKnown
      const birthday = birthdayIn(id_num)
      const age = ageOf(birthday, server.now)
      if (!name.trim() || !age) return errors.badIdNumber
      account.state.birthday = birthday
      account.state.user.age = age
      server.store.save(account)
    },
    CReqLogin(session, { user_id }) {
      const { server } = session
      // On another connection it may have been cancelled since, or have got another password.
      const account = server.store.account(user_id)
      if (account !== session.account || !account?.tokens.includes(session.token)) return errors.notAuthenticated
      if (!isNameKnown(account)) return errors.noRealName
      if (isMinor(account) || hasToRest(account, server.now)) {
        session.close()
        return isMinor(account) ? errors.minorSentOut : errors.minorHasToRest
      }
      const before = server.player(user_id)?.session
      if (before && before !== session) logOut(before, errors.otherLogin)
      return { user: server.enter(session, account).state.user }
    },
  },

  requests: {
    CReqLogout(player) {
      logOut(player.session!, 0)
    },
    async CReqChangeAccountPwd({ account, server, session }, { new_pwd }) {
      const { clientIp, token } = session!
      if (new_pwd.length < 6) return errors.badName
      if (!server.passwords.take(clientIp, account.logins[0]!)) return errors.tooOften
      const hash = await passwordHash(new_pwd)
      // On another connection somebody may have set one meanwhile.
      if (!account.tokens.includes(token)) return errors.notAuthenticated
      setPassword(account, hash, token)
    },
    CReqCancelAccount(player) {
      player.server.cancel(player)
      logOut(player.session!, errors.loggedOut)
    },
  },

  greet(player) {
    const mode_id = battleOf(player)?.contest.mode.ModeId
    // The client takes table number 0 for no table.
    player.tell(cmsg.CNotifyReconnectInfo, mode_id ? { table_id: 1, mode_id } : {})
  },
} satisfies Feature
