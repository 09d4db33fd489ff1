/*
 * Takes spirits through their whole life on a test server: growing, sailing, guarding, being
 * disbanded, reshaped and recruited. Each test speaks through a client but also reads and alters
 * the player's state on the server directly, to set up what would take long to earn. Time stands
 * still unless sleep moves it, and sleep always goes through a new login, so it shows what a
 * returning player finds.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { RunningServer } from '#server/index'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer, testClock } from '#server/testServer'
import { companion, spellsOf } from './spiritInfo'

const [book, bigBook, heart, hourglass, ticket] = [10_044, 10_045, 10_047, 10_048, 10_039]
const { HERO_SPIRIT_QUEST_STATUS_COMPLETE, HERO_SPIRIT_QUEST_STATUS_REWARD } = gamedef.HeroSpiritQuestStatus
const { HERO_SPIRIT_STATUS_NONE, HERO_SPIRIT_STATUS_OG_EXPEL, HERO_SPIRIT_STATUS_QUEST } = gamedef.HeroSpiritStatus

const veteran = '13700000001'

let now: number
let server: RunningServer
let client: TestClient

beforeEach(async () => {
  now = testClock()
  server = await startTestServer({ pace: 0.01, seed: 5, clock: () => now })
  // The same account logs in here and after every sleep, so a test meets its own player again.
  client = await TestClient.login(server.port, veteran)
})
afterEach(() => server.close())

/**
 * Read afresh on each call, because sleep replaces the client.
 */
const state = () => server.game.player(client.id)!.state
const own = (kind: number, level = 1) => {
  server.console(`spirit ${kind} ${level}`)
  // Object.values lists numeric keys in rising order, so the last one is the spirit with the
  // highest id, taken to be the one just made.
  return Object.values(state().spirits).at(-1)!
}
const put = (item_id: number, count: number) => (state().items[item_id] = new gamedef.Item({ item_id, count }))
const count = (itemId: number) => state().items[itemId]?.count ?? 0

/** The connection breaks, time passes, and the player comes back. */
async function sleep(hours: number): Promise<cmsg.CNotifyUserData[]> {
  // Cut off without a farewell, as when a network fails. The clock moves before the new login, so
  // that the login already sees the time as passed. Zero hours only reconnects, and negative hours
  // turn the clock back.
  client.socket.terminate()
  now += hours * 3_600_000
  client = await TestClient.login(server.port, veteran)
  return client.all(cmsg.CNotifyUserData)
}

test('what a player began with comes only once, also to somebody who gives it away', async () => {
  const { spirits, buildCards } = state()
  for (const spirit_id of Object.keys(spirits).map(Number)) {
    await client.ask(cmsg.CReqHeroSpiritDisband, cmsg.CRespHeroSpiritDisband, { spirit_id })
  }
  const [first] = Object.keys(buildCards)
  // One card is removed by hand, as if it had been given away; a later login must not replace it.
  delete buildCards[Number(first)]
  const left = Object.keys(buildCards)
  await sleep(1)
  expect([state().spirits, Object.keys(state().buildCards)]).toEqual([{}, left])
})

test('a spirit grows by books, as many as it needs, and is stronger in battle', async () => {
  const spirit = own(3)
  expect(companion(spirit)).toEqual({ id: 3, level: 1, spells: [401131, 401231] })
  put(bigBook, 200)
  const read = (item_count: number) =>
    client.ask(cmsg.CReqHeroSpiritAddExp, cmsg.CRespHeroSpiritAddExp, {
      spirit_id: spirit.id,
      item_id: bigBook,
      item_count,
    })
  // Eight books bring 800, so each is worth 100.
  await read(8)
  expect(spirit).toMatchObject({ exp: 800, level: 29 })
  expect(companion(spirit).spells).toEqual([401132, 401231])
  // From 800 to the last level at 12,662 are 11,862, which takes 119 of the 192 books. With the
  // first 8 that makes 127 used, and the surplus of the last book is cut off.
  await read(192)
  expect(spirit).toMatchObject({ exp: 12_662, level: 75 })
  expect(count(bigBook)).toBe(200 - 127)
  // At the highest level even a single book is refused.
  expect((await read(1)).error_code).toBe(10_452)
})

test('an expedition goes on while nobody is there, and what it brings is handed out once', async () => {
  const quest = state().spiritQuests.quests[0]!
  const spirit = own(1)
  const sail = { quest_id: quest.quest_id, spirit_ids: [spirit.id] }
  const start = () => client.ask(cmsg.CReqHeroSpiritQuestStart, cmsg.CRespHeroSpiritQuestStart, sail)
  expect((await start()).error_code).toBe(0)
  // The quest is under way by now and no longer offered, so the same request fails.
  expect((await start()).error_code).toBe(1010)
  // A spirit at sea cannot be disbanded.
  expect(
    (await client.ask(cmsg.CReqHeroSpiritDisband, cmsg.CRespHeroSpiritDisband, { spirit_id: spirit.id })).error_code,
  ).toBe(11_201)
  // The state sent at login must already show the ship as back, though no request has asked for
  // it.
  const told = (await sleep(1)).find(each => each.hero_spirit_quest_data)!.hero_spirit_quest_data!
  expect(told.quests[0]).toMatchObject({ quest_id: quest.quest_id, status: HERO_SPIRIT_QUEST_STATUS_COMPLETE })
  const claim = () =>
    client.ask(cmsg.CReqHeroSpiritQuestReward, cmsg.CRespHeroSpiritQuestReward, { quest_id: quest.quest_id })
  // The claims run one after the other: the first is paid, the second finds the reward taken.
  expect([(await claim()).error_code, (await claim()).error_code]).toEqual([0, 10_351])
  // Whoever is worth more than the quest is hard makes it perfect.
  expect((await client.next(cmsg.CNotifyGetItems)).get_items).toHaveLength(3)
  expect([spirit.status, quest.status]).toEqual([0, HERO_SPIRIT_QUEST_STATUS_REWARD])
})

test('the treasury promises what its guards bring', () => {
  const { HeroSpiritSpellTypeTreasury } = gameconf.HeroSpiritSpellType
  for (const { Id: hero_spirit_id, TreasurePeview = [] } of rows('herospirit', 'HeroSpiritConf')) {
    for (const { ClientPreviewLevel: level, ClientPreviewData } of TreasurePeview) {
      const [skill] = spellsOf({ hero_spirit_id, level }, HeroSpiritSpellTypeTreasury)
      for (const id of ClientPreviewData.split(',').map(Number)) {
        const { TimeStamp, Data } = row('herospirit', 'SpiritTreasuryPreview', 'Id', id)!
        // Each guard drop brings its item once per full interval, between half the count, rounded
        // up, and all of it. With 40 pieces every 600 seconds, 21,600 seconds make 36 times and
        // the text "720-1440".
        const brought = skill!.TreasuryGuardDrop!.flatMap(drop => {
          const { Interval, Item } = row('herospirit', 'HeroSpiritTreasuryGuardDropConf', 'Id', drop)!
          const times = Math.floor(TimeStamp / Interval)
          // When both bounds agree, as for a count of 1, the set leaves a single number instead of
          // a range.
          const counts = new Set([Math.ceil(Item!.Count / 2) * times, Item!.Count * times])
          // A drop whose interval is longer than the preview's time has brought nothing yet and is
          // left out.
          return times ? { TreasuryPreviewItemId: Item!.Id, TreasuryPreviewItemCount: [...counts].join('-') } : []
        })
        expect(Data, `spirit ${hero_spirit_id} at level ${level}, after ${TimeStamp} seconds`).toEqual(brought)
      }
    }
  }
})

test('whoever is on a voyage or a map that was withdrawn comes home', async () => {
  const { spirits, maps, spiritQuests } = state()
  const [sailor, leader] = Object.values(spirits)
  // An id that the tables do not hold stands for a quest withdrawn during the voyage. The map
  // below is treated the same way.
  Object.assign(spiritQuests.quests[0]!, { quest_id: 77_777, status: 1, spirit_ids: [sailor!.id] })
  maps[77] = new gamedef.OGExpelMapInfo({
    base_data: { map_id: 77 },
    is_active: true,
    active_info: { hero_spirit: { spirit_id: leader!.id } },
  })
  sailor!.status = HERO_SPIRIT_STATUS_QUEST
  leader!.status = HERO_SPIRIT_STATUS_OG_EXPEL
  // No time has to pass; the new login alone must bring both home.
  await sleep(0)
  // These are the very objects the server holds, so they show the change without being read again.
  expect([sailor!.status, leader!.status]).toEqual([HERO_SPIRIT_STATUS_NONE, HERO_SPIRIT_STATUS_NONE])
})

test('hourglasses bring a ship home, no more of them than it takes', async () => {
  const quest = state().spiritQuests.quests[0]!
  const { quest_id } = quest
  await client.ask(cmsg.CReqHeroSpiritQuestStart, cmsg.CRespHeroSpiritQuestStart, {
    quest_id,
    spirit_ids: [own(7).id],
  })
  put(hourglass, 20)
  // complete_time is in seconds while now is in milliseconds.
  const left = quest.complete_time - Math.floor(now / 1000)
  await client.ask(cmsg.CReqHeroSpiritQuestSpeedUp, cmsg.CRespHeroSpiritQuestSpeedUp, {
    quest_id,
    item_id: hourglass,
    item_count: 20,
  })
  // Each hourglass takes off 600 seconds, so a voyage of 3600 uses 6 and leaves 14 of the 20. The
  // sum works out only for voyages that are a multiple of 600 long.
  expect([quest.status, count(hourglass)]).toEqual([HERO_SPIRIT_QUEST_STATUS_COMPLETE, 20 - left / 600])
})

test('one quest a day is exchanged for nothing, further ones for a compass', async () => {
  // Without items the paid exchange below has to fail.
  state().items = {}
  const exchange = (is_free: boolean) =>
    client.ask(cmsg.CReqHeroSpiritQuestRefresh, cmsg.CRespHeroSpiritQuestRefresh, {
      quest_id: state().spiritQuests.quests[1]!.quest_id,
      is_free,
    })
  const before = state().spiritQuests.quests[1]!.quest_id
  expect([(await exchange(true)).error_code, (await exchange(true)).error_code]).toEqual([0, 10_452])
  expect((await exchange(false)).error_code).toBe(10_000)
  // The refused exchanges send no update, so this one belongs to the first. Index 1 of the board
  // is place 2.
  const { quests, delete_quest_ids } = await client.next(cmsg.CNotifyHeroSpiritQuestUpdate)
  expect([quests[0]!.pos, delete_quest_ids]).toEqual([2, [before]])
})

test('a guard gathers up to his limit, and what he gathered is never lost', async () => {
  const guard = (spirit_id: number) =>
    client.ask(cmsg.CReqHeroSpiritTreasuryGuard, cmsg.CRespHeroSpiritTreasuryGuard, { spirit_id })
  // A spirit of kind 7 at level 1 is turned away, while kind 3 at level 25 may stand guard.
  expect((await guard(own(7).id)).error_code).toBe(11_202)
  const spirit = own(3, 25)
  expect((await guard(spirit.id)).error_code).toBe(0)
  // Nine hours away is more than a guard gathers for, so the limit must show.
  const told = (await sleep(9)).find(each => each.hero_spirit_treasury)!.hero_spirit_treasury!
  expect(told).toMatchObject({ spirit_id: spirit.id, is_reach_reward_accum_time: true })
  // Six hours: 36 times gold, 12 times books.
  const [gold, books] = told.rewards.map(each => each.Count)
  // Each time brings 20 to 40 gold and 1 or 2 books, so only the bounds are certain.
  expect([gold! >= 36 * 20, gold! <= 36 * 40, books! >= 12, books! <= 24]).toEqual([true, true, true, true])
  const before = count(book)
  // Spirit 0 calls the guard off, which pays out what he gathered and sets him free.
  expect((await guard(0)).error_code).toBe(0)
  expect([count(book), spirit.status]).toEqual([before + books!, 0])
})

test('a clock that goes back and forth brings a guard no hour twice', async () => {
  const { id: spirit_id } = own(3, 25)
  await client.ask(cmsg.CReqHeroSpiritTreasuryGuard, cmsg.CRespHeroSpiritTreasuryGuard, { spirit_id })
  await sleep(3)
  const gathered = () => state().treasury.rewards.reduce((sum, each) => sum + each.Count, 0)
  const before = gathered()
  expect(before).toBeGreaterThan(0)
  // Two hours back and two forward end at the same moment as before, so those hours must not be
  // paid again.
  await sleep(-2)
  await sleep(2)
  expect(gathered()).toBe(before)
})

test('who is disbanded leaves half of what he learned', async () => {
  const spirit = own(3)
  // Half of 1000 is 500, returned as 50 books worth 10 each; the heart comes on top.
  spirit.exp = 1000
  await client.ask(cmsg.CReqHeroSpiritDisband, cmsg.CRespHeroSpiritDisband, { spirit_id: spirit.id })
  expect((await client.next(cmsg.CNotifyGetItems)).get_items).toMatchObject([
    { Id: heart, Count: 1 },
    { Id: book, Count: 50 },
  ])
  expect(state().spirits[spirit.id]).toBeUndefined()
})

test('only who knows everything can be reshaped, and becomes somebody else', async () => {
  const spirit = own(7, 24)
  put(heart, 1)
  const reshape = () => client.ask(cmsg.CReqHeroSpiritReshape, cmsg.CRespHeroSpiritReshape, { spirit_id: spirit.id })
  // One level short of 25, the request is refused although the heart is there.
  expect((await reshape()).error_code).toBe(11_202)
  Object.assign(spirit, { level: 25, exp: 516 })
  const { new_spirit } = await reshape()
  const { id, hero_spirit_id } = new_spirit!.spirit!
  // The new kind is one of five, and the old kind 7 is not among them.
  expect([5, 6, 8, 9, 10]).toContain(hero_spirit_id)
  expect((await client.next(cmsg.CNotifyHeroSpiritDelete)).spirit_id).toEqual([spirit.id])
  // The old spirit is gone and the heart is used up.
  expect([state().spirits[spirit.id], count(heart)]).toEqual([undefined, 0])
  // Half of the training was not in vain.
  expect(state().spirits[id]).toMatchObject({ exp: 258, level: 18 })
})

test('a VIP calls one spirit a day for nothing', async () => {
  state().items = {}
  // The free call depends on being a VIP, so the level is set by hand.
  Object.assign(state().vip, { level: 3, active_time: 1 })
  const call = { id: 4, category: 4, recruit_type: 2 }
  const recruit = async (more = {}) =>
    (await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { ...call, ...more })).error_code
  // The second call of the day brings no item and is refused.
  expect([await recruit(), await recruit()]).toEqual([0, 10_650])
  put(ticket, 1)
  // With a ticket the same call succeeds again, and the ticket is spent.
  expect([await recruit({ req_item: { Id: ticket, Count: 1 } }), count(ticket)]).toEqual([0, 0])
})
