import { ClientQuestTagType } from '#common/GameEnum'
import type { ItemPair, QuestConditionConfRow, QuestConfRow } from '#common/tables/rows'
import { daySeconds } from '#common/time/seconds'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { isBetween, monday, secondsOf, today } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { diamondId, goldId, itemRow, summed } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { passExpLeft } from '#server/inventory/growth'
import { lacking } from '#server/inventory/lacking'
import { levelToDo } from '#server/inventory/reach'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { guildTasks } from './guildTasks'
import { conditions, measures, roleDay } from './questConditions'

declare module '#server/accounts/Account' {
  interface PlayerState {
    quests: Record<number, gamedef.QuestData>
    rewardedQuests: Record<number, gamedef.RewardedQuest>
  }
}

const { QuestType, QuestConditionType, QuestResetType, QuestRewardSendType, QuestExpireRewardSendType } = gameconf
const { QuestStatus, ItemChangeReason } = gamedef
const { QUEST_STATUS_INCOMPLETE, QUEST_STATUS_COMPLETE } = QuestStatus
/** Has no conditions, but waits for the player to come back. */
const rewardTomorrow = 372

const questRow = (id: number) => row('quest', 'QuestConf', 'QuestId', id)

/** Weeks of the pass begin on the Sunday on or before the season's start, seen from noon: summer time moves midnight. */
function passWeek({ state, server }: Player): number {
  const season = row('user', 'BattlePassSeasonConf', 'SeasonId', state.battlePass.season_id)
  const start = new Date(secondsOf(season?.StartTime) * 1000)
  start.setDate(start.getDate() - start.getDay())
  const noon = today(server.now) + daySeconds / 2
  return 1 + Math.floor((noon - +start / 1000) / (7 * daySeconds))
}

function isInPass(player: Player, { BattlePassSeason, BattlePassWeek }: QuestConfRow): boolean {
  if (BattlePassSeason && !BattlePassSeason.includes(player.state.battlePass.season_id)) return false
  return !BattlePassWeek || BattlePassWeek.includes(passWeek(player))
}

const isOfOpening = (quest: QuestConfRow) => quest.ClientQuestTagType === ClientQuestTagType.KaiFu

/**
 * The day of the role from which on a quest pays. The client opens each opening week with a seventh day, one before the
 * day that the tables name.
 */
function payDay(quest: QuestConfRow): number {
  const { RewardReqMinCreateRoleDay: day = 0 } = quest
  return isOfOpening(quest) ? day - (day % 7) : day
}

function isForPlayer(player: Player, quest: QuestConfRow): boolean {
  const { state, server } = player
  const day = roleDay(player)
  if (!isBetween(server.now, quest.StartTime, quest.EndTime)) return false
  if (levelToDo(quest, conditions(quest.QuestId)) > state.user.level) return false
  if ((quest.AcceptReqMinCreateRoleDay ?? 0) > day || (quest.ReqMinHeroJourneyOpenDay ?? 0) > day) return false
  // The opening weeks show no task before its week.
  if (isOfOpening(quest) && payDay(quest) > day) return false
  // Gods who come with the player's level come in any order: all of them show how far it is.
  if (quest.QuestType === QuestType.QTJourneyLevelUp) return true
  if (!(quest.PrevQuests ?? []).every(id => id in state.rewardedQuests)) return false
  switch (quest.QuestType) {
    case QuestType.QTBattlePass:
    case QuestType.QTBattlePassWeek:
      return isInPass(player, quest)
    case QuestType.QTHeroJourney:
      return state.heroJourney.hero_id > 0
    case QuestType.QTGuildDaily:
      return state.guildId > 0 && guildTasks(player).includes(quest.QuestId)
    default:
      return true
  }
}

/** Some tasks count only what happens during an event. */
function isCounting({ server }: Player, questId: number): boolean {
  const { CondStartTime, CondEndTime } = questRow(questId) ?? {}
  return isBetween(server.now, CondStartTime, CondEndTime)
}

function accept(player: Player, quest_id: number): gamedef.QuestData {
  const quest = new gamedef.QuestData({
    quest_id,
    status: QUEST_STATUS_INCOMPLETE,
    accept_time: player.server.now,
    progress: conditions(quest_id).map(({ ConditionId, ConditionType }) => ({
      id: ConditionId,
      // Whoever gets a task is there today.
      count: ConditionType === QuestConditionType.QCTLogin && isCounting(player, quest_id) ? 1 : 0,
    })),
  })
  player.state.quests[quest_id] = quest
  return quest
}

/** Opens every quest that the player may have by now. */
export function openQuests(player: Player): void {
  const { quests, rewardedQuests } = player.state
  const opened = rows('quest', 'QuestConf')
    .filter(conf => !(conf.QuestId in quests || conf.QuestId in rewardedQuests) && isForPlayer(player, conf))
    .map(conf => accept(player, conf.QuestId))
  // Some are done already, and others count their points.
  for (const quest_datas of opened) measure(player, quest_datas, false)
  for (const quest_datas of opened) player.tell(cmsg.CNotifyUpdateQuestData, { quest_datas })
}

/** Takes quests back, with what was reached of them. */
export function dropQuests(player: Player, ids: readonly number[], isRewardForgotten = true): void {
  const { quests, rewardedQuests } = player.state
  for (const id of ids) {
    delete quests[id]
    if (isRewardForgotten) delete rewardedQuests[id]
  }
  if (!ids.length) return
  player.tell(cmsg.CNotifyRemoveQuest, { quests: [...ids], rewarded_quests: isRewardForgotten ? [...ids] : [] })
}

function set(
  player: Player,
  quest: gamedef.QuestData,
  condition: QuestConditionConfRow,
  count: number,
  isTold: boolean,
) {
  const progress = quest.progress.find(each => each.id === condition.ConditionId)
  const next = Math.min(count, condition.Count)
  if (!progress || progress.count === next) return
  progress.count = next
  if (!isTold) return
  player.tell(cmsg.CNotifyUpdateQuestProgress, {
    quest_id: quest.quest_id,
    condition_id: condition.ConditionId,
    count: next,
  })
}

function complete(player: Player, quest: gamedef.QuestData, isTold: boolean): void {
  const isDone = conditions(quest.quest_id).every(
    each => (quest.progress.find(({ id }) => id === each.ConditionId)?.count ?? 0) >= each.Count,
  )
  if (!isDone || quest.status !== QUEST_STATUS_INCOMPLETE) return
  if (quest.quest_id === rewardTomorrow && roleDay(player) < 2) return
  const conf = questRow(quest.quest_id)
  // A later version of the game may have given it, and be back soon: what it asks for is not known here.
  if (!conf) return
  // What is done before its day is full, and counts when the day comes.
  if (payDay(conf) > roleDay(player)) return
  const { QuestScoreId = 0, Score = 0, NewbieScore = 0 } = conf
  quest.status = QUEST_STATUS_COMPLETE
  quest.complete_status_set_time = player.server.now
  if (isTold) player.tell(cmsg.CNotifyUpdateQuestStatus, quest)
  if (Score) advance(player, QuestConditionType.QCTGetQuestScore, Score, QuestScoreId)
  if (NewbieScore) advance(player, QuestConditionType.QCTGetNewbieScore, NewbieScore)
}

function measure(player: Player, quest: gamedef.QuestData, isTold: boolean): void {
  if (quest.status !== QUEST_STATUS_INCOMPLETE) return
  for (const condition of isCounting(player, quest.quest_id) ? conditions(quest.quest_id) : []) {
    const measured = measures[condition.ConditionType]?.(player, condition.Param ?? [], quest.quest_id)
    if (measured !== undefined) set(player, quest, condition, measured, isTold)
  }
  complete(player, quest, isTold)
}

/** Something happened that quests may count, `what` of it when they ask for a special one. */
export function advance(player: Player, type: gameconf.QuestConditionType, by = 1, what = 0): void {
  const isMeant = ({ ConditionType, Param }: QuestConditionConfRow) =>
    ConditionType === type && (!Param?.length || Param.includes(what))
  for (const quest of Object.values(player.state.quests)) {
    const meant = quest.status === QUEST_STATUS_INCOMPLETE ? conditions(quest.quest_id).filter(isMeant) : []
    if (!meant.length || !isCounting(player, quest.quest_id)) continue
    for (const condition of meant) {
      const count = by + (quest.progress.find(each => each.id === condition.ConditionId)?.count ?? 0)
      // The client counts the seconds online by itself, but falls behind while its page sleeps.
      set(player, quest, condition, count, type !== QuestConditionType.QCTTodayOnlineTime || count >= condition.Count)
    }
    complete(player, quest, true)
  }
}

/** Some rewards come on a later day than the task is done. */
function isDue(player: Player, { complete_status_set_time }: gamedef.QuestData, conf: QuestConfRow): boolean {
  if (payDay(conf) > roleDay(player)) return false
  return !conf.RewardDelayDay || player.server.now > today(complete_status_set_time) + conf.RewardDelayDay * daySeconds
}

/** Closes a finished quest; its reward is still to be given. Answers with an error code, or 0. */
function finish(player: Player, quest_id: number): number {
  const { quests, rewardedQuests } = player.state
  const quest = quests[quest_id]
  const conf = questRow(quest_id)
  if (!conf || !quest) return quest_id in rewardedQuests ? errors.rewardTaken : errors.questOpen
  measure(player, quest, true)
  if (quest.status !== QUEST_STATUS_COMPLETE) return errors.questOpen
  if (!isDue(player, quest, conf)) return errors.notReached

  const { now } = player.server
  const rewarded = (rewardedQuests[quest_id] ??= new gamedef.RewardedQuest({ quest_id, first_rewarded_time: now }))
  rewarded.rewarded_count++
  rewarded.last_rewarded_time = now
  delete quests[quest_id]
  if (rewarded.rewarded_count < (conf.MaxCompleteCount ?? 1)) {
    player.tell(cmsg.CNotifyUpdateQuestData, { quest_datas: accept(player, quest_id) })
  } else player.tell(cmsg.CNotifyRemoveQuest, { quests: [quest_id] })
  player.tell(cmsg.CNotifyUpdateRewardedQuestData, { datas: rewarded })
  return 0
}

/** Of the pass's experience, tasks pay no more than the week still allows. */
function payable(player: Player, reward: readonly ItemPair[]): ItemPair[] {
  const isPassExp = ({ Id }: ItemPair) => itemRow(Id)?.ItemType === gameconf.ItemType.ITBattlePassExp
  const most = passExpLeft(player)
  return reward
    .map(each => (isPassExp(each) ? { ...each, Count: Math.min(each.Count, most) } : each))
    .filter(each => each.Count > 0)
}

const rewardOf = (quest_id: number) => questRow(quest_id)?.Reward ?? []

/** Pays what the table names, something new for what the player has by now, or what the quest's own feature has chosen. */
export function claim(player: Player, quest_id: number, chosen?: readonly ItemPair[]): number {
  const error = finish(player, quest_id)
  if (error) return error
  const reward = payable(player, chosen ?? lacking(player, rewardOf(quest_id)))
  if (reward.length) give(player, reward, ItemChangeReason.ICR_QUEST_REWARD, { quest_id })
  openQuests(player)
  return 0
}

/** Several at once show what they bring in one window. Only where none can be taken, the player reads why. */
export function claimAll(player: Player, ids: readonly number[]): number {
  const refusals = ids.map(id => finish(player, id))
  const rewards = ids.flatMap((id, i) => (refusals[i] ? [] : rewardOf(id)))
  const all = payable(player, lacking(player, summed(rewards)))
  if (all.length) give(player, all, ItemChangeReason.ICR_QUEST_REWARD)
  openQuests(player)
  return refusals.includes(0) ? 0 : (refusals[0] ?? 0)
}

/** Nobody has to take these; they wait until no battle hides them. */
function payByItself(player: Player, { quest_id, status }: gamedef.QuestData): void {
  if (status !== QUEST_STATUS_COMPLETE || player.isBusy) return
  if (questRow(quest_id)?.RewardSendType === QuestRewardSendType.QRSTAuto) claim(player, quest_id)
}

/** What was earned and not taken in time comes in one mail. */
function mailRewards(player: Player, done: readonly QuestConfRow[], packs: readonly ItemPair[]): void {
  const items = summed(packs)
  const names = done.map(({ Name }) => `“${Name}”`).join('、')
  const content = `您完成了${names}，奖励随信附上。`
  if (items.length) sendMail(player, { subject: '未领取的任务奖励', content, items })
}

/** Only where the table says so. */
function sendForgotten(player: Player, ids: readonly number[]): void {
  const { quests } = player.state
  const done = ids
    .filter(id => quests[id]?.status === QUEST_STATUS_COMPLETE)
    .flatMap(id => questRow(id) ?? [])
    .filter(each => each.ExpireRewardSendType === QuestExpireRewardSendType.QERSTMail)
  mailRewards(
    player,
    done,
    done.flatMap(({ Reward = [] }) => Reward),
  )
}

/** Ends quests before their time: what was earned comes by mail, and what was done today stays done. */
export function endQuests(player: Player, ids: readonly number[]): void {
  const done = ids.flatMap(id => questRow(id) ?? []).filter(each => !finish(player, each.QuestId))
  const rewards = done.flatMap(({ Reward = [] }) => Reward)
  mailRewards(player, done, payable(player, summed(rewards)))
  dropQuests(
    player,
    ids.filter(id => id in player.state.quests),
    false,
  )
}

function reset(player: Player, before: number): void {
  const { quests, rewardedQuests } = player.state
  const { now } = player.server
  const isOver = (conf: QuestConfRow) => {
    if (!isBetween(now, conf.StartTime, conf.EndTime)) return true
    if (conf.ResetType === QuestResetType.QRTDayReset) return true
    if (conf.QuestType === QuestType.QTBattlePassWeek && !isInPass(player, conf)) return true
    if (conf.ResetType === QuestResetType.QRTWeekReset) return before < monday(now)
    return (
      conf.ResetType === QuestResetType.QRTMonthReset &&
      new Date(before * 1000).getMonth() !== new Date(now * 1000).getMonth()
    )
  }
  const known = new Set([...Object.keys(quests), ...Object.keys(rewardedQuests)].map(Number))
  const ended = [...known].filter(id => {
    const conf = questRow(id)
    return conf && isOver(conf)
  })
  sendForgotten(player, ended)
  dropQuests(player, ended)
  // What tasks of another version have paid is remembered: they may come again.
  const unknown = [...known].filter(id => id in quests && !questRow(id))
  dropQuests(player, unknown, false)
  advance(player, QuestConditionType.QCTLogin)
  openQuests(player)
}

/** Nobody has come back already, or paid. */
const neverBegun = new Set([
  QuestConditionType.QCTLogin,
  QuestConditionType.QCTRechargeOnce,
  QuestConditionType.QCTRechargeTotal,
  QuestConditionType.QCTRechargePeriod,
])

/** Some quests are done and some begun, so that every list has something to show. */
function fillTestAccount(player: Player): void {
  const counted = Object.values(player.state.quests).filter(
    ({ quest_id, status }) =>
      status === QUEST_STATUS_INCOMPLETE &&
      conditions(quest_id).every(
        each => !measures[each.ConditionType] && !isScore(each) && !neverBegun.has(each.ConditionType),
      ),
  )
  counted.forEach((quest, i) => {
    for (const condition of conditions(quest.quest_id)) {
      const part = [1, 0.5, 0, 0, 0][i % 5]!
      set(player, quest, condition, Math.max(0, Math.floor(condition.Count * part)), false)
    }
    if (i % 5 === 0) complete(player, quest, false)
  })
}

const isScore = ({ ConditionType }: QuestConditionConfRow) =>
  ConditionType === QuestConditionType.QCTGetQuestScore || ConditionType === QuestConditionType.QCTGetNewbieScore

export default {
  state: () => ({ quests: {}, rewardedQuests: {} }),
  dailyReset: reset,
  leveledUp: openQuests,
  fillTestAccount,
  data(player) {
    // Since the player was here, an update may have brought tasks or made levels easier.
    openQuests(player)
    const quests = Object.values(player.state.quests)
    for (const quest of quests) measure(player, quest, false)
    return {
      data_types: [gamedef.UserDataType.UDTQuest, gamedef.UserDataType.UDTRewardedQuest],
      quests,
      rewarded_quests: Object.values(player.state.rewardedQuests),
    }
  },
  played(player, { result, isWon, isEscaped }) {
    if (isEscaped) return
    advance(player, QuestConditionType.QCTPlayGame, 1, result.hero_id)
    if (isWon) advance(player, QuestConditionType.QCTWinGame, 1, result.hero_id)
    const duels = result.statistics_datas[gameconf.GameStatisticsDataType.GSDTPKWin]
    if (duels) advance(player, QuestConditionType.QCTDuelWin, Number(duels))
  },
  tickFor(player) {
    advance(player, QuestConditionType.QCTTodayOnlineTime)
    for (const quest of Object.values(player.state.quests)) {
      measure(player, quest, true)
      payByItself(player, quest)
    }
  },
  spent(player, item, count) {
    if (item === goldId) advance(player, QuestConditionType.QCTConsumeGold, count)
    if (item === diamondId) advance(player, QuestConditionType.QCTConsumeDiamond, count)
  },
  requests: {
    CReqQuestReward: (player, { quest_id }) => ({ error_code: claim(player, quest_id), quest_id }),
    CReqMultiQuestReward: (player, { quest_ids }) => claimAll(player, quest_ids),
  },
  commands: {
    quest: {
      usage: '<task>',
      help: 'completes a task',
      run(player, [id]) {
        const quest = player.state.quests[Number(id)]
        if (!quest) return 'The player has no such task.'
        for (const condition of conditions(quest.quest_id)) set(player, quest, condition, condition.Count, true)
        complete(player, quest, true)
      },
    },
  },
} satisfies Feature
