/*
 * Reads and lowers what a player holds, with currencies and piled items behind the same kind of
 * id. A payment runs through take: it checks the whole price, then changes the state, then sends
 * the messages, and at last reports the spending to the server. A refusal comes before the first
 * change, so nothing has to be undone.
 */
import type { ItemPair } from '#common/tables/rows'
import { cmsg, gameconf, type gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { tellUser } from './growth'
import { lose } from './lose'

const { CurrencyType } = gameconf

export const goldId = 100_099
export const diamondId = 100_088
/**
 * An id that is missing here is looked up among the items instead.
 */
export const currencyOf: Record<number, gameconf.CurrencyType> = {
  [goldId]: CurrencyType.CURTGold,
  [diamondId]: CurrencyType.CURTDiamond,
}

export const itemRow = (id: number) => row('item', 'ItemConf', 'Id', id)
export const firstItemOfType = (type: gameconf.ItemType) =>
  rows('item', 'ItemConf').find(each => each.ItemType === type)

/** Each thing once, with all that there is of it. */
export function summed(packs: readonly ItemPair[]): ItemPair[] {
  const counts = new Map<number, number>()
  for (const { Id, Count } of packs) counts.set(Id, (counts.get(Id) ?? 0) + Count)
  return [...counts].map(([Id, Count]) => ({ Id, Count }))
}

export function amount({ state }: Player, id: number): number {
  const currency = currencyOf[id]
  return currency ? (state.user.currency[currency] ?? 0) : (state.items[id]?.count ?? 0)
}

/** Whether this can be paid: less than nothing would give instead. */
export const isPrice = (packs: readonly ItemPair[]) =>
  packs.every(({ Count }) => Number.isSafeInteger(Count) && Count >= 0)

const shortages: Record<number, number> = { [goldId]: errors.notEnoughGold, [diamondId]: errors.notEnoughDiamonds }

/** Takes all of the items or none. Answers with an error code, or 0. */
export function take(player: Player, packs: readonly ItemPair[]): number {
  if (!isPrice(packs)) return errors.badRequest
  // Summed before the check: two packs of 3 against a stock of 4 would each pass alone, but
  // together they ask for 6.
  const price = summed(packs)
  const missing = price.find(({ Id, Count }) => amount(player, Id) < Count)
  if (missing) return shortages[missing.Id] ?? errors.notEnoughItems
  const { user, items } = player.state
  // A price of 0 passes even if the player has no such item, so it must be dropped before
  // items[Id] is touched.
  const paid = price.filter(({ Count }) => Count)
  const taken: gamedef.Item[] = []
  for (const { Id, Count } of paid) {
    const currency = currencyOf[Id]
    if (currency) user.currency[currency]! -= Count
    else {
      const item = items[Id]!
      item.count -= Count
      taken.push(item)
    }
  }
  if (price.some(({ Id }) => currencyOf[Id])) tellUser(player)
  // Used up piles are deleted through lose, not sent as an update with a count of 0.
  const left = taken.filter(({ count }) => count > 0)
  const gone = taken.filter(({ count }) => count <= 0)
  if (left.length) player.tell(cmsg.CNotifyUpdateItem, { items: left })
  if (gone.length) lose(player, { items: gone.map(({ item_id }) => item_id) })
  for (const { Id, Count } of paid) player.server.spent(player, Id, Count)
  return 0
}
