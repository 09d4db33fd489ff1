// The player reaches another rank.

import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node, sprite } from '#engine'
import { LadderUpgradeWin } from '#features/match/ladder/LadderUpgradeWin'
import ladderUpgradeWin from '#features/match/ladder/ladderUpgradeWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'

/**
 * The old standing and the new one go to different places, and both must be set before the window
 * is shown. They share season and ladder type, so they differ in rank and stars alone.
 */
function rankChange(from: number, to: number): Node {
  const ladder = { ladder_type: 1, season_id: ModeDataMgr.getCurrentLadderSeason(1)?.SeasonId }
  const stars = (rank: number) => ModeDataMgr.getLadderScoreByRank(rank)?.TotalStar
  GameCore.oldLadder = new gamedef.LadderData({ ...ladder, rank: from, star: stars(from) })
  // One star more than the rank itself asks for, so the player stands just inside it. Without a
  // row for the rank the count is 1.
  UserDataMgr.ladderData.init([new gamedef.LadderData({ ...ladder, rank: to, star: (stars(to) ?? 0) + 1 })])
  const window = ladderUpgradeWin()
  window.need(LadderUpgradeWin).show(1)
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_match' }), window)
}

export default [page('rank_up', () => rankChange(10, 11)), page('rank_league', () => rankChange(9, 10))]
