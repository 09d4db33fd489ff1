/*
 * Connects the client's core to a real server in the same process, over a real socket. `startLive`
 * prepares tables, device and server and points the client at its port; `enter` then logs somebody
 * in. Both share the one `WebSocketMgr`, so the changes are undone when the test ends.
 */
import { onTestFinished, vi } from 'vitest'
import { WebSocket } from 'ws'
import { GameCore } from '#core/GameCore'
import { chooseHost, startCore } from '#hotUpdate/start'
import { clientState, connectClientState } from '#network/clientState'
import { type MessageId, type MessageOf, ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { Options, RunningServer } from '#server/index'
import { startTestServer } from '#server/testServer'
import { shipTables } from '#test/tables'
import { newDevice } from './player'

const client = WebSocketMgr.instance
/**
 * Marks the listeners of `next`, so that the cleanup can remove those still waiting.
 */
const view = {}

/**
 * Listens from the moment it is called, for one message. Call it before the request whose answer
 * could otherwise be missed.
 */
export const next = <Id extends MessageId>(id: Id) =>
  new Promise<MessageOf<Id>>(resolve => {
    const hear = (told: unknown) => {
      client.off(id, hear, view)
      resolve(told as MessageOf<Id>)
    }
    client.on<MessageId>(id, hear, view)
  })

/** The server and the client's core, as players have them, until the test ends. */
export async function startLive(conditions: Partial<Options> = {}): Promise<RunningServer> {
  shipTables()
  await newDevice()
  vi.stubGlobal('WebSocket', WebSocket)
  vi.stubGlobal('location', { search: '' })
  const server = await startTestServer(conditions)
  const { Host, Port } = client
  // A copy, since the start changes the state of the client.
  const before = { ...clientState }
  await startCore()
  chooseHost()
  onTestFinished(async () => {
    for (const hearer of [GameCore.gameDataListner, view]) client.removeAll(hearer)
    connectClientState(before)
    client.Close()
    Object.assign(client, { Host, Port })
    await server.close()
  })
  Object.assign(client, { Host: '127.0.0.1', Port: server.port })
  return server
}

/** Somebody whom the server does not know yet logs in; answers his id. */
export async function enter(phone: string): Promise<number> {
  const login_type = gamedef.AccountLoginType.ALT_PHONE_SMS
  client.Connect(false, () => client.ReqAccountAuth(phone, login_type, '123456'))
  const { user_id } = await next(ProtoBufId.CMSG_CRESPACCOUNTAUTH)
  // Listens before the login is sent, because this message may arrive while the login's answer is
  // still awaited.
  const synced = next(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
  client.ReqLogin(user_id)
  await next(ProtoBufId.CMSG_CRESPLOGIN)
  client.ReqServerTime()
  await synced
  return user_id
}
