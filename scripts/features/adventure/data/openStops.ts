import type { OuterGodsExpelStageConfRow } from '#common/tables/rows'
import { gameconf, type gamedef } from '#schema/messages'

const { OGExpelStageTypeEnter } = gameconf.OuterGodsExpelStageType

/** A stage of the zone and how far the party has come there. */
export interface Stop {
  conf: OuterGodsExpelStageConfRow
  stageData: Pick<gamedef.OGExpelMapStageInfo, 'finish_time' | 'finish_order_idx'>
}

export const isEntry = ({ StageType }: OuterGodsExpelStageConfRow) => StageType[0] === OGExpelStageTypeEnter

/** The entry counts as finished: there is nothing to do. */
export const isFinished = ({ conf, stageData }: Stop) => isEntry(conf) || stageData.finish_time > 0

function distance({ conf: { Position: from } }: Stop, { conf: { Position: to } }: Stop): number {
  return (from[0] - to[0]) ** 2 + (from[1] - to[1]) ** 2
}

/**
 * Where the party can go next: where the road leads from the stop that was finished last, or else the nearest ones.
 * No more than `atOnce`; 0 shows all.
 */
export function openStops<S extends Stop>(stops: readonly S[], atOnce = 0): S[] {
  const finished = stops.filter(isFinished)
  const [first, ...others] = finished
  if (!first) return []
  const last = others.reduce((a, b) => (b.stageData.finish_order_idx > a.stageData.finish_order_idx ? b : a), first)
  const ahead = stops.filter(stop => !isFinished(stop))
  const next = ahead.filter(({ conf }) => last.conf.ChildStageIds?.includes(conf.StageId))
  const done = finished.filter(({ conf }) => !isEntry(conf)).length
  const near = next.length ? next : ahead.filter(({ conf }) => (conf.RequestStageCount ?? 0) <= done)
  return near.toSorted((a, b) => distance(last, a) - distance(last, b)).slice(0, atOnce || undefined)
}
