/*
 * Checks from which source `favourites` takes its numbers, and that games within a series count.
 */
import { expect, test } from 'vitest'
import { gameconf, gamedef } from '#schema/messages'
import { favourites } from './records'

const { GRTWin, GRTLose } = gameconf.GameResultType

test('a first battle on the ladder does not hide whom somebody has always played', () => {
  const b1v1_record = [{ hero_id: 23, result: GRTWin }]
  const detail = new gamedef.UserDetailInfoForClient({
    ladder_datas: [{ often_used_heros: [{ hero_id: 2, total_count: 1, win_count: 1 }] }],
    game_records: [{ hero_id: 2, result: GRTWin }, { hero_id: 2, result: GRTLose }, { b1v1_record }],
  })
  // One ladder game stands against four latest entries, so the latest win; the series itself has
  // no hero and is skipped.
  expect(favourites(detail, 4)).toEqual([
    { hero_id: 2, total_count: 2, win_count: 1 },
    { hero_id: 23, total_count: 1, win_count: 1 },
  ])
})
