// Who is best, and what the places of a ladder earn.
import { GameCore } from '#core/GameCore'
import { type Node, node } from '#engine'
import { GameRankMgr } from '#features/ranking/GameRankMgr'
import { RankRewardWin } from '#features/ranking/rewards/RankRewardWin'
import rankRewardWin from '#features/ranking/rewards/rankRewardWin.layout'
import { RankWin } from '#features/ranking/window/RankWin'
import rankWin from '#features/ranking/window/rankWin.layout'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { page } from '../../page'

/**
 * Both enum values take the names of the message fields they fill, so ranking() can pass them in
 * shorthand.
 */
const { LT1V1: ladder_type } = gameconf.LadderType
const { RLTLadder: ranking_list_type } = gameconf.RankingListType

/**
 * The order here is the ranking: ranking() gives places by index and sorts nothing, so the stars
 * must fall from row to row.
 */
const players: [name: string, gender: 1 | 2, level: number, vip: number, god: number, ring: number, stars: number][] = [
  ['雷霆之锤', 1, 58, 10, 13, 100082, 146],
  ['瑶池旧梦', 2, 60, 8, 27, 100080, 139],
  ['沉默的法老', 1, 55, 9, 24, 100081, 128],
  ['云中君', 1, 60, 10, 62, 100081, 121],
  ['月下听潮', 2, 47, 6, 3, 100079, 117],
  ['北境白狼', 1, 51, 7, 26, 100077, 110],
  ['深海来客', 1, 49, 5, 5, 100080, 104],
]

/**
 * Turns one tuple into a ranking row. Place 1 with god 13 and 146 stars becomes user 101 with head
 * item 900013 and a score of 14600.
 */
const entry = ([nickname, gender, level, vip_level, god, ring, stars]: (typeof players)[number], rank: number) =>
  new gamedef.UserRankData({
    rank,
    user_id: 100 + rank,
    nickname,
    gender,
    level,
    avatar: { head_item_id: 900_000 + god, head_border_item_id: ring },
    vip_level,
    is_vip_active: true,
    score: stars * 100,
  })

/**
 * Fills the shared GameRankMgr with the list, then with the player's own row, before the window is
 * made and shown.
 */
function ranking(): Node {
  const rank_datas = players.map((player, i) => entry(player, i + 1))
  const next_update_time = GameCore.serverTimeStamp + 600
  const list = { ranking_list_type, ladder_type, next_update_time, is_finish: true, rank_datas }
  const ranks = GameRankMgr.instance
  ranks.updateRankData(new cmsg.CRespRankList(list))
  const { userId: user_id } = GameCore.myUserData
  // By itself entry() would give place 27 the user id 127; user_id stands after the spread so that
  // the current player's id replaces it.
  const data = new gamedef.UserRankData({ ...entry(['观星者', 1, 38, 6, 61, 100078, 84], 27), user_id })
  ranks.onUserRank(new cmsg.CRespUserRank({ user_id, ranking_type: ranking_list_type, ladder_type, data }))
  const window = rankWin()
  window.need(RankWin).show()
  return window
}

/**
 * The ladder from ranking() comes first among the children and the reward window after it; show()
 * runs once both hang in the page.
 */
function rewards(): Node {
  const window = rankRewardWin()
  const both = node('page', { w: 1600, h: 900 }, ranking(), window)
  window.need(RankRewardWin).show()
  return both
}

export default [page('ranking', ranking), page('season_rewards', rewards)]
