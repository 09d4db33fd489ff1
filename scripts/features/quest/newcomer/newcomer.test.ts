/*
 * Plays the newcomer window in a started lobby, with the test in the server's part. `show` sets
 * the clock, logs a player in with given quests and opens the window; the tests then tap nodes by
 * their path and look at the texts, the nodes and the requests sent. A tap only sends a request,
 * so the server's answer is given with `server.tell`, and `world.advance` lets the window take it
 * in before it is read.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { NewbieTabComp } from './NewbieTabComp'

const { QUEST_STATUS_COMPLETE: complete, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
/**
 * The progress entry gets its id from the quest: 241 gives 2411.
 */
const quest = (quest_id: number, status = open, count = 0): Init<gamedef.QuestData> => ({
  quest_id,
  status,
  progress: [{ id: quest_id * 10 + 1, count }],
})
/**
 * The quests of the journey in order of their days, so index 0 is day 1.
 */
const days = [521, 522, 523, 524, 525, 526, 527]

/**
 * `clock` sets the time as well as returning it, so the creation time has to be taken first. The
 * other way round, the tests would run at `made` instead of at noon on 5 January.
 */
async function show(quests: Init<gamedef.QuestData>[], rewarded: number[] = [], made = '2026-01-05 08:00') {
  const complete_info_time = clock(made)
  clock('2026-01-05 12:00')
  const rewarded_quests = rewarded.map(quest_id => ({ quest_id, rewarded_count: 1 }))
  const user = { level: 7, guide_step: 9999, complete_info_time }
  const { world, server } = await startLobby({ user, quests, rewarded_quests })
  WinMgr.clear()
  // Hides the quest status `open` inside `show`; the quests passed in already carry theirs.
  const open = () => {
    WinMgr.showWin(WinMgr.newBieWin)
    world.advance(1)
  }
  open()
  return { world, server, open }
}

test('the first god who can be taken is shown; the next one is open already, the others are not', async () => {
  const { world, server } = await show([quest(241, complete, 6), quest(242), quest(243), quest(244)], [240])
  expect(world.texts('info')).toContain('太上老君')
  const locked = () =>
    world.need('gods').children.filter(god => god.shown && god.name === 'god' && god.child('lock')!.active)
  // 240 is taken, 241 can be taken and 242 is the next one, which leaves 243 and 244 locked.
  expect(locked()).toHaveLength(2)
  world.tap('info/get')
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqQuestReward', message: { quest_id: 241 } })
  // The claimed quest leaves the open quests and joins the rewarded ones in two separate messages.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [241] })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id: 241 } })
  world.advance(0.1)
  expect(world.find('info/get')).toBeNull()
  expect(world.find('info/received')).toBeTruthy()
})

test('whoever went to a match from here is not sent there again', async () => {
  const { world, open } = await show([quest(240)])
  expect(world.texts('levels')).toContain(words_ch.guide_gotoFirstGame)
  world.tap('levels/match')
  world.advance(1)
  expect(WinMgr.isPopWin(WinMgr.LADDERWIN)).toBe(true)
  // The window is built anew, and no quest message has come in between: 240 still stands at count
  // 0, so only the visit can have removed the hint.
  WinMgr.clear()
  open()
  expect(world.texts('levels')).not.toContain(words_ch.guide_gotoFirstGame)
})

test('a god is chosen, and may be changed once', async () => {
  const { world, server } = await show([quest(240)])
  const tellJourney = (hero_id: number, change_times: number) => {
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY, { data: { hero_id, change_times } })
    world.advance(0.2)
  }
  // Keeps the order of sending: the first choice is at index 0, the change at index 1.
  const choices = () =>
    server.sent.filter(({ name }) => name === 'CReqHeroJourneySetHero').map(({ message }) => message)
  world.tap('newBieWin/tab_1')
  world.advance(0.5)
  world.tap('offers/select')
  // Matching against an array checks its length too, so exactly one request may have gone out.
  expect(choices()).toMatchObject([{ hero_id: 33, is_change: false }])
  tellJourney(33, 0)
  expect(world.texts('tasks')).toContain('女娲')
  world.tap('tasks/change')
  // Staying must not use up the one change, so the offers are opened a second time.
  world.tap('offers/stay')
  world.tap('tasks/change')
  world.tap('offers/select')
  world.advance(0.5)
  world.tap('confirmWin/ok')
  world.advance(0.5)
  // Only the flag is checked; that god 18 is shown next comes from the server's message.
  expect(choices()[1]).toMatchObject({ is_change: true })
  tellJourney(18, 1)
  expect(world.texts('tasks')).toContain('弗蕾雅')
  expect(world.texts('tasks')).not.toContain(words_ch.present_another)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROCARD, { hero: [{ hero_id: 18 }] })
  world.advance(0.1)
  expect(world.texts('tasks')).toContain(words_ch.present_another)
  expect(world.find('tasks/change')).toBeNull()
})

// It is noon on 5 January in each row. Days change at midnight: a role made at 23:59:59 the
// evening before is on day 2 after twelve hours. The first open day not yet done is chosen, so 4
// done of 5 open gives day 5; with all 5 done it falls back to day 1.
test.each([
  { made: '2026-01-05 08:00', done: 0, chosen: '第1日·启程', open: 1 },
  { made: '2026-01-04 23:59:59', done: 1, chosen: '第2日·磨剑', open: 2 },
  { made: '2026-01-01 08:00', done: 4, chosen: '第5日·远望', open: 5 },
  { made: '2026-01-01 08:00', done: 5, chosen: '第1日·启程', open: 5 },
])('on day $open with $done tasks done', async ({ made, done, chosen, open: today }) => {
  // With 4 done, 521 to 524 count as rewarded and 525 to 527 are still open quests.
  const { world, server } = await show(
    days.slice(done).map(id => quest(id)),
    days.slice(0, done),
    made,
  )
  // With a god chosen, the second tab shows the tasks instead of the offers.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY, { data: { hero_id: 33 } })
  world.tap('newBieWin/tab_1')
  world.advance(0.5)
  const texts = () => world.texts('tasks')
  expect(texts()).toContain(chosen)
  expect(texts().some(text => text.includes(`(${done}/7)`))).toBe(true)
  // Tomorrow's tab is still locked, so this tap must leave the chosen day as it was.
  if (today < 7) world.tap(`tasks/day${today + 1}`)
  expect(texts()).toContain(chosen)
})

test('the next day of the journey opens at midnight', async () => {
  const { world, server } = await show(days.map(id => quest(id)))
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY, { data: { hero_id: 33 } })
  world.tap('newBieWin/tab_1')
  world.advance(0.5)
  clock('2026-01-06 00:00')
  // The tick is sent by hand and no server message comes: the clock alone has to open day 2.
  GameCore.emit(GameCore.SECOND_TICK)
  world.tap('tasks/day2')
  expect(world.texts('tasks')).toContain('第2日·磨剑')
})

test('a tab whose day is to come cannot be chosen', async () => {
  await show([])
  const tab = createPrefabNode('prefabs/win/newbie/newBieTab')!.need(NewbieTabComp)
  tab.data = { name: '第二天', day: 2, hasIcon: true, isLock: true }
  // A locked tab ignores being selected and reads back false.
  tab.selected = true
  expect([tab.selected, tab.lock.active, tab.title.color]).toEqual([false, true, 0xababab])
  tab.data = { ...tab.data, isLock: false }
  tab.selected = true
  expect([tab.selected, tab.lock.active, tab.title.color]).toEqual([true, false, 0xffffff])
})

test('whoever has finished the journey takes his god', async () => {
  // All seven days are rewarded while the role is only on its fifth, and the god can be taken
  // already.
  const { world, server } = await show([quest(240)], days, '2026-01-01 08:00')
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY, { data: { hero_id: 33 } })
  world.tap('newBieWin/tab_1')
  world.advance(0.5)
  world.tap('tasks/get')
  expect(server.sent.at(-1)!.name).toBe('CReqHeroJourneyGetReward')
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEHEROJOURNEY, { data: { hero_id: 33, is_reward: true } })
  world.advance(0.2)
  expect(world.find('tasks/received')).toBeTruthy()
  world.tap('tasks/hero')
  world.advance(1)
  expect(world.texts('newBieHeroInfoWin')).toEqual(expect.arrayContaining(['女娲', '攻击力: 3', '补天石']))
})
