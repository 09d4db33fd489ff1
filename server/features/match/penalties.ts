/*
 * Makes players who refuse matches wait, by a count and an end time in their state. Punishing
 * raises both and forgiving clears both, and either way the player is told; the wait itself needs
 * no timer, as isPunished just compares the end with the clock.
 */
import { cmsg } from '#schema/messages'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'

const conf = () => rows('global_conf', 'GlobalConf')[0]?.MatchCancelPunish ?? []

export const isPunished = ({ state, server }: Player) => state.refusals.until > server.now

export function tellPenalty(player: Player): void {
  const { count, until } = player.state.refusals
  player.tell(cmsg.CNotifyMatchCancelPunishInfo, { total_cancel_count: count, punish_end_time: until })
}

/** Who refuses a match waits before the next one, each time longer. */
export function punish(player: Player): void {
  const { refusals } = player.state
  refusals.count++
  // The count is already raised, so the first refusal looks for CancelTimes 1. Where no row fits,
  // the last one holds: with rows for 1, 2 and 3, a fifth refusal takes row 3. Without any rows
  // the wait is 0 and ends at once.
  const step = conf().find(each => each.CancelTimes === refusals.count) ?? conf().at(-1)
  refusals.until = player.server.now + (step?.Time ?? 0)
  tellPenalty(player)
}

/** A new day forgives. */
export function forgive(player: Player): void {
  player.state.refusals = { count: 0, until: 0 }
  tellPenalty(player)
}
