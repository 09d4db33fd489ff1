import type { ItemConfRow, ItemPair } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { amount, take } from '../../bag'
import type { Chance } from '../../Chance'
import { inDays } from '../../dates'
import { errors } from '../../errors'
import type { Feature } from '../../Feature'
import { give } from '../../give'
import { tellUser } from '../../growth'
import type { Player } from '../../Player'
import { row } from '../../tables'
import { useOnTheWay } from '../adventure/supplies'
import { avatar } from '../profile/profile'
import { grantingItem } from './grants'

declare module '../../Account' {
  interface PlayerState {
    /** Until when battles bring more, by the type of the card that was used. */
    bonuses: Record<number, number>
  }
}

const { ItemType } = gameconf
const { ItemChangeReason } = gamedef
const MOST_USED = 999

export const worn = new Set<number>([
  ItemType.ITAvatarHead,
  ItemType.ITAvatarBorder,
  ItemType.ITGameBorder,
  ItemType.ITChatBubble,
])
/** Cards that make battles bring more for a day each. */
const bonuses = new Set<number>([ItemType.ITGoldBonus, ItemType.ITExpBonus])

/** Puts one thing of a kind on and takes the others off. */
function wear(player: Player, type: gameconf.ItemType, id: number): void {
  const { items, user } = player.state
  const changed = Object.values(items).filter(
    each => row('item', 'ItemConf', 'Id', each.item_id)?.ItemType === type && each.in_use !== (each.item_id === id),
  )
  for (const item of changed) item.in_use = item.item_id === id
  user.avatar_data ??= new gamedef.AvatarData()
  if (type === ItemType.ITAvatarHead) user.avatar_data.head_item_id = id
  if (type === ItemType.ITAvatarBorder) user.avatar_data.head_border_item_id = id
  if (type === ItemType.ITGameBorder) user.game_border_item_id = id
  if (type === ItemType.ITChatBubble) user.chat_bubble_item_id = id
  if (changed.length) player.tell(cmsg.CNotifyUpdateItem, { items: changed })
  tellUser(player)
}

/** Whatever is gone is taken off, and the usual portrait returns. */
function takeOff(player: Player): void {
  const { items, titles, user } = player.state
  const { head_item_id: head = 0, head_border_item_id: border = 0 } = user.avatar_data ?? {}
  const usual = avatar(user.gender)
  if (head && !(head in items)) wear(player, ItemType.ITAvatarHead, usual.head_item_id)
  if (border && !(border in items)) wear(player, ItemType.ITAvatarBorder, usual.head_border_item_id)
  const { game_border_item_id, chat_bubble_item_id, title_id } = user
  if (game_border_item_id && !(game_border_item_id in items)) wear(player, ItemType.ITGameBorder, 0)
  if (chat_bubble_item_id && !(chat_bubble_item_id in items)) wear(player, ItemType.ITChatBubble, 0)
  if (!title_id || title_id in titles) return
  user.title_id = 0
  tellUser(player)
}

function use(player: Player, request: cmsg.CReqUseItem) {
  const { item_id, count, param } = request
  const conf = row('item', 'ItemConf', 'Id', item_id)
  if (conf?.ItemType === ItemType.ITOGExpelMapItem) {
    return { error_code: useOnTheWay(player, request), item_id, count }
  }
  if (!conf || count < 1 || count > MOST_USED) return errors.badRequest
  if (amount(player, item_id) < count) return errors.notEnoughItems
  if (worn.has(conf.ItemType)) {
    wear(player, conf.ItemType, item_id)
    return { item_id, count }
  }
  if (bonuses.has(conf.ItemType)) {
    const { state, server } = player
    take(player, [{ Id: item_id, Count: count }])
    state.bonuses[conf.ItemType] = inDays(Math.max(server.now, state.bonuses[conf.ItemType] ?? 0), count)
    return { item_id, count }
  }
  const packs = contents(player.server.chance, conf, param?.params ?? [], count)
  if (typeof packs === 'number') return packs
  take(player, [{ Id: item_id, Count: count }])
  const isChoice = conf.ItemType === ItemType.ITChooseGift
  give(player, packs, isChoice ? ItemChangeReason.ICR_OPEN_CHOOSE_GIFT : ItemChangeReason.ICR_OPEN_CHEST)
  return { item_id, count }
}

/** What using an item brings, or the reason why it cannot be used. */
function contents(chance: Chance, conf: ItemConfRow, chosen: readonly number[], count: number): ItemPair[] | number {
  const { ItemType: type, EffectId = 0, ShowItems = [], ItemRandomCount = [] } = conf
  if (type === ItemType.ITChooseGift) {
    const gift = row('item', 'ChooseGiftItemEffectConf', 'Id', EffectId)
    const packs = gift?.ItemList.filter(each => chosen.includes(each.Id)) ?? []
    if (packs.length !== (gift?.ChooseCount ?? 1)) return errors.badRequest
    return packs.map(({ Id, Count }) => ({ Id, Count: Count * count }))
  }
  if (type === ItemType.ITCardHeroSpirit) {
    const spirit = grantingItem(ItemType.ITHeroSpirit, EffectId)
    return spirit ? [{ Id: spirit, Count: count }] : errors.cannotUse
  }
  if (!ShowItems.length) return errors.cannotUse
  const prizes = ShowItems.map(({ Id, Count }, i) => ({ Id, draw: () => chance.within(ItemRandomCount[i], Count) }))
  const found = new Map<number, number>()
  for (let n = 0; n < count; n++) {
    // A chest holds one of them, a gift all.
    for (const { Id, draw } of type === ItemType.ITChest ? [chance.anyOf(prizes)] : prizes) {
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
      wear(player, item_type, 0)
    },
    CReqSellItem(player, { item_id, count }) {
      const returned = row('item', 'ItemConf', 'Id', item_id)?.SellReturnItems
      if (!returned?.length || !count) return errors.badRequest
      const error = take(player, [{ Id: item_id, Count: count }])
      if (error) return error
      const packs = returned.map(({ Id, Count }) => ({ Id, Count: Count * count }))
      give(player, packs, ItemChangeReason.ICR_SELL_RETURN)
    },
  },
} satisfies Feature
