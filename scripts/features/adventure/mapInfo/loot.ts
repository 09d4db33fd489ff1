import { ItemDataMgr } from '#common/ItemDataMgr'
import type { ItemPair } from '#common/tables'
import { WSQZDataMgr } from '../data/WSQZDataMgr'

/** What the guard of a zone leaves behind. */
export function lootOfStage(stageId: number): readonly ItemPair[] {
  const [eventId = 0] = WSQZDataMgr.getStageData(stageId)?.Events ?? []
  return WSQZDataMgr.getEventData(eventId)?.FinishReward ?? []
}

export const isChest = ({ Id }: ItemPair): boolean => (ItemDataMgr.getItemDataById(Id)?.ShowItems?.length ?? 0) > 0

/** A chest shows what it may hold. */
export const opened = (pack: ItemPair): readonly ItemPair[] =>
  isChest(pack) ? ItemDataMgr.getItemDataById(pack.Id)!.ShowItems! : [pack]
