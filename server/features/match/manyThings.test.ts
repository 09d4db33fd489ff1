/*
 * Lets three clients do random things at random moments to find states in which a player gets
 * stuck between search, team, room and battle. Deeds are sent without waiting for their replies,
 * so they overlap and many may be refused. Every twentieth step the deeds pause until those who
 * search are matched. At the end each player gives up whatever may hold him, and the server must
 * hold nobody any longer.
 */
import { expect, test } from 'vitest'
import { cmsg } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import { roomOf } from '#server/features/rooms/Room'
import type { RunningServer } from '#server/index'
import { Random } from '#server/Random'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { forgive } from './penalties'
import { checkOf } from './ReadyCheck'
import { isSearching } from './searches'
import { teamOf } from './teams/Team'

const phones = ['13900000002', '13900000003', '13900000004']
/**
 * The number of steps also seeds the choice of players, deeds and pauses, so the same STEPS gives
 * the same sequence, though not the same timing on the network.
 */
const steps = Number(process.env.STEPS ?? 300)
const pause = (milliseconds: number) => new Promise(resolve => setTimeout(resolve, milliseconds))

type Deed = (client: TestClient, server: RunningServer) => void
const playersOf = ({ game }: RunningServer) => game.everybody
/**
 * The search has to ask for the mode of the team if there is one.
 */
const modeOf = ({ id }: TestClient, { game }: RunningServer) => teamOf(game.player(id)!)?.mode_id ?? 3

/**
 * Starting a search stands here twice to be drawn more often.
 */
const matching: Deed[] = [
  (client, server) => client.send(cmsg.CReqStartMatch, { mode_id: modeOf(client, server) }),
  (client, server) => client.send(cmsg.CReqStartMatch, { mode_id: modeOf(client, server) }),
  client => client.send(cmsg.CReqLeaveMatch),
  client => client.send(cmsg.CReqMatchConfirm, { is_ready: true }),
  client => client.send(cmsg.CReqMatchConfirm, { is_ready: false }),
  // Otherwise those who have refused would soon search no more.
  ({ id }, { game }) => forgive(game.player(id)!),
  client => client.send(cmsg.CReqCreateTeam, { mode_id: 7 }),
  (client, server) => client.send(cmsg.CReqTeamJoin, { team_id: playersOf(server).map(teamOf).find(Boolean)?.id ?? 1 }),
  client => client.send(cmsg.CReqTeamPrepare, { is_prepare: true }),
  client => client.send(cmsg.CReqTeamLeave),
  ({ id }, server) => server.console('win', id),
  client => client.socket.terminate(),
]

/**
 * The first room somebody is in, so that clients really meet; without one the request is sent all
 * the same.
 */
const table_id = (server: RunningServer) => playersOf(server).map(roomOf).find(Boolean)?.id ?? 1001
const elsewhere: Deed[] = [
  client => client.send(cmsg.CReqTableCreate, { game_mode: 31, is_spectate_allowed: true }),
  (client, server) => client.send(cmsg.CReqTableJoin, { table_id: table_id(server) }),
  (client, server) => client.send(cmsg.CReqTableSpectate, { table_id: table_id(server) }),
  client => client.send(cmsg.CReqTableEnterRobot, { fill_all_empty_seat: true }),
  client => client.send(cmsg.CReqTableReady, { is_ready: true }),
  client => client.send(cmsg.CReqTableStart),
  client => client.send(cmsg.CReqTableLeave),
  client => client.send(cmsg.CReqTableSpectateLeave),
  client => client.send(cmsg.CReqBeginnerChallengeStart, { stage_id: 1 }),
  ({ id }, server) => server.console('adventure 112', id),
]

/**
 * The latest of the three messages decides: start, success gives false, and start, success, leave,
 * start gives true. A client that has heard none of them shows no search.
 */
const showsSearch = ({ heard }: TestClient) =>
  heard.findLast(
    each =>
      each instanceof cmsg.CNotifyStartMatch ||
      each instanceof cmsg.CNotifyLeaveMatch ||
      each instanceof cmsg.CNotifyMatchSuccess,
  ) instanceof cmsg.CNotifyStartMatch

test.each([
  ['searches, teams, refusals and broken connections', matching],
  ['rooms, searches, adventures and broken connections', [...matching, ...elsewhere]],
])(
  '%s get in each other’s way: who searches is matched, and everybody is free in the end',
  async (_, deeds) => {
    const server = await startTestServer({ pace: 0.05, seed: 3 })
    const random = new Random(steps)
    const clients = await Promise.all(phones.map(phone => TestClient.login(server.port, phone)))
    // Read once and used to the end: a new login replaces the client at an index, not the player.
    const players = clients.map(client => server.game.player(client.id)!)
    // Has to be remembered apart, because the check below empties what the clients have heard.
    let areMatched = false

    /** Everybody whose page shows a search, or for whom the server searches, while nobody does anything else. */
    async function searchersAreMatched() {
      const isHere = ({ socket }: TestClient) => socket.readyState === socket.OPEN
      // A connection that the client has ended may still count as online on the server for a
      // moment.
      await expect.poll(() => players.map(player => player.isOnline)).toEqual(clients.map(isHere))
      // The answer arrives after what was sent before it on the same connection, so heard is up to
      // date when the searchers are chosen.
      await Promise.all(clients.filter(isHere).map(client => client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)))
      const searchers = clients.filter(
        (client, i) => isHere(client) && (showsSearch(client) || isSearching(players[i]!)),
      )
      // Otherwise a match from before would count as the one waited for.
      for (const client of searchers) client.heard.length = 0
      await expect.poll(() => searchers.filter(client => !client.all(cmsg.CNotifyMatchSuccess).length)).toEqual([])
    }

    for (let i = 0; i < steps; i++) {
      const who = random.between(0, phones.length - 1)
      if (clients[who]!.socket.readyState !== clients[who]!.socket.OPEN) {
        clients[who] = await TestClient.login(server.port, phones[who])
      }
      random.anyOf(deeds)(clients[who]!, server)
      await pause(random.between(0, 19))
      areMatched ||= clients.some(client => client.all(cmsg.CNotifyMatchSuccess).length)
      // With 300 steps this happens 15 times, at 0, 20 and so on up to 280.
      if (i % 20 === 0) await searchersAreMatched()
    }

    for (const [i, phone] of phones.entries()) {
      const client = await TestClient.login(server.port, phone)
      server.console('lose', players[i]!.id)
      client.send(cmsg.CReqMatchConfirm, { is_ready: false })
      for (const leave of [cmsg.CReqTeamLeave, cmsg.CReqTableSpectateLeave, cmsg.CReqTableLeave, cmsg.CReqLeaveMatch]) {
        client.send(leave)
      }
      // Once this is answered, the server has received the requests before it.
      await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
    }
    // Looks at the server's own records, not at what the pages show.
    const held = () => players.filter(player => player.isBusy || roomOf(player) || battleOf(player) || checkOf(player))
    await expect.poll(() => held().map(player => player.status)).toEqual([])
    // A run in which nobody was ever matched would prove nothing.
    expect(areMatched).toBe(true)
    await server.close()
  },
  200_000,
)
