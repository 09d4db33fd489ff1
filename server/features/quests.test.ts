/*
 * Plays quests through a running server and a connected client, on a clock that stands still until
 * a test moves it. Each test gets its own server and login. The player is the server's own object,
 * so tests write straight into its state, then finish quests by console command, claim them as a
 * client would, and compare answers, messages and state. The rows of the tables are shared by the
 * tests, so whoever changes them has to put them back.
 */
import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest'
import { daySeconds } from '#common/time/seconds'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { today } from '#server/dates'
import { errors } from '#server/errors'
import { advance } from '#server/features/quests'
import type { RunningServer } from '#server/index'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

const { QuestType } = gameconf
const { QUEST_STATUS_COMPLETE, QUEST_STATUS_INCOMPLETE } = gamedef.QuestStatus
const conf = (id: number) => rows('quest', 'QuestConf').find(each => each.QuestId === id)!

/**
 * Seconds; the server's clock is given the same moment in milliseconds.
 */
let now = 0
let server: RunningServer
let client: TestClient
let player: Player

beforeEach(async () => {
  // Without a zone the text is read as local time, so this is noon on a Monday wherever the tests
  // run.
  now = +new Date('2026-03-02T12:00:00') / 1000
  server = await startTestServer({ clock: () => now * 1000, pace: 0.02, seed: 1 })
  client = await TestClient.login(server.port)
  player = server.game.online[0]!
})
afterEach(() => server.close())

/**
 * Fills every condition of an open quest. The quest still stays incomplete if its day has not
 * come, so some tests move the clock first.
 */
const finish = (id: number) => server.console(`quest ${id}`)
const claim = async (quest_id: number) =>
  (await client.ask(cmsg.CReqQuestReward, cmsg.CRespQuestReward, { quest_id })).error_code
/**
 * The server notices the new day by itself, so this waits until it has; otherwise a test would
 * still see the quests of the day before.
 */
async function untilDay(time: number): Promise<void> {
  now = time
  await expect.poll(() => player.state.day).toBe(today(now))
}

test('in a month every task of the tables can be done and paid', async () => {
  const { state } = player
  const paid = new Set<number>()
  // Guild tasks open only with a guild id above 0, and those of the journey only once a god is
  // chosen.
  state.guildId = 1
  await client.ask(cmsg.CReqHeroJourneySetHero, cmsg.CRespHeroJourneySetHero, { hero_id: 33 })
  for (let day = 0; day < 32; day++) {
    await untilDay(today(now) + daySeconds + 60)
    // The ids are read anew in each round, so a quest that turns up during one round is finished
    // in the next.
    for (let round = 0; round < 12; round++) for (const id of Object.keys(state.quests)) finish(Number(id))
    const due = Object.values(state.quests).filter(({ status }) => status === QUEST_STATUS_COMPLETE)
    client.send(cmsg.CReqMultiQuestReward, { quest_ids: due.map(each => each.quest_id) })
    // The answer to this later request shows that the claims sent before it have been dealt with.
    await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
    // Collected day by day, because the daily reset also forgets the rewards of the quests it
    // ends.
    for (const id of Object.keys(state.rewardedQuests)) paid.add(Number(id))
    client.heard.length = 0
  }
  const never = rows('quest', 'QuestConf').filter(({ QuestId }) => !paid.has(QuestId))
  expect(never.map(({ QuestId, Name }) => `${QuestId} ${Name}`)).toEqual([])
}, 30_000)

test.each([
  ['second', 7, [270, 271, 272]],
  ['fourth', 21, [290, 291, 292]],
])('the %s opening week brings its tasks on the day on which it opens', async (_, day, tasks) => {
  const there = () => tasks.filter(id => id in player.state.quests)
  const begin = today(now) + 60
  // The first day of the role is 1, so day 7 is six days after the start. Five days after it, on
  // day 6, nothing may show yet.
  await untilDay(begin + (day - 2) * daySeconds)
  expect(there()).toEqual([])
  await untilDay(begin + (day - 1) * daySeconds)
  await expect.poll(there).toEqual(tasks)
  finish(tasks[0]!)
  expect(await claim(tasks[0]!)).toBe(0)
})

test('the god of the journey is exchanged once', async () => {
  const [first, second, third] = rows('heroes', 'HeroJourneyHeroConf').map(each => each.HeroId)
  const choose = async (hero_id = 0, is_change = true) =>
    (await client.ask(cmsg.CReqHeroJourneySetHero, cmsg.CRespHeroJourneySetHero, { hero_id, is_change })).error_code
  // The first choice is free and the second uses up the only exchange, so a third god and the way
  // back are both refused.
  expect([await choose(first, false), await choose(second), await choose(third), await choose(first)]).toEqual([
    0,
    0,
    errors.badRequest,
    errors.badRequest,
  ])
  expect(player.state.heroJourney.hero_id).toBe(second)
  // The clock has not moved since the exchange, so the seven days of the loan can be compared to
  // the second.
  expect(player.state.heroes[second!]!.expire_time).toBe(now + 7 * daySeconds)
})

test('a present brings another card or god in place of one that the player has', async () => {
  // The first of these quests cannot be completed before the role's second day; the others give a
  // god each.
  const [tomorrow, ...gifts] = [372, 240, 206, 235, 190]
  const cards = conf(tomorrow).Reward!.map(({ Id }) => row('item', 'ItemConf', 'Id', Id)!.EffectId!)
  // Starting cards go as well, so that the count at the end depends only on the one card put back
  // below.
  for (const card_id of [...cards, ...Object.keys(player.state.buildCards)].map(Number))
    delete player.state.buildCards[card_id]
  player.state.buildCards[cards[0]!] = new gamedef.BuildCard({ card_id: cards[0] })
  for (const gift of gifts) {
    const hero_id = row('item', 'ItemConf', 'Id', conf(gift).Reward![0]!.Id)!.EffectId!
    player.state.heroes[hero_id] = new gamedef.HeroCard({ hero_id })
  }
  // From here on it is the second day, and the quest that waits for the player's return can be
  // finished.
  await untilDay(today(now) + daySeconds + 60)
  await client.forget(cmsg.CNotifyGetItems)
  for (const id of [tomorrow, ...gifts]) {
    finish(id)
    expect(await claim(id)).toBe(0)
  }
  expect(client.all(cmsg.CNotifyGetItems).flatMap(({ replace_items }) => replace_items)).toEqual([])
  // The card owned before, and as many new ones as the reward names: the one already there was
  // exchanged, not lost.
  expect(Object.keys(player.state.buildCards)).toHaveLength(cards.length + 1)
})

test('whoever has the gods that the levels lend is joined by a new one each time', async () => {
  const gifts = [240, 241, 242, 243, 244]
  for (const gift of gifts) {
    const hero_id = row('item', 'ItemConf', 'Id', conf(gift).Reward![0]!.Id)!.EffectId!
    // Made without an expire_time, so these count as owned for good and are not among the guests
    // below.
    player.state.heroes[hero_id] = new gamedef.HeroCard({ hero_id })
  }
  for (const id of gifts) {
    finish(id)
    expect(await claim(id)).toBe(0)
  }
  const guests = Object.values(player.state.heroes).filter(({ expire_time }) => expire_time > 0)
  // If two claims had lent the same god, there would be fewer guests than gifts.
  expect(guests).toHaveLength(gifts.length)
})

test('the advanced pass brings gods and skins that are new', async () => {
  const { heroes, skins } = player.state
  const { ITCardHero, ITSkinHero } = gameconf.ItemType
  const levels = rows('user', 'BattlePassLevelConf')
  const prizes = levels.flatMap(({ AdvanceReward = [] }) =>
    AdvanceReward.map(({ Id }) => row('item', 'ItemConf', 'Id', Id)!).filter(({ ItemType }) =>
      [ITCardHero, ITSkinHero].includes(ItemType),
    ),
  )
  // With every prize owned beforehand, each reward is a duplicate and has to turn into something
  // else.
  for (const { ItemType, EffectId: id = 0 } of prizes) {
    if (ItemType === ITCardHero) heroes[id] = new gamedef.HeroCard({ hero_id: id })
    else skins[id] = new gamedef.Skin({ skin_id: id })
  }
  const owned = () => Object.keys(heroes).length + Object.keys(skins).length
  const before = owned()
  server.console('grant 10016 1')
  // At the last level, one request for everything reaches the rewards of all levels.
  player.state.battlePass.level = levels.length
  const get_type = cmsg.CReqBattlePassGetReward.GetType.ALL
  await client.ask(cmsg.CReqBattlePassGetReward, cmsg.CRespBattlePassGetReward, { get_type })
  // Holds only if the substitutes also differ from one another, since an id given twice adds no
  // entry.
  expect(owned()).toBe(before + prizes.length)
})

test('several rewards come in one window, each once', async () => {
  const ids = [31, 32, 33]
  ids.forEach(finish)
  await client.forget(cmsg.CNotifyGetItems)
  // Quest 31 is named twice. Its second turn is refused, but one quest that could be taken is
  // enough for the answer 0.
  const claimAll = async () =>
    (await client.ask(cmsg.CReqMultiQuestReward, cmsg.CRespQuestReward, { quest_ids: [...ids, 31] })).error_code
  expect(await claimAll()).toBe(0)
  const { get_items } = await client.next(cmsg.CNotifyGetItems)
  // The same item from several quests is added up into one entry, so the window is compared with
  // the sum.
  const gold = ids.flatMap(id => conf(id).Reward!).filter(({ Id }) => Id === 100_099)
  expect(get_items.find(({ Id }) => Id === 100_099)!.Count).toBe(gold.reduce((sum, { Count }) => sum + Count, 0))
  expect([await claim(31), await claimAll()]).toEqual([10351, 10351])
  expect(await client.heardOf(cmsg.CNotifyGetItems)).toEqual([])
})

test('gifts of the first payment wait for their midnight', async () => {
  const [first, second] = rows('quest', 'QuestConf').filter(each => each.QuestType === QuestType.QTFirstRecharge)
  for (const { QuestId } of [first!, second!]) finish(QuestId)
  expect([await claim(first!.QuestId), await claim(second!.QuestId)]).toEqual([0, 10352])
  // A delayed reward is due only after its midnight: at exactly midnight it is still refused, and
  // one second later it is paid.
  now = today(now) + daySeconds
  expect(await claim(second!.QuestId)).toBe(10352)
  now++
  expect(await claim(second!.QuestId)).toBe(0)
})

test('tasks tell and pay no more experience of the pass than the week allows', async () => {
  const { battlePass } = player.state
  const { WeekMaxExp } = rows('user', 'BattlePassSeasonConf').find(each => each.SeasonId === battlePass.season_id)!
  const before = battlePass.exp
  // Leaves room for 20 points this week.
  battlePass.week_exp = new gamedef.BattlePass.WeekExp({ total_exp: WeekMaxExp - 20 })
  await client.forget(cmsg.CNotifyGetItems)
  // The first quest pays the 20 points that are left. For the second nothing remains, so it closes
  // with answer 0 but opens no window.
  for (const id of [110, 111]) {
    finish(id)
    expect(await claim(id)).toBe(0)
  }
  await client.ask(cmsg.CReqServerTime, cmsg.CRespServerTime)
  expect(client.all(cmsg.CNotifyGetItems).map(each => each.get_items)).toMatchObject([[{ Count: 20 }]])
  expect(battlePass.exp - before).toBe(20)
})

test('a task of time online is told when it is full: the client’s own count may have slept', async () => {
  const { QuestId, ConditionId, Count } = rows('quest', 'QuestConditionConf').find(
    each =>
      each.ConditionType === gameconf.QuestConditionType.QCTTodayOnlineTime && each.QuestId in player.state.quests,
  )!
  await client.forget(cmsg.CNotifyUpdateQuestProgress)
  // The ticks that bring the count to two and one below the goal stay silent, so the first message
  // carries the full count.
  player.state.quests[QuestId]!.progress.find(({ id }) => id === ConditionId)!.count = Count - 3
  const told = { quest_id: QuestId, condition_id: ConditionId, count: Count }
  expect(await client.next(cmsg.CNotifyUpdateQuestProgress)).toMatchObject(told)
})

test('a task of an event counts what happens while it lasts', async () => {
  // The first is counted up when a game is won, the second is measured from the list of friends;
  // an event has to hold back both.
  const [won, met] = [32, 215]
  // The rows belong to the tables themselves, so the event would otherwise reach into later tests.
  onTestFinished(() => {
    for (const id of [won, met]) Object.assign(conf(id), { CondStartTime: undefined, CondEndTime: undefined })
  })
  const { friends, quests } = player.state
  for (const id of [won, met]) {
    Object.assign(conf(id), { CondStartTime: '2026-03-02 12:30:00', CondEndTime: '2026-03-02 13:00:00' })
    quests[id]!.progress[0]!.count = 0
  }
  friends[7] = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND
  // Noon is before the event, 1800 seconds later is its very first second, and 3601 is one second
  // past its end.
  const counts = [0, 1800, 3601].map(later => {
    now = +new Date('2026-03-02T12:00:00') / 1000 + later
    advance(player, gameconf.QuestConditionType.QCTWinGame)
    server.game.visit(player)
    return [won, met].map(id => quests[id]!.progress[0]!.count)
  })
  // Nothing counts before the event, both count from its start, and afterwards what was reached
  // stays but does not grow.
  expect(counts).toEqual([
    [0, 0],
    [1, 1],
    [1, 1],
  ])
})

test('tasks of one week of the pass stay until its Sunday is over, and others come with Monday', async () => {
  const ofWeek = () =>
    rows('quest', 'QuestConf')
      .filter(({ QuestId, BattlePassWeek }) => BattlePassWeek && QuestId in player.state.quests)
      .map(({ QuestId }) => QuestId)
  const [first] = ofWeek()
  const monday = +new Date('2026-03-09T00:00:00') / 1000
  // A mark: had the quest been dropped and accepted again, its count would have started over.
  player.state.quests[first!]!.progress[0]!.count = 1
  // Ten seconds before Monday it is still Sunday, and the reset on the way there must leave the
  // quest alone.
  await untilDay(monday - 10)
  expect(player.state.quests[first!]?.progress[0]?.count).toBe(1)
  await untilDay(monday)
  expect(ofWeek()).not.toEqual([])
  expect(ofWeek()).not.toContain(first)
})

test('what was earned for the pass and forgotten comes in one mail', async () => {
  for (const id of [110, 111, 112]) finish(id)
  // The change of day ends these quests while they are complete but unclaimed, which is when their
  // rewards go to the mail.
  await untilDay(now + daySeconds)
  const mails = Object.values(player.state.mails).filter(({ content }) => content.includes(conf(110).Name))
  // The three rewards are of one item, so the mail holds a single entry with their sum.
  const Count = [110, 111, 112].reduce((sum, id) => sum + conf(id).Reward![0]!.Count, 0)
  expect(mails).toMatchObject([{ items: [{ Id: conf(110).Reward![0]!.Id, Count }] }])
  expect(mails[0]!.content).toContain(conf(111).Name)
  // The quest is open again after the reset, and has to be earned anew.
  expect(player.state.quests[110]!.status).not.toBe(QUEST_STATUS_COMPLETE)
})

test('tasks of a later version do not complete themselves, and what they paid is not paid again', async () => {
  // No table knows these ids. Without conditions a quest would pass as fulfilled, so only the
  // missing row keeps it from completing.
  const [open, paid] = [999_998, 999_999]
  const { quests, rewardedQuests } = player.state
  quests[open] = new gamedef.QuestData({ quest_id: open, status: QUEST_STATUS_INCOMPLETE })
  rewardedQuests[paid] = new gamedef.RewardedQuest({ quest_id: paid, rewarded_count: 1 })
  server.game.visit(player)
  expect(quests[open].status).toBe(QUEST_STATUS_INCOMPLETE)
  await untilDay(now + daySeconds)
  // The unknown open quest is dropped on the new day, but the record of the paid one is kept, so
  // it cannot pay twice.
  expect([open in quests, paid in rewardedQuests]).toEqual([false, true])
})

test('tasks that came with an update are there at the next login', async () => {
  const [id] = Object.keys(player.state.quests).map(Number)
  // Taking away an open quest leaves the state as if the tables had gained it since the last
  // login.
  delete player.state.quests[id!]
  await TestClient.login(server.port)
  expect(player.state.quests).toHaveProperty(String(id))
})
