import { gamedef } from '#schema/messages'
import type { Table } from '#server/battle/table/Table'
import type { Contestant } from '#server/contests/Contest'
import { playContest } from '#server/contests/playContest'
import { computerPicks, picksOf } from '#server/people/picks'
import type { Room } from './Room'

const { LEAVE_TABLE_REASON_SELF_REQ } = gamedef.LeaveTableReason

/** Everybody in the room plays; afterwards the room is there again. */
export function play(room: Room): Table {
  const { mode, server } = room
  const seated = [...room.seats].sort(([a], [b]) => a - b).map(([, one]) => one)
  const order = room.isFixed ? seated : server.chance.some(seated)
  const contestants = order.map(
    ({ user, player }, i): Contestant => ({
      seat: i + 1,
      user,
      player,
      total_win_count: 0,
      ...(player ? picksOf(player, mode) : computerPicks(server.chance, mode)),
    }),
  )
  return playContest(
    server,
    { mode, contestants, table: room.info },
    {
      left(player, hasFallen) {
        if (hasFallen) room.takeBack(player)
        else room.leave(player.id, LEAVE_TABLE_REASON_SELF_REQ)
      },
      over: () => room.gather(),
      back: player => room.spectators.tellList(player),
    },
  )
}
