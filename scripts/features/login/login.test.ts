/*
 * Plays the login through in a simulated world with a scripted socket: the tests tap nodes by
 * their path, answer in the server's place and look at what was sent, shown or stored. Two kinds
 * of waiting are needed and their order matters: settled lets pending promises finish, then
 * world.advance moves the game's own time so that windows open and timers tick. GameCore is shared
 * between tests, so those that leave a value behind in it put it back at their end.
 */
import { expect, test, vi } from 'vitest'
import { fontFiles } from '#assets/fontFiles'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { OfficialLoginMark } from '#common/GameEnum'
import { isIdentityNumber } from '#common/texts/identityNumber'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { EditBox, input, type Node, RichText, scenes, WebView } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { startLogin } from '#test/battles/scenes'
import type { World } from '#test/harness'
import { lettersOf } from '#test/letters'
import { GameSocket } from '#test/players/gameSocket'
import { pressClose } from '#ui/windows/pressClose'
import { WinMgr } from '#ui/windows/WinMgr'
import type { AuthLoginWin } from './AuthLoginWin'
import { askStatus, askStatusEarly } from './askStatus'
import type { LogoWin } from './LogoWin'
import { PhoneLoginWin } from './PhoneLoginWin'

const { ALT_PHONE_SMS, ALT_STEAM } = gamedef.AccountLoginType

/** Answers of the host come a little later. */
const settled = () => new Promise(resolve => setImmediate(resolve))
/**
 * Counts on one socket only. After a reconnection the new socket has to be passed in, since its
 * list starts empty.
 */
const asked = (server: GameSocket, name: string) => server.sent.filter(one => one.name === name).length

/**
 * The tap leads to promises first and to a window afterwards, hence the wait before the half
 * second.
 */
async function openPhoneLogin(world: World): Promise<Node> {
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.5)
  return world.need('loginPhoneWin')
}

// An early answer that came is used, which makes one load. A lost one is asked for again, which
// makes two. Without an early question the login asks once itself.
test.each([
  { what: 'came', answers: [{ AndroidVersion: '1' }], early: true },
  { what: 'was lost', answers: [null, { AndroidVersion: '1' }], early: true },
  { what: 'belongs to an earlier login', answers: [{ AndroidVersion: '1' }], early: false },
])('the login knows the server when what the launch asked for $what', async ({ answers, early }) => {
  const load = vi.spyOn(GameCore.res, 'loadRemote')
  // A first login uses up the early answer, so the one under test has to ask anew. Clearing the
  // calls keeps that first load out of the count.
  if (!early) {
    load.mockResolvedValueOnce({})
    askStatusEarly()
    await askStatus()
    load.mockClear()
  }
  for (const answer of answers) load.mockResolvedValueOnce(answer)
  if (early) askStatusEarly()
  expect([await askStatus(), load.mock.calls.length]).toEqual([{ AndroidVersion: '1' }, answers.length])
})

test('the agreement lies over the login until a touch beside it', async () => {
  const { world } = await startLogin()
  const login = await openPhoneLogin(world)
  const text = login.find('links')!.need(RichText)
  // Calls the handler of the link directly, so the test does not depend on where the words lie.
  text.onLink?.('clickAgreement', '', null as never)
  world.steps(2)
  const page = world.need('webView/page')
  expect(page.need(WebView).address).toContain('service')
  const close = login.find('close')!.toWorld(0, 0)
  // At the place of the login's own close button a touch now meets the agreement's layer, so the
  // login cannot be closed through it.
  expect(input.at(close.x, close.y)).toBe(page.parent)
  // A point far to the left, beside the page: the touch closes the page and leaves the login open.
  input.down(-790, 440)
  input.up(-790, 440)
  expect([page.shown, WinMgr.getWin(WinMgr.LoginPhoneWin) !== null]).toEqual([false, true])
})

test('the way back closes the page that somebody reads before it closes anything else', async () => {
  const { world } = await startLogin()
  world.tap('homeWin/age/button')
  world.steps(1)
  // One press closes the age clause and reports that it had something to close.
  expect([pressClose(), world.find('ageClause')]).toEqual([true, null])
  const login = await openPhoneLogin(world)
  login
    .find('links')!
    .need(RichText)
    .onLink?.('clickAgreement', '', null as never)
  world.steps(2)
  // The login lies below the page and has to be still shown after the press.
  expect([pressClose(), world.find('webView'), login.shown]).toEqual([true, null, true])
})

test('whoever has not agreed reads so beside his number, until he agrees', async () => {
  const { world } = await startLogin()
  await openPhoneLogin(world)
  world.tap('loginPhoneWin/send')
  world.advance(0.5)
  expect(world.texts('actionInfo')).toEqual([words_ch.PhoneLoginWin1])
  // A larger y is higher up, so the message has to stand above the window's head and not over the
  // number.
  const [line, head] = ['actionInfo/plate', 'loginPhoneWin/head'].map(path => world.need(path).toWorld(0, 0).y)
  expect(line).toBeGreaterThan(head!)
  world.tap('loginPhoneWin/consent')
  world.steps(1)
  // The tick itself takes the message away, through clearActionInfo in onClickAgree.
  expect(world.texts('actionInfo')).toEqual([])
})

test('the words beside the box tick it, the links among them do not', async () => {
  const { world } = await startLogin()
  const login = await openPhoneLogin(world)
  const words = login.find('links')!
  // share is the part of the row's width at which the touch falls. At 0.1 are plain words, which
  // tick the box; at 0.5 is a link, which opens the page and leaves the tick as it was.
  const tap = (share: number) => {
    const { x, y } = words.toWorld(words.width * share, 0)
    input.down(x, y)
    input.up(x, y)
    return [login.need(PhoneLoginWin).isCheckToggle.selected, world.find('webView') !== null]
  }
  expect([tap(0.1), tap(0.5)]).toEqual([
    [true, false],
    [true, true],
  ])
})

test('the Enter key of a field logs in, once', async () => {
  const { world, server } = await startLogin()
  const login = await openPhoneLogin(world)
  world.tap('loginPhoneWin/consent')
  const written = { phone: '13912345678', code: '123456' }
  for (const [name, text] of Object.entries(written)) world.type(login.find(name)!, text)
  // Enter is pressed in both fields, yet only one request may go out.
  for (const name of Object.keys(written)) login.find(name)!.need(EditBox).entered()
  expect(asked(server, 'CReqAccountAuth')).toBe(1)
})

test('a code can be asked for again after the connection failed', async () => {
  const { world, server } = await startLogin()
  const login = await openPhoneLogin(world)
  const window = login.need(PhoneLoginWin)
  // Consent is set directly, without a click, since only the code request matters here.
  Object.assign(window.isCheckToggle, { selected: true })
  window.editPhone.text = '13912345678'
  server.drop()
  // Each refused connection has to clear isWaiting through onLineLost; otherwise the next click
  // would be swallowed.
  for (let i = 0; i < 2; i++) {
    window.onClickPhoneCode()
    GameSocket.last.refuse()
  }
  window.onClickPhoneCode()
  // One request, not three: those of the two failed tries must not follow once a line is accepted.
  expect(asked(GameSocket.last.accept(), 'CReqSendSmsCode')).toBe(1)
})

// keeps tells whether the stored token survives the error, opens which window has to come up last.
// The login type matters as well: 3025 is told to a Steam login and leads to the binding window.
test.each([
  { code: 3005, by: ALT_PHONE_SMS, keeps: true, opens: WinMgr.LoginPhoneWin },
  { code: 3009, by: ALT_PHONE_SMS, keeps: false, opens: WinMgr.LoginPhoneWin },
  { code: 3025, by: ALT_STEAM, keeps: false, opens: WinMgr.steamBindWin },
  { code: 4015, by: ALT_PHONE_SMS, keeps: true, opens: WinMgr.authenWin },
] as const)('error $code of the account: token kept $keeps', async ({ code, by, keeps, opens }) => {
  const { world, server } = await startLogin()
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  GameCore.loginType = by
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { error_code: code })
  world.advance(0.5)
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe(keeps ? 'secret' : '')
  expect(WinMgr.lastPopupName).toBe(opens)
})

// After 4052 the tap shows the real-name window without asking the server; after 4015 it sends a
// new login and no such window opens.
test.each([
  { code: 4052, asks: 0 },
  { code: 4015, asks: 1 },
])('after error $code the next tap asks the server $asks times', async ({ code, asks }) => {
  const { world, server } = await startLogin()
  // The two errors arrive by different messages: 4052 answers the login, 4015 the check of the
  // account.
  const message = code === 4052 ? ProtoBufId.CMSG_CRESPLOGIN : ProtoBufId.CMSG_CRESPACCOUNTAUTH
  server.tell(message, { error_code: code })
  world.advance(0.5)
  // Whatever the error opened is closed, so that the tap reaches the home window.
  for (const window of [WinMgr.authenWin, WinMgr.LoginPhoneWin] as const) WinMgr.closeTargetWin(window)
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Account, '13912345678')
  WebSocketMgr.instance.Connect()
  // Connect made a new socket, and the count below has to look at that one.
  const again = (server.constructor as typeof GameSocket).last.accept()
  world.advance(0.5)
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.5)
  expect(asked(again, 'CReqAccountAuth')).toBe(asks)
  expect(WinMgr.getWin(WinMgr.authenWin) !== null).toBe(asks === 0)
  // The code would otherwise still be set when the next test begins.
  GameCore.LoginOutCode = 0
})

// The refused numbers each break one rule: 129 is no valid beginning, and ten digits are one too
// few.
test.each([
  ['12912345678', false],
  ['1391234567', false],
  ['13912345678', true],
  ['+8613912345678', true],
])('a code for %s: %s', async (phone, sends) => {
  const { world, server } = await startLogin()
  const window = await openPhoneLogin(world)
  world.tap('loginPhoneWin/consent')
  world.type(window.find('phone')!, phone)
  world.tap('loginPhoneWin/send')
  world.advance(0.2)
  expect(asked(server, 'CReqSendSmsCode')).toBe(sends ? 1 : 0)
})

test('the wait for the next code goes on in a window that is opened again, but not when the clock is set back', async () => {
  const { world, server } = await startLogin()
  await openPhoneLogin(world)
  // The answer alone starts the countdown; no request has to come before it.
  server.tell(ProtoBufId.CMSG_CRESPSENDSMSCODE, { phone_number: '13912345678' })
  expect(world.texts('loginPhoneWin')).toContain('60s')
  world.advance(20)
  WinMgr.closeTargetWin(WinMgr.LoginPhoneWin)
  world.advance(0.5)
  await openPhoneLogin(world)
  // About 21 seconds have passed, 20 and twice a half. As the clock is cut to whole seconds, 39 or
  // 40 are left.
  expect(world.texts('loginPhoneWin').some(text => /^(39|40)s$/.test(text))).toBe(true)
  expect(() => world.tap('loginPhoneWin/send')).toThrow('off')
  // Moving the end an hour on looks the same as a clock set back: some 3600 seconds are left, more
  // than the 60 allowed, so the next tick frees the button.
  GameCore.nextTime += 3600
  world.advance(1.1)
  expect(() => world.tap('loginPhoneWin/send')).not.toThrow()
  GameCore.nextTime = 0
})

test.each([true, false])('the login fills a code in where the server takes any: %s', async TakesAnyCode => {
  const { world } = await startLogin({}, { TakesAnyCode })
  const login = await openPhoneLogin(world)
  // The code and the note belong together: both are there or neither is.
  expect([!!login.need(PhoneLoginWin).editSmsCode.text, !!world.find('loginPhoneWin/testNote')]).toEqual([
    TakesAnyCode,
    TakesAnyCode,
  ])
})

test.each(['entry', 'switch'])('who logs in by %s after the status was lost hears of the codes, too', async way => {
  // With null the login starts as if the question about the status had been lost; the mock below
  // answers the next one.
  const { world } = await startLogin({}, null)
  vi.spyOn(GameCore.res, 'loadRemote').mockResolvedValue({ TakesAnyCode: true })
  world.tap(`homeWin/${way}`)
  await settled()
  world.advance(0.5)
  // Opening the window can set off promises of its own, so they get another turn.
  await settled()
  expect(world.find('loginPhoneWin/testNote')).toBeTruthy()
  expect(world.need('loginPhoneWin').need(PhoneLoginWin).editSmsCode.text).toBe('123456')
})

test('a code of five digits is none; a connection that ends gives the button back', async () => {
  const { world, server } = await startLogin()
  const window = await openPhoneLogin(world)
  const code = window.find('code')!
  world.type(code, '12345')
  // Five characters leave the button off; the sixth, typed below, brings it on.
  expect(() => world.tap('loginPhoneWin/login')).toThrow('off')
  world.type(code, '123456')
  world.type(window.find('phone')!, '13912345678')
  world.tap('loginPhoneWin/consent')
  world.tap('loginPhoneWin/login')
  expect(() => world.tap('loginPhoneWin/login')).toThrow('off')
  // No answer will come to the request any more, so onLineLost has to give the button back. The
  // code stays in its box, which is why the button may come on.
  server.drop()
  world.advance(0.2)
  expect(() => world.tap('loginPhoneWin/login')).not.toThrow()
  expect(code.getDeep(EditBox)?.text).toBe('123456')
})

test('an account without a password is told what is missing; a login goes out once, and again after it was refused', async () => {
  const { world, server } = await startLogin({ touch: true, width: 2000 })
  // The window reads the marks in show, so the bit is set before it opens and can be taken back
  // right after.
  Object.assign(GameCore, { offcialLoginMark: 1 << OfficialLoginMark.acc })
  await openPhoneLogin(world)
  GameCore.offcialLoginMark = 0
  world.tap('others/password/button')
  const view = 'loginPhoneWin/byPassword'
  // Both boxes are empty: the tap has to bring up the prompt and send nothing.
  world.tap(`${view}/login`)
  expect(world.find(`${view}/prompt`)).not.toBeNull()
  world.type(`${view}/account`, 'Freyja2000')
  world.type(`${view}/password`, 'secret1')
  world.advance(1)
  world.tap(`${view}/login`)
  expect(() => world.tap(`${view}/login`)).toThrow('off')
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { error_code: 3014 })
  world.advance(0.2)
  // The count covers the first tap too, so it also proves that empty boxes sent nothing.
  expect(asked(server, 'CReqAccountAuth')).toBe(1)
  expect(() => world.tap(`${view}/login`)).not.toThrow()
})

test('whose number cannot be bound tries another one, without a new login', async () => {
  const { world, server } = await startLogin()
  // need_bind_phone brings the window up for binding, and the token is what both tries have to
  // carry.
  const told = { user_id: 7, input_account: '13912345678', token: 'secret', need_bind_phone: true }
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, told)
  world.tap('loginPhoneWin/consent')
  const bind = (line: GameSocket, phone: string) => {
    world.type(world.need('loginPhoneWin/phone'), phone)
    world.type(world.need('loginPhoneWin/code'), '123456')
    world.tap('loginPhoneWin/byPhone/login')
    world.advance(0.5)
    world.tap('bindInfoWin/confirm')
    // Confirming may have opened a new connection; then the request is found on the newest socket,
    // which has to be accepted first.
    const next = GameSocket.last === line ? line : GameSocket.last.accept()
    world.advance(0.5)
    return next.sent.at(-1)!.message
  }
  expect(bind(server, '13912345671')).toMatchObject({ bind_phone: '13912345671', token: 'secret' })
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { error_code: 3020, input_account: told.input_account })
  world.advance(0.5)
  // The first number was refused, yet the second request carries the same token: the window kept
  // it in ownToken.
  expect(bind(server, '13912345672')).toMatchObject({ bind_phone: '13912345672', token: 'secret' })
})

test('whoever waits for the lobby reads so, and logs in once', async () => {
  const { world, server } = await startLogin()
  // The real loadScene has to run here, because it is what puts up the loading view.
  vi.mocked(GameCore.loadScene).mockRestore()
  // With preload doing nothing the lobby never arrives, so the player stays on his way.
  vi.spyOn(scenes, 'preload').mockReturnValue()
  GameCore.isLogin = true
  GameCore.gotoLobby()
  world.advance(1.2)
  expect(world.texts('loadingView').join()).toContain(words_ch.loading)
  // The view is hidden by hand; the tap on the entry has to bring it back without a second login.
  GameCore.hideLoading()
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.5)
  expect([asked(server, 'CReqAccountAuth'), world.find('loadingView') !== null]).toEqual([0, true])
  GameCore.isLoadingScene = false
})

test('on phones the number of whoever logs in takes no letters that come later', async () => {
  const { world, server } = await startLogin({ touch: true, width: 800, height: 360 })
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { input_account: '13912345678', user_id: 7, real_name_status: true })
  world.advance(0.5)
  const { first } = fontFiles.find(({ file }) => file === 'sans-700')!
  const written = lettersOf(scenes.root)['sans-700']!
  // Makes sure that the number was drawn at all; without it the check below could pass on other
  // text alone.
  expect(written).toContain('139')
  expect([...written].filter(letter => !first!.includes(letter))).toEqual([])
})

test('on a slow line whoever comes again sees that he is on his way, until he is refused', async () => {
  const { world, server } = await startLogin()
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Account, '13912345678')
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.8)
  expect(world.find('homeWin/entry/waitingSign')).not.toBeNull()
  // The button is off while the answer is awaited, so a second tap cannot send a second login.
  expect(() => world.tap('homeWin/entry')).toThrow('off')
  // The account is accepted but the login itself is still open, so the loading view takes over
  // from the sign on the button.
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { user_id: 7, real_name_status: true })
  world.advance(1.5)
  expect(world.texts('loadingView').join()).toContain(words_ch.logining)
  // The refusal comes one step later, with the login's own answer; it has to take the view away
  // and free the entry.
  server.tell(ProtoBufId.CMSG_CRESPLOGIN, { error_code: 3005 })
  world.advance(0.5)
  expect(world.find('loadingView')).toBeNull()
  expect(() => world.tap('homeWin/entry')).not.toThrow()
})

// The refused ones differ in one point each: a small x, a wrong last character, the 30th of
// February 1949 as birthday, and a length of four.
test.each([
  ['11010519491231002X', true],
  ['11010519491231002x', false],
  ['110105194912310021', false],
  ['110105194902300022', false],
  ['1234', false],
])('identity number %s: %s', (number, valid) => {
  expect(isIdentityNumber(number)).toBe(valid)
})

test('the real-name form alone sends what may be a number, and goes once the server knows it', async () => {
  const { world, server } = await startLogin()
  WinMgr.showWin(WinMgr.LogoWin)
  world.advance(0.5)
  const form = WinMgr.getWin<LogoWin>(WinMgr.LogoWin)!
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  // Returns the last console line of this try. The click logs a line of its own first, so the
  // reason for the refusal is the one at the end.
  const told = (number: string) => {
    log.mockClear()
    form.editIDcode.text = number
    form.onClickEntryGame()
    return log.mock.calls.at(-1)?.[0]
  }
  expect(['1101051949123100X2', '110105194902300022', '110105194912310021'].map(told)).toEqual([
    '前17位不是数字',
    '身份证生日错误',
    '最后一位不通过',
  ])
  // The three numbers have 18 characters, so their reasons went to the console and not to the
  // player.
  expect(world.texts('actionInfo')).not.toContain(words_ch.LogoWin4)
  told('1234')
  world.advance(0.1)
  expect(world.texts('actionInfo')).toContain(words_ch.LogoWin4)
  // None of the refused numbers may have reached the server; the valid one below is the first that
  // does.
  expect(asked(server, 'CReqSetRealName')).toBe(0)
  told('11010519491231002X')
  expect(asked(server, 'CReqSetRealName')).toBe(1)
  server.tell(ProtoBufId.CMSG_CRESPSETREALNAME, {})
  world.advance(0.5)
  expect(WinMgr.getWin(WinMgr.LogoWin)).toBeNull()
})

test('while the line is being opened, what was tapped shows that it was heard', async () => {
  const { world, server } = await startLogin()
  const isHeard = () => world.find('homeWin/entry/waitingSign') !== null
  server.drop()
  // Both ends of the attempt have to take the sign away, not just the good one. Accepting comes
  // last, so the login window can be checked after the loop.
  for (const end of ['refuse', 'accept'] as const) {
    world.tap('homeWin/entry')
    await settled()
    world.advance(0.8)
    expect(isHeard()).toBe(true)
    GameSocket.last[end]()
    world.advance(0.5)
    expect(isHeard()).toBe(false)
  }
  expect(WinMgr.lastPopupName).toBe(WinMgr.LoginPhoneWin)
})

test('whoever changes his mind while the line is still being opened does not begin from the start', async () => {
  const { world, server } = await startLogin()
  server.drop()
  // Counted after the drop, so that only connections opened by the two taps are seen.
  const before = GameSocket.all.length
  for (const way of ['homeWin/entry', 'homeWin/switch']) {
    world.tap(way)
    await settled()
    world.advance(2)
  }
  // The second tap joins the attempt that is under way and does not open another socket.
  expect(GameSocket.all.length - before).toBe(1)
  GameSocket.last.accept()
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.LoginPhoneWin)
})

test('whoever taps while the game itself opens the line again gets in, too', async () => {
  const { world, server } = await startLogin()
  server.drop()
  // The game's own attempt runs before the tap, and the one socket accepted below has to serve the
  // waiting player as well.
  WebSocketMgr.instance.Connect(true)
  world.tap('homeWin/entry')
  await settled()
  GameSocket.last.accept()
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.LoginPhoneWin)
})

test('a real name that is sent after the connection was lost leads back to the entry', async () => {
  const { world, server } = await startLogin()
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { user_id: 7, real_name_status: false })
  world.advance(0.5)
  const form = WinMgr.getWin<AuthLoginWin>(WinMgr.authenWin)!
  form.editIDcode.text = '11010519491231002X'
  // The line goes while the form is open, so send finds no connection: it tells the player and
  // closes the form.
  server.drop()
  form.onClickEntryGame()
  world.advance(0.5)
  expect(WinMgr.getWin(WinMgr.authenWin)).toBeNull()
  expect(world.texts('actionInfo')).toContain(words_ch.socket_error)
})

test('whose real name shows that he is under age reads why he may not play, and has the form again', async () => {
  const { world, server } = await startLogin()
  server.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { user_id: 7, real_name_status: false })
  world.advance(0.5)
  world.tap('authLoginWin/next')
  const form = WinMgr.getWin<AuthLoginWin>(WinMgr.authenWin)!
  form.editIDcode.text = '11010519491231002X'
  // Two clicks before any answer may make only one request.
  for (const _ of [1, 2]) form.onClickEntryGame()
  // The second answer would be that it is known already.
  expect(server.sent.filter(({ name }) => name === 'CReqSetRealName')).toHaveLength(1)
  // The refusal for age brings up the notice, whose button leads back to a form that can be sent
  // again.
  server.tell(ProtoBufId.CMSG_CRESPSETREALNAME, { error_code: 4015 })
  world.advance(0.5)
  world.tap('authLoginWin/leave')
  expect(() => world.tap('authLoginWin/submit')).not.toThrow()
})

test('before the server opens the entry only says when', async () => {
  // The year lies far ahead, so the server counts as not yet open however late the test runs.
  const { world, server } = await startLogin({}, { SeverStartTime: '2999-01-01 08:00:00' })
  expect(world.texts('confirmWin').join()).toContain('2999-01-01')
  // The message that came at the start is closed, so the one found at the end was brought up by
  // the tap.
  WinMgr.closeWin()
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.5)
  expect(server.sent).toEqual([])
  expect(world.texts('confirmWin').join()).toContain('2999-01-01')
  GameCore.gameStatu = null
})

test('whoever was sent here by the server’s update is asked to update, too', async () => {
  const { world, server } = await startLogin()
  // Nobody answered while it went on.
  GameCore.gameStatu = null
  vi.spyOn(GameCore, 'getVersion').mockResolvedValue('1.0.0.0')
  vi.mocked(GameCore.res.loadRemote).mockResolvedValue({ AndroidVersion: '1.0.0.1' })
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.5)
  expect([server.sent, world.texts('confirmWin')]).toEqual([
    [],
    expect.arrayContaining([words_ch.restartForUpdateConfirm]),
  ])
  GameCore.gameStatu = null
})
