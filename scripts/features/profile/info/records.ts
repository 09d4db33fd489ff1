import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import type { Detail } from '#features/profile/window/ProfilePage'
import type { gamedef } from '#schema/messages'

/** Games and wins, as lines of a profile. */
export const gamesLine = (games = 0) => words_ch.userinfo_game_count + games
export const rateLine = (wins = 0, games = 0) =>
  StringUtils.Format(words_ch.userinfo_winrate, games ? ((wins / games) * 100).toFixed(1) : '0')

type Used = Pick<gamedef.LadderData.UsedHero, 'hero_id' | 'total_count' | 'win_count'>

/** Whom somebody plays most: on the ladders, or in his latest battles where he has not been on any. */
export function favourites({ ladder_datas, game_records }: Detail, count: number): Used[] {
  const onLadders = ladder_datas.flatMap(({ often_used_heros }) => often_used_heros)
  const used: readonly Used[] = onLadders.length
    ? onLadders
    : game_records.map(({ hero_id, result }) => ({ hero_id, total_count: 1, win_count: Number(result === 1) }))
  const sums = new Map<number, Used>()
  for (const { hero_id, total_count, win_count } of used) {
    if (!hero_id) continue
    const sum = sums.get(hero_id) ?? { hero_id, total_count: 0, win_count: 0 }
    sum.total_count += total_count
    sum.win_count += win_count
    sums.set(hero_id, sum)
  }
  return [...sums.values()].sort((a, b) => b.total_count - a.total_count).slice(0, count)
}
