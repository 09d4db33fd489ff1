/*
 * Gives a player's battle seat its means of swapping cards, where a free time is used up before an
 * item is paid.
 */
import { gameconf, gamedef } from '#schema/messages'
import type { Exchange } from '#server/battle/rules/exchange'
import { amount, firstItemOfType, take } from '#server/inventory/bag'
import { freeTimes, takeFreeTime } from '#server/inventory/privileges'
import type { Player } from '#server/Player'

const free = ['FreeChangeHandCardTimes', gamedef.UserCounterType.UCT_TODAY_FREE_CHANGE_HAND_CARD_USED_TIMES] as const

/** Players who own the item for it may swap their first cards. */
export function handChangeOf(player: Player): Exchange | undefined {
  const item = firstItemOfType(gameconf.ItemType.ITShouQiKa)?.Id
  // One item must be in the bag even while free times are left.
  if (!item || !amount(player, item)) return undefined
  return {
    item,
    free: () => freeTimes(player, ...free),
    // Only when no free time could be taken does the bag lose one item; any result but 0 refuses
    // the swap.
    pay: () => takeFreeTime(player, ...free) || take(player, [{ Id: item, Count: 1 }]) === 0,
  }
}
