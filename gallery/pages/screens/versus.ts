// Who meets whom before a battle.

import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node } from '#engine'
import { MatchStartInfoWin } from '#features/match/versus/MatchStartInfoWin'
import matchStartInfoWin from '#features/match/versus/matchStartInfoWin.layout'
import { cmsg } from '#schema/messages'
import { page } from '../../page'

/**
 * The order counts, as user() takes the fields by position; five of the six are plain numbers, so
 * the compiler won't notice two that are swapped.
 */
type User = [nickname: string, gender: number, god: number, rank: number, wins: number, losses: number]

const players: User[] = [
  ['观星者', 1, 61, 14, 286, 174],
  ['云中君', 1, 13, 9, 158, 96],
  ['北境来客', 2, 23, 16, 302, 211],
  ['尼罗河畔', 2, 12, 13, 203, 188],
  ['赤焰行者', 1, 4, 8, 97, 88],
  ['月下独酌', 2, 34, 11, 134, 120],
  ['雷鸣之子', 1, 3, 5, 61, 70],
  ['长夜守望', 2, 26, 2, 12, 9],
]

/**
 * Everything not in the tuple is derived from the position. The first user gets the player's own
 * id and is thus the player himself; the next ones count up from it. At i = 5 that gives seat 6,
 * level 41 - 15 = 26, title 90003 and border 100078 + 1 = 100079.
 */
const user = ([nickname, gender, god, rank, win, lose]: User, i: number) => ({
  seat: i + 1,
  user_info: {
    user_id: GameCore.myUserData.userId + i,
    nickname,
    gender,
    rank,
    win,
    lose,
    level: 41 - 3 * i,
    show_title: { id: 90008 - i },
    avatar_data: { head_item_id: 900000 + god, head_border_item_id: 100078 + (i % 4) },
  },
})

/**
 * The table is stored in the shared manager before the window opens, and the same users are then
 * handed to show(). Each call replaces the table of the page before.
 */
function versus(mode: number, ...users: User[]): Node {
  const table = TableDataMgr.instance
  table.tableInfo = new cmsg.CNotifyTableInfo({
    game_mode: mode,
    user_info: users.map(user),
    boss_list: [10001, 10005],
  })
  const window = matchStartInfoWin()
  window.need(MatchStartInfoWin).show(table.tableInfo.user_info as cmsg.CNotifyTableInfo.TableUser[], mode, true)
  return node('page', { w: 1600, h: 900 }, window)
}

export default [
  page('versus', () => versus(2, players[0]!, players[2]!)),
  page('versus_teams', () => versus(6, ...players.slice(0, 4))),
  page('versus_boss', () => versus(8, ...players.slice(0, 4))),
  page('versus_many', () => versus(5, ...players)),
]
