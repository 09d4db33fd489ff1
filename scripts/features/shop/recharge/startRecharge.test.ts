/*
 * Checks what startRecharge does on different platforms. Where the platform takes the payment
 * itself, an order has to go to the server at once; otherwise the window with the choice has to
 * open. TestPhone plays the platform, and the sent messages are searched by name.
 */
import { expect, test, vi } from 'vitest'
import { ChannelType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { TestPhone } from '#test/players/hosts'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

const { PayChannelType } = gamedef
/**
 * Half price from 2000 to 2999, so the clock of the first test, in 2026, falls inside.
 */
const goods = {
  Id: 9,
  Price: 600,
  SpecialPrice: 300,
  SpecialPriceStartTime: '2000-01-01',
  SpecialPriceEndTime: '2999-01-01',
}

test.each([
  { channel: ChannelType.vivo, pay: PayChannelType.PAY_CT_VIVO },
  { channel: ChannelType.xiaomi, pay: PayChannelType.PAY_CT_XIAOMI },
  { channel: ChannelType.steam, pay: PayChannelType.PAY_CT_STEAM },
])('the special price is ordered from pay channel $pay', async ({ channel, pay }) => {
  const { server } = await startLobby()
  new TestPhone(channel)
  clock('2026-01-05 12:00')
  GameCore.startRecharge(goods as never)
  const order = server.sent.find(({ name }) => name === 'CReqPayCreateOrder')?.message
  expect(order).toMatchObject({ pay_channel: pay, shop_item_id: 9 })
  // Looks for the amount among all values, so the test does not depend on the name of its field.
  expect(Object.values(order as object)).toContain(300)
})

test('where the player can choose how to pay, he is asked', async () => {
  await startLobby()
  new TestPhone(ChannelType.official)
  // The stub keeps the window from being built; what counts is that it is asked for with the very
  // same row.
  const opened = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  GameCore.startRecharge(goods as never)
  expect(opened).toHaveBeenCalledWith(WinMgr.rechargeChannelWin, WinMgr.None, goods)
})

// The service decides which of the two tokens becomes open_key: 1 takes accessToken, 2 takes
// paytoken.
test.each([
  { login_type: 1, expected: { login_type: 'wx', open_key: 'access' } },
  { login_type: 2, expected: { login_type: 'qq', open_key: 'pay' } },
])('the account service $login_type names its user', async ({ login_type, expected }) => {
  const { server } = await startLobby()
  const phone = new TestPhone(ChannelType.yingyongbao)
  phone.answers.getUserInfo = JSON.stringify({ login_type, open_id: 'me', accessToken: 'access', paytoken: 'pay' })
  GameCore.startRecharge(goods as never)
  const order = server.sent.find(({ name }) => name === 'CReqPayCreateOrder')?.message as { extra_data: string }
  expect(JSON.parse(order.extra_data)).toMatchObject({ open_id: 'me', ...expected })
})
