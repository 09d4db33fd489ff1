/*
 * Plays the ladder, its hero quests, the arena and the tournament through a real test server and a
 * client that sends requests as a player would. Most battles are not fought: end reports a
 * finished one straight to the server, and the tests then look at the player's state, the replies
 * and the mails. Tests about the end of a month or season start a server of their own with a clock
 * they can move, and must close it themselves.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import { modeOf } from '#server/contests/modes'
import { computerPicks } from '#server/contests/picks'
import { inDays, today } from '#server/dates'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { give } from '#server/inventory/give'
import { addExp } from '#server/inventory/growth'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { unlockLevel } from '#server/unlocks'

const { GRTWin, GRTLose } = gameconf.GameResultType
const { LT1V1 } = gameconf.LadderType
const { LADDER_HERO_QUEST_STATUS_COMPLETE } = gamedef.LadderHeroQuestStatus
const { LADDER_SCORE_PROTECT_ITEM, LADDER_RANK_PROTECT } = gamedef.GameOver.Mark
/**
 * Ids of the modes, as modeOf takes them.
 */
const ladderMode = 2
const arena = 4
const tournament = 12
const protectionCard = 10_052

/**
 * Set anew before each test, so no test sees the stars, items or runs of another.
 */
let server: RunningServer
let client: TestClient
let player: Player

beforeEach(async () => {
  // A fixed seed makes the random offers and deals repeatable.
  server = await startTestServer({ seed: 1 })
  client = await TestClient.login(server.port)
  // Nobody else has logged in yet, so the first one online belongs to the client above.
  player = server.game.online[0]!
})
afterEach(() => server.close())

/** A battle of the mode that ended so, without having been fought. */
function end(
  mode_id: number,
  isWon: boolean,
  hero_id = 0,
  deck: number[] = [],
  who = player,
  startTime = who.server.now,
) {
  // With hero_id left at 0 the battle counts as one in which no hero was chosen.
  const result = new cmsg.CNotifyGameOver.Result({ user_id: who.id, result: isWon ? GRTWin : GRTLose, hero_id })
  // Handed over empty and returned after the battle is counted, so the caller sees which marks
  // were added.
  const marks = new Set<gamedef.GameOver.Mark>()
  const mode = modeOf(mode_id)!
  const rest = {
    stage_id: 0,
    contestants: [],
    results: [],
    roles: [{ user_id: who.id, deck }] as unknown as Played['roles'],
    series: [],
    escaped: new Map<number, number>(),
    game_id: 1n,
    startTime,
    isEscaped: false,
    stars: 0,
  }
  who.server.played(who, { ...rest, mode, result, isWon, marks })
  return marks
}

/**
 * What the player has before the battle. A field left out means no streak, no cards and a total
 * score of 1300, which is past the protection that beginners enjoy at 1200.
 */
interface Before {
  star: number
  streak?: number
  total_score?: number
  cards?: number
}

// Each row gives a name, the state before, whether the battle was won, the stars after it and the
// marks expected. With 10 stars and a streak of 2, a win is the third in a row and leads to 12; at
// 70 stars even a longer streak adds just one. A loss at 67 keeps the star and leaves a mark,
// while one at 68 falls to 67 without any.
test.each<[string, Before, boolean, number, gamedef.GameOver.Mark[]]>([
  ['a win brings a star', { star: 10 }, true, 11, []],
  ['the third win in a row brings two', { star: 10, streak: 2 }, true, 12, []],
  ['but not among the best', { star: 70, streak: 5 }, true, 71, []],
  ['a loss costs a star', { star: 10 }, false, 9, []],
  ['nobody has less than none', { star: 0 }, false, 0, []],
  ['beginners lose nothing', { star: 10, total_score: 1200 }, false, 10, []],
  ['the top rank is kept on its threshold', { star: 67 }, false, 67, [LADDER_RANK_PROTECT]],
  ['above it stars are lost', { star: 68 }, false, 67, []],
  ['a card saves the star', { star: 10, cards: 1 }, false, 10, [LADDER_SCORE_PROTECT_ITEM]],
])('%s', async (_, { star, streak = 0, total_score = 1300, cards = 0 }, isWon, after, marks) => {
  server.console(`stars ${star} ${LT1V1}`)
  const ladder = ladderOf(player, LT1V1)!
  Object.assign(ladder, { winning_streak: streak, total_score })
  // Owning a card is not enough: the protection must also be switched on by request, as a player
  // would do it.
  if (cards) {
    player.state.items[protectionCard] = new gamedef.Item({ item_id: protectionCard, count: cards })
    const on = { is_open: true, ladder_type: LT1V1 }
    await client.ask(cmsg.CReqOpenLadderScoreProtect, cmsg.CRespOpenLadderScoreProtect, on)
  }
  expect([...end(ladderMode, isWon)]).toEqual(marks)
  expect(ladder.star).toBe(after)
  // The last card used removes the whole entry instead of leaving one with a count of 0.
  if (cards) expect(player.state.items[protectionCard]).toBeUndefined()
})

// A loss at 0 stars takes nothing, so there is nothing for the card to save, although the
// protection is on.
test('whoever has no star left keeps his cards', async () => {
  server.console(`stars 0 ${LT1V1}`)
  player.state.items[protectionCard] = new gamedef.Item({ item_id: protectionCard, count: 1 })
  const on = { is_open: true, ladder_type: LT1V1 }
  await client.ask(cmsg.CReqOpenLadderScoreProtect, cmsg.CRespOpenLadderScoreProtect, on)
  end(ladderMode, false)
  expect(player.state.items[protectionCard]?.count).toBe(1)
})

test('whoever runs away again and again after some victories is no beginner for ever', () => {
  // Each round of 21 battles has 8 wins and then 13 losses. Four full rounds make 84 battles with
  // 32 wins, and the 16 left over begin with 8 more, which gives the 40 below.
  for (let i = 0; i < 100; i++) end(ladderMode, i % 21 < 8)
  const { rank, win_count } = ladderOf(player, LT1V1)!
  expect(win_count).toBe(40)
  expect(rank).toBeLessThan(12)
})

test('a battle that somebody left before he had a hero is no hero’s battle', () => {
  end(ladderMode, false)
  // The battle adds to the total, but no hero with id 0 may turn up among those often used.
  expect(ladderOf(player, LT1V1)).toMatchObject({ total_count: 1, often_used_heros: [] })
})

test('when the ladder opens, the best gods that a newcomer has won by then are in his team', async () => {
  const { id } = await TestClient.login(server.port, '13600000002')
  // The player of beforeEach is online too, so this one is found by id and not by position.
  const newcomer = server.game.online.find(each => each.id === id)!
  const [thor, nezha, raForSevenDays] = [300_013, 300_057, 310_045]
  const won = [thor, nezha, raForSevenDays].map(Id => ({ Id, Count: 1 }))
  give(newcomer, won, gamedef.ItemChangeReason.ICR_OTHER)
  // The gods are given before this, because the team is expected to be made up when the experience
  // lifts the newcomer to the level that opens the ladder.
  addExp(newcomer, row('user', 'LevelConf', 'Level', unlockLevel(FunctionId.LADDER))!.TotalExp)
  const { used_decks } = ladderOf(newcomer, LT1V1)!
  // The first two gifts lead the team and heroes 1 and 11 fill it up; the third gift, number 45,
  // is not in it.
  expect(used_decks.map(({ hero_id }) => hero_id)).toEqual([13, 57, 1, 11])
  expect(used_decks.map(({ cards }) => cards.length)).toEqual([8, 8, 8, 8])
})

test('with which decks somebody will fight is not in his profile', async () => {
  // Shows that there are decks to hide; without this the empty list at the end would prove
  // nothing.
  expect(ladderOf(player, LT1V1)!.used_decks).not.toEqual([])
  const other = await TestClient.login(server.port, '13900000002')
  const { info } = await other.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: player.id })
  // The ladders themselves must still be there, so that the next line does not pass on an empty
  // profile.
  expect(info!.ladder_datas.length).toBeGreaterThan(0)
  expect(info!.ladder_datas.flatMap(({ used_decks }) => used_decks)).toEqual([])
})

test('ranks follow the stars, and each pays once', async () => {
  server.console(`stars 8 ${LT1V1}`)
  end(ladderMode, true)
  const { rank, season_id } = ladderOf(player, LT1V1)!
  expect(rank).toBe(5)
  // The parameter hides the rank reached above, so that a rank not yet reached can be asked for as
  // well.
  const claim = (rank: number) =>
    client.ask(cmsg.CReqLadderRankReward, cmsg.CRespLadderRankReward, { rank, season_id, ladder_type: LT1V1 })
  // Rank 6 is refused as not reached, and the second claim of rank 5 gets a different error than
  // this one.
  expect((await claim(6)).error_code).toBe(10352)
  expect(await claim(5)).toMatchObject({ error_code: 0, rank: 5, season_id })
  expect((await claim(5)).error_code).toBe(10351)
})

test('a season tells whom somebody plays most, and with which deck', () => {
  end(ladderMode, false, 4, [1005])
  end(ladderMode, true, 13, [1024])
  end(ladderMode, true, 13, [1030])
  // The hero with more battles stands first, and his deck is that of the latest battle, 1030 and
  // not 1024.
  expect(ladderOf(player, LT1V1)!.often_used_heros).toMatchObject([
    { hero_id: 13, total_count: 2, win_count: 2, build_cards: [1030] },
    { hero_id: 4, total_count: 1, win_count: 0, build_cards: [1005] },
  ])
})

test('winning with a named hero completes its quest', async () => {
  const data = player.state.heroQuests.find(each => each.ladder_type === LT1V1)!
  // The second quest is used because finishHeroQuests can complete the first one without any win.
  const { hero_id } = data.quests[1]!
  end(ladderMode, false, hero_id)
  // A loss with the right hero changes nothing. The record is the same object throughout, since a
  // win updates it in place.
  expect(data.quests[1]!.status).toBe(0)
  end(ladderMode, true, hero_id)
  const request = { hero_id, ladder_type: LT1V1 }
  const claim = () => client.ask(cmsg.CReqLadderHeroDailyQuestReward, cmsg.CRespLadderHeroDailyQuestReward, request)
  expect((await claim()).error_code).toBe(0)
  expect((await claim()).error_code).toBe(10350)
})

test('a hero’s reward that nobody took comes by mail when other heroes are dealt', async () => {
  const [first, second] = player.state.heroQuests
  // Clears quests that may be complete already, so that the mails hold just the two rewards set up
  // on the next line, one on each of two ladders.
  for (const { quests } of player.state.heroQuests) for (const quest of quests) quest.status = 0
  for (const data of [first!, second!]) data.quests[1]!.status = LADDER_HERO_QUEST_STATUS_COMPLETE
  const reward = { items: first!.quests[1]!.rewards }
  const mails = () => Object.values(player.state.mails).filter(({ content }) => content.includes('神灵任务'))
  const request = { ladder_type: first!.ladder_type, is_free: true }
  await client.ask(cmsg.CReqLadderHeroDailyQuestRefresh, cmsg.CRespLadderHeroDailyQuestRefresh, request)
  // Refreshing one ladder mails that ladder's reward alone; the other one still waits.
  expect(mails()).toMatchObject([reward])
  // Makes the stored day differ from today, so the reset below deals new quests for all ladders
  // and the second reward follows by mail.
  player.state.day = 0
  server.game.resetIfNewDay(player)
  expect(mails()).toMatchObject([reward, reward])
})

test('a refresh names other gods, and nobody who is only lent', async () => {
  const [{ ladder_type }] = player.state.heroQuests as [gamedef.UserLadderHeroDailyQuestData]
  // Looks the record up on each call, because a refresh puts a new one in its place.
  const named = () => {
    const data = player.state.heroQuests.find(each => each.ladder_type === ladder_type)!
    return data.quests.map(({ hero_id }) => hero_id).sort()
  }
  const before = named()
  const others = Object.values(player.state.heroes).filter(({ hero_id }) => !before.includes(hero_id))
  const staying = others.slice(0, 2).map(({ hero_id }) => hero_id)
  // Gives all but two of the unnamed heroes an end one day ahead. Three quests then need both that
  // stay, and one of the heroes named before.
  for (const lent of others.slice(2)) lent.expire_time = server.game.now + 86_400
  const request = { ladder_type, is_free: true }
  await client.ask(cmsg.CReqLadderHeroDailyQuestRefresh, cmsg.CRespLadderHeroDailyQuestRefresh, request)
  // Guards the setup: with two others or fewer nobody would be lent, and the test would not show
  // that such heroes are left out.
  expect(others.length).toBeGreaterThan(2)
  expect(named()).toEqual(expect.arrayContaining(staying))
  // Whoever is named besides the two must come from the earlier quests, not from the lent heroes.
  expect(before).toEqual(expect.arrayContaining(named().filter(id => !staying.includes(id))))
})

test('an arena run: ticket, hero, eight cards, three losses, reward', async () => {
  const arena_type = gameconf.GameArenaType.GAT1v1
  const data = () => player.state.arena!.base_data!
  server.console('grant 10055 1')
  const enter = async () => (await client.ask(cmsg.CReqArenaJoin, cmsg.CRespArenaJoin, { arena_type })).error_code
  const { level } = player.state.user
  // One level too low is refused before the ticket is taken, so the single ticket granted above
  // still pays for the second try.
  player.state.user.level = modeOf(arena)!.LevelReq! - 1
  expect(await enter()).toBe(errors.levelTooLow)
  player.state.user.level = level
  expect(await enter()).toBe(0)
  // One hero and eight cards make nine picks. Each answer brings the next offer, so the notices
  // must be read one at a time.
  for (let picks = 0; picks < 9; picks++) {
    const { select_type, datas } = await client.next(cmsg.CNotifyArenaSelectData)
    const pick = { arena_type, select_type, id: datas[0]! }
    expect((await client.ask(cmsg.CReqArenaSelect, cmsg.CRespArenaSelect, pick)).error_code).toBe(0)
  }
  expect(data()).toMatchObject({ status: 4, hero: expect.any(Number) })
  // A set drops duplicates, so a size of 8 shows that no card was offered again after it was
  // picked.
  expect(new Set(data().build_cards).size).toBe(8)
  // Two wins and three losses, the third loss coming last, so that every battle still counts for
  // the run.
  for (const isWon of [true, false, false, true, false]) end(arena, isWon)
  expect(data()).toMatchObject({ status: 5, win_count: 2, lose_count: 3 })
  expect((await client.ask(cmsg.CReqArenaReward, cmsg.CRespArenaReward, { arena_type })).error_code).toBe(0)
  expect(data().status).toBe(6)
})

test('whoever gives up a run neither gets opponents for it any more, nor leaves a battle behind', async () => {
  const giveUp = async () => {
    const run = { arena_type: gameconf.GameArenaType.GAT1v1 }
    return (await client.ask(cmsg.CReqArenaGiveUp, cmsg.CRespArenaGiveUp, run)).error_code
  }
  server.console('arena 2')
  // The first run is given up while the player still looks for an opponent: that is allowed, and
  // he is told that the search is over.
  await client.ask(cmsg.CReqStartMatch, cmsg.CRespStartMatch, { mode_id: arena })
  expect(await giveUp()).toBe(0)
  await client.next(cmsg.CNotifyLeaveMatch)
  server.console('arena 2')
  // The second run is given up during a battle, which is refused.
  server.console(`battle ${arena}`)
  expect(await giveUp()).toBe(errors.isPlaying)
})

test('the tournament record comes before the reply to the sign-up; every battle costs a ticket', async () => {
  // Sent without waiting for the reply, because the order in which the two messages arrive is what
  // counts here.
  client.send(cmsg.CReqCompetitionSignUp, { comp_id: 1 })
  await expect.poll(() => client.all(cmsg.CRespCompetitionSignUp)).toHaveLength(1)
  const [notice, reply] = client.heard.slice(-2)
  expect(notice).toMatchObject({ data: [{ id: 1, battle_ticket: 5 }] })
  expect(reply).toBeInstanceOf(cmsg.CRespCompetitionSignUp)
  const own = { user_id: player.id, ranking_type: gameconf.RankingListType.RLTCompetition, param1: 1 }
  // Signing up alone gives no place in the ranking; the first win does.
  expect(await client.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, own)).toMatchObject({ error_code: 0, data: null })
  end(tournament, true)
  expect(player.state.competition).toMatchObject({ battle_ticket: 4, win_count: 1 })
  // The last second of the day before. A battle begun then counts for the ranking but takes no
  // ticket of today, so 4 remain.
  const yesterday = today(server.game.now) - 1
  end(tournament, false, 0, [], player, yesterday)
  expect(player.state.competition, 'one that midnight overtook costs none of today').toMatchObject({ battle_ticket: 4 })
  const { data } = await client.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, own)
  expect(data).toMatchObject({ score: 1, rank: expect.any(Number) })
})

test('whoever meets a player in the tournament brings as many gods as he', () => {
  expect(computerPicks(server.game.random, modeOf(tournament)!).heroes).toHaveLength(6)
})

test('each month of the tournament ends once, and brings its prizes by mail, also to whoever is back only later', async () => {
  let now = +new Date('2026-11-30T23:55')
  // The server reads the clock through this function, so setting now later moves its time.
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  try {
    const [first, second, last] = ['13900000001', '13900000002', '13900000003']
    const wins = { [first!]: 120, [second!]: 110, [last!]: 0 }
    const states: Player['state'][] = []
    const list = { ranking_list_type: gameconf.RankingListType.RLTCompetition, param1: 1 }
    for (const phone in wins) {
      const one = await TestClient.login(world.port, phone)
      await one.ask(cmsg.CReqCompetitionSignUp, cmsg.CRespCompetitionSignUp, { comp_id: 1 })
      // Somebody looks at the ranking shortly before the end.
      await one.ask(cmsg.CReqRankList, cmsg.CRespRankList, list)
      const own = world.game.online.at(-1)!
      states.push(own.state)
      // The player without victories still fights and loses one battle, because a month is paid
      // only to those with a round in it.
      for (let battles = Math.max(1, wins[phone]!); battles > 0; battles--) end(tournament, !!wins[phone], 0, [], own)
      // The second player is away when the month ends and must get his mail at the next login.
      if (phone === second) await one.ask(cmsg.CReqLogout, cmsg.CRespLogout)
    }
    const letters = () =>
      states.map(({ mails }) => Object.values(mails).filter(({ subject }) => subject === '赛事奖励'))
    const prize = (Id: number) => [row('mode', 'CompetitionPrize', 'Id', Id)!.PrizeItem!]
    now = +new Date('2026-12-01T00:00:05')
    // Five seconds into December the first has his prize, the absent one has nothing yet, and the
    // one without a win gets prize 5.
    await expect.poll(() => letters().map(each => each[0]?.items)).toMatchObject([prize(1), undefined, prize(5)])
    expect(states[0]!.competition).toMatchObject({ win_count: 0, battle_ticket: 5 })
    now = +new Date('2026-12-20T12:00')
    await TestClient.login(world.port, second)
    // The mail written on 20 December still tells of November, with the wins and the place of that
    // month.
    expect(letters()[1]!.map(({ content }) => content.split('\n')[0])).toEqual([
      '“全民智斗赛”2026年11月的比赛已经结束，您获胜110场，排行第2名。',
    ])
    // Waits until the daily reset has reached the new date for the first player, so a month paid
    // twice would show in the count below.
    await expect.poll(() => states[0]!.day).toBeGreaterThan(+new Date('2026-12-19') / 1000)
    expect(letters().map(each => each.length)).toEqual([1, 1, 1])
  } finally {
    await world.close()
  }
})

test('victories in the tournament stay when the server moves to another time zone, or was an older one', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tournament-'))
  const dataFile = join(folder, 'accounts.mdb')
  const phones = ['13900000001', '13900000002', '13900000003']
  let now = +new Date('2026-12-15T12:00Z')
  // The zone must be set before the server starts, since the months are moved to the local zone at
  // the start. The accounts come from the same data file each time.
  const start = (zone: string) => {
    vi.stubEnv('TZ', zone)
    return startTestServer({ dataFile, clock: () => now })
  }
  let world = await start('Asia/Shanghai')
  try {
    for (const phone of phones) {
      const one = await TestClient.login(world.port, phone)
      await one.ask(cmsg.CReqCompetitionSignUp, cmsg.CRespCompetitionSignUp, { comp_id: 1 })
      for (let battles = 3; battles > 0; battles--) end(tournament, true, 0, [], world.game.player(one.id))
    }
    // The first account stays as it is. The second loses its rounds and keeps the time of its last
    // win, so its 3 wins must be restored from the competition; the third has both, and its rounds
    // must win over the older time.
    const [, older, once] = phones.map(phone => world.game.store.find(`2:${phone}`)!.state)
    Object.assign(older!, { rounds: [], competitionWonAt: now / 1000 })
    // A server in between has left what it did not know any more.
    once!.competitionWonAt = inDays(now / 1000, -30)
    // December began in Shanghai when it was still 30 November in Los Angeles. Without the two
    // days that takeOver adds, the wins would slip into November there and be mailed as a finished
    // month.
    for (const zone of ['America/Los_Angeles', 'Asia/Shanghai']) {
      await world.close()
      world = await start(zone)
      // A day later, but still in December, so no month may be paid.
      now += 86_400_000
      for (const phone of phones) {
        const one = await TestClient.login(world.port, phone)
        const own = { user_id: one.id, ranking_type: gameconf.RankingListType.RLTCompetition, param1: 1 }
        const { data } = await one.ask(cmsg.CReqUserRank, cmsg.CRespUserRank, own)
        const { competition, mails } = world.game.player(one.id)!.state
        const letters = Object.values(mails).filter(({ subject }) => subject === '赛事奖励')
        // The zone stands in the list so that a failure names the move that broke it.
        expect([zone, data?.score, competition!.win_count, letters]).toEqual([zone, 3, 3, []])
      }
    }
  } finally {
    // The server is closed before its folder is removed.
    await world.close()
    vi.unstubAllEnvs()
    rmSync(folder, { recursive: true })
  }
})

test('rank rewards that nobody claimed before the end of their season come by mail', async () => {
  // Months count from 0, so 11 is December: three seconds before the season ends.
  let now = new Date(2026, 11, 31, 23, 59, 57).getTime()
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  try {
    await TestClient.login(world.port)
    const [own] = world.game.online
    // Taken before the clock moves, because ladderOf gives another record once the new season has
    // begun.
    const ended = ladderOf(own!, LT1V1)!
    // Somebody who began the season with an earlier one's rank, and never fought.
    Object.assign(ended, { rank: 3, total_count: 0, rank_rewards: { 1: 1 } })
    const letters = () => Object.values(own!.state.mails).filter(each => each.subject === '赛季段位奖励')
    const sent = () => letters()[0]?.items
    now += 10_000
    // Rank 3 was reached and rank 1 is marked as claimed, so the rewards of ranks 2 and 3 are
    // owed.
    const rewards = rows('mode', 'LadderSeasonRewardConf').filter(
      each => each.LadderType === LT1V1 && each.SeasonId === ended.season_id && [2, 3].includes(each.Rank),
    )
    await expect.poll(sent).toMatchObject(rewards.flatMap(each => each.Reward!))
    // The other ladders of the season were not played.
    expect(letters().map(({ content }) => content.split('\n').slice(0, 2))).toEqual([
      ['“冬狼之年”赛季已经结束，您的段位：', '单人天梯：入门3'],
    ])
  } finally {
    await world.close()
  }
})

test('the best of a season get by mail what the ranking promises, also who is back only later', async () => {
  let now = +new Date('2026-12-31T23:00')
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  try {
    const [first, second] = ['13900000001', '13900000002']
    const stars = { [first!]: 900, [second!]: 800 }
    const states: Player['state'][] = []
    for (const phone in stars) {
      const one = await TestClient.login(world.port, phone)
      world.console(`stars ${stars[phone]} ${LT1V1}`)
      const player = world.game.online.at(-1)!
      const { rank_rewards } = ladderOf(player, LT1V1)!
      // Marks every rank reward as claimed, so that the mail holds nothing but the prize for the
      // place in the ranking.
      for (const { Rank } of rows('mode', 'LadderScoreConf')) rank_rewards[Rank] = 1
      states.push(player.state)
      if (phone === second) await one.ask(cmsg.CReqLogout, cmsg.CRespLogout)
    }
    const prizes = (place: number) =>
      rows('mode', 'RankingRewardConf').find(each => each.Id === 1 && each.Rank === place)!.Reward!
    const letters = () =>
      states.map(({ mails }) => Object.values(mails).find(({ subject }) => subject === '赛季段位奖励'))
    now = +new Date('2027-01-01T00:00:05')
    await expect.poll(() => letters()[0]?.items).toMatchObject(prizes(1))
    expect(letters()[0]!.content).toContain('第1名')
    now = +new Date('2027-01-20T12:00')
    await TestClient.login(world.port, second)
    // Though he returns weeks into the next season, his mail pays the second place of the one that
    // ended.
    expect(letters()[1]!.items).toMatchObject(prizes(2))
    expect(letters()[1]!.content).toContain('第2名')
  } finally {
    await world.close()
  }
})

test('a battle that a new season overtakes counts for the new one, though its player lost the connection', async () => {
  let now = new Date(2026, 11, 31, 23, 59, 59).getTime()
  const world = await startTestServer({ clock: () => now })
  try {
    const { socket } = await TestClient.login(world.port)
    const own = world.game.online[0]!
    // Kept so that the old season's stars can be compared with the new ones after the battle.
    const before = ladderOf(own, LT1V1)!
    socket.terminate()
    // The server must have noticed the lost connection before the season changes, or the battle
    // would count for somebody still online.
    await expect.poll(() => own.isOnline).toBe(false)
    now += 10_000
    end(ladderMode, true, 0, [], own)
    // The old record stays at 0 stars, and the win gives the new season its first.
    expect([before.star, ladderOf(own, LT1V1)?.star]).toEqual([0, 1])
  } finally {
    await world.close()
  }
})

test('before a battle of the arena everybody shows the victories of his run alone', async () => {
  // A record of 99 victories outside the run, which must not show up before an arena battle.
  player.state.results.rule_record[gameconf.GameRuleType.GRT1v1] = new gamedef.GameResultData.RuleRecord({
    win_count: 99,
  })
  player.state.arena!.base_data!.win_count = 5
  server.console(`battle ${arena}`)
  const { user_info } = await client.next(cmsg.CNotifyTableInfo)
  // Both sides show 5, the opponent included.
  expect(user_info.map(each => each.user_info!.win)).toEqual([5, 5])
})
