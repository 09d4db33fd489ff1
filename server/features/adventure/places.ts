/*
 * Reads the adventure's tables and follows their links: a stage names its zone, a zone its map and
 * a map its land. Lookups by id may come back undefined and callers check for that, while rules
 * and landOf assert that their row is there.
 */
import type {
  OuterGodsExpelEventConfRow,
  OuterGodsExpelLandConfRow,
  OuterGodsExpelMapConfRow,
  OuterGodsExpelStageConfRow,
} from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { row, rows } from '#server/tables'

const { OGExpelStageTypeExit } = gameconf.OuterGodsExpelStageType

export const mapRow = (id: number) => row('wsqz', 'OuterGodsExpelMapConf', 'MapId', id)
export const stageRow = (id: number) => row('wsqz', 'OuterGodsExpelStageConf', 'StageId', id)
export const eventRow = (id: number) => row('wsqz', 'OuterGodsExpelEventConf', 'EventId', id)
export const rules = () => rows('wsqz', 'OuterGodsExpelGlobalConf')[0]!

export const zonesOf = (map_id: number) => rows('wsqz', 'OuterGodsExpelZoneConf').filter(each => each.MapId === map_id)
export const isExit = ({ StageType }: OuterGodsExpelStageConfRow) => StageType.includes(OGExpelStageTypeExit)

export function stagesOf(map_id: number): OuterGodsExpelStageConfRow[] {
  const zones = zonesOf(map_id).map(({ ZoneId }) => ZoneId)
  return rows('wsqz', 'OuterGodsExpelStageConf').filter(({ ZoneId }) => zones.includes(ZoneId))
}

/** A stage of the adventure and where it lies. */
export interface Place {
  stage: OuterGodsExpelStageConfRow
  map: OuterGodsExpelMapConfRow
  land: OuterGodsExpelLandConfRow
}

export const landOf = ({ LandId }: OuterGodsExpelMapConfRow) => row('wsqz', 'OuterGodsExpelLandConf', 'LandId', LandId)!

/**
 * Climbs from stage to zone to map, with 0 standing in for a missing link. An unknown stage gives
 * undefined whatever that finds, and landOf runs last, once a map is there to read.
 */
export function placeOf(stage_id: number): Place | undefined {
  const stage = stageRow(stage_id)
  const map = mapRow(row('wsqz', 'OuterGodsExpelZoneConf', 'ZoneId', stage?.ZoneId ?? 0)?.MapId ?? 0)
  return stage && map && { stage, map, land: landOf(map) }
}

/** The battle that waits at a stage, if one does. */
export function battleAt({ Events = [] }: OuterGodsExpelStageConfRow): OuterGodsExpelEventConfRow | undefined {
  // A BattleId that is missing or 0 means no battle, and the first match in the order of Events
  // counts.
  return Events.map(eventRow).find(event => event?.BattleId)
}
