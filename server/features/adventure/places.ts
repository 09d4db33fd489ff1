import type { OuterGodsExpelEventConfRow, OuterGodsExpelLandConfRow, OuterGodsExpelStageConfRow } from '#common/tables'
import { row } from '../../tables'

/** A stage of the adventure and where it lies. */
export interface Place {
  stage: OuterGodsExpelStageConfRow
  map_id: number
  land: OuterGodsExpelLandConfRow
}

export function placeOf(stage_id: number): Place | undefined {
  const stage = row('wsqz', 'OuterGodsExpelStageConf', 'StageId', stage_id)
  const zone = row('wsqz', 'OuterGodsExpelZoneConf', 'ZoneId', stage?.ZoneId ?? 0)
  const map = row('wsqz', 'OuterGodsExpelMapConf', 'MapId', zone?.MapId ?? 0)
  const land = row('wsqz', 'OuterGodsExpelLandConf', 'LandId', map?.LandId ?? 0)
  return stage && map && land && { stage, map_id: map.MapId, land }
}

/** The battle that waits at a stage, if one does. */
export function battleAt({ stage }: Place): OuterGodsExpelEventConfRow | undefined {
  const events = (stage.Events ?? []).map(id => row('wsqz', 'OuterGodsExpelEventConf', 'EventId', id))
  return events.find(event => event?.BattleId)
}
