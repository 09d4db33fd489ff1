import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { gamedef } from '#schema/messages'

/** From this rank on stars are counted instead of drawn. */
export const topRank = 20

export type Standing = Pick<gamedef.LadderData, 'rank' | 'star'>

const firstStarOf = (rank: number) => ModeDataMgr.getLadderScoreByRank(rank)?.TotalStar ?? 0

/** How many stars fill a rank below the top. */
export function starsToFill(rank: number): number {
  return Math.max(0, firstStarOf(rank + 1) - firstStarOf(rank))
}

/** Those won within the rank; at the top, since its beginning. */
export function starsWithin({ rank, star }: Standing): number {
  return star - firstStarOf(Math.min(rank, topRank))
}
