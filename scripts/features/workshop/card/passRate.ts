import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import type { gamedef } from '#schema/messages'

/** A design's share of all votes for its god, in percent. */
export function passRate({ score, hero_base_data }: gamedef.WorkshopHeroInfo): string {
  const all = WorkShopDataMgr.instance.getVoteHeroTotalScore(hero_base_data?.hero_id ?? 0)
  return all ? ((100 * score) / all).toFixed(1) : '0'
}
