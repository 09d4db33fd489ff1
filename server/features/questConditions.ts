/*
 * Finds the conditions of a quest and tells how far the player's state alone fulfils them. The
 * quest feature looks up a condition's type in the measures: with an entry, the count is set to
 * what is measured and may fall again while the quest is open; without one, it is only added to as
 * things happen. Some quests also wait for a day of the role, which is counted here from midnight
 * to midnight.
 */
import { groupBy } from '#common/tables/indexing'
import type { QuestConditionConfRow } from '#common/tables/rows'
import { daySeconds } from '#common/time/seconds'
import { gameconf, gamedef } from '#schema/messages'
import { today } from '#server/dates'
import { amount } from '#server/inventory/bag'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'

const { QuestConditionType } = gameconf

/**
 * Grouped on the first call and kept from then on, so rows added to the table later are not seen.
 */
let byQuest: Map<number, QuestConditionConfRow[]> | undefined
/**
 * A quest without rows gets an empty list, and the quest feature takes that as fulfilled.
 */
export const conditions = (quest: number): readonly QuestConditionConfRow[] =>
  (byQuest ??= groupBy(rows('quest', 'QuestConditionConf'), each => each.QuestId)).get(quest) ?? []

/**
 * An expire_time of 0 means owned for good; anything on loan is left out.
 */
const permanent = (owned: Record<number, { expire_time: number }>) =>
  Object.values(owned).filter(each => !each.expire_time).length

/**
 * Goes through the ids asked for, so an id listed twice counts twice. Without a list the answer is
 * 0.
 */
function ownedOf(owned: Record<number, { expire_time: number }>, ids: readonly number[] = []): number {
  return ids.filter(id => owned[id]?.expire_time === 0).length
}

/** Conditions that follow from the player's state; all others count what happens. */
export const measures: { [type: number]: (player: Player, param: readonly number[], quest: number) => number } = {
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
  // The 0 is there for a player without ladders: Math.max of nothing would be -Infinity.
  [QuestConditionType.QCTLadderRank]: ({ state }) => Math.max(0, ...state.ladders.map(each => each.rank)),
  [QuestConditionType.QCTFriendCount]: ({ state }) =>
    Object.values(state.friends).filter(group => group === gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND).length,
  // The collection is the one that names this quest, not one given by the condition's parameters;
  // if none does, the count stays 0.
  [QuestConditionType.QCTHeroCollection]: ({ state }, _param, quest) =>
    ownedOf(state.heroes, rows('heroes', 'HeroCollectionConf').find(each => each.QuestIds?.includes(quest))?.HeroIds),
  [QuestConditionType.QCTSkinCollection]: ({ state }, _param, quest) =>
    // Skins on loan count as well.
    rows('hero_skin', 'HeroSkinCollectionConf')
      .find(each => each.QuestIds?.includes(quest))
      ?.SkinIds?.filter(id => id in state.skins).length ?? 0,
}

/** The day on which the role was made is the first. */
export const roleDay = ({ state, server }: Player) =>
  1 + Math.round((today(server.now) - today(state.user.complete_info_time || server.now)) / daySeconds)
