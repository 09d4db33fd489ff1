/*
 * Tells how much a player has of something and takes it from him. Gold and diamonds are counted in
 * the user's currency, everything else in his items, and currencyOf decides which of the two is
 * meant. take() first checks every sum and only then changes anything, so a refusal leaves the
 * player as he was.
 */
import type { ItemPair } from '#common/tables'
import { cmsg, gameconf, type gamedef } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { errors } from '#server/lines/errors'
import { row, rows } from '#server/tables'
import { tellUser } from './growth'
import { lose } from './lose'

const { CurrencyType } = gameconf

export const goldId = 100_099
export const diamondId = 100_088
export const currencyOf: Record<number, gameconf.CurrencyType> = {
  [goldId]: CurrencyType.CURTGold,
  [diamondId]: CurrencyType.CURTDiamond,
}

export const itemRow = (id: number) => row('item', 'ItemConf', 'Id', id)
export const firstItemOfType = (type: gameconf.ItemType) =>
  rows('item', 'ItemConf').find(each => each.ItemType === type)

/** Each thing once, with all that there is of it. */
export function summed(packs: readonly ItemPair[]): ItemPair[] {
  // Items 5, 7, 5 with counts 1, 2, 3 become 5 with 4 and 7 with 2, in the order of first
  // appearance.
  const counts = new Map<number, number>()
  for (const { Id, Count } of packs) counts.set(Id, (counts.get(Id) ?? 0) + Count)
  return [...counts].map(([Id, Count]) => ({ Id, Count }))
}

export function amount({ state }: Player, id: number): number {
  const currency = currencyOf[id]
  // What the player has never had counts as 0.
  return currency ? (state.user.currency[currency] ?? 0) : (state.items[id]?.count ?? 0)
}

/** Whether this can be paid: less than nothing would give instead. */
export const isPrice = (packs: readonly ItemPair[]) =>
  packs.every(({ Count }) => Number.isSafeInteger(Count) && Count >= 0)

/** Takes all of the items or none. Answers with an error code, or 0. */
export function take(player: Player, packs: readonly ItemPair[]): number {
  if (!isPrice(packs)) return errors.badRequest
  // Summed before the check: two packs of 3 would each pass against a stock of 5, but 6 does not.
  const wanted = new Map<number, number>()
  for (const { Id, Count } of packs) wanted.set(Id, (wanted.get(Id) ?? 0) + Count)
  for (const [id, count] of wanted) {
    if (amount(player, id) >= count) continue
    if (id === goldId) return errors.notEnoughGold
    return id === diamondId ? errors.notEnoughDiamonds : errors.notEnoughItems
  }
  const { state } = player
  const changed: gamedef.Item[] = []
  const deleted: gamedef.Item[] = []
  for (const [id, count] of wanted) {
    // Nothing of an item may be asked from someone who has no entry for it, and the lookup below
    // needs one.
    if (!count) continue
    const currency = currencyOf[id]
    if (currency) {
      state.user.currency[currency]! -= count
      continue
    }
    const item = state.items[id]!
    item.count -= count
    ;(item.count > 0 ? changed : deleted).push(item)
  }
  if ([...wanted.keys()].some(id => currencyOf[id])) tellUser(player)
  if (changed.length) player.tell(cmsg.CNotifyUpdateItem, { items: changed })
  if (deleted.length) lose(player, { items: deleted.map(each => each.item_id) })
  for (const [id, count] of wanted) if (count) player.server.spent(player, id, count)
  return 0
}
