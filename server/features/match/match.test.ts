/*
 * Follows players through the whole life of a match on a real server: the search, the ready check,
 * the choice of a god, the battle, its rewards and records, and the teams that go through it
 * together. Each test gets a fresh server and one logged-in client, and further clients log in
 * where players have to meet. Tests speak through requests and notifications, but reach into the
 * server's state to set up ranks, penalties or a quick end of a battle. Reading a notification
 * with next moves past it, so earlier ones have to be consumed or forgotten before a later one of
 * the same kind is expected.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { daySeconds } from '#common/time/seconds'
import { cmsg, gameconf, gamedef, logicmsg, type Message } from '#schema/messages'
import * as games from '#server/battle/createGame'
import { modeOf } from '#server/contests/modes'
import * as picks from '#server/contests/picks'
import { picksOf, usualDeck } from '#server/contests/picks'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { row } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

const { ALL_USER, USER_ID } = cmsg.CReqTeamSendInvite.InviteType
const firstMatch = 14
const casual1v1 = 3
const casual2v2 = 7
/**
 * A ladder is asked for by this mode, but played in the one that belongs to the player's rank.
 */
const ladder1v1 = 2
const ladder2v2 = 6
const forces = 10
const arena = 4
const room = 31
const series = 11
const expedition = 9
const lesson = 13

let server: RunningServer
let client: TestClient

// The low pace shortens the waiting, and the fixed seed keeps the server's random choices alike
// from run to run.
beforeEach(async () => {
  server = await startTestServer({ pace: 0.05, seed: 7 })
  client = await TestClient.login(server.port)
})
// Closes whatever server holds at that time, so a test that puts another server there has to close
// the first one itself.
afterEach(() => server.close())

/**
 * Looks the player up at each call, so it also follows a server that a test has put in place of
 * the first; it does not find clients of a server kept in another variable.
 */
const playerOf = (one: TestClient) => server.game.player(one.id)!
/**
 * Gives only the error code, 0 for success. Whether a search really runs is seen from the
 * notifications that follow.
 */
const start = (mode_id: number, one = client) =>
  one.ask(cmsg.CReqStartMatch, cmsg.CRespStartMatch, { mode_id }).then(reply => reply.error_code)
const confirm = (is_ready: boolean, one = client) =>
  one.ask(cmsg.CReqMatchConfirm, cmsg.CRespMatchConfirm, { is_ready })

test('a search finds a computer, everybody accepts, and a battle follows', async () => {
  expect(await start(casual1v1)).toBe(0)
  expect((await client.next(cmsg.CNotifyStartMatch)).mode_id).toBe(casual1v1)
  // The wait of 15 is in seconds, and positions count from 1. The table later seats the same users
  // in the same order, which the comparison of ids below holds to.
  const { datas, wait_time } = await client.next(cmsg.CNotifyMatchSuccess)
  expect([datas.map(each => each.pos), wait_time]).toEqual([[1, 2], 15])
  await confirm(true)
  const table = await client.next(cmsg.CNotifyTableInfo)
  expect(table).toMatchObject({ table_id: 0, mark: 1, join_type: 2, game_mode: casual1v1 })
  expect(table.user_info.map(each => each.user_info!.user_id)).toEqual(datas.map(each => each.user_id))
  await client.next(cmsg.CNotifyTableStart)
})

test('a search goes on when finding opponents fails, and whoever cancels one that the server has lost hears that it is over', async () => {
  const fault = vi.spyOn(console, 'error').mockReturnValue()
  // Fails once only: the first attempt to find opponents throws, a later one goes through, and the
  // player never has to ask again.
  vi.spyOn(server.game.random, 'some').mockImplementationOnce(() => {
    throw new Error('nobody is there')
  })
  await start(casual1v1)
  await client.next(cmsg.CNotifyMatchSuccess)
  expect(fault).toHaveBeenCalledOnce()
  fault.mockRestore()
  const cancel = () => client.ask(cmsg.CReqLeaveMatch, cmsg.CRespLeaveMatch)
  // During the ready check there is no search left to cancel. The request is answered, but the
  // match stands and no CNotifyLeaveMatch may follow.
  await cancel()
  expect(await client.heardOf(cmsg.CNotifyLeaveMatch)).toEqual([])
  await confirm(false)
  await client.next(cmsg.CNotifyLeaveMatch)
  // Now there is neither a search nor a check. The notice still comes, so that a page which shows
  // a search can leave it.
  await cancel()
  await client.next(cmsg.CNotifyLeaveMatch)
})

// The two faults strike at different points. Before the table is shown the player only leaves the
// match, afterwards he has to leave the table too, hence the different notices. The spies are
// wrapped in functions so that they are set inside the running test and not while the tests are
// collected.
test.each([
  ['the opponents cannot be shown', () => vi.spyOn(picks, 'computerPicks'), cmsg.CNotifyLeaveMatch],
  ['the battle does not begin', () => vi.spyOn(games, 'createGame'), cmsg.CNotifyTableLeave],
])('whoever has accepted is free again when %s', async (_, failing, told) => {
  const fault = vi.spyOn(console, 'error').mockReturnValue()
  const broken = failing().mockImplementationOnce(() => {
    throw new Error('a fault')
  })
  await start(casual1v1)
  await client.next(cmsg.CNotifyMatchSuccess)
  await confirm(true)
  await client.next<Message>(told)
  expect(fault).toHaveBeenCalledOnce()
  // The spies sit on shared modules and would otherwise reach into the tests that follow.
  for (const each of [fault, broken]) each.mockRestore()
  // A player who was still held would be refused here, so the 0 shows that the fault has left
  // nothing behind.
  expect(await start(casual1v1)).toBe(0)
})

test('the first match of a newcomer is against his teacher, however many begin at once', async () => {
  const newcomers = [client, await TestClient.login(server.port, '13900000002')]
  // Two ordinary searches at the same moment would meet each other. Here each newcomer must get a
  // check with two seats and find the same teacher opposite.
  await Promise.all(newcomers.map(each => start(firstMatch, each)))
  for (const each of newcomers) {
    expect((await each.next(cmsg.CNotifyMatchSuccess)).datas).toHaveLength(2)
    await confirm(true, each)
    const { user_info } = await each.next(cmsg.CNotifyTableInfo)
    const own = playerOf(each).state.user.nickname
    expect(user_info.map(({ user_info: user }) => user!.nickname)).toEqual([own, '激流巨人'])
  }
})

test('on the ladder of forces everybody finds gods of the force that he is dealt, and a deck for them', async () => {
  await start(forces)
  await client.next(cmsg.CNotifyMatchSuccess)
  await confirm(true)
  // Requests to choose a god can come without gods in them, so the first one that has some is
  // taken.
  const ask = () => client.all(logicmsg.CAskSelectHero).find(each => each.heroes.length)
  const { heroes, decks } = await vi.waitUntil(ask)
  // A common deck fits every god on offer; otherwise there must be one made for that god.
  // Filtering for the opposite makes a failure name the gods without a deck.
  const isPlayable = (id: number) => decks.some(deck => deck.is_common || deck.hero_id === id)
  expect(heroes.filter(({ id }) => !isPlayable(id))).toEqual([])
})

test('the first match offers the gods whom the lessons brought, the strongest for beginners first', async () => {
  const { heroes } = playerOf(client).state
  // Puts the gods he already has before the lessons in time, so that only the four added below
  // with time 2 count as brought by them.
  for (const hero of Object.values(heroes)) hero.create_time = 1
  for (const hero_id of [1, 22, 57, 13]) heroes[hero_id] = new gamedef.HeroCard({ hero_id, create_time: 2 })
  await start(firstMatch)
  await client.next(cmsg.CNotifyMatchSuccess)
  await confirm(true)
  const ask = () => client.all(logicmsg.CAskSelectHero).find(each => each.heroes.length)
  const { heroes: offered, decks } = await vi.waitUntil(ask)
  // Of the four gods 1, 22, 57 and 13 three are offered, in an order that is neither that of
  // adding nor that of their ids; 1 is left out. Each of the three has his own deck, and a common
  // one comes last.
  expect(offered.map(({ id }) => id)).toEqual([13, 57, 22])
  expect(decks.map(({ hero_id, is_common }) => is_common || hero_id)).toEqual([13, 57, 22, true])
})

test('a god from the lessons keeps his cards in later matches, until the player has a deck for him', () => {
  const player = playerOf(client)
  const { heroes, decks } = player.state
  const hero_id = 13
  heroes[hero_id] = new gamedef.HeroCard({ hero_id })
  // Works the picks out anew at each call, so the second look sees the deck that was added in
  // between.
  const decksOfGod = () => picksOf(player, modeOf(casual1v1)!).decks?.filter(each => each.hero_id === hero_id)
  expect(decksOfGod()?.map(({ cards }) => cards)).toEqual([usualDeck(hero_id)])
  // The cards are those of another god on purpose: they cannot be mistaken for the usual deck of
  // 13, which the player's own deck has to replace and not join.
  decks[900] = new gamedef.Deck({ id: 900, hero_id, cards: usualDeck(22) })
  expect(decksOfGod()).toEqual([decks[900]])
})

test('a god whom his player has refined fights in matches with the values of all others', () => {
  const player = playerOf(client)
  const hero = Object.values(player.state.heroes)[0]!
  Object.assign(hero, { strength: 9, skin_id: 5 })
  // The skin is only looks and comes along; the strength of 9 would change the fight and must not
  // show up in the picks.
  expect(picksOf(player, modeOf(casual1v1)!).trained!(hero.hero_id)).toEqual({ skin_id: 5 })
})

test.each([expedition, lesson])('mode %i has no opponents to look for', async mode_id => {
  // High enough that a refusal cannot come from the level, which leaves the mode itself as the
  // reason.
  playerOf(client).state.user.level = 60
  expect(await start(mode_id)).toBe(errors.badRequest)
})

test('first battles are short, and the choice of a god says how short', async () => {
  await start(casual1v1)
  await client.next(cmsg.CNotifyMatchSuccess)
  await confirm(true)
  await client.next(cmsg.CNotifyTableStart)
  const asks = await vi.waitUntil(() => client.all(logicmsg.CAskSelectHero).filter(each => each.heroes.length))
  // These are the hit points promised in the choice. They must equal the greatest hit points of a
  // role in battle and those announced when the god appears, and lie below the value in the table
  // of gods.
  const [{ id: hero_id, hp }] = asks[0]!.heroes as [logicmsg.CAskSelectHero.HeroData]
  const { role_id: src_role_id, decks } = asks[0]!
  await client.ask(logicmsg.CReqSelectHero, logicmsg.CRespSelectHero, { src_role_id, hero_id, deck_id: decks[0]!.id })
  const { battle } = battleOf(playerOf(client))!.table
  // The other side chooses its god too, and a role has no hit points before its choice is made.
  await vi.waitUntil(() => battle.roles.every(role => role.maxHp))
  expect(battle.roles.map(role => role.maxHp)).toContain(hp)
  const born = await vi.waitUntil(() => client.all(logicmsg.CNotifySetHero).find(each => each.id === src_role_id))
  expect(born.hp).toBe(hp)
  expect(hp).toBeLessThan(row('heroes', 'HeroCardConf', 'Id', hero_id)!.Hp!)
})

test('a server that writes down what it sends finds players for a match all the same', async () => {
  // Keeps the talkative server's output away from the test report; only the matching matters here.
  const log = vi.spyOn(console, 'log').mockReturnValue()
  // Runs beside the usual server, so it has to be closed here, and the client is passed to start
  // explicitly.
  const talkative = await startTestServer({ quiet: false })
  const one = await TestClient.login(talkative.port)
  await start(casual1v1, one)
  expect((await one.next(cmsg.CNotifyMatchSuccess)).datas).toHaveLength(2)
  await talkative.close()
  log.mockRestore()
})

test('two players who look at the same time meet each other', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  await Promise.all([start(casual1v1), start(casual1v1, other)])
  const { datas } = await client.next(cmsg.CNotifyMatchSuccess)
  // Exactly the two ids, in either order: no computer was put in while a real player was searching
  // too.
  expect(datas.map(each => each.user_id).toSorted()).toEqual([playerOf(client).id, playerOf(other).id].toSorted())
  await confirm(true)
  // The notice of the first search has to go, or the last expectation would be met by it and not
  // by the search that goes on after the other's refusal.
  await client.forget(cmsg.CNotifyStartMatch)
  await confirm(false, other)
  expect(await other.next(cmsg.CNotifyLeaveMatch)).toMatchObject({
    reason: cmsg.LeaveMatchReason.LeaveMatchReasonCancel,
  })
  // Only the one who refused is out. The party that accepted is sent back to look again without
  // asking for it.
  await client.next(cmsg.CNotifyStartMatch)
})

test('who is matched does nothing else, and a room ends the search', async () => {
  const open = () =>
    client.ask(cmsg.CReqTableCreate, cmsg.CRespTableCreate, { game_mode: room }).then(r => r.error_code)
  await start(casual1v1)
  await client.next(cmsg.CNotifyMatchSuccess)
  // During the ready check both a room and a second search are refused, each with its own code.
  // The same holds below, when the table is already shown but the battle has not begun.
  expect([await open(), await start(casual1v1)]).toEqual([30002, 20008])
  await confirm(true)
  await client.next(cmsg.CNotifyTableInfo)
  expect([await open(), await start(casual1v1)]).toEqual([30002, 20008])
  await client.next(cmsg.CNotifyTableStart)
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  // At once: he may have been matched a moment later.
  expect(await Promise.all([start(casual1v1), open()])).toEqual([0, 0])
  await client.next(cmsg.CNotifyLeaveMatch)
})

test('who reloads the page while everybody is shown is told the table again', async () => {
  await server.close()
  // A slower pace than usual leaves time to log in again while the table is still being shown.
  server = await startTestServer({ pace: 0.2, seed: 7 })
  client = await TestClient.login(server.port)
  await start(casual1v1)
  await client.next(cmsg.CNotifyMatchSuccess)
  await confirm(true)
  await client.next(cmsg.CNotifyTableInfo)
  const again = await TestClient.login(server.port)
  await again.next(cmsg.CNotifyTableStart)
  // Comparing with a list of one also proves that the table is told once to the new connection and
  // not twice.
  expect(again.all(cmsg.CNotifyTableInfo)).toMatchObject([{ game_mode: casual1v1 }])
})

test.each([
  ['who loses the connection before he accepts is not punished', false, 0],
  ['who refuses after he is back is', true, 1],
])('%s', async (_, isBack, count) => {
  await start(casual1v1)
  await client.next(cmsg.CNotifyMatchSuccess)
  const player = playerOf(client)
  client.socket.terminate()
  // Answering or logging in before the server has noticed the break would test something else.
  await vi.waitUntil(() => !player.isOnline)
  // An answer after the return clears the mark of the broken connection, so the refusal counts.
  // Without a return the time simply runs out, and the seat is let off because it is still marked.
  if (isBack) await confirm(false, await TestClient.login(server.port))
  await vi.waitUntil(() => !player.isBusy)
  expect(player.state.refusals.count).toBe(count)
})

test('who reloads the page while everybody accepts can still answer', async () => {
  await start(casual1v1)
  const { datas } = await client.next(cmsg.CNotifyMatchSuccess)
  const again = await TestClient.login(server.port)
  // The check is shown again to the new connection with the seats unchanged; a new match could
  // have given other positions.
  expect((await again.next(cmsg.CNotifyMatchSuccess)).datas.map(each => each.pos)).toEqual(datas.map(each => each.pos))
  await confirm(true, again)
  await again.next(cmsg.CNotifyTableStart)
})

test('refusing costs time, each time more, and a new day forgives', async () => {
  const now = () => server.game.now
  // The login itself brings one such notice. It is read here so that each one in the loop belongs
  // to the refusal just made.
  await client.next(cmsg.CNotifyMatchCancelPunishInfo)
  for (const [i, seconds] of [10, 60, 300, 600, 600].entries()) {
    // Lifts the waiting time but leaves the count, so the next refusal costs the next step: 10,
    // 60, 300, 600 and again 600 seconds.
    playerOf(client).state.refusals.until = 0
    await start(casual1v1)
    await client.next(cmsg.CNotifyMatchSuccess)
    await confirm(false)
    const { total_cancel_count, punish_end_time } = await client.next(cmsg.CNotifyMatchCancelPunishInfo)
    expect(total_cancel_count).toBe(i + 1)
    // The clock may move on by a second between the refusal and this line.
    expect(Math.abs(punish_end_time - now() - seconds)).toBeLessThanOrEqual(1)
  }
  // The loop has not lifted the last penalty, so it still blocks the search.
  expect(await start(casual1v1)).toBe(20001)
  // Moves the player's day into the past, which makes the server see a new one: the count falls to
  // 0, and the waiting time of 600 seconds no longer holds him.
  playerOf(client).state.day -= daySeconds
  expect(await client.next(cmsg.CNotifyMatchCancelPunishInfo)).toMatchObject({ total_cancel_count: 0 })
  expect(await start(casual1v1)).toBe(0)
})

test('who loses the connection while accepting learns that it is over, and the partner does not search on', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const third = await TestClient.login(server.port, '13900000003')
  const { team_id } = await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  await other.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  await other.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true })
  await Promise.all([start(casual2v2), start(casual2v2, third)])
  await Promise.all([client, other, third].map(each => each.next(cmsg.CNotifyMatchSuccess)))
  other.socket.terminate()
  // The break must have been noticed before the refusal, because what is tested is a member who is
  // already gone when the check ends.
  await expect.poll(() => playerOf(other).isOnline).toBe(false)
  // The refusal comes from outside the team, which would normally look again. With one member
  // offline it cannot, so the leader is told that it is over.
  await confirm(false, third)
  await client.next(cmsg.CNotifyLeaveMatch)
  // The notice could not reach the broken connection, so it has to wait for his next login;
  // otherwise his page would go on showing a match.
  await (await TestClient.login(server.port, '13900000002')).next(cmsg.CNotifyLeaveMatch)
})

test('who accepts and leaves the team still belongs to the battle', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const { team_id } = await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  await other.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  await other.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true })
  await start(casual2v2)
  const { datas } = await other.next(cmsg.CNotifyMatchSuccess)
  await confirm(true, other)
  // He has accepted before he goes, so his leaving neither ends the check nor frees his seat: the
  // table below holds the same users in the same order.
  await other.ask(cmsg.CReqLogout, cmsg.CRespLogout)
  await expect.poll(() => playerOf(other).isOnline).toBe(false)
  await confirm(true)
  const { user_info } = await client.next(cmsg.CNotifyTableInfo)
  expect(user_info.map(each => each.user_info!.user_id)).toEqual(datas.map(each => each.user_id))
  const again = await TestClient.login(server.port, '13900000002')
  // This notice comes with the login. Waiting for it makes sure that a CNotifyLeaveMatch would
  // have had its chance before its absence is checked.
  await again.next(cmsg.CNotifyMatchCancelPunishInfo)
  expect(again.all(cmsg.CNotifyLeaveMatch)).toEqual([])
})

test('after a battle a team gets ready anew', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const { team_id } = await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  await other.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  const getReady = () => other.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true })
  await getReady()
  await start(casual2v2)
  await other.next(cmsg.CNotifyMatchSuccess)
  await Promise.all([confirm(true), confirm(true, other)])
  // Drops the notice from getting ready the first time, so the one read below must come from the
  // battle.
  await client.forget(cmsg.CNotifyTeamPrepare)
  await client.next(cmsg.CNotifyTableStart)
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  const { data } = await client.next(cmsg.CNotifyTeamPrepare)
  expect(data, 'the other one still plays').toMatchObject([{ user_id: other.id, is_prepare: false }])
  // The other one still plays and has lost his readiness, so the leader cannot search with the
  // team.
  expect(await start(casual2v2)).toBe(20006)
  server.console('win', other.id)
  await other.next(cmsg.CNotifyTableLeave)
  await getReady()
  // Now he is ready again but has a penalty of his own. The leader has to hear that his guest is
  // not ready, not that he himself must wait.
  playerOf(other).state.refusals.until = server.game.now + 10
  expect(await start(casual2v2), 'the leader has refused nothing').toBe(errors.guestNotReady)
  playerOf(other).state.refusals.until = 0
  expect(await start(casual2v2)).toBe(0)
})

test('a member who has refused a match has to say again that he is ready', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const { team_id } = await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  await other.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  await other.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true })
  await start(casual2v2)
  await other.next(cmsg.CNotifyMatchSuccess)
  await confirm(false, other)
  await client.next(cmsg.CNotifyLeaveMatch)
  // Takes the penalty away, so the refusal that follows can only come from the lost readiness.
  playerOf(other).state.refusals.until = 0
  expect(await start(casual2v2)).toBe(20006)
})

test('the ladder is played in the mode of the rank, and only with enough decks', async () => {
  server.console('stars 15 1')
  // The rank of 15 stars asks for more decks than the player has entered; one more, added below,
  // is enough.
  expect(await start(ladder1v1)).toBe(20003)
  const { state } = playerOf(client)
  const ladder = state.ladders.find(each => each.ladder_type === gameconf.LadderType.LT1V1)!
  // Borrows the cards of a deck already entered and pairs them with the last god the player owns.
  const deck = { hero_id: Number(Object.keys(state.heroes).at(-1)), cards: ladder.used_decks[0]!.cards }
  const { ladder_type, season_id } = ladder
  const add = () => client.ask(cmsg.CReqLadderAddNewDeck, cmsg.CRespLadderAddNewDeck, { ladder_type, season_id, deck })
  expect((await add()).error_code).toBe(0)
  expect((await client.next(cmsg.CNotifyLadderUpdateDeck)).deck).toMatchObject([deck])
  expect(await start(ladder1v1)).toBe(0)
  // The search was asked for as mode 2 and is announced as 15, the mode of his rank.
  expect((await client.next(cmsg.CNotifyStartMatch)).mode_id).toBe(15)
})

test.each([
  [ladder1v1, ['stars 1 1', 'stars 12 1', 'stars 2 1', 'stars 13 1']],
  [arena, ['arena 1', 'arena 7', 'arena 2', 'arena 8']],
])('in mode %i those meet who have come as far, but the same two only three times a day', async (mode, reached) => {
  const others = await Promise.all([2, 3, 4].map(i => TestClient.login(server.port, `1390000000${i}`)))
  const players = [client, ...others] as [TestClient, TestClient, TestClient, TestClient]
  // Reached are 1, 12, 2 and 13 on the ladder, in the order low, high, lower, higher, so the first
  // pairs with the third and the second with the fourth.
  for (const [i, command] of reached.entries()) server.console(command, players[i]!.id)
  const [low, high, lower, higher] = players
  for (let battle = 1; battle <= 4; battle++) {
    await Promise.all(players.map(each => start(mode, each)))
    const matches = await Promise.all(players.map(each => each.next(cmsg.CNotifyMatchSuccess)))
    // Seen from high: he meets higher in battles 1, 2 and 3, and in the fourth search of the day
    // no longer, although both look at the same moment.
    expect(matches[1]!.datas.some(each => each.user_id === higher.id)).toBe(battle < 4)
    if (battle === 4) break
    await Promise.all(players.map(each => confirm(true, each)))
    await Promise.all(players.map(each => each.next(cmsg.CNotifyTableStart)))
    // The two sides take turns at losing, low and high in battles 1 and 3, the others in 2. That
    // keeps both pairs close together, so the fourth separation cannot come from a gap in rank.
    for (const each of battle % 2 ? [low, high] : [lower, higher]) server.console('lose', each.id)
    await Promise.all(players.map(each => each.next(cmsg.CNotifyTableLeave)))
  }
})

test('the best of a ladder meet no beginners there, though both look at the same time', async () => {
  const best = await TestClient.login(server.port, '13900000002')
  server.console('stars 70 2', best.id)
  const ladder = playerOf(best).state.ladders.find(each => each.ladder_type === gameconf.LadderType.LT2V2)!
  // Repeats one deck eight times to have enough of them for this rank, so that the search is not
  // refused.
  ladder.used_decks = Array.from({ length: 8 }, () => ladder.used_decks[0]!)
  expect(await Promise.all([start(ladder2v2), start(ladder2v2, best)])).toEqual([0, 0])
  // Checked from both sides: each finds a match of his own, and neither list contains the other.
  for (const [one, other] of [[client, best] as const, [best, client] as const]) {
    const { datas } = await one.next(cmsg.CNotifyMatchSuccess)
    expect(datas.some(each => each.user_id === other.id)).toBe(false)
  }
})

test('a friend joins the team, gets ready, and both are matched side by side', async () => {
  // A friend from the list, without a client in this test: he accepts the invitation and gets
  // ready by himself.
  const [friend] = Object.keys(playerOf(client).state.friends).map(Number)
  await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  expect((await client.next(cmsg.CNotifyTeamJoin)).leader_user_id).toBe(playerOf(client).id)
  const request = { dest_user_id: friend, invite_type: USER_ID, mode_id: casual2v2 }
  const reply = await client.ask(cmsg.CReqTeamSendInvite, cmsg.CRespTeamSendInvite, request)
  expect(reply).toMatchObject({ error_code: 0, dest_user_id: friend })
  expect((await client.next(cmsg.CNotifyTeamOtherJoin)).info).toMatchObject({ user: { user_id: friend } })
  expect((await client.next(cmsg.CNotifyTeamPrepare)).data).toMatchObject([{ user_id: friend, is_prepare: true }])
  expect(await start(casual2v2)).toBe(0)
  const { datas } = await client.next(cmsg.CNotifyMatchSuccess)
  // Members of a party take neighbouring seats, the leader first, so the two friends hold the
  // first two places of four.
  expect(datas.slice(0, 2).map(each => each.user_id)).toEqual([playerOf(client).id, friend])
  expect(datas).toHaveLength(4)
})

test('nobody is invited into a mode that is not open to him yet', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const { state, id: dest_user_id } = playerOf(other)
  await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  const ask = () =>
    client.ask(cmsg.CReqTeamSendInvite, cmsg.CRespTeamSendInvite, { dest_user_id, invite_type: USER_ID })
  state.user.level = 4
  // The mode opens at level 5, so at 4 the invitation fails for the sake of the guest and not of
  // the one who invites.
  expect((await ask()).error_code).toBe(errors.guestNotReady)
  state.user.level = 5
  expect((await ask()).error_code).toBe(0)
})

test('a friend who invites starts the search when the player is ready', async () => {
  server.console('teaminvite')
  const { team_id, inviter_info } = await client.next(cmsg.CNotifyTeamInvite)
  expect((await client.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })).error_code).toBe(0)
  expect((await client.next(cmsg.CNotifyTeamJoin)).leader_user_id).toBe(inviter_info!.user_id)
  // Only the leader may start the search, and here that is the inviter.
  expect(await start(casual2v2)).toBe(20007)
  // Going back on it in between must leave neither a lost search nor a doubled one: the match
  // still has four different users.
  for (const is_prepare of [true, false, true]) {
    await client.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare })
  }
  const { datas } = await client.next(cmsg.CNotifyMatchSuccess)
  expect(new Set(datas.map(each => each.user_id)).size).toBe(4)
})

test('nobody is matched who has just joined, was sent away, or came back on another connection', async () => {
  await server.close()
  // Nobody is found, and then punished for not accepting, before the others have come.
  server = await startTestServer({ pace: 5, seed: 7 })
  client = await TestClient.login(server.port)
  const other = await TestClient.login(server.port, '13900000002')
  const { team_id } = await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  // The leader may search alone until the other joins. A newcomer is not ready, so his joining
  // ends the search under way, and a new one is refused until he has prepared.
  await start(casual2v2)
  await other.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  await client.next(cmsg.CNotifyLeaveMatch)
  expect(await start(casual2v2)).toBe(20006)
  await other.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true })
  expect(await start(casual2v2)).toBe(0)
  const dest_user_id = playerOf(other).id
  // Being sent away during the search frees the guest too: he is told, and the leader can search
  // again without him.
  await client.ask(cmsg.CReqTeamKickUser, cmsg.CRespTeamKickUser, { dest_user_id })
  await other.next(cmsg.CNotifyLeaveMatch)
  expect(await start(casual2v2)).toBe(0)
  // The new connection shows no search, so the old one is ended rather than carried over, and the
  // player's status must be free again.
  const again = await TestClient.login(server.port)
  await again.next(cmsg.CNotifyLeaveMatch)
  expect(playerOf(again).status).toBe(gamedef.UserGameStatus.USER_GAME_STATUS_FREE)
})

test('inviting everybody costs a trumpet', async () => {
  const { items } = playerOf(client).state
  await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  const before = items[10_011]!.count
  await client.ask(cmsg.CReqTeamSendInvite, cmsg.CRespTeamSendInvite, { invite_type: ALL_USER, mode_id: casual2v2 })
  // One item 10011 is the price of a message that goes to everybody; an invitation by user id does
  // not use this channel.
  expect(items[10_011]!.count).toBe(before - 1)
  expect((await client.next(cmsg.CNotifyChatMessage)).chat_message).toMatchObject({
    msg_type: gameconf.ChatMsgType.ChatMsgTeamInvite,
    param: { mode_id: casual2v2 },
  })
})

/** Into a battle, and out of it by the shortest way. */
async function play(mode_id: number, end: 'win' | 'lose'): Promise<cmsg.CNotifyGameOver.Result> {
  server.console(`battle ${mode_id}`)
  await client.next(cmsg.CNotifyTableStart)
  server.console(end)
  const { results } = await client.next(cmsg.CNotifyGameOver)
  // The list has an entry for each user of the game, so the player's own has to be picked out.
  return results.find(each => each.user_id === playerOf(client).id)!
}

// The shortcut has to bring each of these modes to its end and credit the player with the victory.
test.each([1, 3, 4, 5, 7, 8, 11, 12, 16])('mode %i can be won', async mode_id => {
  expect((await play(mode_id, 'win')).result).toBe(gameconf.GameResultType.GRTWin)
})

test('after the battle: rewards of this game, records, and a table without a number to leave', async () => {
  const { result } = await play(casual1v1, 'lose')
  const { change_exp, why } = await client.next(cmsg.CNotifyUpdateExp)
  const { exp_detail } = await client.next(cmsg.CNotifyUserPersonalGameReward)
  expect(why).toBe(gamedef.ItemChangeReason.ICR_GAME_REWARD)
  // The page shows the parts and the sum, which come in two different messages and must agree.
  expect(Object.values(exp_detail).reduce((sum, each) => sum + each.exp, 0)).toBe(change_exp)
  const { game_records } = await client.next(cmsg.CNotifyUpdateGameRecord)
  expect(game_records).toMatchObject([{ result, hero_id: expect.any(Number) }])
  const { game_id } = game_records[0]!
  // The record's own id opens the details, and both have to tell the same result.
  const { record } = await client.ask(cmsg.CReqGameRecordDetailInfo, cmsg.CRespGameRecordDetailInfo, { game_id })
  expect(record!.user_detail.find(each => each.user_id === playerOf(client).id)).toMatchObject({ result })
  expect(await client.next(cmsg.CNotifyTableLeave)).toMatchObject({ table_id: 0, mode_id: 3, is_match_table: true })
})

test('a victory counts for the quests of the hero who won it', async () => {
  const wins = (quest: number) => playerOf(client).state.quests[quest]!.progress.at(-1)!.count
  server.console(`battle ${casual1v1} 4 16`)
  await client.next(cmsg.CNotifyTableStart)
  server.console('win')
  await client.next(cmsg.CNotifyUpdateGameRecord)
  // Reads the player's state only after the record has arrived, when the battle has been settled.
  // The same victory counts for quest 542 and leaves 545 untouched.
  expect([wins(542), wins(545)]).toEqual([1, 0])
})

test('the hundredth victory earns a title', async () => {
  const { state } = playerOf(client)
  // One short of a hundred, so that a single battle decides. The defeat first shows that playing
  // alone earns nothing; the victory then makes it 100.
  const wins = new gamedef.GameResultData.RuleRecord({ win_count: 99 })
  state.results.rule_record[gameconf.GameRuleType.GRT1v1] = wins
  await play(casual1v1, 'lose')
  expect(state.titles[2]).toBeUndefined()
  // The first table has to be left before the second battle is begun.
  await client.next(cmsg.CNotifyTableLeave)
  await play(casual1v1, 'win')
  expect((await client.next(cmsg.CNotifyUpdateTitle)).title).toMatchObject([{ id: 2 }])
})

test('running away is a loss at once, and the player is free for the next battle', async () => {
  server.console('stars 40 1')
  server.console(`battle ${ladder1v1}`)
  await client.next(cmsg.CNotifyTableStart)
  // Messages about the ladder from before would be read in place of the loss.
  await client.forget(cmsg.CNotifyUpdateLadderData)
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  // 40 stars less the one lost for leaving, booked at once without waiting for the others to
  // finish, and no experience is earned.
  expect((await client.next(cmsg.CNotifyUpdateLadderData)).ladder_data!.star).toBe(39)
  expect((await client.next(cmsg.CNotifyUpdateExp)).change_exp).toBe(0)
  expect((await client.next(cmsg.CNotifyUserPersonalGameReward)).ladder_stars).toBe(-1)
  expect((await client.next(cmsg.CNotifyTableLeave)).leave_user_id).toBe(playerOf(client).id)
  expect(await start(casual1v1)).toBe(0)
})

test('while the others play on, nobody reads the hidden heroes of a battle in the record of who left it', async () => {
  server.console(`battle ${casual2v2} 12 2 3 4`)
  await client.next(cmsg.CNotifyTableStart)
  const { table } = battleOf(playerOf(client))!
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  const other = await TestClient.login(server.port, '13900000002')
  const recordOf = async ({ id }: { id: number }) => {
    const { info } = await other.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: id })
    const request = { game_id: BigInt(table.battle.id) }
    const { record } = await other.ask(cmsg.CReqGameRecordDetailInfo, cmsg.CRespGameRecordDetailInfo, request)
    // How many games the profile lists, and how many users the record names, or undefined if there
    // is no record to be had.
    return [info!.game_records.length, record?.user_detail.length]
  }
  // He is out, but the battle goes on, so neither his profile nor the id of the battle gives
  // anything away.
  expect(await recordOf(playerOf(client))).toEqual([0, undefined])
  // These two surrenders end the battle. From then on the same questions give one game and the
  // details of all four.
  for (const role of table.battle.roles.slice(1, 3)) table.surrender(role)
  const { game_records } = await client.next(cmsg.CNotifyUpdateGameRecord)
  expect(game_records).toMatchObject([{ is_escape: true, result: gameconf.GameResultType.GRTLose }])
  expect(await recordOf(playerOf(client))).toEqual([1, 4])
})

test('the record of a series tells who ran away from it, whatever the computer won for him', async () => {
  server.console(`battle ${series} 13 31`)
  await client.next(cmsg.CNotifyTableStart)
  const { table } = battleOf(playerOf(client))!
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  await expect.poll(() => table.battle.isOpen).toBe(true)
  // The opponent gives up against the computer in the empty seat. The record still has to call it
  // a loss by escape, and names nobody as the best player.
  table.surrender(table.battle.roles[1]!)
  const { game_records } = await client.next(cmsg.CNotifyUpdateGameRecord)
  const result = gameconf.GameResultType.GRTLose
  expect(game_records[0]!.b1v1_record).toMatchObject([{ is_escaped: true, result }])
  const request = { game_id: BigInt(table.battle.id) }
  const { record } = await client.ask(cmsg.CReqGameRecordDetailInfo, cmsg.CRespGameRecordDetailInfo, request)
  expect(record!.user_detail.map(({ is_mvp }) => is_mvp)).toEqual([false, false])
})

test('whoever stays away has lost, also where the computer won in his seat', async () => {
  server.console('battle 3 12 2')
  await client.next(cmsg.CNotifyTableStart)
  const player = playerOf(client)
  const { table } = battleOf(player)!
  const [own, foe] = table.battle.roles
  // Leaves the seat directly at the table, without the request of a player, and then lets the foe
  // lose. The seat wins but its owner does not: 0 victories and 1 defeat are booked.
  table.leave(own!)
  table.surrender(foe!)
  const { game_records } = await client.next(cmsg.CNotifyUpdateGameRecord)
  expect(game_records).toMatchObject([{ is_escape: true, result: gameconf.GameResultType.GRTLose }])
  expect(Object.values(player.state.results.rule_record)).toMatchObject([{ win_count: 0, lose_count: 1 }])
})

test('the fallen may go: they share the victory of their side', async () => {
  server.console(`battle ${casual2v2} 12 2 3 4`)
  await client.next(cmsg.CNotifyTableStart)
  const { table } = battleOf(playerOf(client))!
  const [own, friend] = table.battle.roles
  // He has fallen before he goes, which is the difference from running away: the record shows no
  // escape, and the victory that his partner gains later is his too.
  table.surrender(own!)
  await client.ask(cmsg.CReqTableLeave, cmsg.CRespTableLeave)
  for (const foe of table.battle.foes(friend!)) table.surrender(foe)
  const { game_records } = await client.next(cmsg.CNotifyUpdateGameRecord)
  expect(game_records).toMatchObject([{ is_escape: false, result: gameconf.GameResultType.GRTWin }])
})

test('in a ladder’s team everybody shows what he has reached on that ladder, also after the next game', async () => {
  const [best, own] = [ladder1v1, ladder2v2].map(mode => {
    // The mode says which ladder it belongs to, and the last entry of that kind among the player's
    // ladders is the one to compare with.
    const { LadderType } = row('mode', 'ModeConf', 'ModeId', mode)!
    return playerOf(client).state.ladders.findLast(each => each.ladder_type === LadderType)!
  })
  // The higher rank on the other ladder is there to be ignored. The score is a hundred times the
  // stars, so 4 must show as 400, where the other would show far more.
  Object.assign(best!, { star: 30, winning_streak: 5 })
  Object.assign(own!, { star: 4, winning_streak: 2 })
  await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: ladder2v2 })
  const [leader] = (await client.next(cmsg.CNotifyTeamJoin)).user_info
  expect(leader!.user).toMatchObject({ ladder_score: 400, winning_streak: 2 })
  Object.assign(own!, { star: 5, winning_streak: 3 })
  const shown = () => client.all(cmsg.CNotifyTeamUpdateUserBaseInfo).at(-1)?.info
  // Nothing was requested after the change, so the server has to notice it by itself, and the poll
  // waits longer than usual.
  await expect.poll(shown, { timeout: 5000 }).toMatchObject({ ladder_score: 500, winning_streak: 3 })
})

test('who takes over a team is its leader, no longer a member who is ready', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const { team_id } = await client.ask(cmsg.CReqCreateTeam, cmsg.CRespCreateTeam, { mode_id: casual2v2 })
  await other.ask(cmsg.CReqTeamJoin, cmsg.CRespTeamJoin, { team_id })
  await other.ask(cmsg.CReqTeamPrepare, cmsg.CRespTeamPrepare, { is_prepare: true })
  // Reads the notice of his own joining, so that the next one is that of taking over.
  await other.next(cmsg.CNotifyTeamJoin)
  await client.ask(cmsg.CReqTeamLeave, cmsg.CRespTeamLeave)
  const { leader_user_id, user_info } = await other.next(cmsg.CNotifyTeamJoin)
  expect(leader_user_id).toBe(playerOf(other).id)
  // He had said he was ready as a guest. As leader he starts the search himself, and the old mark
  // must not stay with him.
  expect(user_info.map(each => each.is_prepare)).toEqual([false])
})

test('of two who let the time run out, each hears first that he did', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  await Promise.all([start(casual1v1), start(casual1v1, other)])
  const { datas } = await client.next(cmsg.CNotifyMatchSuccess)
  for (const one of [client, other]) {
    await one.next(cmsg.CNotifyLeaveMatch)
    // Nobody has accepted, so each of these messages is a refusal. Both players must hear of two,
    // and each has his own id first in the list.
    const refusals = one.all(cmsg.CNotifyMatchConfirm).map(each => each.user_id)
    expect([refusals[0], refusals.length]).toEqual([playerOf(one).id, datas.length])
  }
})
