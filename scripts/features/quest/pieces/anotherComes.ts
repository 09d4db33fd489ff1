import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import { claimStateOf } from './claimState'

/** Newcomers may draw the god who waits for them as a present: then another one comes in his place. */
export function bringsAnother(questId: number): boolean {
  if (claimStateOf(questId) === 'claimed') return false
  return !!QuestDataMgr.getQuestData(questId)?.Reward?.some(({ Id }) => {
    const { ItemType, EffectId = 0 } = ItemDataMgr.getItemDataById(Id) ?? {}
    return ItemType === gameconf.ItemType.ITCardHero && UserDataMgr.heroData.hasHero(EffectId)
  })
}
