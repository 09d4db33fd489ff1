import type { ItemPair, RecruitParam } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'

/** What a draw costs: tickets or gold; the id is 0 where it costs nothing. */
export function drawPrice({ ReqItemId = 0, ReqItemCount = 0, GoldCost = 0 }: RecruitParam): ItemPair {
  return { Id: ReqItemId || (GoldCost > 0 ? GameCore.goldID : 0), Count: ReqItemCount || GoldCost }
}
