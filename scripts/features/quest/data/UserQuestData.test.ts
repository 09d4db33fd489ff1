/*
 * Drives the quest data the way a session does: a login fills it, server notices or ticks change
 * it, and the tests read back the lists, red dots and events that follow. A small quest table
 * replaces the shipped one for the whole run, so the ids and counts in the tests refer to the rows
 * put in here. Listeners are set up after the login, so they hear just what the later calls cause.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { QuestConditionTagType, WarningEvent } from '#common/GameEnum'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { clock, hear, hearWarning, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'
import { QuestDataMgr } from './QuestDataMgr'

const { QUEST_STATUS_COMPLETE: done, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
/**
 * Taken once for all tests, so a login has to empty and refill this same object; a new one in its
 * place would go unseen here.
 */
const { questData } = UserDataMgr

afterAll(() => {
  // The shipped tables come back first, then the quest index is built from them again, so later
  // tests don't meet these five rows.
  shipTables()
  QuestDataMgr.init()
})

beforeAll(() => {
  // Quest 3 has no condition at all. Quest 4 is finished by seconds alone, quest 5 by seconds
  // together with a condition that the client doesn't count.
  putTable('quest', {
    QuestConf: [
      { QuestId: 1, QuestType: gameconf.QuestType.QTDaily },
      { QuestId: 2, QuestType: gameconf.QuestType.QTDaily },
      { QuestId: 3, QuestType: gameconf.QuestType.QTVIPLevelWeek },
      { QuestId: 4, QuestType: gameconf.QuestType.QTDaily },
      { QuestId: 5, QuestType: gameconf.QuestType.QTDaily },
    ],
    QuestConditionConf: [
      { QuestId: 1, ConditionId: 11, Count: 3 },
      { QuestId: 2, ConditionId: 21, Count: 5 },
      { QuestId: 4, ConditionId: 41, Count: 1800, ClientTags: [QuestConditionTagType.tick] },
      { QuestId: 5, ConditionId: 51, Count: 1 },
      { QuestId: 5, ConditionId: 52, Count: 1800, ClientTags: [QuestConditionTagType.tick] },
    ],
  })
  QuestDataMgr.init()
})

beforeEach(async () => {
  await newDevice()
  // Noon leaves room on both sides of midnight for the test about yesterday.
  clock('2026-01-05 12:00')
})

/**
 * The extra fields are spread last, so they can replace the open status.
 */
const quest = (quest_id: number, more: Init<gamedef.QuestData> = {}) => ({ quest_id, status: open, ...more })

test('a quest that is done comes first, counts for its red dot, and is forgotten when it is removed', () => {
  logIn({ quests: [quest(1), quest(2)] })
  const dots = hearWarning(WarningEvent.quest_win_lobby)
  questData.updateQuestStatu({ quest_id: 2, status: done, complete_status_set_time: GameCore.serverTimeStamp })
  expect([questData.quests.map(({ quest_id }) => quest_id), questData.dailyCompleteIds]).toEqual([[2, 1], [2]])
  expect(dots.length).toBeGreaterThan(0)
  // 99 was never held, so it has to be passed over without an error.
  questData.removeQuest(new cmsg.CNotifyRemoveQuest({ quests: [2, 99] }))
  expect([questData.getQuestById(2), questData.dailyCompleteIds]).toEqual([undefined, []])
})

test('a red dot is told when a quest becomes complete, not each time the server tells of it', () => {
  logIn()
  const dots = hearWarning(WarningEvent.quest_win_lobby)
  const tell = () =>
    questData.updateQuestData(new cmsg.CNotifyUpdateQuestData({ quest_datas: quest(1, { status: done }) }))
  tell()
  // The second notice finds the id already in the completed list, so nothing changes and no dot is
  // told.
  tell()
  expect(dots).toHaveLength(1)
})

test('progress counts by condition; a rewarded quest shows all of it', () => {
  logIn({ quests: [quest(1)] })
  questData.updateQuestProgress(new cmsg.CNotifyUpdateQuestProgress({ quest_id: 1, condition_id: 11, count: 2 }))
  expect(questData.getQuestConditonProgress(1, 11)).toBe(2)
  questData.removeQuest(new cmsg.CNotifyRemoveQuest({ quests: [1] }))
  questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id: 1 }))
  // With the open quest gone, the 3 comes from the table's Count, not from the 2 counted before.
  expect([questData.questIsRewarded(1), questData.getQuestConditonProgress(1, 11)]).toEqual([true, 3])
  questData.updateQuestData(new cmsg.CNotifyUpdateQuestData({ quest_datas: quest(1) }))
  expect(questData.questIsRewarded(1)).toBe(false)
})

test('the gifts of VIP levels call attention again when a new week brings them', () => {
  logIn()
  const dots = hearWarning(WarningEvent.vipReward)
  questData.updateQuestData(new cmsg.CNotifyUpdateQuestData({ quest_datas: quest(3, { status: done }) }))
  expect(dots.length).toBeGreaterThan(0)
})

test.each([
  { what: 'one condition', id: 4, progress: [], needed: 1800 },
  // What is met in a second is seen in the next one.
  { what: 'another condition, which is met', id: 5, progress: [{ id: 51, count: 1 }], needed: 1801 },
])('seconds online with $what', ({ id, progress, needed }) => {
  logIn({ quests: [quest(1), quest(id, { progress })] })
  const dots = hearWarning(WarningEvent.quest_win_lobby)
  const [told, lists] = [hear(GameCore.NOTIFY_QUESTDATA), hear(GameCore.NOTIFY_QUESTCOMPLETE_DATA)]
  // Stops one second short: 1799 ticks for quest 4, 1800 for quest 5. Condition 52 reaches 1800 in
  // tick 1800 but is compared before it is raised, so quest 5 completes in tick 1801.
  for (let second = 1; second < needed; second++) questData.onTick()
  expect([questData.questIsComplete(id), dots, told, lists]).toEqual([false, [], [], []])
  questData.onTick()
  expect([questData.quests[0]!.quest_id, questData.dailyCompleteIds]).toEqual([id, [id]])
  expect([dots.length > 0, told, lists]).toEqual([true, [[id]], [[gameconf.QuestType.QTDaily, [id]]]])
  // A completed quest is no longer counted, so one more second tells nothing.
  questData.onTick()
  expect(told).toHaveLength(1)
})

test('time online of yesterday does not count for today', () => {
  const yesterday = GameCore.serverTimeStamp - daySeconds
  logIn({ quests: [quest(4, { status: done, complete_status_set_time: yesterday })] })
  expect(questData.questIsComplete(4)).toBe(false)
  // 80,000 seconds after yesterday's noon is 10:13:20 today, so this completion still stands.
  logIn({ quests: [quest(4, { status: done, complete_status_set_time: yesterday + 80_000 })] })
  expect(questData.questIsComplete(4)).toBe(true)
})

test('progress alone finishes nothing', () => {
  logIn({ quests: [quest(1)] })
  const dots = hearWarning(WarningEvent.quest_win_lobby)
  // The count reaches the 3 that is needed, yet the status stays open until a notice changes it.
  questData.updateQuestProgress(new cmsg.CNotifyUpdateQuestProgress({ quest_id: 1, condition_id: 11, count: 3 }))
  expect([questData.questIsComplete(1), dots]).toEqual([false, []])
})
