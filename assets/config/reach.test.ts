// Nothing is asked of a player, given or sold to him whose place in the game is still closed to him.
import { expect, test } from 'vitest'
import { ClientQuestTagType, FunctionId } from '#common/GameEnum'
import type { ItemPair, QuestConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { conditions } from '#server/features/questConditions'
import { levelToDo, levelToUse } from '#server/inventory/reach'
import { rows } from '#server/tables'
import { unlockLevel } from '#server/unlocks'

const { QuestType, QuestConditionType, ItemType } = gameconf
const { QCTReachLevel, QCTGetQuestScore, QCTGetNewbieScore } = QuestConditionType
const quests = rows('quest', 'QuestConf')
const { KAIFU, QUEST, RookieJourney, SEVEN_DAY_CHALLENGE } = FunctionId

/** Where the player finds a task. */
function listOf({ QuestType: type, ClientQuestTagType: tag }: QuestConfRow): number {
  // The tag is asked before the type, so a task with the KaiFu tag is found there whatever its
  // QuestType.
  if (tag === ClientQuestTagType.KaiFu) return unlockLevel(KAIFU)
  if (type === QuestType.QTNewbie || type === QuestType.QTNewbieSignIn) return unlockLevel(SEVEN_DAY_CHALLENGE)
  if (type === QuestType.QTHeroJourney || type === QuestType.QTJourneyLevelUp) return unlockLevel(RookieJourney)
  // A task whose type is 0 or absent hangs on no place and counts as found from level 1.
  return type ? unlockLevel(QUEST) : 1
}

/** The first level at which tasks bring so many points: of a week, of a day, or of the first seven days. */
function levelOfPoints(points: number, score: (quest: QuestConfRow) => number): number {
  // Each quest puts its level into the list once for every point it brings. With 20 points at
  // level 1 and 10 at level 5, the sorted list holds twenty 1s and ten 5s, so the 25th point comes
  // at level 5. Too few points in total give infinity. It asks levelToDo and not levelWhenDone,
  // which calls this function and would go round in circles.
  const levels = quests.flatMap(quest => Array<number>(score(quest)).fill(levelToDo(quest, conditions(quest.QuestId))))
  return levels.sort((a, b) => a - b)[points - 1] ?? Number.POSITIVE_INFINITY
}

/** The first level at which somebody can have done it. */
function levelWhenDone(quest: QuestConfRow): number {
  const asked = conditions(quest.QuestId).map(({ ConditionType: type, Count, Param = [] }) => {
    if (type === QCTReachLevel) return Count
    if (type === QCTGetNewbieScore) return levelOfPoints(Count, each => each.NewbieScore ?? 0)
    if (type !== QCTGetQuestScore || quest.ResetType === gameconf.QuestResetType.QRTWeekReset) return 1
    // A quest that itself brings NewbieScore is not held back by the daily points it asks for.
    if (quest.NewbieScore) return 1
    // Param names the kinds of score that count; quests of another kind bring 0 and add nothing to
    // the list.
    return levelOfPoints(Count, each => (Param.includes(each.QuestScoreId ?? 0) ? (each.Score ?? 0) : 0))
  })
  // Place, quest and each condition must all be open, so the latest of them decides.
  return Math.max(listOf(quest), levelToDo(quest, conditions(quest.QuestId)), ...asked)
}

/**
 * Each pack is judged alone, so that the complaint can name the very item that comes too early.
 */
const names = (packs: readonly ItemPair[], level: number) =>
  packs
    .filter(pack => levelToUse([pack]) > level)
    .map(({ Id }) => rows('item', 'ItemConf').find(each => each.Id === Id)?.Name)

test('what tasks bring can be used at once', () => {
  const early = quests.flatMap(quest => {
    const found = names(quest.Reward ?? [], levelWhenDone(quest))
    return found.length ? `${quest.QuestId} ${quest.Name}: ${found}` : []
  })
  expect(early).toEqual([])
})

test('the prizes of the first days need nothing that opens later than a week lets a player come', () => {
  const prizes = quests.filter(
    ({ QuestType: type, QuestId }) =>
      type === QuestType.QTNewbie || type === QuestType.QTHeroJourney || (type === QuestType.QTDaily && QuestId <= 15),
  )
  // A prize whose points can't be gathered has level infinity and lands in this list too.
  expect(prizes.filter(quest => levelWhenDone(quest) > 12).map(({ Name }) => Name)).toEqual([])
})

test('gifts hold nothing for a closed place', () => {
  const [global] = rows('global_conf', 'GlobalConf')
  // Sign-in rewards name their columns ItemId and ItemCount, so they are turned into the pairs
  // that the other gifts use.
  const signIns = global!.TotalSignInReward!.map(({ ItemId, ItemCount }) => ({ Id: ItemId, Count: ItemCount }))
  const chests = rows('item', 'ItemConf').filter(each => [ItemType.ITChest, ItemType.ITGift].includes(each.ItemType))
  const gifts: [string, level: number, ItemPair[] | undefined][] = [
    ['start', 1, global!.DefaultItems],
    ['week card', unlockLevel(FunctionId.SHOP), global!.WeekCardDailyReward],
    ['month card', unlockLevel(FunctionId.SHOP), global!.MonthCardDailyReward],
    ['sign-in', unlockLevel(FunctionId.SIGN_IN), signIns],
    ...chests.map(({ Name, ShowItems }) => [Name, 1, ShowItems] as [string, number, ItemPair[]]),
    ...rows('user', 'VipLevelConf').map(
      ({ Level, Reward }) => [`vip ${Level}`, 1, Reward] as [string, number, ItemPair[]],
    ),
    ...rows('user', 'BattlePassLevelConf').flatMap(({ Level, Reward = [], AdvanceReward = [] }) => [
      [`pass ${Level}`, unlockLevel(FunctionId.ADVENTURE_PASS), [...Reward, ...AdvanceReward]] as [
        string,
        number,
        ItemPair[],
      ],
    ]),
    ...rows('mode', 'LadderSeasonRewardConf').map(
      ({ Id, Reward }) => [`ladder ${Id}`, unlockLevel(FunctionId.LADDER), Reward] as [string, number, ItemPair[]],
    ),
    ...rows('mode', 'BeginnerChallengeStageConf').map(
      ({ StageId, Reward }) => [`lesson ${StageId}`, 1, Reward] as [string, number, ItemPair[]],
    ),
  ]
  // The level in each entry is the first at which the gift can be had: 1 where no place has to
  // open first. A gift without a reward counts as empty.
  const early = gifts.flatMap(([gift, level, packs = []]) => {
    const found = names(packs, level)
    return found.length ? `${gift}: ${found}` : []
  })
  expect(early).toEqual([])
})

test('an offer for a level holds what that level can use', () => {
  // A MinLevelReq of 0 or none is no offer for a level and is left out.
  const offers = rows('shop', 'ShopItemConf').filter(each => each.MinLevelReq)
  const early = offers.filter(({ ItemPack = [], MinLevelReq = 0 }) => levelToUse(ItemPack) > MinLevelReq)
  expect(early.map(({ Name }) => Name)).toEqual([])
})
