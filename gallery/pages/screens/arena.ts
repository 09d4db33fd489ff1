/*
 * Shows the arena's picking window in two states, choosing a build card and choosing a hero. The
 * run is written to the shared UserDataMgr first, then the window is built and shown.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { ArenaBuildWin } from '#features/arena/picks/ArenaBuildWin'
import arenaBuildWin from '#features/arena/picks/arenaBuildWin.layout'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { page } from '../../page'

const arena = 4
const { ARENA_STATUS_SEL_HERO, ARENA_STATUS_SEL_BUILD_CARD } = gamedef.ArenaStatus

function picks(base: Init<gamedef.ArenaBaseData>, offers: Init<cmsg.CNotifyUserData.ArenaData>): Node {
  const run = new cmsg.CNotifyUserData.ArenaData({ base_data: { arena_type: 1, ...base }, ...offers })
  // Replaces the whole list, so this run is the only one there. It has to be stored before show,
  // which gets no run handed over, just the mode number.
  UserDataMgr.arenaData.data = [run]
  const window = arenaBuildWin()
  const shown = node('page', { w: 1600, h: 900 }, window)
  window.need(ArenaBuildWin).show(arena)
  return shown
}

export default [
  page('arena', () =>
    picks(
      { status: ARENA_STATUS_SEL_BUILD_CARD, hero: 62, build_cards: [1001, 1012, 1046, 1049, 1003] },
      { wait_select_build_card: { card_ids: [1050, 1024, 1016] } },
    ),
  ),
  page('arena_heroes', () =>
    picks({ status: ARENA_STATUS_SEL_HERO }, { wait_select_hero: { hero_ids: [62, 13, 20] } }),
  ),
]
