/*
 * Adds up the rewards of a range of levels in the current season, where the caller picks which
 * rewards of a row count.
 */
import type { BattlePassLevelConfRow, ItemPair } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'

/** What these levels give together, each thing once. */
export function sumOfLevels(
  from: number,
  to: number,
  rewardsOf: (row: BattlePassLevelConfRow) => readonly ItemPair[],
): ItemPair[] {
  const counts = new Map<number, number>()
  // Both ends are included; a `from` above `to` gives an empty list.
  for (let level = from; level <= to; level++) {
    const row = UserDataMgr.bpData.getCurrentSeasonLevelData(level)
    // A level without a row adds nothing. Two and three of the same Id become one entry of five,
    // at the place where the Id first came up.
    for (const { Id, Count } of row ? rewardsOf(row) : []) counts.set(Id, (counts.get(Id) ?? 0) + Count)
  }
  return [...counts].map(([Id, Count]) => ({ Id, Count }))
}
