/*
 * Runs the real client against a live server through broken lines and a second login. Each test
 * logs in with its own phone number, disturbs the connection, waits for the message or state that
 * ends the disturbance, and then compares what the client holds with what is expected. All of them
 * share the one WebSocketMgr instance. A reply is awaited through next, which has to be called
 * before whatever brings the reply about.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf } from '#schema/messages'
import { activityOf } from '#server/features/workshop/activity'
import { TestClient } from '#server/testClient'
import { enter, next, startLive } from '#test/players/liveServer'

const client = WebSocketMgr.instance
const horn = { Id: 10_011, shop: 1, price: 20 }

test('the client logs in to the server, loses the connection and comes back by itself', async () => {
  const server = await startLive()
  const user_id = await enter('13912345678')
  expect([GameCore.isLogin, GameCore.myUserData.userId]).toEqual([true, user_id])
  expect(UserDataMgr.itemData.getItemCount(10_011)).toBeGreaterThan(0)

  const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
  client.ReqHeartBeat()
  expect((await beat).server_time).toBeGreaterThan(0)

  // Listening starts before the drop, so the notice cannot slip by. The client is not told to
  // reconnect: that the notice comes shows that it did so by itself.
  const back = next(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
  server.console('drop')
  await back
  expect([client.IsConnected, client.IsReconnect, GameCore.myUserData.userId]).toEqual([true, false, user_id])
})

test('a second device takes over, and the first one does not fight it, though a battle holds its news back', async () => {
  const server = await startLive()
  const phone = '13912345679'
  await enter(phone)
  const told = vi.spyOn(GameCore, 'showErrorMsg')
  // Set by hand, as if a battle were holding messages back. The news of the second login must get
  // through all the same.
  client.isCaching = true
  const { socket } = await TestClient.login(server.port, phone)
  await expect.poll(() => GameCore.isLogin).toBe(false)
  expect(told).toHaveBeenCalledWith(4050)
  // Longer than a lost line would wait.
  await new Promise(resolve => setTimeout(resolve, 1500))
  // The first device has neither reconnected nor begun to, and the line of the second is still
  // open: had the first logged in again, the two would throw each other out in turn.
  expect([client.IsReconnect, client.IsConnected, socket.readyState]).toEqual([false, false, socket.OPEN])
})

test('what was asked for as the connection broke is done and paid once, and the client knows it', async () => {
  const server = await startLive()
  const { state } = server.game.player(await enter('13712345678'))!
  const worth = () => GameCore.myUserData.getCurrencyByType(gameconf.CurrencyType.CURTDiamond)
  const horns = () => UserDataMgr.itemData.getItemCount(horn.Id)
  // Taken before the purchase, so that the check below counts only what this one request changed.
  const before = [worth(), horns()] as const
  const [hero] = activityOf(server.game).DesignHeroList
  // Both requests and the closing follow each other without an await, so the client cannot have
  // handled an answer to either when the line breaks.
  client.ReqBuy(horn.shop, 1, horn.price, gameconf.ShopBuyPriceType.SBPTCurrency, gameconf.CurrencyType.CURTDiamond)
  client.ReqWorkShopDesignHero(hero!)
  const back = next(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
  client.Close(true)
  await back
  // Exactly one price and one horn: a purchase done twice would cost 40 and bring two, a lost one
  // would change nothing.
  expect([worth(), horns()]).toEqual([before[0] - horn.price, before[1] + 1])
  // The client's workshop data is asked for anew, and then both sides are checked: the client for
  // the hero in design, the server's own state for the score.
  const told = next(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA)
  client.ReqWorkShopUserData(cmsg.CReqWorkshopUserData.DataType.HERO_DESIGN)
  await told
  expect([WorkShopDataMgr.instance.heroIsDesigning(hero!), state.workshop.design_score]).toEqual([true, 900])
})
