/*
 * Turns the seats of a waiting room into contestants, starts the contest and hands the table back
 * to the room. Callbacks lead the other way: players who drop out and the final results return to
 * the room's own methods.
 */
import { type cmsg, gamedef, type Init } from '#schema/messages'
import type { Table } from '#server/battle/table/Table'
import type { Contestant } from '#server/contests/Contest'
import { computerPicks, picksOf } from '#server/contests/picks'
import { playContest } from '#server/contests/playContest'
import { nowOf, tableInfo } from '#server/people/people'
import type { Room } from './Room'

const { LEAVE_TABLE_REASON_SELF_REQ } = gamedef.LeaveTableReason

type TableUser = Init<cmsg.CNotifyTableInfo.TableUser>

/** Everybody in the room plays; afterwards the room is there again. Answers also who sits where at the table. */
export function play(room: Room): { table: Table; sitters: TableUser[] } {
  const { mode, server } = room
  const seated = [...room.seats].sort(([a], [b]) => a - b).map(([, one]) => one)
  // The map keeps order of insertion, so seats are sorted first; a room with fixed seats then
  // keeps that order.
  const order = room.isFixed ? seated : server.random.some(seated)
  const contestants = order.map(
    ({ user, player }, i): Contestant => ({
      seat: i + 1,
      user: nowOf({ user, player }),
      player,
      total_win_count: 0,
      ...(player ? picksOf(player, mode) : computerPicks(server.random, mode)),
    }),
  )
  const sitters = contestants.map(({ seat, user }): TableUser => {
    return { seat, is_ready: true, user_info: tableInfo(user, mode.ShowLadderType) }
  })
  const table = playContest(
    server,
    { mode, contestants, table: { ...room.info, user_info: sitters } },
    {
      left(player, hasFallen) {
        // A fallen player keeps his place and waits in the room; anybody else who leaves the
        // battle leaves the room too.
        if (hasFallen) room.takeBack(player)
        else room.leave(player.id, LEAVE_TABLE_REASON_SELF_REQ)
      },
      over: (_, results) => room.gather(results),
      back: player => room.spectators.tellList(player),
    },
  )
  return { table, sitters }
}
