import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { type cmsg, gameconf } from '#schema/messages'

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

const { ITWeekCard, ITMonthCard } = gameconf.ItemType

/** Cards that bring something every day have a window of their own. */
function isShown(itemId: number): boolean {
  const type = ItemDataMgr.getItemDataById(itemId)?.ItemType
  return type !== undefined && type !== ITWeekCard && type !== ITMonthCard
}

/** All of it as plain things, each once; what the player had already appears as what he got for it. */
export function listReceived(data: ShowItemData): ItemPair[] {
  const { heroReplaceItems = [], skinReplaceItems = [], buildReplaceItems = [] } = data
  const replaced = [...heroReplaceItems, ...skinReplaceItems, ...buildReplaceItems, ...data.replace_items]
  const converted = new Set(replaced.map(({ source_item }) => source_item?.Id))
  const counts = new Map<number, number>()
  for (const { Id, Count } of [
    // Of two new cards of one kind only the second is converted.
    ...[...data.allHero, ...data.allSkin, ...data.allBuild],
    ...data.get_items.filter(({ Id }) => !converted.has(Id)),
    ...replaced.flatMap(({ new_items }) => new_items),
  ]) {
    if (isShown(Id)) counts.set(Id, (counts.get(Id) ?? 0) + Count)
  }
  return [...counts].map(([Id, Count]) => ({ Id, Count }))
}
