/*
 * Checks ranking lists through a client that sends requests to a running server, and checks the
 * computed residents who fill those lists. Before each test a new server starts and one client
 * logs in; both sit in shared variables and are replaced for the next test, so nothing carries
 * over. Tests that must move time start a second server with their own clock and close it
 * themselves. Some tests change the game's state directly and then ask over the connection what
 * came of it.
 */
import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest'
import { daySeconds } from '#common/time/seconds'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { thisMonth } from '#server/dates'
import { comeHome } from '#server/features/adventure/comeHome'
import { begin } from '#server/features/adventure/setOut'
import type { RunningServer } from '#server/index'
import { recordsOf } from '#server/people/residents/pastBattles'
import { feats, robot, titles, titlesOf, townspeople } from '#server/people/robots'
import { TestClient } from '#server/testClient'
import { startTestServer, testClock } from '#server/testServer'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed } = gameconf.RankingListType
const { LT1V1 } = gameconf.LadderType

let server: RunningServer
let client: TestClient

beforeEach(async () => {
  server = await startTestServer({ pace: 0.1 })
  client = await TestClient.login(server.port)
})
afterEach(() => server.close())

/**
 * Gathers a list that arrives as several answers to one request, reading until one says is_finish.
 * An empty list still gives one page, so callers can rely on the first element. Forgetting comes
 * before sending, so that no page left from an earlier request is taken for a new one.
 */
async function pages(ranking_list_type: gameconf.RankingListType, more: object) {
  await client.forget(cmsg.CRespRankList)
  client.send(cmsg.CReqRankList, { ranking_list_type, ...more })
  const all: cmsg.CRespRankList[] = []
  do all.push(await client.next(cmsg.CRespRankList))
  while (!all.at(-1)!.is_finish)
  return all
}

test('a hundred players come in pages, the best first; the asking one finds himself behind them', async () => {
  // A page holds 50 entries and 100 are shown, so exactly two pages come: the one starting at 50
  // reaches 100 and is already the last, with no empty third.
  const [first, second, ...more] = await pages(RLTLadder, { ladder_type: LT1V1 })
  const rows = [...first!.rank_datas, ...second!.rank_datas]
  expect([rows.length, more.length]).toEqual([100, 0])
  expect(rows.map(each => each.rank)).toEqual(rows.map((_, i) => i + 1))
  expect(rows.map(each => each.score)).toEqual(rows.map(each => each.score).sort((a, b) => b - a))
  expect(first!.next_update_time).toBeGreaterThan(server.game.now)
  const [own] = server.game.online
  const ladder = own!.state.ladders.findLast(each => each.ladder_type === LT1V1)!
  const ask = () =>
    client.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, {
      user_id: own!.id,
      ranking_type: RLTLadder,
      ladder_type: LT1V1,
    })
  // Five stars score 500, behind the hundred shown. A place above 100 can still be told, because
  // it is counted against everybody ranked and not only against the entries shown.
  ladder.star = 5
  expect((await ask()).data!.rank).toBeGreaterThan(100)
  // The kept list need not be made anew for this: the player's own score, now 999900, is read at
  // each request and compared with the kept places.
  ladder.star = 9999
  expect((await ask()).data!.rank).toBe(1)
})

// Ladder scores carry no time, so among equals the lower user_id goes first. The list is sorted by
// this rule and a single place is counted by it; the test fails if the two drift apart.
test('players with equal stars are told the places that they have in the list', async () => {
  // Milliseconds, moved only by the test itself. The later step of 301 seconds passes the 300 for
  // which a list is kept, so the next request makes one with all four players.
  let now = testClock()
  const world = await startTestServer({ clock: () => now, pace: 0.1 })
  onTestFinished(() => world.close())
  const all: TestClient[] = []
  for (let i = 1; i <= 4; i++) {
    const one = await TestClient.login(world.port, `1390000000${i}`)
    world.console(`stars 90 ${LT1V1}`, one.id)
    all.push(one)
  }
  // Until then the list is the one that was made for the first of them.
  now += 301_000
  const [asking] = all
  const list = await asking!.ask(cmsg.CReqRankList, cmsg.CRespRankList, {
    ranking_list_type: RLTLadder,
    ladder_type: LT1V1,
  })
  const listed = all.map(({ id }) => list.rank_datas.find(each => each.user_id === id)?.rank)
  const told: (number | undefined)[] = []
  for (const { id: user_id } of all) {
    const request = { user_id, ranking_type: RLTLadder, ladder_type: LT1V1 }
    told.push((await asking!.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, request)).data?.rank)
  }
  expect(told).toEqual(listed)
  // Four players missing from both answers would be equal too, as undefined; four different places
  // rule that out.
  expect(new Set(told).size).toBe(4)
})

test('a new season begins with a list of its own', async () => {
  // Local time, one minute before the year ends. The 70 seconds added below lead ten seconds into
  // January.
  let now = +new Date('2026-12-31T23:59')
  const world = await startTestServer({ clock: () => now, pace: 0.1 })
  try {
    const own = await TestClient.login(world.port)
    const user_id = world.game.online[0]!.id
    world.console(`stars 900 ${LT1V1}`)
    const first = async () => {
      await own.forget(cmsg.CRespRankList)
      own.send(cmsg.CReqRankList, { ranking_list_type: RLTLadder, ladder_type: LT1V1 })
      return (await own.next(cmsg.CRespRankList)).rank_datas[0]!
    }
    expect(await first()).toMatchObject({ user_id, score: 90_000 })
    now += 70_000
    await expect.poll(async () => (await first()).score).toBeLessThan(90_000)
  } finally {
    await world.close()
  }
})

test('who has cancelled his account has no place any more', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const user_id = server.game.online.at(-1)!.id
  server.console(`stars 40 ${LT1V1}`)
  // The pages are not looked at: asking makes the list while he still has his account, so his
  // entry is in the kept one when he cancels.
  await pages(RLTLadder, { ladder_type: LT1V1 })
  await other.ask(cmsg.CReqCancelAccount, cmsg.CRespCancelAccount)
  const request = { user_id, ranking_type: RLTLadder, ladder_type: LT1V1 }
  const { error_code, data } = await client.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, request)
  expect([error_code, data]).toEqual([0, null])
})

test('residents move a little every day, and never back in time', () => {
  const now = +new Date('2026-12-01T12:00') / 1000
  const scores = (time: number) => townspeople().map(each => robot(each.user_id, time)!.ladder_score)
  const [monday, tuesday] = [scores(now), scores(now + daySeconds)]
  const moves = monday.map((score, i) => Math.abs(score - tuesday[i]!) / 100)
  expect(moves.filter(Boolean).length).toBeGreaterThan(50)
  expect(Math.max(...moves)).toBeLessThan(5)
  // Asking for the first day again after the second must give the same numbers: a resident's score
  // depends on the time asked for, not on what was asked before.
  expect(scores(now)).toEqual(monday)
})

test('a new season takes no victory, title or battle from residents', () => {
  const [before, after] = ['2026-12-31T23:50', '2027-01-01T00:10'].map(time => +new Date(time) / 1000)
  const lifeOf = (user_id: number, time: number) => {
    const one = robot(user_id, time)!
    return { ...one, titles: titlesOf(one, time).map(({ id }) => id), battles: recordsOf(user_id, time) }
  }
  for (const { user_id } of townspeople()) {
    const [old, young] = [lifeOf(user_id, before!), lifeOf(user_id, after!)]
    expect(young).toMatchObject({ win: old.win, lose: old.lose, title_id: old.title_id, titles: old.titles })
    expect(young.battles).toEqual(old.battles)
  }
})

test('residents own the titles that their numbers earn, and show one of them or none', async () => {
  for (const { user_id } of townspeople().slice(0, 40)) {
    const { info } = await client.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id })
    // Victories are kept per rule, so they are added up before being held against feats.wins.
    // Exactly that number already earns the title.
    const wins = Object.values(info!.game_result_data!.rule_record).reduce((sum, each) => sum + each.win_count, 0)
    const owned = info!.titles.map(({ id }) => id)
    expect(owned.includes(titles.winner)).toBe(wins >= feats.wins)
    // A title_id of 0 means that none is shown; any other must be among those he owns.
    expect([0, ...owned]).toContain(info!.info!.title_id)
    expect(info!.titles.every(each => each.create_time <= server.game.now)).toBe(true)
  }
})

test('what a profile sums up can be counted, and every battle in it can be looked at', async () => {
  const user_id = townspeople()[100]!.user_id
  const { info } = await client.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id })
  const { game_records, ladder_datas, game_result_data } = info!
  for (const { win_count, lose_count, total_count } of Object.values(game_result_data!.rule_record)) {
    expect(win_count + lose_count).toBe(total_count)
  }
  for (const ladder of ladder_datas) {
    expect(ladder.often_used_heros.reduce((sum, each) => sum + each.total_count, 0)).toBe(ladder.total_count)
  }
  // Without this the loop below would also pass with no battles at all.
  expect(game_records.length).toBeGreaterThan(20)
  for (const { game_id, hero_id, result } of game_records) {
    const { record } = await client.ask(cmsg.CReqGameRecordDetailInfo, cmsg.CRespGameRecordDetailInfo, { game_id })
    expect(record!.user_detail.find(each => each.user_id === user_id)).toMatchObject({ hero_id, result })
    expect(new Set(record!.user_detail.map(each => each.user_id)).size).toBe(record!.user_detail.length)
    expect(record!.user_detail.map(each => each.result)).toContain(gameconf.GameResultType.GRTWin)
  }
})

test('in the ranking of the tournament everybody has won this month', async () => {
  const [first] = await pages(gameconf.RankingListType.RLTCompetition, { param1: 1 })
  const { now } = server.game
  for (const { update_time } of first!.rank_datas) {
    expect(update_time).toBeGreaterThanOrEqual(thisMonth(now))
    // A resident's last victory is timed backwards from a score that was rounded down, so it
    // cannot lie after now.
    expect(update_time).toBeLessThanOrEqual(now)
  }
})

test('whoever is fastest on a map shows with whom', async () => {
  const [progress] = await pages(RLTOGExpelLandProgress, { param1: 1 })
  expect(progress!.rank_datas[0]).toMatchObject({ score: 2, update_time: expect.any(Number) })
  const [{ rank_datas } = { rank_datas: [] }] = await pages(RLTOGExpelMapSpeed, { param1: 2 })
  expect(rank_datas[0]!.score).toBeLessThan(rank_datas.at(-1)!.score)
  const { user_id } = rank_datas[0]!
  const best = { user_id, map_id: 2 }
  const { info } = await client.ask(cmsg.CReqUserOGExpelMapBestFinishInfo, cmsg.CRespUserOGExpelMapBestFinishInfo, best)
  expect(info!.heroes).toHaveLength(3)
  expect(info!.heroes[0]!.decks[gamedef.OGExpelCardDeckType.CARD_DECK_TYPE_NORMAL]!.card_ids).toHaveLength(8)
})

test('of a player’s own runs the fastest counts, whichever came last', async () => {
  const [own] = server.game.online
  const map_id = 2
  // The fastest run, 200 seconds, stands in the middle, so keeping either the first or the last
  // would fail. The array holds the finishing times, and party[1] belongs to that run.
  const party = [300, 200, 400].map(seconds => {
    const { info } = begin(own!, map_id)
    info.finished_time = server.game.now + seconds
    info.heroes = [new gamedef.OGExpelMapHero({ base_data: { hero_id: 13, hp: 9 } })]
    comeHome(own!, new cmsg.CReqOGExpelMapEnd({ map_id }))
    return info.finished_time
  })
  const place = { user_id: own!.id, ranking_type: RLTOGExpelMapSpeed, param1: map_id }
  expect((await client.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, place)).data).toMatchObject({ score: 200 })
  const best = { user_id: own!.id, map_id }
  const { info } = await client.ask(cmsg.CReqUserOGExpelMapBestFinishInfo, cmsg.CRespUserOGExpelMapBestFinishInfo, best)
  expect(info).toMatchObject({ update_time: party[1], heroes: [{ id: 13, hp: 9 }] })
})
