import { expect, test } from 'vitest'
import { cmsg } from '#schema/messages'
import { Chance } from '#server/Chance'
import { battleOf } from '#server/contests/runningBattles'
import { roomOf } from '#server/features/rooms/Room'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { checkOf } from './ReadyCheck'

const phones = ['13900000002', '13900000003', '13900000004']
const steps = Number(process.env.STEPS ?? 300)
const pause = (milliseconds: number) => new Promise(resolve => setTimeout(resolve, milliseconds))

test('rooms, teams, searches, adventures and broken lines get in each other’s way, and everybody is free in the end', async () => {
  const server = await startTestServer({ pace: 0.01, seed: 3 })
  const chance = new Chance(steps)
  const clients = await Promise.all(phones.map(phone => TestClient.login(server.port, phone)))
  const players = clients.map(client => server.game.player(client.id)!)
  const table_id = () => players.map(roomOf).find(Boolean)?.id ?? 1001
  const deeds: ((client: TestClient, id: number) => void)[] = [
    client => client.send(cmsg.CReqTableCreate, { game_mode: 31, is_spectate_allowed: true }),
    client => client.send(cmsg.CReqTableJoin, { table_id: table_id() }),
    client => client.send(cmsg.CReqTableSpectate, { table_id: table_id() }),
    client => client.send(cmsg.CReqTableEnterRobot, { fill_all_empty_seat: true }),
    client => client.send(cmsg.CReqTableReady, { is_ready: true }),
    client => client.send(cmsg.CReqTableStart),
    client => client.send(cmsg.CReqTableLeave),
    client => client.send(cmsg.CReqCreateTeam, { mode_id: 7 }),
    client => client.send(cmsg.CReqTeamJoin, { team_id: 1 }),
    client => client.send(cmsg.CReqStartMatch, { mode_id: 3 }),
    client => client.send(cmsg.CReqMatchConfirm, { is_ready: true }),
    client => client.send(cmsg.CReqBeginnerChallengeStart, { stage_id: 1 }),
    (_, id) => server.console('adventure 112', id),
    (_, id) => server.console('win', id),
    client => client.socket.terminate(),
  ]
  for (let i = 0; i < steps; i++) {
    const who = chance.between(0, phones.length - 1)
    if (clients[who]!.socket.readyState !== clients[who]!.socket.OPEN) {
      clients[who] = await TestClient.login(server.port, phones[who])
    }
    chance.anyOf(deeds)(clients[who]!, players[who]!.id)
    await pause(chance.between(0, 19))
  }

  for (const [i, phone] of phones.entries()) {
    const client = await TestClient.login(server.port, phone)
    server.console('lose', players[i]!.id)
    client.send(cmsg.CReqMatchConfirm, { is_ready: false })
    for (const leave of [cmsg.CReqTeamLeave, cmsg.CReqTableSpectateLeave, cmsg.CReqTableLeave, cmsg.CReqLeaveMatch]) {
      client.send(leave)
    }
    await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  }
  const held = () => players.filter(player => player.isBusy || roomOf(player) || battleOf(player) || checkOf(player))
  await expect.poll(() => held().map(player => player.status)).toEqual([])
  await server.close()
}, 200_000)
