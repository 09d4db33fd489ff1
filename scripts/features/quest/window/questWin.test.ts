/*
 * Plays the quest window against a simulated server and checks what the player sees and what is
 * sent. `show` starts a lobby with given quests, opens the window and returns the world, the
 * server and a reader for the task rows. The tests then push server messages, advance time so that
 * pending redraws happen, and read the screen again. They cover the button for all, the order of
 * tasks, the totals and the card page.
 */
import { expect, test } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestRow } from '#features/quest/pieces/QuestRow'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'

const sunBow = 1000
const { QUEST_STATUS_COMPLETE: complete, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
/**
 * Condition ids are made from the quest id and the position: `quest(546, complete, 1, 20, 50)`
 * gets 5461, 5462 and 5463 with these counts.
 */
const quest = (quest_id: number, status = open, ...counts: number[]): Init<gamedef.QuestData> => ({
  quest_id,
  status,
  progress: counts.map((count, i) => ({ id: quest_id * 10 + i + 1, count })),
})

async function show(quests: Init<gamedef.QuestData>[], rewarded: number[] = []) {
  const rewarded_quests = rewarded.map(quest_id => ({ quest_id, rewarded_count: 1 }))
  const { world, server } = await startLobby({ user: { level: 20, guide_step: 9999 }, quests, rewarded_quests })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.QUEST)
  world.advance(1)
  // Sorted by falling `y`, so the result reads from top to bottom whatever the order of the
  // children.
  const rows = () =>
    world
      .need('quests/content')
      .children.map(row => row.need(QuestRow))
      .sort((a, b) => b.node.y - a.node.y)
      .map(({ questId, state }) => [questId, state])
  return { world, server, rows }
}

test('a chest of the week alone can be taken with the button for all', async () => {
  const { world, server } = await show([quest(31, open, 1), quest(16, complete, 100)])
  world.tap('getAll')
  // Quest 31 is still open, so just 16 is in the request.
  expect(server.sent.at(-1)).toMatchObject({ name: 'CReqMultiQuestReward', message: { quest_ids: [16] } })
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [16] })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id: 16 } })
  world.advance(0.1)
  // With nothing left to take, the button is off and a tap on it throws.
  expect(() => world.tap('getAll')).toThrow('off')
})

test('what is done comes first, what was taken goes last, and a new day brings everything back', async () => {
  const { world, server, rows } = await show([quest(31), quest(32), quest(33)], [30])
  expect(rows()).toEqual([
    [31, 'waiting'],
    [32, 'waiting'],
    [33, 'waiting'],
    [30, 'claimed'],
  ])
  // 33 is completed before 32, yet 32 is expected first: the order within a state does not follow
  // arrival.
  for (const quest_id of [33, 32]) server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id, status: complete })
  // What a task brought may raise the level, which moves no other.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 21 })
  world.advance(0.1)
  expect(rows().slice(0, 2)).toEqual([
    [32, 'claimable'],
    [33, 'claimable'],
  ])
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [32] })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id: 32 } })
  // A new one does not move the others; it waits for the next opening.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA, { quest_datas: quest(34) })
  world.advance(0.1)
  // Still four rows, although 34 has arrived.
  expect(rows()).toHaveLength(4)
  expect(rows().slice(-2)).toEqual([
    [30, 'claimed'],
    [32, 'claimed'],
  ])
  // The new day removes both open and rewarded quests; what is sent afterwards makes up the whole
  // list, so 33 and 34 are gone.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [31, 33, 34], rewarded_quests: [30, 32] })
  for (const id of [30, 31]) server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA, { quest_datas: quest(id) })
  world.advance(0.1)
  expect(rows()).toEqual([
    [30, 'waiting'],
    [31, 'waiting'],
  ])
})

test('the total of the day stands where its last chest is once that was opened', async () => {
  // The 320 belongs to the week. No count is sent for the day, so its 120 has to come from the
  // chest already taken, 15.
  const { world } = await show([quest(21, open, 320)], [15])
  expect([world.texts('dailyScore')[0], world.texts('weeklyScore')[0]]).toEqual(['120', '320'])
})

test('cards of gods: what can be taken first, with what each asks for', async () => {
  const { world, server } = await show([quest(546, complete, 1, 20, 50), quest(540, open, 1, 4)], [58])
  const currencies = () => world.find('currencies')
  expect(currencies()).toBeTruthy()
  world.tap('questWin/tab_1001')
  world.advance(1)
  // The card page hides the banner, and the currencies go with it.
  expect(currencies()).toBeNull()
  const texts = world.texts('exclusive')
  expect(texts).toEqual(expect.arrayContaining(['银月箭', '使用阿尔忒弥斯取得20场胜利：20/20', words_ch.btl_get]))
  world.tap('deeds/get')
  expect(server.sent.at(-1)).toMatchObject({ message: { quest_id: 546 } })
  world.tap(`exclusive/card${sunBow}`)
  expect(world.texts('deeds')).toContain(words_ch.btn_buy2)
  // The tap on the button sent a request, but no answer was told, so quest 546 still counts as
  // claimable.
  expect(UserDataMgr.heroData.exclusiveCompleteQuestIds.size).toBe(1)
})
