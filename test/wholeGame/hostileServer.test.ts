/*
 * Plays a server that sends the client each message type with a protocol id, filled with values
 * that vary by round, through a logged-in game socket. Whatever the client reports through
 * console.error is gathered under the type that was current, and the list must stay empty. The
 * processor time spent must stay below the limit.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import type { HostApi } from '#core/host/HostApi'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { hearServer } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { logIn, newDevice } from '#test/players/player'
import { allTypes, filled } from '#test/sampleMessages'
import { shipTables } from '#test/tables'

const roundsPlayed = 5
/** Ten times what it takes, whatever else the machine does. */
const timeoutMs = 10_000

test('well-formed messages full of nonsense neither stop nor freeze the client', async () => {
  shipTables()
  await newDevice()
  hearServer()
  const client = WebSocketMgr.instance
  onTestFinished(() => logIn())
  GameCore.nativeAPI = new Proxy({}, { get: () => () => {} }) as HostApi
  const errors: string[] = []
  let current = ''
  vi.spyOn(console, 'error').mockImplementation((...told) => void errors.push(`${current}: ${told.join(' ')}`))

  const start = process.cpuUsage()
  logIn()
  for (let round = 0; round < roundsPlayed; round++) {
    for (const type of allTypes) {
      // Only the first inner dot becomes an underscore: ".CMSG.CRespLogin" turns into
      // "CMSG_CRESPLOGIN", the form of the enum's keys.
      const name = type.fullName.slice(1).replace('.', '_').toUpperCase()
      const id = ProtoBufId[name as 'CMSG_CRESPLOGIN']
      if (!ProtoBufId.GetProto(id)) continue
      // A message may have cost the client its connection, so it connects and logs in anew before
      // the next one.
      if (!client.IsConnected) {
        client.Connect()
        GameSocket.last.accept()
        logIn()
      }
      current = type.fullName
      GameSocket.last.raw(GameSocket.last.frame(id, type.encode(type.fromObject(filled(type, round))).finish()))
      client.isCaching = false
    }
  }
  expect(errors).toEqual([])
  const { user, system } = process.cpuUsage(start)
  // cpuUsage counts microseconds, so a thousandth of the sum compares with milliseconds.
  expect((user + system) / 1000).toBeLessThan(timeoutMs)
})
