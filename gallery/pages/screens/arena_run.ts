/*
 * Shows the arena outside the picking window: its entry panel before and during a run, and the
 * rewards at the end. What differs between the pages is the run put into UserDataMgr, which is
 * stored before a view is built.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node, sprite } from '#engine'
import { ArenaMatchView } from '#features/arena/entry/ArenaMatchView'
import arenaMatchView from '#features/arena/entry/arenaMatchView.layout'
import { ArenaRewardWin } from '#features/arena/rewards/ArenaRewardWin'
import arenaRewardWin from '#features/arena/rewards/arenaRewardWin.layout'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { page } from '../../page'

const arena = 4
const { ARENA_STATUS_NONE, ARENA_STATUS_CHALLENGE, ARENA_STATUS_END } = gamedef.ArenaStatus

/**
 * Overwrites the stored list with one run. Fields left out of base, such as the losses of the
 * finished run, are not set at all.
 */
function run(base: Init<gamedef.ArenaBaseData>): void {
  UserDataMgr.arenaData.data = [new cmsg.CNotifyUserData.ArenaData({ base_data: { arena_type: 1, ...base } })]
}

function panel(base: Init<gamedef.ArenaBaseData>): Node {
  run(base)
  const view = arenaMatchView()
  // The panel has no show call here; giving it the mode is what ties it to the arena.
  view.need(ArenaMatchView).modeId = arena
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_ladderMath', w: 2000, h: 900 }), view)
}

function rewards(): Node {
  run({ status: ARENA_STATUS_END, win_count: 9 })
  const window = arenaRewardWin()
  window.need(ArenaRewardWin).show(arena)
  return node('page', { w: 1600, h: 900 }, window)
}

export default [
  page('arena_entry', () => panel({ status: ARENA_STATUS_NONE })),
  page('arena_run', () => panel({ status: ARENA_STATUS_CHALLENGE, win_count: 7, lose_count: 1 })),
  page('arena_rewards', rewards),
]
