import type { ModeConfRow } from '#common/tables/rows'
import { cmsg } from '#schema/messages'
import type { Player } from '#server/Player'
import type { Person } from '#server/people/people'

/** Somebody who looks for a game. The server plays who has no player. */
export interface Member {
  user: Person
  player?: Player
}

/** One player, or a team, on the way into a battle. */
export interface Party {
  mode: ModeConfRow
  members: readonly Member[]
}

export const playersOf = (members: readonly Member[]): Player[] => members.flatMap(each => each.player ?? [])

/** The player looks for no game any more. */
export function dismiss(player: Player, reason: cmsg.LeaveMatchReason): void {
  player.turnTo()
  player.show(cmsg.CNotifyLeaveMatch, { reason })
}
