/*
 * Keeps a board of quests on which spirits are sent away for a time and return with rewards. A
 * quest goes from offered to under way, back and rewarded; its complete_time alone decides when it
 * is back, so nothing has to run while the player is away. Requests look quests up through find,
 * which first brings in the ships that are due. Preparing a player and the daily reset both fill
 * empty places, and post keeps the spirits' own status in step with their quest.
 */
import type { HeroSpiritQuestConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { advance } from '#server/features/quests'
import { take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { isIdle, post, rarityOf, spellsOf } from './spiritInfo'

declare module '#server/accounts/Account' {
  interface PlayerState {
    spiritQuests: gamedef.HeroSpiritQuest
  }
}

type Quest = gamedef.HeroSpiritQuest.Quest

const { HERO_SPIRIT_STATUS_QUEST } = gamedef.HeroSpiritStatus
const {
  HERO_SPIRIT_QUEST_STATUS_NONE: offered,
  HERO_SPIRIT_QUEST_STATUS_INCOMPLETE: underWay,
  HERO_SPIRIT_QUEST_STATUS_COMPLETE: questBack,
  HERO_SPIRIT_QUEST_STATUS_REWARD: rewarded,
} = gamedef.HeroSpiritQuestStatus
const { HeroSpiritSpellTypeQuest } = gameconf.HeroSpiritSpellType
const { ItemType, QuestConditionType } = gameconf
const { ItemChangeReason, UserDataType } = gamedef

const global = () => rows('herospirit', 'HeroSpiritGlobalConf')[0]!
/**
 * Gives nothing for a quest that the tables no longer hold, which is how endWithdrawn recognises
 * it.
 */
const confOf = (questId: number) => row('herospirit', 'HeroSpiritQuestConf', 'QuestId', questId)

function tellQuests(player: Player, quests: Quest[], delete_quest_ids: number[] = []): void {
  const { free_refresh_count, last_refresh_time } = player.state.spiritQuests
  player.tell(cmsg.CNotifyHeroSpiritQuestUpdate, { free_refresh_count, last_refresh_time, quests, delete_quest_ids })
}

/** Each place has a difficulty of its own, so that there is always something for beginners. */
function offer({ state, server }: Player, pos: number): Quest {
  // No quest stands on the board twice. A quest being exchanged is still listed here, so it cannot
  // be drawn as its own successor.
  const offered = new Set(state.spiritQuests.quests.map(each => each.quest_id))
  const others = rows('herospirit', 'HeroSpiritQuestConf').filter(({ QuestId }) => !offered.has(QuestId))
  const fitting = others.filter(each => each.ClientDiffType === pos)
  // If the place has no unused quest of its own difficulty left, any other unused one will do.
  const { QuestId } = server.random.anyOf(fitting.length ? fitting : others)
  return new gamedef.HeroSpiritQuest.Quest({ quest_id: QuestId, pos })
}

/** A voyage that is not offered any more brings nobody home: its crew comes at once. */
function endWithdrawn(player: Player): void {
  const { spiritQuests } = player.state
  const withdrawn = spiritQuests.quests.filter(({ quest_id }) => !confOf(quest_id))
  for (const { spirit_ids } of withdrawn) post(player, spirit_ids)
  spiritQuests.quests = spiritQuests.quests.filter(each => !withdrawn.includes(each))
}

function fillPlaces(player: Player): void {
  const { quests } = player.state.spiritQuests
  for (let pos = 1; pos <= global().QuestCount; pos++) {
    // Only gaps are filled; a place that is taken keeps its quest.
    if (!quests.some(each => each.pos === pos)) quests.push(offer(player, pos))
  }
}

/** Ships whose time has passed are back. */
function land({ state, server }: Player): Quest[] {
  // A ship is back in the very second its time is up. Nobody is told here: callers either send the
  // quests themselves or send the whole state.
  const back = state.spiritQuests.quests.filter(each => each.status === underWay && each.complete_time <= server.now)
  for (const quest of back) quest.status = questBack
  return back
}

/** They may have come back while nobody looked. */
function settle(player: Player): void {
  const back = land(player)
  if (back.length) tellQuests(player, back)
}

function find(player: Player, questId: number): Quest | undefined {
  // A quest that has just come due must count as back before its status is judged, or a claim in
  // that moment would be refused.
  settle(player)
  return player.state.spiritQuests.quests.find(each => each.quest_id === questId)
}

/** Strong spirits make it perfect for certain; guides among them help the others. */
function isPerfect(
  { state, server }: Player,
  { spirit_ids }: Quest,
  { DifficultyValue }: HeroSpiritQuestConfRow,
): boolean {
  // Ids of spirits the player no longer has add nothing.
  const crew = spirit_ids.flatMap(id => state.spirits[id] ?? [])
  const value = crew.reduce((sum, spirit) => sum + (rarityOf(spirit)?.QuestValue ?? 0), 0)
  const help = crew
    .flatMap(spirit => spellsOf(spirit, HeroSpiritSpellTypeQuest))
    .reduce((sum, { param }) => sum + Number(param?.[0] ?? 0), 0)
  // A crew worth 80 on a difficulty of 100, with a guide's 0.1, gives 0.9 and so a chance of 90.
  return server.random.happens((value / DifficultyValue + help) * 100)
}

/** Spirits travel for hours and bring something home. */
export default {
  state: () => ({ spiritQuests: new gamedef.HeroSpiritQuest() }),
  prepare(player) {
    // Withdrawn quests have to go first, so that fillPlaces finds their places empty.
    endWithdrawn(player)
    fillPlaces(player)
  },
  data(player) {
    land(player)
    return { data_types: [UserDataType.UDTHeroSpiritQuest], hero_spirit_quest_data: player.state.spiritQuests }
  },
  dailyReset(player) {
    const { spiritQuests } = player.state
    spiritQuests.free_refresh_count = 0
    // Voyages and unclaimed returns survive the night; offers nobody took and quests already paid
    // out make room for new ones.
    spiritQuests.quests = spiritQuests.quests.filter(({ status }) => status === underWay || status === questBack)
    fillPlaces(player)
    const { last_refresh_time, quests } = spiritQuests
    // This list replaces the client's whole board, so the quests that were dropped need not be
    // named.
    player.tell(cmsg.CNotifyHeroSpiritQuestUpdate, { last_refresh_time, quests, is_update_all: true })
  },
  tickFor: settle,
  requests: {
    CReqHeroSpiritQuestStart(player, { quest_id, spirit_ids }) {
      const { spirits } = player.state
      const quest = find(player, quest_id)
      const conf = confOf(quest_id)
      if (!quest || !conf || quest.status !== offered) return errors.badRequest
      // The crew must have exactly the size the quest asks for, and no spirit may be counted
      // twice.
      if (new Set(spirit_ids).size !== spirit_ids.length || spirit_ids.length !== conf.HeroSpiritCount) {
        return errors.badRequest
      }
      // An id the player does not own is not idle either and is refused here.
      if (!spirit_ids.every(id => isIdle(spirits[id]))) return errors.spiritBusy
      Object.assign(quest, { status: underWay, complete_time: player.server.now + conf.Duration, spirit_ids })
      post(player, spirit_ids, HERO_SPIRIT_STATUS_QUEST)
      tellQuests(player, [quest])
      advance(player, QuestConditionType.QCTHeroSpiritQuestStart)
    },
    CReqHeroSpiritQuestReward(player, { quest_id }) {
      const quest = find(player, quest_id)
      const conf = confOf(quest_id)
      // What is left after this line is either back or already rewarded.
      if (!quest || !conf || quest.status === offered || quest.status === underWay) return errors.notReached
      if (quest.status === rewarded) return errors.rewardTaken
      quest.status = rewarded
      const { FinishRewards = [], PerfectRewards = [] } = conf
      // The roll needs the crew, so it comes before spirit_ids is emptied; with no crew the value
      // would be 0.
      const rewards = isPerfect(player, quest, conf) ? [...PerfectRewards, ...FinishRewards] : FinishRewards
      post(player, quest.spirit_ids)
      quest.spirit_ids = []
      tellQuests(player, [quest])
      give(player, rewards, ItemChangeReason.ICR_HERO_SPIRIT_QUEST_REWARD)
    },
    CReqHeroSpiritQuestRefresh(player, { quest_id, is_free }) {
      const { spiritQuests } = player.state
      const quest = find(player, quest_id)
      // Only an offer or a finished quest can be exchanged; a crew at sea or waiting to be claimed
      // would lose its quest.
      if (!quest || quest.status === underWay || quest.status === questBack) return errors.badRequest
      const { QuestFreeRefreshTimes, QuestRefreshItem } = global()
      if (is_free) {
        if (spiritQuests.free_refresh_count >= QuestFreeRefreshTimes) return errors.limitReached
        spiritQuests.free_refresh_count++
      } else {
        // The place changes only once the price is paid, so a failed payment leaves the board as
        // it was.
        const error = take(player, [QuestRefreshItem])
        if (error) return error
      }
      // Drawn while the old quest is still on the board, which keeps that one out of the draw.
      const next = offer(player, quest.pos)
      spiritQuests.last_refresh_time = player.server.now
      spiritQuests.quests[spiritQuests.quests.indexOf(quest)] = next
      tellQuests(player, [next], [quest_id])
    },
    CReqHeroSpiritQuestSpeedUp(player, { quest_id, item_id, item_count }) {
      const quest = find(player, quest_id)
      const item = row('item', 'ItemConf', 'Id', item_id)
      const seconds = item?.EffectValues?.[0]
      if (quest?.status !== underWay || item?.ItemType !== ItemType.ITHeroSpiritQuestSpeedUp) return errors.badRequest
      if (!seconds || !item_count) return errors.badRequest
      // Always above zero, because find has already landed every ship that was due.
      const left = quest.complete_time - player.server.now
      // No more than the way still takes.
      const Count = Math.min(item_count, Math.ceil(left / seconds))
      const error = take(player, [{ Id: item_id, Count }])
      if (error) return error
      // The last item may push the time into the past, which land accepts just as well.
      quest.complete_time -= seconds * Count
      // The quest is told even if it is still under way. If it landed, land returns the same
      // object, and the set keeps it from being sent twice.
      tellQuests(player, [...new Set([quest, ...land(player)])])
    },
  },
} satisfies Feature
