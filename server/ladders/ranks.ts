import type { LadderScoreConfRow } from '#common/tables/rows'
import { row, rows } from '#server/tables'

/** Stars at which a rank is reached. */
export const starsOf = (rank: number) => row('mode', 'LadderScoreConf', 'Rank', rank)?.TotalStar ?? 0

/** The highest rank that so many stars reach. */
export const rankAt = (star: number): LadderScoreConfRow =>
  rows('mode', 'LadderScoreConf').findLast(each => each.TotalStar <= star)!
