// Where the stops of a zone lie: the painter puts an island under each.
import type { OuterGodsExpelStageConfRow } from '#common/tables/rows'

export interface Stop {
  id: number
  /** 1 entry, 2 exit, 3 shop, 4 battle, 5 exploration */
  type: number
  /** From the middle of the zone's picture; y goes up. */
  x: number
  y: number
  /** The stops that it opens. */
  next: number[]
}

const zones = new Map<number, Stop[]>()

export function stopsOf(zone: number): readonly Stop[] {
  return zones.get(zone) ?? []
}

export function addStops(stages: readonly OuterGodsExpelStageConfRow[] = []): void {
  for (const { StageId, ZoneId, StageType, Position, ChildStageIds = [] } of stages) {
    const [x = 0, y = 0] = Position ?? []
    const stop = { id: StageId, type: StageType?.[0] ?? 0, x, y, next: ChildStageIds }
    zones.set(ZoneId, [...stopsOf(ZoneId), stop])
  }
}
