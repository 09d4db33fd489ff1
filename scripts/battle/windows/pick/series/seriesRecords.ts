import type { logicmsg } from '#schema/messages'

/** How a player has fared in the games before. */
export interface SeriesRecord {
  winCount: number
  winHeroId: number[]
  lostHeroId: number[]
}

/** By user id. Games that are not over count for nobody. */
export function seriesRecords(
  userIds: readonly number[],
  games: Iterable<logicmsg.CNotifyBestOfN1v1BattleState>,
): Map<number, SeriesRecord> {
  const records = new Map(userIds.map(id => [id, { winCount: 0, winHeroId: [], lostHeroId: [] } as SeriesRecord]))
  for (const { battle_data } of games) {
    const players = battle_data?.user_data ?? []
    const winner = battle_data?.win_user_id
    if (!players.some(({ user_id }) => user_id === winner)) continue
    for (const { user_id, hero_id } of players) {
      const record = records.get(user_id)
      if (!record) continue
      if (user_id === winner) record.winCount++
      ;(user_id === winner ? record.winHeroId : record.lostHeroId).push(hero_id)
    }
  }
  return records
}
