/*
 * Keeps the supplies, stages, events and zones of a party that walks through one map. A run is a
 * thin wrapper around the player's stored active_info and changes that record in place, so two
 * runs of the same map share their progress. Progress climbs from the bottom: a finished event may
 * finish its stage, an exit stage finishes its zone, and a zone without a successor finishes the
 * map by setting finished_time. Items that belong to the map go into the party's bag, the others
 * into the player's own.
 */
import type { ItemPair, OuterGodsExpelLandConfRow, OuterGodsExpelMapConfRow } from '#common/tables/rows'
import { isEntry, openStops, type Stop } from '#features/adventure/data/openStops'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import { isPrice, take } from '#server/inventory/bag'
import { stock } from '#server/inventory/give'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { isExit, landOf, mapRow, stageRow, zonesOf } from './places'

const { UNLOCKED, FINISHED } = gamedef.OGExpelMapZoneInfo.Status
const { ITOGExpelMapItem } = gameconf.ItemType

/** What stays on the map, as against what the player takes home. */
const isSupply = ({ Id }: ItemPair) => row('item', 'ItemConf', 'Id', Id)?.ItemType === ITOGExpelMapItem

/** A party on its way through a map. Whatever changes here is told to its player. */
export class Run {
  readonly land: OuterGodsExpelLandConfRow

  private constructor(
    readonly player: Player,
    readonly map: OuterGodsExpelMapConfRow,
    readonly info: gamedef.OGExpelActiveMapInfo,
  ) {
    this.land = landOf(map)
  }

  /**
   * Answers undefined when the map has no row or no party is out on it, as after coming home, when
   * active_info is null.
   */
  static of(player: Player, map_id: number): Run | undefined {
    const [map, info] = [mapRow(map_id), player.state.maps[map_id]?.active_info]
    return map && info ? new Run(player, map, info) : undefined
  }

  get map_id(): number {
    return this.map.MapId
  }

  // Supplies

  count(id: number): number {
    return this.info.items.find(each => each.id === id)?.count ?? 0
  }

  /** Takes all of it or nothing, from the party's bag and from the player's own. Answers with an error code, or 0. */
  pay(packs: readonly ItemPair[]): number {
    if (!isPrice(packs)) return errors.badRequest
    const supplies = packs.filter(isSupply)
    // Checked before take touches the player's bag, so that a lack of supplies costs nothing
    // there.
    if (supplies.some(({ Id, Count }) => this.count(Id) < Count)) return errors.notEnoughItems
    const error = take(
      this.player,
      packs.filter(pack => !isSupply(pack)),
    )
    // Supplies go last, once take has answered 0. Negative counts let add do the subtraction: a
    // price of 3 is added as -3.
    if (!error && supplies.length) this.add(supplies.map(({ Id, Count }) => ({ Id, Count: -Count })))
    return error
  }

  /** Puts supplies into the party's bag, or takes them out. */
  add(packs: readonly ItemPair[]): void {
    const changed = new Set<gamedef.OGExpelMapItem>()
    for (const { Id, Count } of packs) {
      let item = this.info.items.find(each => each.id === Id)
      // A new entry joins the list at once, so a second pack of the same id finds it: packs of 2
      // and 3 end as one entry of 5, which the set names to the client once.
      if (!item) this.info.items.push((item = new gamedef.OGExpelMapItem({ id: Id })))
      item.count += Count
      changed.add(item)
    }
    this.tellItems([...changed])
  }

  tellItems(changed: readonly gamedef.OGExpelMapItem[]): void {
    // Emptied entries leave the bag here, but changed still holds the objects, so their ids can be
    // told as deleted.
    this.info.items = this.info.items.filter(({ count }) => count > 0)
    this.player.tell(cmsg.CNotifyOGExpelUpdateItem, {
      map_id: this.map_id,
      delete_item_ids: changed.filter(({ count }) => count <= 0).map(({ id }) => id),
      items: changed.filter(({ count }) => count > 0),
    })
  }

  /** Gives what the way had for the party, and shows all of it together. */
  reward(packs: readonly ItemPair[], change_reason: gamedef.ItemChangeReason, buy_param = 0): void {
    const own = packs.filter(pack => !isSupply(pack))
    if (own.length) stock(this.player, own)
    // Fewer own packs than packs means that there are supplies among them.
    if (own.length < packs.length) this.add(packs.filter(isSupply))
    if (packs.length) this.player.tell(cmsg.CNotifyGetItems, { change_reason, buy_param, get_items: [...packs] })
  }

  // The party

  hero(hero_id: number): gamedef.OGExpelMapHero | undefined {
    return this.info.heroes.find(({ base_data }) => base_data?.hero_id === hero_id)
  }

  tellHero(data: gamedef.OGExpelMapHero.BaseData): void {
    this.player.tell(cmsg.CNotifyOGExpelUpdateHeroBaseInfo, { map_id: this.map_id, data })
  }

  // The way

  stage(stage_id: number): gamedef.OGExpelMapStageInfo | undefined {
    return this.info.stages.find(each => each.stage_id === stage_id)
  }

  /** What the party sees before it, besides the stops where it has been. */
  isReached(stage_id: number): boolean {
    const zone = zonesOf(this.map_id).find(({ ZoneId }) => ZoneId === stageRow(stage_id)?.ZoneId)
    // A zone with status 0 is still closed, and so is one that the party's record lacks.
    if (!zone || !this.info.zones.some(({ zone_id, status }) => zone_id === zone.ZoneId && status)) return false
    // Stops of other zones must not count towards what is open in this one. Each recorded stage
    // needs its row in the table, or reading its ZoneId fails.
    const stops = this.info.stages
      .map((stageData): Stop => ({ stageData, conf: stageRow(stageData.stage_id)! }))
      .filter(({ conf }) => conf.ZoneId === zone.ZoneId)
    return openStops(stops, zone.UnlockEventCount).some(({ conf }) => conf.StageId === stage_id)
  }

  tellEvent(stage_id: number, info: gamedef.OGExpelMapEventInfo): void {
    this.player.tell(cmsg.CNotifyOGExpelUpdateEvent, { map_id: this.map_id, stage_id, info })
  }

  /** Later than everything before, so that the way keeps its order. */
  private get nextTime(): number {
    // If the clock shows 100 and the latest stage also ended at 100, the next one gets 101.
    return Math.max(this.player.server.now, ...this.info.stages.map(({ finish_time }) => finish_time + 1))
  }

  finishEvent(stage: gamedef.OGExpelMapStageInfo, event: gamedef.OGExpelMapEventInfo): void {
    // A second call for the same event changes nothing, so its first finish time stays.
    if (event.finish_time) return
    event.status = gamedef.OGExpelMapEventInfo.Status.FINISHED
    event.finish_time = this.player.server.now
    this.tellEvent(stage.stage_id, event)
    // This event already has its time, so it counts itself. With a CompleteEventCount of 2 the
    // first event leaves the stage open and the second finishes it; without a number one event is
    // enough.
    const done = Object.values(stage.events).filter(({ finish_time }) => finish_time).length
    if (done >= (stageRow(stage.stage_id)?.CompleteEventCount ?? 1)) this.finishStage(stage)
  }

  private finishStage(stage: gamedef.OGExpelMapStageInfo): void {
    // Further events on a finished stage must not move its time or its place in the order, nor
    // leave the zone a second time.
    if (stage.finish_time) return
    stage.finish_time = this.nextTime
    // One more than the highest index so far: after 3 comes 4. Time and index are both set before
    // the notice, which carries the whole stage.
    stage.finish_order_idx = 1 + Math.max(...this.info.stages.map(each => each.finish_order_idx))
    const { map_id, player } = this
    player.tell(cmsg.CNotifyOGExpelUpdateStage, { map_id, stage })
    const conf = stageRow(stage.stage_id)!
    if (isExit(conf)) this.leaveZone(conf.ZoneId)
  }

  private leaveZone(zone_id: number): void {
    // Zones are chained backwards: the next one names this zone as its PreZoneId. If none does,
    // this was the last.
    const next = zonesOf(this.map_id).find(({ PreZoneId }) => PreZoneId === zone_id)?.ZoneId
    const status = new Map([[zone_id, FINISHED], ...(next ? [[next, UNLOCKED] as const] : [])])
    const zones = this.info.zones.filter(zone => status.has(zone.zone_id))
    for (const zone of zones) zone.status = status.get(zone.zone_id)!
    this.player.tell(cmsg.CNotifyOGExpelUpdateMapZone, { map_id: this.map_id, zones })
    if (next) return
    // This time is what tells a victory from giving up when the party comes home, so it is set
    // only when no zone follows.
    this.info.finished_time = this.player.server.now
    this.player.tell(cmsg.CNotifyOGExpelMapFinished, { map_id: this.map_id, finish_time: this.info.finished_time })
  }

  /** Behind which guards the party has come. */
  get passedExits() {
    return this.info.stages.flatMap(({ stage_id, finish_time }) => {
      const conf = stageRow(stage_id)!
      // An entry is left out even where it is also an exit. The empty list vanishes in the
      // flattened result.
      return finish_time && !isEntry(conf) && isExit(conf) ? conf : []
    })
  }
}
