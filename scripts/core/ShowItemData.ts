import type { cmsg, gameconf } from '#schema/messages'

type Items = gameconf.ItemPack[]
type Replaced = cmsg.CNotifyGetItems.ReplaceItem[]

/** What the player sees of received items. */
export interface ShowItemData {
  // Revealed one by one
  newHero: Items
  newSkin: Items
  newBuild: Items

  // Listed together
  allHero: Items
  allSkin: Items
  allBuild: Items
  get_items: Items

  // What came in place of things owned already; only where there is any
  heroReplaceItems?: Replaced
  skinReplaceItems?: Replaced
  buildReplaceItems?: Replaced
  replace_items: Replaced

  notOnlyCommonItem: boolean
  /** Above 0 for rewards of battle-pass levels. */
  getType: number
  buy_bonus_multi: number
  questId: number
}
