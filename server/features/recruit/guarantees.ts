import { ClientQuestTagType } from '#common/GameEnum'
import type { ItemPair } from '#common/tables/rows'
import { gameconf, gamedef } from '#schema/messages'
import { claim } from '#server/features/quests'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { poolOf } from './draws'

const { RCTHero, RCTBuildCard } = gameconf.RecruitCategoryType
const pools: Record<number, gameconf.RecruitCategoryType> = {
  [ClientQuestTagType.QuestHeroRecruit]: RCTHero,
  [ClientQuestTagType.QuestBuildCardRecruit]: RCTBuildCard,
}

/** Something of the pool of gods or build cards that the player lacks. */
export function missing({ state, server }: Player, category: gameconf.RecruitCategoryType): ItemPair | undefined {
  if (category !== RCTHero && category !== RCTBuildCard) return
  const owned = category === RCTHero ? state.heroes : state.buildCards
  const left = poolOf(category).filter(({ EffectId = 0 }) => !owned[EffectId] || owned[EffectId].expire_time > 0)
  return left.length ? { Id: server.random.anyOf(left).Id, Count: 1 } : undefined
}

/** After so many draws something new comes by itself; who has everything gets pieces of what the quest names. */
export function payGuarantees(player: Player, category: gameconf.RecruitCategoryType): void {
  for (const { quest_id, status } of Object.values(player.state.quests)) {
    const pool = pools[row('quest', 'QuestConf', 'QuestId', quest_id)?.ClientQuestTagType ?? 0]
    if (pool !== category || status !== gamedef.QuestStatus.QUEST_STATUS_COMPLETE) continue
    const found = missing(player, category)
    claim(player, quest_id, found && [found])
  }
}
