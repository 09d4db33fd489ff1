/*
 * Plays the phone or desktop host around a running game and checks both directions: what the game
 * calls on the host, and what the host's answers make the game send or show. The tests start a
 * login or lobby scene, then create a TestPhone or TestDesktop for one channel, whose called list
 * records the calls. Host answers enter through NativePhoneApi or through says. Scene time moves
 * only by world.advance, so effects are checked after such a step, and promises need settled
 * first.
 */
import { expect, test } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ChannelType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { startLobby, startLogin } from '#test/battles/scenes'
import { TestDesktop, TestPhone } from '#test/players/hosts'
import { WinMgr } from '#ui/windows/WinMgr'
import { NativePhoneApi } from './NativePhoneApi'

/**
 * These enums are values taken from the schema, so the expectations follow its numbers.
 */
const { AccountLoginType, PayChannelType } = gamedef

/** What the app answers comes a little later. */
const settled = () => new Promise(resolve => setImmediate(resolve))

// The answers are functions so that they run after the game has asked for the login, not while the
// table is built.
test.each([
  { channel: ChannelType.xiaomi, answer: () => NativePhoneApi.MiLoginSuccess('u1', 'secret') },
  { channel: ChannelType.m4399, answer: () => NativePhoneApi.m4399LoginSuccess('u1', 'secret') },
  { channel: ChannelType.huawei, answer: () => NativePhoneApi.huaweiLoginSuccess('u1', 'secret') },
])("a channel's own login (channel $channel) logs in at the game", async ({ channel, answer }) => {
  const { world, server } = await startLogin({ touch: true, width: 2000 })
  const phone = new TestPhone(channel)
  world.tap('homeWin/entry')
  // Lets waiting promise callbacks run before the clock moves on; advancing alone would not wait
  // for them.
  await settled()
  world.advance(0.2)
  expect(phone.called).toContainEqual(['Login'])
  answer()
  world.advance(0.1)
  // Login type is read from the game at this point, so one expectation serves the three channels.
  expect(server.sent.map(({ message }) => message)).toContainEqual(
    expect.objectContaining({ account: 'u1', token: 'secret', login_type: GameCore.getAccountLoginType() }),
  )
})

test('a login that the channel refused gives the screen back', async () => {
  const { world } = await startLogin({ touch: true, width: 2000 })
  new TestPhone(ChannelType.xiaomi)
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.2)
  // Without this check the last line would also pass if the loading view had never appeared.
  expect(world.find('loadingView')).not.toBeNull()
  NativePhoneApi.onLoginFaild()
  world.advance(0.1)
  expect(world.find('loadingView')).toBeNull()
})

test("a desktop platform's ticket logs in; without one the player hears of it", async () => {
  const { world, server } = await startLogin()
  const host = new TestDesktop(ChannelType.steam)
  world.tap('homeWin/entry')
  await settled()
  world.advance(0.2)
  expect(host.called).toContain('getToken')
  // The first value after the event name becomes the account, the second the token, as the
  // expectation below shows.
  host.says('token', '7656', 'ticket')
  world.advance(0.2)
  expect(server.sent.map(({ message }) => message)).toContainEqual(
    expect.objectContaining({ account: '7656', token: 'ticket', login_type: AccountLoginType.ALT_STEAM }),
  )
})

test('the platform stops a minor: the connection ends and he hears why', async () => {
  const { world } = await startLogin()
  const host = new TestDesktop(ChannelType.wegame)
  host.says('antiAddiction')
  world.advance(0.5)
  expect(WebSocketMgr.instance.Closed).toBe(true)
  expect(WinMgr.lastPopupName).toBe(WinMgr.authenWin)
})

test('a platform that goes offline asks once to leave, however often it says so', async () => {
  const { world } = await startLogin()
  const host = new TestDesktop(ChannelType.wegame)
  host.says('exit')
  host.says('exit')
  world.advance(0.5)
  // Counts the shown texts instead of looking for one, since a second question would otherwise go
  // unnoticed.
  expect(world.texts().filter(text => text === words_ch.platform_exit_desc)).toHaveLength(1)
})

test('each proof of a payment goes to the server, and waits for a connection', async () => {
  const { server } = await startLobby()
  new TestPhone(ChannelType.huawei)
  // The bar separates proofs: "a|b|" gives a and b, and the empty piece after the last bar is not
  // sent, hence 2.
  NativePhoneApi.onPayOrderResultVerify(PayChannelType.PAY_CT_XIAOMI, 'a|b|')
  const proofs = () => server.sent.filter(({ name }) => name === 'CReqPayOrderResultVerify').length
  expect(proofs()).toBe(2)
  WebSocketMgr.instance.Close()
  NativePhoneApi.onPayOrderResultVerify(PayChannelType.PAY_CT_XIAOMI, 'c')
  // The count stays at 2 because the connection was closed before the third proof came.
  expect(proofs()).toBe(2)
})

test('a purchase on HarmonyOS is proved to the server, unless it cannot be read', async () => {
  const { server } = await startLobby()
  GameCore.excuteMakeUp('{"purchaseToken":"token","payOrderId":"order"}')
  // Bare text is not JSON, so excuteMakeUp drops it; the exact list below would show a second
  // proof.
  GameCore.excuteMakeUp('token')
  const proofs = server.sent.filter(({ name }) => name === 'CReqPayOrderResultVerify').map(({ message }) => message)
  const proof = { pay_channel: PayChannelType.PAY_CT_HARMONY, purchase_token: 'token', purchase_order_id: 'order' }
  expect(proofs).toEqual([expect.objectContaining(proof)])
})

// Xiaomi gets the order number and Vivo the result, both with price and product name; the two
// payment apps get the result alone.
test.each([
  { pay_channel: PayChannelType.PAY_CT_XIAOMI, called: ['recharge', 600, 'no1', 'gems'] },
  { pay_channel: PayChannelType.PAY_CT_VIVO, called: ['recharge', 600, 'signed', 'gems'] },
  { pay_channel: PayChannelType.PAY_CT_ALIPAY, called: ['aliPay', 'signed'] },
  { pay_channel: PayChannelType.PAY_CT_WECHATPAY, called: ['wechatPay', 'signed'] },
])('an order of pay channel $pay_channel goes to the app that takes the money', async ({ pay_channel, called }) => {
  await startLobby()
  // The host stays the same for the four rows, so it is the order's pay_channel that decides the
  // call.
  const phone = new TestPhone(ChannelType.xiaomi)
  const order = { price: 600, order_no: 'no1', result: 'signed', product_name: 'gems' }
  GameCore.handleRecharge(new cmsg.CRespPayCreateOrder({ ...order, pay_channel }))
  // The same order with an error must add no call, which the comparison with a list of one entry
  // proves.
  GameCore.handleRecharge(new cmsg.CRespPayCreateOrder({ ...order, pay_channel, error_code: 1 }))
  expect(phone.called).toEqual([called])
})

test('the back key asks once; leaving and logging out reach the app and the device', async () => {
  const { world } = await startLobby(undefined, { touch: true })
  const phone = new TestPhone(ChannelType.m4399)
  world.advance(1)
  // Clears windows that are open by now, so that the check after the back key is about its
  // question.
  WinMgr.clear()
  NativePhoneApi.onExit()
  NativePhoneApi.onExit()
  world.advance(0.5)
  expect(WinMgr.hasOnePop).toBe(true)
  world.tap('confirmWin/ok')
  world.advance(0.5)
  expect(phone.called).toContainEqual(['exit'])
  // A token has to be stored first, or its absence after loginOut would prove nothing.
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, 'secret')
  NativePhoneApi.loginOut()
  expect(LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)).toBe('')
})
