import type { ItemPair } from '#common/tables/rows'
import { gamedef } from '#schema/messages'
import type { Player } from '#server/Player'
import { type Gain, Gains } from './Gains'

/** Gives items and tells the player: first what they brought to the collections, then the items themselves. */
export function give(
  player: Player,
  packs: readonly ItemPair[],
  change_reason: gamedef.ItemChangeReason,
  more: Gain = {},
): void {
  const gains = new Gains(player, change_reason)
  for (const pack of packs) if (pack.Count > 0) gains.add(pack)
  gains.tell(more)
}

/** Gives items that something else shows, as the result of a battle does. */
export function stock(player: Player, packs: readonly ItemPair[]): void {
  const gains = new Gains(player, gamedef.ItemChangeReason.ICR_GAME_REWARD)
  for (const pack of packs) if (pack.Count > 0) gains.add(pack)
  gains.tellQuietly()
}
