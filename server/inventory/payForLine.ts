/*
 * Charges for one chat line and answers 0 or an error code. A free time is tried before the item
 * is taken.
 */
import { type gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { amount, take } from './bag'
import { takeFreeTime } from './privileges'

const { UCT_TODAY_FREE_SPEAKER_USED_TIMES } = gamedef.UserCounterType

/** Uses up the item that this kind of chat line costs. */
export function payForLine(player: Player, msg_type: gameconf.ChatMsgType, isFree = false): number {
  const item = row('user', 'ChatMsgTypeConf', 'MsgType', msg_type)?.ItemReq
  if (!item) return 0
  // Asked only once the line is known to cost something, because a yes has already used up a time.
  if (isFree && takeFreeTime(player, 'FreeSpeakerTimes', UCT_TODAY_FREE_SPEAKER_USED_TIMES)) return 0
  return amount(player, item) ? take(player, [{ Id: item, Count: 1 }]) : errors.notEnoughItems
}
