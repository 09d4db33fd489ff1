/*
 * Uses and sells items from the bag. `use` sorts an item by its type: map items go to the
 * adventure code, outfits are put on, bonus cards prolong a time, and for the rest `contents`
 * works out the goods before the item is spent. `PlayerState` gains `bonuses` for this, which
 * starts empty.
 */
import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { inDays } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { useOnTheWay } from '#server/features/adventure/supplies'
import { amount, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { lacking } from '#server/inventory/lacking'
import type { Player } from '#server/Player'
import type { Random } from '#server/Random'
import { row } from '#server/tables'
import { grantingItem } from './grants'
import { takeOff, wear, worn } from './outfit'

declare module '#server/accounts/Account' {
  interface PlayerState {
    /** Until when battles bring more, by the type of the card that was used. */
    bonuses: Record<number, number>
  }
}

const { ItemType } = gameconf
const { ItemChangeReason } = gamedef
/**
 * Holds for items whose row sets no `MaxUseCount`.
 */
const maxUsedAtOnce = 999

/** Cards that make battles bring more for a day each. */
const bonuses = new Set<number>([ItemType.ITGoldBonus, ItemType.ITExpBonus])

function use(player: Player, request: cmsg.CReqUseItem) {
  const { item_id, count, param } = request
  const conf = row('item', 'ItemConf', 'Id', item_id)
  if (conf?.ItemType === ItemType.ITOGExpelMapItem) {
    return { error_code: useOnTheWay(player, request), item_id, count: 1 }
  }
  if (!conf || count < 1 || count > (conf.MaxUseCount ?? maxUsedAtOnce)) return errors.badRequest
  if (amount(player, item_id) < count) return errors.notEnoughItems
  // Worn things are not used up, so nothing is taken and the count is 1 whatever was asked.
  if (worn.has(conf.ItemType)) {
    wear(player, conf.ItemType, item_id)
    return { item_id, count: 1 }
  }
  if (bonuses.has(conf.ItemType)) {
    const { state, server } = player
    take(player, [{ Id: item_id, Count: count }])
    // Days are added to a bonus that still runs: with two days left, three cards count three days
    // from that end. A bonus that is over counts from now.
    state.bonuses[conf.ItemType] = inDays(Math.max(server.now, state.bonuses[conf.ItemType] ?? 0), count)
    return { item_id, count }
  }
  const packs = contents(player.server.random, conf, param?.params ?? [], count)
  // A number is the reason for a refusal. Leaving before `take` means the item is not lost.
  if (typeof packs === 'number') return packs
  take(player, [{ Id: item_id, Count: count }])
  if (conf.ItemType === ItemType.ITChooseGift) give(player, packs, ItemChangeReason.ICR_OPEN_CHOOSE_GIFT)
  // A chest that promises a god brings one who is new.
  else give(player, lacking(player, packs), ItemChangeReason.ICR_OPEN_CHEST)
  return { item_id, count }
}

/** What using an item brings, or the reason why it cannot be used. */
function contents(random: Random, conf: ItemConfRow, chosen: readonly number[], count: number): ItemPair[] | number {
  const { ItemType: type, EffectId = 0, ShowItems = [], ItemRandomCount = [] } = conf
  if (type === ItemType.ITChooseGift) {
    const gift = row('item', 'ChooseGiftItemEffectConf', 'Id', EffectId)
    const packs = gift?.ItemList.filter(each => chosen.includes(each.Id)) ?? []
    // Walking the gift's own list drops foreign ids and counts a repeated one once, so the choice
    // must name exactly `ChooseCount` different prizes.
    if (packs.length !== (gift?.ChooseCount ?? 1)) return errors.badRequest
    return packs.map(({ Id, Count }) => ({ Id, Count: Count * count }))
  }
  if (type === ItemType.ITCardHeroSpirit) {
    const spirit = grantingItem(ItemType.ITHeroSpirit, EffectId)
    return spirit ? [{ Id: spirit, Count: count }] : errors.cannotUse
  }
  if (!ShowItems.length) return errors.cannotUse
  // `ItemRandomCount` belongs to `ShowItems` by position, so the index must be that of the full
  // list.
  const prizes = ShowItems.map(({ Id, Count }, i) => ({ Id, draw: () => random.within(ItemRandomCount[i], Count) }))
  // Adds up equal prizes: three chests that draw one prize twice and another once give two
  // entries.
  const found = new Map<number, number>()
  // Every copy draws anew, so several chests at once can hold different prizes.
  for (let n = 0; n < count; n++) {
    // A chest holds one of them, a gift all.
    for (const { Id, draw } of type === ItemType.ITChest ? [random.anyOf(prizes)] : prizes) {
      found.set(Id, (found.get(Id) ?? 0) + draw())
    }
  }
  return [...found].map(([Id, Count]) => ({ Id, Count }))
}

/** Using and selling what lies in the bag. */
export default {
  state: () => ({ bonuses: {} }),
  lost: takeOff,
  requests: {
    CReqUseItem: use,
    CReqCancelInUsedItem(player, { item_type }) {
      if (!worn.has(item_type)) return errors.cannotUse
      // Item 0 stands for wearing nothing of this type.
      wear(player, item_type, 0)
    },
    CReqSellItem(player, { item_id, count }) {
      const returned = row('item', 'ItemConf', 'Id', item_id)?.SellReturnItems
      if (!returned?.length || !count) return errors.badRequest
      // Taken before anything is given, so an error ends the sale without a return.
      const error = take(player, [{ Id: item_id, Count: count }])
      if (error) return error
      // An item that returns 5 brings 15 when three are sold.
      const packs = returned.map(({ Id, Count }) => ({ Id, Count: Count * count }))
      give(player, packs, ItemChangeReason.ICR_SELL_RETURN)
    },
  },
} satisfies Feature
