/*
 * Checks the activity data against small tables made for the purpose: the grouping of the first
 * days' quests, the red dots, the cards, the chance gift and the first recharge. The tables are
 * filled once, while each test starts on a new device with the clock at one minute past midnight.
 * Times close to now can therefore fall on either side of a day's start.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { FunctionId, WarningEvent } from '#common/GameEnum'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { daySeconds } from '#common/time/seconds'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf, gamedef, type Init } from '#schema/messages'
import { clock, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'

const { QTFirstRecharge, QTNewbie } = gameconf.QuestType

afterAll(shipTables)

beforeAll(() => {
  // Quest 3 has a day but no score, so its day exists without listing it. Quest 4 has neither and
  // counts as a chest. Quest 5 has a score without a day and belongs to no group.
  putTable('quest', {
    QuestConf: [
      { QuestId: 1, QuestType: QTNewbie, RewardReqMinCreateRoleDay: 1, NewbieScore: 5 },
      { QuestId: 2, QuestType: QTNewbie, RewardReqMinCreateRoleDay: 2, NewbieScore: 5 },
      { QuestId: 3, QuestType: QTNewbie, RewardReqMinCreateRoleDay: 2 },
      { QuestId: 4, QuestType: QTNewbie },
      { QuestId: 5, QuestType: QTNewbie, NewbieScore: 5 },
      { QuestId: 6, QuestType: QTFirstRecharge },
    ],
  })
  // Level 5 is the border that the chance gift is tried on, with levels 5 and 4.
  putTable('user', { VipLevelConf: [], LevelFunctionOpen: [{ BtnId: FunctionId.FIRST_CHARGE_BONUS, LevelOpen: 5 }] })
  UserConfMgr.init()
  QuestDataMgr.init()
})

let now = 0
beforeEach(async () => {
  await newDevice()
  now = clock('2026-01-05 00:01')
})

const { activityData } = UserDataMgr
const complete = (...ids: number[]): Init<gamedef.QuestData>[] =>
  ids.map(quest_id => ({ quest_id, status: gamedef.QuestStatus.QUEST_STATUS_COMPLETE }))

test('quests of the first seven days are grouped once, however often the player logs in', () => {
  logIn()
  logIn()
  // The ids are walked backwards: 5 and 4 have no day, 3 opens day 2, and 1 opens day 1 last.
  expect(activityData.getSevenDailyDays()).toEqual([2, 1])
  expect([1, 2].map(day => activityData.getSevenDailyQuestData(day)?.map(quest => quest.QuestId))).toEqual([[1], [2]])
})

test.each([
  ['created yesterday evening, quest of day 1', 1, true],
  ['created yesterday evening, quest of day 2', 2, false],
  ['score reward', 4, true],
  ['score without a day', 5, false],
])('red dot of the first days: %s', (_, quest, shown) => {
  // Two hours before 00:01 is 22:01 on the day before, so the account is one day old although
  // little time has passed.
  logIn({ user: { complete_info_time: now - 7200 }, quests: complete(quest) })
  expect(UserDataMgr.instance.userDataNeedwarning(WarningEvent.sevenDay)).toBe(shown)
})

test('a card rewards once per local day and counts whole days', () => {
  // now - 60 is midnight. The card ends two and a half days after it, which counts as 2 whole
  // days.
  const expire_time = now - 60 + 2.5 * daySeconds
  const dot = (last_get_reward_time: number) => {
    logIn({ week_card: { active_time: 1, expire_time, last_get_reward_time } })
    return UserDataMgr.instance.actWeekRewardWarning()
  }
  // 0 stands for no claim yet, 120 seconds ago was 23:59 yesterday, and 30 seconds ago was already
  // today.
  expect([dot(0), dot(now - 120), dot(now - 30)]).toEqual([true, true, false])
  expect([activityData.getRemainWeekDay(), activityData.getRemainMonthDay()]).toEqual([2, 0])
  expect(UserDataMgr.instance.actMonthRewardWarning()).toBe(false)
})

test('the chance gift is the first one left, for players who may recharge', () => {
  const offer = (level: number, now: number) => {
    logIn({ user: { level } })
    activityData.tiggerGiftShop = new gamedef.PersonalShop({
      shop_items: { 12: { left_count: 1 }, 3: { left_count: 0 }, 5: { left_count: 1, end_time: now } },
    })
    return activityData.hasTiggerGift()
  }
  // Items are tried as 3, 5, 12. Item 3 has none left; 5 still counts in the second it ends but
  // not one second later, when 12, which has no end, takes over. Level 4 is too low for any offer.
  expect([offer(5, now), offer(5, now - 1), offer(4, now)]).toEqual([5, 12, -1])
  activityData.clear()
  expect(activityData.hasTiggerGift()).toBe(-1)
})

test('the first recharge is offered until its rewards are taken', () => {
  const state = () => [activityData.isShowFirstRecharge, activityData.isActiveFirstCharge]
  logIn()
  expect(state()).toEqual([true, false])
  // Quest 6 is the only one of its type, so its reward leaves nothing to offer and also proves the
  // recharge.
  logIn({ rewarded_quests: [{ quest_id: 6 }] })
  expect(state()).toEqual([false, true])
})
