import { groupBy } from '#common/indexing'
import type { ItemPair, QuestConditionConfRow, QuestConfRow } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { amount, give } from '../bag'
import { isBetween, monday, today } from '../dates'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { row, rows } from '../tables'
import { guildTasks } from './guild/tasks'

declare module '../Account' {
  interface PlayerState {
    quests: Record<number, gamedef.QuestData>
    rewardedQuests: Record<number, gamedef.RewardedQuest>
  }
}

const { QuestType, QuestConditionType, QuestResetType } = gameconf
const { QuestStatus, ItemChangeReason } = gamedef
const { QUEST_STATUS_INCOMPLETE, QUEST_STATUS_COMPLETE } = QuestStatus
const DAY = 86_400
/** Has no conditions, but waits for the player to come back. */
const REWARD_TOMORROW = 372

const questRow = (id: number) => row('quest', 'QuestConf', 'QuestId', id)

let byQuest: Map<number, QuestConditionConfRow[]> | undefined
const conditions = (quest: number): readonly QuestConditionConfRow[] =>
  (byQuest ??= groupBy(rows('quest', 'QuestConditionConf'), each => each.QuestId)).get(quest) ?? []

const permanent = (owned: Record<number, { expire_time: number }>) =>
  Object.values(owned).filter(each => !each.expire_time).length

function ownedOf(owned: Record<number, { expire_time: number }>, ids: readonly number[] = []): number {
  return ids.filter(id => owned[id]?.expire_time === 0).length
}

/** Conditions that follow from the player's state; all others count what happens. */
const measures: { [type: number]: (player: Player, param: readonly number[], quest: number) => number } = {
  [QuestConditionType.QCTReachLevel]: ({ state }) => state.user.level,
  [QuestConditionType.QCTReachVIPLevel]: ({ state }) => state.vip.level,
  [QuestConditionType.QCTHaveItem]: (player, [item = 0]) => amount(player, item),
  [QuestConditionType.QCTHaveHeroCount]: ({ state }) => permanent(state.heroes),
  [QuestConditionType.QCTHaveSkinCount]: ({ state }) => permanent(state.skins),
  [QuestConditionType.QCTHaveBuildCardCount]: ({ state }) => permanent(state.buildCards),
  [QuestConditionType.QCTHaveHero]: ({ state }, ids) => ownedOf(state.heroes, ids),
  [QuestConditionType.QCTHaveSkin]: ({ state }, ids) => ownedOf(state.skins, ids),
  [QuestConditionType.QCTHaveBuildCard]: ({ state }, ids) => ownedOf(state.buildCards, ids),
  [QuestConditionType.QCTHaveSpiritCount]: ({ state }) => Object.keys(state.spirits).length,
  [QuestConditionType.QCTInGuild]: ({ state }) => (state.guildId ? 1 : 0),
  [QuestConditionType.QCTLadderRank]: ({ state }) => Math.max(0, ...state.ladders.map(each => each.rank)),
  [QuestConditionType.QCTFriendCount]: ({ state }) =>
    Object.values(state.friends).filter(group => group === gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND).length,
  [QuestConditionType.QCTHeroCollection]: ({ state }, _param, quest) =>
    ownedOf(state.heroes, rows('heroes', 'HeroCollectionConf').find(each => each.QuestIds?.includes(quest))?.HeroIds),
  [QuestConditionType.QCTSkinCollection]: ({ state }, _param, quest) =>
    // Skins on loan count as well.
    rows('hero_skin', 'HeroSkinCollectionConf')
      .find(each => each.QuestIds?.includes(quest))
      ?.SkinIds?.filter(id => id in state.skins).length ?? 0,
}

/** The day on which the role was made is the first. */
const roleDay = ({ state, server }: Player) =>
  1 + Math.round((today(server.now) - today(state.user.complete_info_time || server.now)) / DAY)

function isForPlayer(player: Player, quest: QuestConfRow): boolean {
  const { state, server } = player
  if (!isBetween(server.now, quest.StartTime, quest.EndTime)) return false
  if (!(quest.PrevQuests ?? []).every(id => id in state.rewardedQuests)) return false
  if ((quest.AcceptReqMinCreateRoleDay ?? 0) > roleDay(player)) return false
  switch (quest.QuestType) {
    case QuestType.QTBattlePass:
    case QuestType.QTBattlePassWeek:
      return quest.BattlePassSeason?.includes(state.battlePass.season_id) ?? false
    case QuestType.QTGuildDaily:
      return state.guildId > 0 && guildTasks(player).includes(quest.QuestId)
    default:
      return true
  }
}

function accept(player: Player, quest_id: number): gamedef.QuestData {
  const quest = new gamedef.QuestData({
    quest_id,
    status: QUEST_STATUS_INCOMPLETE,
    accept_time: player.server.now,
    progress: conditions(quest_id).map(({ ConditionId }) => ({ id: ConditionId })),
  })
  player.state.quests[quest_id] = quest
  return quest
}

/** Opens every quest that the player may have by now. */
export function openQuests(player: Player): void {
  const { quests, rewardedQuests } = player.state
  for (const conf of rows('quest', 'QuestConf')) {
    if (conf.QuestId in quests || conf.QuestId in rewardedQuests || !isForPlayer(player, conf)) continue
    const quest_datas = accept(player, conf.QuestId)
    measure(player, quest_datas, false)
    player.tell(cmsg.CNotifyUpdateQuestData, { quest_datas })
  }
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
  if (quest.quest_id === REWARD_TOMORROW && roleDay(player) < 2) return
  quest.status = QUEST_STATUS_COMPLETE
  quest.complete_status_set_time = player.server.now
  if (isTold) player.tell(cmsg.CNotifyUpdateQuestStatus, quest)
  const { QuestScoreId = 0, Score = 0, NewbieScore = 0 } = questRow(quest.quest_id) ?? {}
  if (Score) advance(player, QuestConditionType.QCTGetQuestScore, Score, QuestScoreId)
  if (NewbieScore) advance(player, QuestConditionType.QCTGetNewbieScore, NewbieScore)
}

function measure(player: Player, quest: gamedef.QuestData, isTold: boolean): void {
  if (quest.status !== QUEST_STATUS_INCOMPLETE) return
  for (const condition of conditions(quest.quest_id)) {
    const measured = measures[condition.ConditionType]?.(player, condition.Param ?? [], quest.quest_id)
    if (measured !== undefined) set(player, quest, condition, measured, isTold)
  }
  complete(player, quest, isTold)
}

/** Something happened that quests may count, `what` of it when they ask for a special one. */
export function advance(player: Player, type: gameconf.QuestConditionType, by = 1, what = 0): void {
  for (const quest of Object.values(player.state.quests)) {
    if (quest.status !== QUEST_STATUS_INCOMPLETE) continue
    for (const condition of conditions(quest.quest_id)) {
      if (condition.ConditionType !== type) continue
      if (condition.Param?.length && !condition.Param.includes(what)) continue
      const count = quest.progress.find(each => each.id === condition.ConditionId)?.count ?? 0
      // The client counts the seconds online by itself.
      set(player, quest, condition, count + by, type !== QuestConditionType.QCTTodayOnlineTime)
    }
    complete(player, quest, true)
  }
}

/** Pays what the table names, or what the quest's own feature has chosen. */
export function claim(player: Player, quest_id: number, chosen?: readonly ItemPair[]): number {
  const { quests, rewardedQuests } = player.state
  const quest = quests[quest_id]
  const conf = questRow(quest_id)
  if (!conf || !quest) return quest_id in rewardedQuests ? errors.rewardTaken : errors.questOpen
  measure(player, quest, true)
  if (quest.status !== QUEST_STATUS_COMPLETE) return errors.questOpen
  if ((conf.RewardReqMinCreateRoleDay ?? 0) > roleDay(player)) return errors.notReached

  const { now } = player.server
  const rewarded = (rewardedQuests[quest_id] ??= new gamedef.RewardedQuest({ quest_id, first_rewarded_time: now }))
  rewarded.rewarded_count++
  rewarded.last_rewarded_time = now
  delete quests[quest_id]
  if (rewarded.rewarded_count < (conf.MaxCompleteCount ?? 1)) {
    player.tell(cmsg.CNotifyUpdateQuestData, { quest_datas: accept(player, quest_id) })
  } else player.tell(cmsg.CNotifyRemoveQuest, { quests: [quest_id] })
  player.tell(cmsg.CNotifyUpdateRewardedQuestData, { datas: rewarded })
  const reward = chosen ?? conf.Reward
  if (reward?.length) give(player, reward, ItemChangeReason.ICR_QUEST_REWARD, { quest_id })
  openQuests(player)
  return 0
}

function reset(player: Player, before: number): void {
  const { quests, rewardedQuests } = player.state
  const { now } = player.server
  const isOver = (conf: QuestConfRow) => {
    if (!isBetween(now, conf.StartTime, conf.EndTime)) return true
    if (conf.ResetType === QuestResetType.QRTDayReset) return true
    if (conf.ResetType === QuestResetType.QRTWeekReset) return before < monday(now)
    return (
      conf.ResetType === QuestResetType.QRTMonthReset &&
      new Date(before * 1000).getMonth() !== new Date(now * 1000).getMonth()
    )
  }
  const known = new Set([...Object.keys(quests), ...Object.keys(rewardedQuests)].map(Number))
  const ended = [...known].filter(id => {
    const conf = questRow(id)
    return !conf || isOver(conf)
  })
  dropQuests(player, ended)
  openQuests(player)
  advance(player, QuestConditionType.QCTLogin)
}

/** A newcomer finds some quests done and some begun, so that every list has something to show. */
function enliven(player: Player): void {
  const counted = Object.values(player.state.quests).filter(({ quest_id }) =>
    conditions(quest_id).every(each => !measures[each.ConditionType] && !isScore(each)),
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
  renew(player, before) {
    reset(player, before)
    if (!before) enliven(player)
  },
  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTQuest, gamedef.UserDataType.UDTRewardedQuest],
    quests: Object.values(state.quests),
    rewarded_quests: Object.values(state.rewardedQuests),
  }),
  played(player, { result, isWon, isEscaped }) {
    if (isEscaped) return
    advance(player, QuestConditionType.QCTPlayGame, 1, result.hero_id)
    if (isWon) advance(player, QuestConditionType.QCTWinGame, 1, result.hero_id)
    const duels = result.statistics_datas[gameconf.GameStatisticsDataType.GSDTPKWin]
    if (duels) advance(player, QuestConditionType.QCTDuelWin, Number(duels))
  },
  tickFor(player) {
    advance(player, QuestConditionType.QCTTodayOnlineTime)
    for (const quest of Object.values(player.state.quests)) measure(player, quest, true)
  },
  requests: {
    CReqQuestReward: (player, { quest_id }) => ({ error_code: claim(player, quest_id), quest_id }),
    CReqMultiQuestReward(player, { quest_ids }) {
      for (const id of quest_ids) claim(player, id)
    },
  },
  commands: {
    quest: {
      usage: '<任务>',
      help: '完成一个任务',
      run(player, [id]) {
        const quest = player.state.quests[Number(id)]
        if (!quest) return '玩家没有这个任务。'
        for (const condition of conditions(quest.quest_id)) set(player, quest, condition, condition.Count, true)
        complete(player, quest, true)
      },
    },
  },
} satisfies Feature
