import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { Detail } from '#features/profile/window/ProfilePage'
import { gameconf, type gamedef } from '#schema/messages'

const { GRTWin } = gameconf.GameResultType

/** Games and wins, as lines of a profile. */
export const gamesLine = (games = 0) => words_ch.userinfo_game_count + games
export const rateLine = (wins = 0, games = 0) =>
  StringUtils.Format(words_ch.userinfo_winrate, games ? ((wins / games) * 100).toFixed(1) : '0')

type Used = Pick<gamedef.LadderData.UsedHero, 'hero_id' | 'total_count' | 'win_count'>

/** Whom somebody plays most: on the ladders or in his latest battles, whichever tells of more of them. */
export function favourites({ ladder_datas, game_records }: Detail, count: number): Used[] {
  const onLadders: readonly Used[] = ladder_datas.flatMap(({ often_used_heros }) => often_used_heros)
  // A series has a hero for each of its games.
  const latest = game_records
    .flatMap(record => [record, ...record.b1v1_record])
    .map(({ hero_id, result }) => ({ hero_id, total_count: 1, win_count: Number(result === GRTWin) }))
  const used = onLadders.reduce((sum, each) => sum + each.total_count, 0) > latest.length ? onLadders : latest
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
