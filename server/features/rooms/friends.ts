import { cmsg, gameconf, gamedef } from '#schema/messages'
import { modeOf } from '#server/contests/modes'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import type { Person } from '#server/people/people'
import { computers, robots } from '#server/people/robots'
import { openRooms, Room, type Seat } from './Room'

const { TSSMTRandom } = gameconf.TableSettingSeatModeType
/** The rooms that are always there, by the numbers that the console names, and their modes. */
export const lasting = new Map([
  [1001, 31],
  [1002, 32],
])
const invitationMs = 60_000

const open = () => new gamedef.TableSetting({ seat_mode: TSSMTRandom, is_spectate_allowed: true })

/** A friend whom the server plays opens a room, and starts when the player is ready. */
export function inviteIntoRoom(player: Player, friend: Person, mode_id: number): void {
  const mode = modeOf(mode_id)
  if (!mode?.IsAllowCreateTable) return
  const others = robots().filter(({ user_id }) => user_id !== friend.user_id)
  const room = new Room(player.server, mode, { user: friend, isReady: true }, open())
  for (const user of others.slice(0, mode.MinPlayerCount - 2)) room.seat({ user, isReady: true })
  player.server.later(invitationMs, () => room.everybody.length || room.close())
  player.show(cmsg.CNotifyTableInvite, { inviter_info: friend, mode_id, table_id: room.id })
}

/** Full rooms of computers, who play as soon as somebody watches. */
export function addLastingRooms(server: GameServer): void {
  if (openRooms(server).size) return
  for (const [id, mode_id] of lasting) {
    const mode = modeOf(mode_id)!
    const [host, ...others] = computers()
      .slice(0, mode.MaxPlayerCount)
      .map((user): Seat => ({ user, isReady: true }))
    const room = new Room(server, mode, host!, open(), id)
    room.isLasting = true
    for (const each of others) room.seat(each)
  }
}
