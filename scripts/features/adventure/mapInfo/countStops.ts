import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf } from '#schema/messages'

const { OGExpelStageTypeBattle, OGExpelStageTypeShop, OGExpelStageTypeExplore } = gameconf.OuterGodsExpelStageType
/** In the order in which a row shows them. */
export const countedKinds = [OGExpelStageTypeBattle, OGExpelStageTypeShop, OGExpelStageTypeExplore]

/** How many stops of a kind a zone has, and how many of them are behind the party. */
export function countStops(mapId: number, zoneId: number, kind: number): { done: number; all: number } {
  const stops = UserDataMgr.wsqzData
    .getZoneStages(mapId, zoneId)
    .filter(({ stage_id }) => WSQZDataMgr.getStageData(stage_id)?.StageType[0] === kind)
  return { done: stops.filter(({ finish_time }) => finish_time > 0).length, all: stops.length }
}
