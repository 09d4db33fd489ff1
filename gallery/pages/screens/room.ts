/*
 * Shows the table window for four game modes, filled with made-up players. room() first writes a
 * deck and the table's state into the shared data managers, and then builds the window and shows
 * it, since show() takes no data itself. Each call replaces the whole tableInfo, so the room built
 * last is the one the manager holds.
 */
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node } from '#engine'
import { TableWin } from '#features/room/window/TableWin'
import tableWin from '#features/room/window/tableWin.layout'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { page } from '../../page'

/**
 * `isReady` may be left out and then counts as false in room().
 */
type Player = [nickname: string, head: number, gender: number, isReady?: boolean]

/**
 * Has to be first in the list handed to room(), because index 0 receives the current user's id and
 * is thereby the host.
 */
const own: Player = ['观星者', 900004, 1]
const guests: Player[] = [
  ['北境来客', 900014, 1, true],
  ['尼罗河畔', 900019, 2, true],
  ['东海来信', 900003, 2],
]
const deck = [1000, 1004, 1013, 1050, 1006, 1019, 1024, 1131]

/** The player is the first; one seat is free and one closed wherever there is room. */
function room(mode: number, players: Player[], more: Init<cmsg.CNotifyTableInfo> = {}): Node {
  // Each room adds the deck again under the same id 1.
  UserDataMgr.deckData.addDecks([new gamedef.Deck({ id: 1, cards: deck })])
  const { userId } = GameCore.myUserData
  // Seats count from 1, while user ids and head borders count up from the index: the third guest,
  // at index 3, gets seat 4, the id userId + 3 and border 100080.
  const user_info = players.map(([nickname, head_item_id, gender, is_ready = false], i) => {
    const avatar_data = { head_item_id, head_border_item_id: 100_077 + i }
    return { seat: i + 1, is_ready, user_info: { user_id: userId + i, nickname, gender, avatar_data } }
  })
  // The seat right after the last player is closed: with two players that is seat 3, with four it
  // is seat 5. `more` is spread last, so a caller can replace any field, including user_info and
  // seat_info as a whole.
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({
    table_id: 204_816,
    game_mode: mode,
    host_user_id: userId,
    setting: { is_spectate_allowed: true, seat_mode: gameconf.TableSettingSeatModeType.TSSMTFix },
    user_info,
    seat_info: [{ seat: players.length + 1, is_close: true }],
    ...more,
  })
  const window = tableWin()
  const shown = node('page', { w: 1600, h: 900 }, window)
  window.need(TableWin).show()
  return shown
}

export default [
  page('room', () => room(31, [own, guests[0]!])),
  page('room_teams', () => room(32, [own, ...guests.slice(0, 2)])),
  page('room_forces', () => room(33, [own, ...guests.slice(0, 2)])),
  page('room_identities', () => room(34, [own, ...guests])),
]
