import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf } from '#schema/messages'

const { ITAvatarHead, ITAvatarBorder, ITGameBorder, ITChatBubble } = gameconf.ItemType

/** What others see of a player, in the order of its tabs. */
export const kinds = [
  { label: words_ch.userlevel_title_2, value: 1, type: ITAvatarBorder },
  { label: words_ch.userlevel_title_3, value: 2, type: ITAvatarHead },
  { label: words_ch.userlevel_title_4, value: 3, type: ITGameBorder },
  { label: words_ch.userlevel_title_5, value: 4, type: ITChatBubble },
]

/** The effect that the player wears. */
export function worn(type: gameconf.ItemType): number {
  const avatar = GameCore.myUserData.baseInfo?.avatar_data
  if (type === ITAvatarHead) return ItemDataMgr.getItemEffectId(avatar?.head_item_id ?? 0)
  if (type === ITAvatarBorder) return ItemDataMgr.getItemEffectId(avatar?.head_border_item_id ?? 0)
  return GameCore.myUserData.getCurrentUsingId(type) ?? 0
}

/** Everybody has it, without an item. */
export const isDefault = (type: gameconf.ItemType, effect: number) =>
  UserDataMgr.vipData.getDefaultEffid(type) === effect

/** All items of a kind that can be chosen; the default bubble comes first. */
export function itemsOf(type: gameconf.ItemType): number[] {
  const ids = (ItemDataMgr.getItemIdsByType(type) ?? []).filter(id => !ItemDataMgr.itemIsFuncHidden(id))
  if (type !== ITChatBubble) return ids
  const first = (id: number) => Number(isDefault(type, ItemDataMgr.getItemEffectId(id)))
  return [...ids].sort((a, b) => first(b) - first(a))
}
