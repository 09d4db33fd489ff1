/*
 * Opens the trumpet window on a test world, taps through it and compares the requests that reach
 * the socket. One test follows a paid call, a refusal and the offer to buy; the other checks the
 * limit of a VIP's free calls.
 */
import { expect, test, vi } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gamedef, type Init } from '#schema/messages'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { TrumpetWin } from './TrumpetWin'
import trumpetWin from './trumpetWin.layout'

const [small, large] = [10011, 10012]

async function open(player: Init<cmsg.CNotifyUserData>, freeCalls = 0) {
  const world = await startWidgets(player)
  UserDataMgr.instance.setUserCountData(gamedef.UserCounterType.UCT_TODAY_FREE_SPEAKER_USED_TIMES, freeCalls)
  const window = scenes.root.addChild(trumpetWin()).need(TrumpetWin)
  window.show()
  world.steps(1)
  const { sent } = GameSocket.last
  // Emptied in place, because this is the socket's own array: what the start has sent is dropped,
  // and later requests still show up in it.
  sent.length = 0
  return { world, window, sent }
}

test('a call costs its trumpet once; who has none can buy it and keeps the text', async () => {
  // The spy stands in for the real showWin, so no purchase window opens and its arguments can be
  // compared.
  const bought = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const { world, window, sent } = await open({ items: [{ item_id: large, count: 1 }] })
  world.type('message', '三缺一')
  world.tap('send')
  // The button is off until the answer arrives, so the second tap cannot send.
  expect(() => world.tap('send')).toThrow('off')
  expect(sent).toMatchObject([{ message: { msg_type: 2, channel: 1, msg: '三缺一', is_free: false } }])
  // An error code leaves the window open, which the following taps rely on.
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE, { error_code: 10821 })
  world.tap('小喇叭')
  world.advance(0.5)
  world.tap('send')
  expect(bought.mock.lastCall).toEqual([WinMgr.QUICKBUY, WinMgr.None, 1, small, 1])
  // Still one request: the small trumpet is not owned, so the last tap led to the purchase.
  expect([sent.length, window.editMessage.text]).toEqual([1, '三缺一'])
})

// The two rows enclose the limit at VIP level 6: after six used calls the next is free, after
// seven it costs one of the three trumpets.
test.each([
  { used: 6, shown: 'VIP免', is_free: true },
  { used: 7, shown: '3', is_free: false },
])('a VIP who made $used free calls today', async ({ used, shown, is_free }) => {
  const vip = { items: [{ item_id: small, count: 3 }], vip_info: { active_time: 1, level: 6 } }
  const { world, window, sent } = await open(vip, used)
  expect(window.trumpetNums[1]!.text).toBe(shown)
  world.type('message', '有人吗')
  world.tap('小喇叭')
  world.tap('send')
  expect(sent).toMatchObject([{ message: { msg_type: 3, is_free } }])
})
