/*
 * Runs the client against a live server in the same process over genuine sockets: login,
 * heartbeat, then a dropped connection that the client mends itself. One client singleton carries
 * the whole test, so its handlers, address and client state are put back afterwards. Steps are
 * paced by promises from next, which settle on the first message of an id.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { WebSocket } from 'ws'
import { GameCore } from '#core/GameCore'
import { startCore } from '#core/start'
import { UserDataMgr } from '#core/UserDataMgr'
import { clientState, connectClientState } from '#network/clientState'
import { type MessageId, type MessageOf, ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { startServer } from '#server/index'
import { newDevice } from './player'
import { shipTables } from './tables'

const { CMSG_CRESPACCOUNTAUTH, CMSG_CRESPLOGIN, CMSG_CNOTIFYRECONNECTINFO, CMSG_CRESPHEARTBEAT } = ProtoBufId
const client = WebSocketMgr.instance
const view = {}

/**
 * Listeners hang on view, so one removeAll clears them; later messages of the same id call resolve
 * again without effect.
 */
const next = <Id extends MessageId>(id: Id) =>
  new Promise<MessageOf<Id>>(resolve => client.on<MessageId>(id, told => resolve(told as MessageOf<Id>), view))

test('the client logs in to the server, loses the connection and comes back by itself', async () => {
  shipTables()
  await newDevice()
  // newDevice installs and uses GameSocket, so the real WebSocket has to be put in after it.
  vi.stubGlobal('WebSocket', WebSocket)
  vi.stubGlobal('location', { search: '' })
  const server = await startServer({ port: 0, host: '127.0.0.1', quiet: true })
  const { Host, Port } = client
  const before = { ...clientState }
  await startCore()
  onTestFinished(async () => {
    for (const hearer of [GameCore.gameDataListner, view]) client.removeAll(hearer)
    connectClientState(before)
    client.Close()
    Object.assign(client, { Host, Port })
    await server.close()
  })

  Object.assign(client, { Host: '127.0.0.1', Port: server.port })
  const login_type = gamedef.AccountLoginType.ALT_PHONE_SMS
  client.Connect(false, () => client.ReqAccountAuth({ account: '13912345678', login_type, token: '123456' }))
  const { user_id } = await next(CMSG_CRESPACCOUNTAUTH)
  // Listens from before the login is sent, so the notice cannot slip by while the login's answer
  // is awaited.
  const synced = next(CMSG_CNOTIFYRECONNECTINFO)
  client.ReqLogin(user_id)
  await next(CMSG_CRESPLOGIN)
  client.ReqServerTime()
  await synced
  expect([GameCore.isLogin, GameCore.myUserData.userId]).toEqual([true, user_id])
  expect(UserDataMgr.itemData.getItemCount(10_011)).toBeGreaterThan(0)

  const beat = next(CMSG_CRESPHEARTBEAT)
  client.ReqHeartBeat()
  expect((await beat).server_time).toBeGreaterThan(0)

  // A new promise, since synced is already settled; it must listen before the drop.
  const back = next(CMSG_CNOTIFYRECONNECTINFO)
  server.console('drop')
  await back
  expect([client.IsConnected, client.IsReconnect, GameCore.myUserData.userId]).toEqual([true, false, user_id])
})
