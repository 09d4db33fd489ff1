/*
 * Keeps what a player wears in step with what he owns. An item carries its own in_use mark and the
 * user record repeats the chosen id, so wear changes both together and then tells the client.
 * takeOff goes through wear for worn ids that have left the bag, while ownAvatar just works out a
 * portrait and stores nothing.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { firstItemOfType, itemRow } from '#server/inventory/bag'
import { tellUser } from '#server/inventory/growth'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'

const { ItemType } = gameconf

/** Things that a player puts on, one of each kind. */
export const worn = new Set<number>([
  ItemType.ITAvatarHead,
  ItemType.ITAvatarBorder,
  ItemType.ITGameBorder,
  ItemType.ITChatBubble,
])

export const avatar = (gender: gameconf.GenderType) => {
  const conf = rows('global_conf', 'GlobalConf')[0]
  const head = conf?.DefaultAvatarHeadItem?.find(each => each.Gender === gender)?.ItemId
  const border = conf?.DefaultAvatarBorderItem?.[0]
  return new gamedef.AvatarData({
    head_item_id: head ?? firstItemOfType(ItemType.ITAvatarHead)?.Id,
    head_border_item_id: border ?? firstItemOfType(ItemType.ITAvatarBorder)?.Id,
  })
}

/** The portrait that a player asks for, as far as he owns it. */
export function ownAvatar({ state: { items, user } }: Player, wanted: gamedef.AvatarData | null): gamedef.AvatarData {
  const own = avatar(user.gender)
  // Owning the id is not enough: a border sent as the head has the wrong type, so the default head
  // stays.
  const has = (id: number, type: gameconf.ItemType) => id in items && itemRow(id)?.ItemType === type
  const { head_item_id = 0, head_border_item_id = 0 } = wanted ?? {}
  if (has(head_item_id, ItemType.ITAvatarHead)) own.head_item_id = head_item_id
  if (has(head_border_item_id, ItemType.ITAvatarBorder)) own.head_border_item_id = head_border_item_id
  return own
}

/** Puts one thing of a kind on and takes the others off. */
export function wear(player: Player, type: gameconf.ItemType, id: number): void {
  const { items, user } = player.state
  // Picks the items whose mark has to flip. With 11 worn and 12 chosen, 11 is cleared and 12 is
  // set; with id 0 whatever is worn of the kind is cleared.
  const changed = Object.values(items).filter(
    each => itemRow(each.item_id)?.ItemType === type && each.in_use !== (each.item_id === id),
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
export function takeOff(player: Player): void {
  const { items, titles, user } = player.state
  const { head_item_id: head = 0, head_border_item_id: border = 0 } = user.avatar_data ?? {}
  const usual = avatar(user.gender)
  // The usual head need not lie in the bag: then no item gets marked, yet the portrait still takes
  // its id.
  if (head && !(head in items)) wear(player, ItemType.ITAvatarHead, usual.head_item_id)
  if (border && !(border in items)) wear(player, ItemType.ITAvatarBorder, usual.head_border_item_id)
  const { game_border_item_id, chat_bubble_item_id, title_id } = user
  if (game_border_item_id && !(game_border_item_id in items)) wear(player, ItemType.ITGameBorder, 0)
  if (chat_bubble_item_id && !(chat_bubble_item_id in items)) wear(player, ItemType.ITChatBubble, 0)
  // Titles are no items, so wear cannot clear them and the user has to be told here.
  if (!title_id || title_id in titles) return
  user.title_id = 0
  tellUser(player)
}
