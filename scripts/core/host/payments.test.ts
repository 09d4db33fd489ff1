/*
 * Checks which address the official PC client opens for Alipay and WeChat orders. openWeb is
 * replaced by a spy, so no page opens and its arguments can be compared.
 */
import { expect, test, vi } from 'vitest'
import { ChannelType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { cmsg, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { TestDesktop } from '#test/players/hosts'

const { PayChannelType } = gamedef

// The price 650 has to appear as cur=6.5, and the code keeps its own "?" and "&" as they are. A
// null in opens means that openWeb must not be called.
test.each([
  {
    pay: 'PAY_CT_WECHATPAY',
    result: '{"code_url":"weixin://x?a=1&b"}',
    opens: /code=weixin:\/\/x\?a=1&b\?tradeId=no1\?cur=6\.5$/,
  },
  { pay: 'PAY_CT_WECHATPAY', result: 'broken', opens: null },
  { pay: 'PAY_CT_ALIPAY', result: 'https://pay.example/1', opens: /^https:\/\/pay\.example\/1$/ },
  { pay: 'PAY_CT_ALIPAY', result: 'javascript:alert(1)', opens: null },
] as const)('on a desktop $pay with $result opens $opens', async ({ pay, result, opens }) => {
  await startLobby()
  new TestDesktop(ChannelType.official)
  const opened = vi.spyOn(GameCore.currentScene!, 'openWeb').mockReturnValue()
  const order = { order_no: 'no1', price: 650, pay_channel: PayChannelType[pay], result }
  GameCore.handleRecharge(new cmsg.CRespPayCreateOrder(order))
  expect(opened.mock.calls).toEqual(opens ? [[expect.stringMatching(opens), 'no1']] : [])
})
