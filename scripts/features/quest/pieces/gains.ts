import { ItemDataMgr } from '#common/ItemDataMgr'
import type { ItemPair, QuestConfRow } from '#common/tables'
import { gameconf } from '#schema/messages'

const isPassExperience = ({ Id }: ItemPair) =>
  ItemDataMgr.getItemDataById(Id)?.ItemType === gameconf.ItemType.ITBattlePassExp

/** What a task gives: points for the day or an event, and items. Experience for the pass counts as points. */
export function gainsOf({ Score, NewbieScore, Reward = [] }: QuestConfRow): {
  points: number
  items: readonly ItemPair[]
} {
  const points = Score || NewbieScore
  if (points) return { points, items: Reward }
  return {
    points: Reward.filter(isPassExperience).reduce((sum, { Count }) => sum + Count, 0),
    items: Reward.filter(each => !isPassExperience(each)),
  }
}
