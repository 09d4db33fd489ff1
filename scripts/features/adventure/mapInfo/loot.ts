import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { gameconf } from '#schema/messages'

const { ITChest, ITGift } = gameconf.ItemType

/** What the guard of a zone leaves behind. */
export function lootOfStage(stageId: number): readonly ItemPair[] {
  const [eventId = 0] = WSQZDataMgr.getStageData(stageId)?.Events ?? []
  return WSQZDataMgr.getEventData(eventId)?.FinishReward ?? []
}

export function isChest({ Id }: ItemPair): boolean {
  const type = ItemDataMgr.getItemDataById(Id)?.ItemType
  return type === ITChest || type === ITGift
}

/** Chests show what they may hold. */
export function opened(pack: ItemPair): readonly ItemPair[] {
  const held = isChest(pack) ? ItemDataMgr.getItemDataById(pack.Id)?.ShowItems : undefined
  return held?.map(({ Id, Count }) => ({ Id, Count: Count * pack.Count })) ?? [pack]
}

/** The name of a chest, and below it what it may hold. */
export function chestText({ Name, ShowItems = [] }: ItemConfRow): string {
  const lines = ShowItems.map(({ Id, Count }) => `    ${ItemDataMgr.getItemDataById(Id)?.Name ?? ''}*${Count}    \n`)
  return `${Name}\n${lines.join('')}`
}
