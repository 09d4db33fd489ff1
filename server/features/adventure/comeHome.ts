/*
 * Ends a party's journey and pays out what it has earned. On the player's request the spoils are
 * worked out first, then a victory is recorded, the party is cleared from the map, its spirit is
 * freed, and at last the client is told and the items are given. Parties on closed or hidden maps
 * are cleared without spoils.
 */
import type { ItemPair } from '#common/tables/rows'
import { cmsg, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import { post } from '#server/features/spirits/spiritInfo'
import { give } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { eventRow, mapRow } from './places'
import { Run } from './Run'

const { SUCCESS, FAILED } = cmsg.CNotifyOGExpelMapEnd.Result

/** What the guards along the way have left, and what waits behind all of them. */
function spoils({ player, map, passedExits, info }: Run, isFirst: boolean): ItemPair[] {
  // Only the first event of a passed exit counts. Missing events or rewards fall back to an empty
  // list.
  const guarded = passedExits.flatMap(({ Events = [] }) => eventRow(Events[0] ?? 0)?.FinishReward ?? [])
  // Without a finished_time the party gave up and gets just what the guards left.
  if (!info.finished_time) return guarded
  const { FirstPassReward = [], PassReward = [], ShowItem = [] } = map
  const perhaps = ShowItem.length ? [player.server.random.anyOf(ShowItem)] : []
  return [...guarded, ...(isFirst ? FirstPassReward : []), ...PassReward, ...perhaps]
}

/** Others may look at the party that was the fastest. */
function remember({ player, map_id, info }: Run): gamedef.OGExpelFinishedMapInfo {
  const map = player.state.maps[map_id]!
  const spirit = player.state.spirits[info.hero_spirit?.spirit_id ?? 0]
  const finished = (map.finish_info ??= new gamedef.OGExpelFinishedMapInfo())
  finished.last_finish_time = info.finished_time
  finished.finish_times++
  const { fastestRuns } = player.state
  const seconds = info.finished_time - (map.base_data?.last_expel_start_time ?? 0)
  // A tie keeps the older record: against 300 seconds, another 300 changes nothing, while 299
  // replaces it.
  if (finished.best_info && seconds >= (fastestRuns[map_id] ?? Number.POSITIVE_INFINITY)) return finished
  fastestRuns[map_id] = seconds
  finished.best_info = new gamedef.OGExpelBestFinishInfo({
    update_time: info.finished_time,
    spirit: spirit && { conf_id: spirit.hero_spirit_id, level: spirit.level },
    heroes: info.heroes.map(({ base_data, decks }) => ({ id: base_data?.hero_id, hp: base_data?.hp, decks })),
  })
  return finished
}

/** Parties on maps that nobody can enter any more are at home, and who led them is free again. */
export function endWithdrawn(player: Player): void {
  for (const map of Object.values(player.state.maps)) {
    const conf = mapRow(map.base_data?.map_id ?? 0)
    // A map whose row is gone counts as withdrawn as well.
    if (!map.active_info || (conf?.IsOpen && !conf.Hide)) continue
    post(player, [map.active_info.hero_spirit?.spirit_id ?? 0])
    map.is_active = false
    map.active_info = null
  }
}

/** The party comes home: it has driven everybody out, or gives up. */
export function comeHome(player: Player, { map_id }: cmsg.CReqOGExpelMapEnd): number {
  const run = Run.of(player, map_id)
  const map = player.state.maps[map_id]
  if (!run || !map) return errors.badRequest
  const isFinished = run.info.finished_time > 0
  // Has to come before remember, which raises finish_times: afterwards a first victory would no
  // longer look like one.
  const packs = spoils(run, !map.finish_info?.finish_times)
  const info = isFinished ? remember(run) : map.finish_info
  map.is_active = false
  // The run still holds the info, so the spirit can be read from it below.
  map.active_info = null
  post(player, [run.info.hero_spirit?.spirit_id ?? 0])
  player.tell(cmsg.CNotifyOGExpelMapEnd, { map_id, result: isFinished ? SUCCESS : FAILED, info })
  if (packs.length) give(player, packs, gamedef.ItemChangeReason.ICR_OG_EXPEL_MAP_END_REWARD)
  return 0
}
