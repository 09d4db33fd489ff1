/*
 * Checks over real connections who gets in, what a login hands over and what ends it. Getting in
 * takes two steps on one connection: CReqAccountAuth yields a user id and a token, then CReqLogin
 * with that id enters the game. A server is started before each test and kept in a shared
 * variable, and startAt replaces it with one whose clock the test moves. Some tests reach into the
 * running game to use up allowances or spoil a player's state. The last ones start further servers
 * on data files of their own, to see what outlives a kill or a restart.
 */
import { cpSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { DateUtils } from '#common/time/DateUtils'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { loginCodeOf, renewLoginCode } from '#server/accounts/loginCode'
import { errors } from '#server/errors'
import { register as openAccount } from '#server/features/account'
import { openOrder } from '#server/features/shop/payment'
import type { RunningServer } from '#server/index'
import type { Player } from '#server/Player'
import { robots } from '#server/people/robots'
import { say } from '#server/say'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import settings from '#settings'

const { ALT_CLIENT, ALT_PHONE_SMS, ALT_STEAM, ALT_WEGAME } = gamedef.AccountLoginType
/**
 * The helpers read this at the moment of each call, so after startAt has replaced it, they connect
 * to the new server, and afterEach closes that one.
 */
let server: RunningServer

beforeEach(async () => {
  server = await startTestServer()
})
afterEach(() => server.close())

async function auth(request: Init<cmsg.CReqAccountAuth>): Promise<[TestClient, cmsg.CRespAccountAuth]> {
  // Each attempt gets a new connection and does the first step alone. The client is returned with
  // the reply because CReqLogin has to follow on the same connection.
  const client = await TestClient.connect(server.port)
  return [client, await client.ask(cmsg.CReqAccountAuth, cmsg.CRespAccountAuth, request)]
}

const byPhone = (account: string, token = '123456') => auth({ account, token, login_type: ALT_PHONE_SMS })

test('a phone login receives the whole first data, and its end before anything else', async () => {
  const [client, reply] = await byPhone('13912345678')
  expect(reply).toMatchObject({ error_code: 0, real_name_status: true, need_bind_phone: false })
  expect(reply.user_id).toBeLessThan(420_000_000)
  const { user } = await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id: reply.user_id })
  expect(user!.complete_info_time).toBeGreaterThan(0)
  // The answer itself does not matter. Messages on a connection arrive in order, so once it is
  // here, whatever was sent before it has been heard too.
  await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  await client.next(cmsg.CNotifyBeginnerChallengeStageData)
  const notices = client.heard.filter(each => !(each instanceof cmsg.CNotifyUserData))
  expect(notices[0]).toEqual(new cmsg.CNotifyReconnectInfo())

  const parts = client.all(cmsg.CNotifyUserData)
  // Exactly the last part may be marked as finished: with three parts the flags have to be false,
  // false, true.
  expect(parts.map(part => part.is_finished)).toEqual(parts.map((_, i) => i === parts.length - 1))
  const types = parts.flatMap(part => part.data_types)
  const { UDTInvalid, UDTPersonalShop, UDTSetting } = gamedef.UserDataType
  // A numeric enum also maps its numbers back to their names, so its values contain both. The
  // filter keeps the numbers.
  const expected = Object.values(gamedef.UserDataType).filter(each => typeof each === 'number')
  const pushed: number[] = [UDTInvalid, UDTPersonalShop, UDTSetting]
  // Without the comparison function numbers would be sorted as text, 10 before 2. Comparing whole
  // lists fails for a type that is missing as well as for one that is sent twice.
  expect(types.toSorted((a, b) => a - b)).toEqual(expected.filter(each => !pushed.includes(each)))
})

test.each([
  ['13800003005', 3005],
  ['13800003009', 3009],
  ['13800003025', 3025],
  ['13800004015', 4015],
  ['12345', 3032],
])('phone %s is refused with %i', async (phone, error_code) => {
  const [client, reply] = await byPhone(phone)
  expect(reply).toMatchObject({ error_code, user_id: 0, token: '' })
  expect(reply.server_time).toBeGreaterThan(0)
  // The client does not hang up here, so the close has to come from the server, after the refusal
  // has been delivered.
  await new Promise(done => client.socket.once('close', done))
})

test('test accounts ask for a phone, a name, a role, or stop minors', async () => {
  expect((await byPhone('13800000001'))[1].need_bind_phone).toBe(true)
  const bound = { account: '13800000001', token: '123456', login_type: ALT_PHONE_SMS, sms_code: '123456' }
  expect((await auth({ ...bound, bind_phone: '13911112222' }))[1].need_bind_phone).toBe(false)
  expect((await byPhone('13800000002'))[1].real_name_status).toBe(false)

  const [minor, { user_id }] = await byPhone('13800004052')
  // He gets a user id from the first step, and the refusal is expected from the second one.
  expect((await minor.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })).error_code).toBe(4052)
  const newcomer = await TestClient.login(server.port, '13812345678')
  expect(newcomer.all(cmsg.CNotifyUserData)[0]!.user).toMatchObject({ complete_info_time: 0, guide_step: 0 })
  const named = await newcomer.ask(cmsg.CReqCompleteUserInfo, cmsg.CRespCompleteUserInfo, { nickname: '新月' })
  expect(named.error_code).toBe(0)
  expect((await newcomer.next(cmsg.CNotifyUpdateUserBaseInfo)).user_info).toMatchObject({ nickname: '新月', level: 1 })
})

/** Of somebody who was born then, with the check character that belongs to it. */
const identityNumber = (birthday: string) =>
  [...'0123456789X'].map(check => `110101${birthday}123${check}`).find(DateUtils.validateIdNumber)!

/** What the law leaves to minors: the hour from eight in the evening, on three days of the week and on holidays. */
const friday = '2026-06-12T20:00'

async function startAt(time: string) {
  // The server from beforeEach has to be closed here, because afterEach knows only the one that
  // the variable holds by then.
  await server.close()
  const clock = { now: +new Date(time) }
  // The server reads the clock through the returned object, so a test moves the time of a running
  // server by changing now. A time without a zone is taken as local time.
  server = await startTestServer({ clock: () => clock.now, pace: 0.1 })
  return clock
}

test('a real name is registered once, before the first game', async () => {
  await startAt(friday)
  const [client, { user_id }] = await byPhone('13800000002')
  const login = async () => (await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })).error_code
  const register = async (id_num: string) =>
    (await client.ask(cmsg.CReqSetRealName, cmsg.CRespSetRealName, { name: '丹', id_num })).error_code
  expect(await login()).toBe(errors.noRealName)
  // Nobody was born in the future, in the year 0 or 100, or on a day that there was not.
  for (const birthday of ['99990101', '00000000', '01000101', '19800231']) {
    // The birthday is compared along with the answer so that a failure shows which of the four it
    // was.
    expect([birthday, await register(identityNumber(birthday))]).toEqual([birthday, errors.badIdNumber])
  }
  // The refused numbers before must not have used up the one registration. From here on even a
  // valid number is turned down.
  expect(await register(identityNumber('20120101'))).toBe(0)
  expect(await register(identityNumber('19800101'))).toBe(errors.nameKnown)
  expect(await login()).toBe(0)
  // Born on 2012-01-01, he is 14 on 2026-06-12. Had the second number replaced the first, he would
  // be 46.
  expect(server.game.player(user_id)!.state.user.age).toBe(14)
  expect((await byPhone('13800000002'))[1].real_name_status).toBe(true)
})

/** Somebody who has just said who he is, and what the answer to his login was. */
async function register(birthday: string): Promise<[TestClient, cmsg.CRespLogin]> {
  const [client, { user_id }] = await byPhone('13800000002')
  const named = { name: '丹', id_num: identityNumber(birthday) }
  expect((await client.ask(cmsg.CReqSetRealName, cmsg.CRespSetRealName, named)).error_code).toBe(0)
  const reply = await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })
  // After a successful login one more round trip makes sure that the notices sent with it have
  // arrived before the test goes on. After a refusal there is nothing to wait for.
  if (!reply.error_code) await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  return [client, reply]
}

test('whoever has registered his real name is a year older from the midnight of his birthday on', async () => {
  const clock = await startAt('2026-06-14T23:59:58')
  const [client, { user }] = await register('20060615')
  expect(user!.age).toBe(19)
  // From 23:59:58 this leads to 00:00:01 on 15 June, the twentieth birthday. The client asks for
  // nothing, so the new age has to come as a notice, and until one is there the poll sees
  // undefined.
  clock.now += 3000
  await expect.poll(() => client.all(cmsg.CNotifyUpdateUserBaseInfo).at(-1)?.user_info?.age).toBe(20)
})

test.each([
  ['2026-06-12T19:59:59', true],
  [friday, false],
  ['2026-06-14T20:59:59', false],
  ['2026-06-15T20:30', true],
  ['2026-10-01T20:30', false],
  ['2026-10-01T12:00', true],
  // The eve of the lunar year, its third day, and the fourth one of another.
  ['2026-02-16T20:30', false],
  ['2026-02-19T20:30', false],
  ['2024-02-13T20:30', true],
  ['2028-04-04T20:30', false],
])('at %s a minor has to rest: %s', async (time, hasToRest) => {
  await startAt(time)
  // Born in 2012, he is between 12 and 16 at all the times above. The first answer comes from
  // CReqLogin, right after he has given his name; the next line expects the same at
  // authentication, since his age is known by then.
  expect((await register('20120101'))[1].error_code).toBe(hasToRest ? errors.minorHasToRest : 0)
  expect((await byPhone('13800000002'))[1].error_code).toBe(hasToRest ? errors.minorHasToRest : 0)
})

test('a minor is sent out when his hour is over; with eighteen years he stays', async () => {
  const clock = await startAt('2026-06-14T20:59:50')
  const [client] = await register('20080615')
  // That makes it exactly 21:00:00, the first moment outside the hour. At 20:59:59 a minor may
  // still play, as the table above has it.
  clock.now += 10_000
  expect((await client.next(cmsg.CRespLogout)).error_code).toBe(errors.minorSentOut)
  expect((await byPhone('13800000002'))[1].error_code).toBe(errors.minorHasToRest)
  // At this midnight he turns eighteen, so the time of day no longer counts, though three hours
  // earlier he was refused.
  clock.now = +new Date('2026-06-15T00:00')
  expect((await byPhone('13800000002'))[1].error_code).toBe(0)
})

test.each(['13912345678', '+8613912345678', '008613912345678', '8613912345678'])(
  '%s gets a code',
  async phone_number => {
    const client = await TestClient.connect(server.port)
    const reply = await client.ask(cmsg.CReqSendSmsCode, cmsg.CRespSendSmsCode, { phone_number })
    // With or without a country prefix, the answer carries the bare eleven digits.
    expect(reply).toMatchObject({ error_code: 0, phone_number: '13912345678' })
  },
)

test('only the owner of a token, a password or a code gets in', async () => {
  const [, first] = await byPhone('13912345678')
  const again = { account: '13912345678', login_type: ALT_PHONE_SMS, is_temp_token: true }
  // With is_temp_token the token from an earlier answer takes the place of the code, and leads to
  // the same account.
  expect((await auth({ ...again, token: first.token }))[1].user_id).toBe(first.user_id)
  expect((await auth({ ...again, token: 'x' }))[1].error_code).toBe(3009)
  expect((await byPhone('13912345678', 'abc'))[1].error_code).toBe(3008)

  const page = `http://127.0.0.1:${server.port}/page/register/index.html`
  await fetch(page, { method: 'POST', body: new URLSearchParams({ name: 'Freyja2000', password: 'secret1' }) })
  const login = { account: 'Freyja2000', login_type: ALT_CLIENT }
  expect((await auth({ ...login, token: 'secret2' }))[1].error_code).toBe(3014)
  const [client, { user_id }] = await auth({ ...login, token: 'secret1' })
  expect(user_id).not.toBe(first.user_id)
  // This connection is authenticated for Freyja2000, so the id of the other account is refused
  // although that account exists.
  expect((await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id: first.user_id })).error_code).toBe(4004)
})

test('where each phone number has its code, nothing else opens an account, and nobody tries codes without end', async () => {
  // The settings are one object for all tests here. If the key stayed, later logins with 123456
  // would be refused, as the loop below shows, so it is taken back when the test ends, even a
  // failed one.
  settings.loginKey = 'key'
  onTestFinished(() => void (settings.loginKey = ''))
  const phone = '13912345678'
  const code = loginCodeOf(phone)
  const errorOf = async (request: Init<cmsg.CReqAccountAuth>) => (await auth(request))[1].error_code
  const login = { account: phone, login_type: ALT_PHONE_SMS }
  // Neither the code that works without a key nor the right code of a different phone will do.
  for (const token of ['123456', loginCodeOf('13912345679')]) {
    expect(await errorOf({ ...login, token })).toBe(errors.wrongSmsCode)
  }
  const [client, { token }] = await auth({ ...login, token: code })
  // Even the phone's own code must not open an account by way of another login type.
  for (const login_type of [0, ALT_STEAM, ALT_WEGAME]) {
    expect(await errorOf({ account: phone, login_type, token: code })).toBe(errors.unknownLoginType)
  }
  expect(await openAccount(server.game, '', 'Freyja2000', 'secret1')).toBe(errors.notOpen)
  const again = { ...login, token, is_temp_token: true }
  expect(await errorOf({ ...again, bind_phone: '13911112222', sms_code: '123456' })).toBe(errors.wrongBindCode)
  const sent = await client.ask(cmsg.CReqSendSmsCode, cmsg.CRespSendSmsCode, { phone_number: phone })
  expect(sent.error_code).toBe(errors.notOpen)

  // The loop has no body: it takes from this phone's allowance until nothing is left. Then even
  // the right code is refused, while another phone from the same address still gets in.
  while (server.game.codesOfPhone.take(phone));
  const other = { account: '13912345679', login_type: ALT_PHONE_SMS, token: loginCodeOf('13912345679') }
  expect([await errorOf({ ...login, token: code }), await errorOf(other)]).toEqual([errors.tooOften, 0])
  // Now the allowance of the address is used up as well. That stops codes, but whoever holds a
  // token still gets in.
  while (server.game.codes.take('127.0.0.1'));
  expect([await errorOf({ ...login, token: code }), await errorOf(again)]).toEqual([errors.tooOften, 0])
})

test('whoever tries one name after the other does not find out which of them have an account', async () => {
  const [known, unknown] = ['13912345678', '13912345679']
  await TestClient.login(server.port, known)
  const errorOf = async (account: string) =>
    (await auth({ account, login_type: ALT_CLIENT, token: 'secret1' }))[1].error_code
  const { noAccount, tooOften, wrongPassword } = errors
  // As long as tries are left, the two answers differ, so a single typing error is still
  // explained.
  expect([await errorOf(known), await errorOf(unknown)]).toEqual([wrongPassword, noAccount])
  // A hundred unknown names at once, 13900000100 to 13900000199: fewer than half may get an answer
  // other than tooOften.
  const answers = await Promise.all(Array.from({ length: 100 }, (_, i) => errorOf(`13900000${100 + i}`)))
  expect(answers.filter(each => each !== tooOften).length).toBeLessThan(50)

  // Once the allowance for unknown names is gone, an unknown name has to get the same
  // wrongPassword as a known one.
  while (server.game.unknownNames.take('127.0.0.1'));
  // The next second brings another try.
  for (const name of [known, unknown]) await expect.poll(() => errorOf(name), { timeout: 5000 }).toBe(wrongPassword)
})

test('a new code ends the old one, and what that has let in', async () => {
  const [before, folder] = [process.cwd(), mkdtempSync(join(tmpdir(), 'codes-'))]
  // For this test the process works in a folder of its own, so anything written to a relative path
  // lands there. The hook below goes back before it removes the folder.
  process.chdir(folder)
  settings.loginKey = 'key'
  onTestFinished(() => {
    settings.loginKey = ''
    process.chdir(before)
    rmSync(folder, { recursive: true })
  })
  const [phone, friend] = ['13912345678', '13912345679']
  const errorOf = async (request: Init<cmsg.CReqAccountAuth>) =>
    (await auth({ login_type: ALT_PHONE_SMS, ...request }))[1].error_code
  // Both codes are taken before the renewal: one has to stop working, the friend's has to stay
  // valid.
  const [old, friendsCode] = [loginCodeOf(phone), loginCodeOf(friend)]
  const [, { token }] = await auth({ login_type: ALT_PHONE_SMS, account: phone, token: old })
  const again = { account: phone, token, is_temp_token: true }
  expect(await errorOf(again)).toBe(0)

  const code = renewLoginCode(phone)
  expect(await errorOf({ account: phone, token: old })).toBe(errors.wrongSmsCode)
  // The token was obtained with the old code, so it ends together with it, although it worked a
  // moment ago.
  expect(await errorOf(again)).toBe(errors.loginAgain)
  expect(await errorOf({ account: phone, token: code })).toBe(0)
  expect(await errorOf({ account: friend, token: friendsCode })).toBe(0)
  expect(renewLoginCode(phone)).not.toBe(code)
})

test('one visitor cannot open accounts without end, neither in the game nor on the page; who has one gets in', async () => {
  const known = '13900000031'
  await TestClient.login(server.port, known)
  // This uses up what the address may open in new accounts. Logging in to an existing one must not
  // draw on it.
  while (server.game.newcomers.take('127.0.0.1'));
  const errorOf = async (phone: string) => (await byPhone(phone))[1].error_code
  expect([await errorOf('13900000032'), await errorOf(known)]).toEqual([errors.tooOften, 0])
  const page = `http://127.0.0.1:${server.port}/page/register/index.html`
  await fetch(page, { method: 'POST', body: new URLSearchParams({ name: 'Freyja2000', password: 'secret1' }) })
  // The page's answer is not looked at. The store is asked instead, where an account is found by
  // its login type and name.
  expect(server.game.store.find(`${ALT_CLIENT}:Freyja2000`)).toBeUndefined()
})

test('a phone whose connection breaks again and again leaves the login of the computer alone', async () => {
  const [, { token }] = await byPhone('13912345678')
  const again = { account: '13912345678', login_type: ALT_PHONE_SMS, is_temp_token: true }
  let [, phone] = await byPhone('13912345678')
  // Each round uses the token that the round before returned, so this is one device coming back
  // nine times, not nine devices. The computer's token from the start has to survive that.
  for (let i = 0; i < 9; i++) phone = (await auth({ ...again, token: phone.token }))[1]
  expect((await auth({ ...again, token }))[1].error_code).toBe(0)
})

test('whoever waits for the check of a password finds what others have changed meanwhile', async () => {
  const login = { account: 'Freyja2000', login_type: ALT_CLIENT }
  const page = `http://127.0.0.1:${server.port}/page/register/index.html`
  const register = async (password: string) => {
    const body = new URLSearchParams({ name: login.account, password })
    return (await (await fetch(page, { method: 'POST', body })).text()).includes('注册成功')
  }
  const passwords = ['secret1', 'secret2']
  // Both registrations are under way at the same time for one name, and exactly one may succeed,
  // whichever it is.
  const gotIt = await Promise.all(passwords.map(register))
  const errorsOf = await Promise.all(passwords.map(async token => (await auth({ ...login, token }))[1].error_code))
  expect(gotIt.toSorted()).toEqual([false, true])
  // The password that won is the one that counts: if gotIt is true, false, the logins have to give
  // 0 and wrongPassword.
  expect(errorsOf).toEqual(gotIt.map(isOwner => (isOwner ? 0 : errors.wrongPassword)))

  // Who has hung up by then takes no other device's place.
  const token = passwords[gotIt.indexOf(true)]
  const account = server.game.store.find(`${ALT_CLIENT}:${login.account}`)!
  // A copy, because the account is the live object and its list may change during the logins
  // below.
  const before = [...account.tokens]
  const gone = await TestClient.connect(server.port)
  gone.send(cmsg.CReqAccountAuth, { ...login, token })
  // The connection closes right after the request is sent, so nobody is there to receive a token.
  // The login after it may add one, which makes one more than before and not two.
  gone.socket.close()
  const [, { error_code }] = await auth({ ...login, token })
  expect([error_code, account.tokens.length]).toEqual([0, before.length + 1])
})

test('a new password ends what the old one has let in, but for the device that set it', async () => {
  const page = `http://127.0.0.1:${server.port}/page/register/index.html`
  await fetch(page, { method: 'POST', body: new URLSearchParams({ name: 'Freyja2000', password: 'secret1' }) })
  const login = { account: 'Freyja2000', login_type: ALT_CLIENT }
  // The same password lets both in, each with a token of its own. What tells them apart later is
  // which connection changed the password.
  const [thief, stolen] = await auth({ ...login, token: 'secret1' })
  const [owner, { user_id, token }] = await auth({ ...login, token: 'secret1' })
  await owner.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })
  await owner.ask(cmsg.CReqChangeAccountPwd, cmsg.CRespChangeAccountPwd, { new_pwd: 'secret2' })
  // The thief had authenticated but not yet entered. That permission has to be gone on his open
  // connection too, not just his token.
  expect((await thief.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })).error_code).toBe(errors.notAuthenticated)
  const byToken = async (token: string) => (await auth({ ...login, token, is_temp_token: true }))[1].error_code
  expect([await byToken(stolen.token), await byToken(token)]).toEqual([errors.loginAgain, 0])
})

test('platform accounts are bound before they play', async () => {
  const steam = { account: '7656', login_type: ALT_STEAM, token: 'ticket' }
  expect((await auth(steam))[1].error_code).toBe(3025)
  // The same ticket is sent again, now with a name and a password to bind, and this time the
  // account gets in.
  const binding = { ...steam, bind_login_name: 'Odysseus1', bind_login_pwd: 'ithaca' }
  expect((await auth(binding))[1]).toMatchObject({ error_code: 0, login_name: 'Odysseus1' })
  expect((await auth({ account: 'rail', login_type: ALT_WEGAME, token: 'ticket' }))[1].need_bind_phone).toBe(true)
})

test('a second login of an account ends the first', async () => {
  const first = await TestClient.login(server.port)
  const second = await TestClient.login(server.port)
  expect((await first.next(cmsg.CRespLogout)).error_code).toBe(4050)
  expect((await second.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)).error_code).toBe(0)
})

test('a login as somebody else on the same connection says goodbye first', async () => {
  const client = await TestClient.login(server.port)
  // The player is kept here because he can no longer be found in the online list after the second
  // login, and his own state is checked at the end.
  const [first] = server.game.online
  const { user_id } = await client.ask(cmsg.CReqAccountAuth, cmsg.CRespAccountAuth, {
    account: '13900000002',
    login_type: ALT_PHONE_SMS,
    token: '123456',
  })
  await client.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })
  expect(server.game.online.map(each => each.id)).toEqual([user_id])
  expect(first!.isOnline).toBe(false)
})

test('nobody logs in to an account that was cancelled on another connection', async () => {
  const client = await TestClient.login(server.port)
  // This connection authenticates before the cancellation and asks to enter after it, so the
  // account has to be looked up again at that point.
  const [other, { user_id }] = await byPhone('13912345678')
  await client.ask(cmsg.CReqCancelAccount, cmsg.CRespCancelAccount)
  expect((await other.ask(cmsg.CReqLogin, cmsg.CRespLogin, { user_id })).error_code).toBe(4004)
})

test('a fault with one player leaves the seconds of the others alone', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  await TestClient.login(server.port)
  const other = await TestClient.login(server.port, '13900000002')
  const [first, second] = server.game.online
  // With null in place of these, code that goes through the first player's items or quests throws.
  Object.assign(first!.state, { items: null, quests: null })
  // This expiry lies long in the past, so the item has to be removed without any request. That the
  // notice comes shows that the second player is still attended to.
  second!.state.items[1] = new gamedef.Item({ item_id: 1, count: 1, expire_time: 1 })
  expect((await other.next(cmsg.CNotifyDeleteItem)).item_id).toEqual([1])
  await expect.poll(() => told).toHaveBeenCalled()
  told.mockRestore()
})

test('whoever has faulty data is left out where others are listed, and keeps chat and rankings from nobody', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  onTestFinished(() => told.mockRestore())
  for (const phone of ['13900000001', '13900000002']) await TestClient.login(server.port, phone)
  const [faulty, other] = server.game.online as [Player, Player]
  other.state.friends[faulty.id] = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND
  // The ids are noted before the data is spoiled. The list sent later has to be the same, in the
  // same order, without the faulty player.
  const friends = Object.keys(other.state.friends).map(Number)
  Object.assign(faulty.state, { friends: null, ladders: null })
  // This needs 71 bits, more than a 64-bit field can hold, and a BigInt cannot be mixed with
  // ordinary numbers in arithmetic.
  Object.assign(faulty.state.user, { level: 2n ** 70n })

  const client = await TestClient.login(server.port, '13900000002')
  const { datas } = await client.next(cmsg.CNotifyFriendData)
  expect(datas.map(each => each.user_id)).toEqual(friends.filter(id => id !== faulty.id))
  say(server.game, null, { msg: '大家好' })
  say(server.game, robots()[0]!, { msg: '你好' })
  const lines = (await client.heardOf(cmsg.CNotifyChatMessage)).map(each => each.chat_message!.msg)
  expect(lines).toEqual(expect.arrayContaining(['大家好', '你好']))
  const list = { ranking_list_type: gameconf.RankingListType.RLTLadder, ladder_type: 1 }
  const { error_code, rank_datas } = await client.ask(cmsg.CReqRankList, cmsg.CRespRankList, list)
  // It is not enough that the request succeeds: the list must still have entries despite the
  // faulty player.
  expect([error_code, rank_datas.length > 0]).toEqual([0, true])
})

test('a fault in something put off or in a command is reported and ends nothing', async () => {
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  server.game.later(0, () => {
    throw new Error('a fault')
  })
  // If the cancelled task ran all the same, it would throw and be reported too, and a second
  // report would go against the single one expected.
  const cancel = server.game.later(0, () => expect.unreachable())
  cancel()
  await expect.poll(() => told).toHaveBeenCalledOnce()
  await TestClient.login(server.port)
  // Plain objects inherit something called constructor, so a lookup by that name can find a thing
  // that is no scene. The console has to answer rather than throw.
  expect(server.console('scene constructor')).toBe('The command failed.')
  told.mockRestore()
})

test('what was granted outlives a kill', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'accounts-'))
  const start = (name: string) => startTestServer({ dataFile: join(folder, name, 'accounts.mdb') })
  // This reads the first part of the data sent at login, so it gives the amount at that time and
  // does not follow later grants.
  const gold = (client: TestClient) => client.all(cmsg.CNotifyUserData)[0]!.user!.currency[2]!
  const told = vi.spyOn(console, 'error').mockImplementation(() => {})
  try {
    const killed = await start('data')
    const rich = await TestClient.login(killed.port)
    const before = gold(rich)
    killed.console('grant 100099 500')
    await rich.next(cmsg.CNotifyGetItems)
    // Copying the folder while the server runs stands for the kill: the copy holds just what was
    // on disk by then. The notice was awaited first, so whatever the player has been told must
    // already be in it.
    cpSync(join(folder, 'data'), join(folder, 'after'), { recursive: true })
    const next = await start('after')
    expect(gold(await TestClient.login(next.port))).toBe(before + 500)
    await Promise.all([killed.close(), next.close()])
    expect(told).not.toHaveBeenCalled()
  } finally {
    told.mockRestore()
    rmSync(folder, { recursive: true })
  }
})

test('a new guild and an open order outlive a kill', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'accounts-'))
  const start = (name: string) => startTestServer({ dataFile: join(folder, name, 'accounts.mdb') })
  const gold = (client: TestClient) => client.all(cmsg.CNotifyUserData)[0]!.user!.currency[2]!
  try {
    const first = await start('first')
    const founder = await TestClient.login(first.port)
    const { error_code, info } = await founder.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, {
      name: '不周山',
      emblem_id: 1,
      flag_id: 1,
    })
    expect(error_code).toBe(0)
    const goods = { shop_item_id: 190, count: 1, price: 600, pay_channel: gamedef.PayChannelType.PAY_CT_ALIPAY }
    const { order_no } = await founder.ask(cmsg.CReqPayCreateOrder, cmsg.CRespPayCreateOrder, goods)
    // The copy is made as soon as the order is answered, without closing the first server, so
    // guild and order must have been written by then.
    cpSync(join(folder, 'first'), join(folder, 'second'), { recursive: true })

    const second = await start('second')
    expect(openOrder(second.game, order_no)).toMatchObject({ price: 600 })
    const back = await TestClient.login(second.port)
    expect((await back.next(cmsg.CNotifyGuildData)).info).toMatchObject({ guild_id: info!.guild_id, name: '不周山' })
    second.console('grant 100099 500')
    await back.next(cmsg.CNotifyGetItems)
    cpSync(join(folder, 'second'), join(folder, 'third'), { recursive: true })
    const third = await start('third')
    // The amount of back is still the one from before the grant, hence the 500 on top. This also
    // shows that a server started from such a copy keeps new changes in turn.
    expect(gold(await TestClient.login(third.port))).toBe(gold(back) + 500)
    await Promise.all([first.close(), second.close(), third.close()])
  } finally {
    rmSync(folder, { recursive: true })
  }
})

test('progress outlives a restart, and a broken file does not keep the server from starting', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'accounts-'))
  const dataFile = join(folder, 'data', 'accounts.mdb')
  const start = () => startTestServer({ dataFile })
  try {
    let lasting = await start()
    const client = await TestClient.login(lasting.port)
    const { currency } = client.all(cmsg.CNotifyUserData)[0]!.user!
    lasting.console('grant 100099 500')
    // Here the server is closed properly before the next one opens the same file, unlike in the
    // tests with copies.
    await lasting.close()

    lasting = await start()
    const back = await TestClient.login(lasting.port)
    expect(back.all(cmsg.CNotifyUserData)[0]!.user!.currency[2]).toBe(currency[2]! + 500)
    await lasting.close()

    // The text is no database at all. The next start has to report that exactly once and still let
    // a player in.
    writeFileSync(dataFile, '{"accounts": [')
    const told = vi.spyOn(console, 'error').mockImplementation(() => {})
    lasting = await start()
    expect(told).toHaveBeenCalledOnce()
    told.mockRestore()
    await TestClient.login(lasting.port)
    await lasting.close()
  } finally {
    rmSync(folder, { recursive: true })
  }
})
