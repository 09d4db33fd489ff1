/*
 * Holds a record for each map by its id and applies the server's notices to it. updateMapInfo()
 * brings a run; the narrower updates then change heroes, items, shops, stages, zones and spells
 * inside it, reaching it through running(). Where an event is emitted, the record has been changed
 * before, so listeners read the new state. finishMap() notes the time but keeps the run, and
 * endMap() removes it.
 */
import { replaceOrAppend } from '#common/replaceOrAppend'
import { GameCore } from '#core/GameCore'
import { cmsg, gamedef } from '#schema/messages'

type MapInfo = gamedef.OGExpelMapInfo
type Running = gamedef.OGExpelActiveMapInfo

const { UNLOCKED } = gamedef.OGExpelMapZoneInfo.Status
const { SUCCESS } = cmsg.CNotifyOGExpelMapEnd.Result

/** The maps that the player has played, kept as the server tells. Notices of a map that does not run change nothing. */
export class MapRecords {
  readonly mapInfo = new Map<number, MapInfo>()

  clear(): void {
    this.mapInfo.clear()
  }

  getMapInfo(mapId: number): MapInfo | undefined {
    return this.mapInfo.get(mapId)
  }

  /**
   * Null both for a map without a record and for one whose run has ended, so callers need a single
   * check.
   */
  protected running(mapId: number): Running | null {
    return this.getMapInfo(mapId)?.active_info ?? null
  }

  getMapHeroData(mapId: number, heroId: number): gamedef.OGExpelMapHero | undefined {
    return this.running(mapId)?.heroes.find(({ base_data }) => base_data?.hero_id === heroId)
  }

  updateMapInfo(mapId: number, active_info: Running | null): void {
    const held = this.getMapInfo(mapId)
    // The record is changed in place, so its finish_info from an earlier run is kept.
    if (held) Object.assign(held, { active_info, is_active: true })
    else {
      const base_data = { map_id: mapId }
      this.mapInfo.set(mapId, new gamedef.OGExpelMapInfo({ base_data, is_active: true, active_info }))
    }
    GameCore.emit(GameCore.NOTIFY_WSQZ_UPDATE_MAPINFO, mapId)
  }

  updateMapHeroInfo(mapId: number, heroes: readonly gamedef.OGExpelMapHero[]): void {
    const map = this.running(mapId)
    // Heroes are matched by hero_id: a known one is replaced whole, a new one is added. No event
    // follows, unlike for items or stages.
    if (map) for (const hero of heroes) replaceOrAppend(map.heroes, hero, one => one.base_data?.hero_id)
  }

  updateMapHeroDeck(mapId: number, decks: readonly cmsg.CNotifyOGExpelUpdateHeroDeck.HeroDeck[]): void {
    for (const { hero_id, decks: held } of decks) {
      const hero = this.getMapHeroData(mapId, hero_id)
      // A notice of decks brings nothing else about the hero, so one that is not held is passed
      // over.
      if (hero) hero.decks = held
    }
  }

  updateMapHeroBaseInfo({ map_id, data }: cmsg.CNotifyOGExpelUpdateHeroBaseInfo): void {
    // Stays empty if the notice has no data or the hero is not held; the next line covers both.
    const hero = data && this.getMapHeroData(map_id, data.hero_id)
    if (!hero) return
    hero.base_data = data
    GameCore.emit(GameCore.WSQZ_MAPHERO_BASEINFO, hero)
  }

  updateMapItem(mapId: number, deleted: readonly number[], items: readonly gamedef.OGExpelMapItem[]): void {
    const map = this.running(mapId)
    if (!map) return
    // Removal comes before adding, so an id that is in both lists ends up present, with the new
    // item.
    map.items = map.items.filter(({ id }) => !deleted.includes(id))
    for (const item of items) replaceOrAppend(map.items, item, ({ id }) => id)
    GameCore.emit(GameCore.UPDATE_ITEM)
  }

  updateMapShop(mapId: number, shop: gamedef.OGExpelMapShop | null): void {
    const map = this.running(mapId)
    if (!map || !shop) return
    // The key joins event and shop, so shop 3 of event 1 and shop 3 of event 2 are kept apart. The
    // space prevents 1 with 23 from looking like 12 with 3.
    replaceOrAppend(map.shops, shop, ({ event_id, shop_id }) => `${event_id} ${shop_id}`)
    GameCore.emit(GameCore.NOTIFY_WSQZ_SHOPITEMINFO)
  }

  updateMapShopItemInfo({ map_id, shop_id, shop_items }: cmsg.CNotifyOGExpelUpdateShopItemInfo): void {
    const shop = this.running(map_id)?.shops.find(each => each.shop_id === shop_id)
    if (!shop) return
    // Overwrites only the entries that the notice carries; the shop's other items stay as they
    // were.
    Object.assign(shop.shop_items, shop_items)
    GameCore.emit(GameCore.NOTIFY_WSQZ_SHOPITEMINFO)
  }

  updateMapStage(mapId: number, stage: gamedef.OGExpelMapStageInfo | null): void {
    const map = this.running(mapId)
    if (!map || !stage) return
    replaceOrAppend(map.stages, stage, ({ stage_id }) => stage_id)
    GameCore.emit(GameCore.NOTIFY_WSQZ_STAGEINFO)
  }

  updateStageEvent({ map_id, stage_id, info }: cmsg.CNotifyOGExpelUpdateEvent): void {
    const stage = this.running(map_id)?.stages.find(each => each.stage_id === stage_id)
    if (!stage || !info) return
    // Kept under the event's id: a later notice of the same event replaces it, and the stage's
    // other events remain.
    stage.events[info.cur_event_id] = info
    GameCore.emit(GameCore.NOTIFY_WSQZ_STAGEEVENT, stage_id, info)
  }

  /** The map moves on to the zone that has just opened. */
  updateMapZone(mapId: number, zones: readonly gamedef.OGExpelMapZoneInfo[]): void {
    const map = this.running(mapId)
    if (!map) return
    let opened: gamedef.OGExpelMapZoneInfo | null = null
    for (const zone of zones) {
      // Gives back the zone held before, if there was one. A zone seen for the first time is
      // stored without a move, and so is one that was already unlocked, so a repeated notice does
      // not move the map again.
      const old = replaceOrAppend(map.zones, zone, ({ zone_id }) => zone_id)
      if (old && zone.status === UNLOCKED && old.status !== UNLOCKED) opened = zone
    }
    // Sent after the loop, when all zones are stored. If several have opened at once, the last in
    // the notice wins.
    if (opened) GameCore.emit(GameCore.WSQZ_GOTO_ZONE, opened)
  }

  updateMapSpirit(mapId: number, spirit: gamedef.OGExpelMapHeroSpirit | null): void {
    const map = this.running(mapId)
    // Null is stored as well and so clears the spirit.
    if (map) map.hero_spirit = spirit
  }

  updateMapSpell({ map_id, delete_spell_ids, spells }: cmsg.CNotifyOGExpelUpdateSpell): void {
    const map = this.running(map_id)
    // Old spells leave only by delete_spell_ids. New ones are appended without matching their ids,
    // so the list can hold a spell_id more than once.
    if (map) map.spell = [...map.spell.filter(({ spell_id }) => !delete_spell_ids.includes(spell_id)), ...spells]
  }

  finishMap({ map_id, finish_time }: cmsg.CNotifyOGExpelMapFinished): void {
    const map = this.getMapInfo(map_id)
    if (!map?.active_info) return
    map.active_info.finished_time = finish_time
    // Made only if the map has none yet; an existing one keeps its other fields and gets just the
    // new time.
    map.finish_info ??= new gamedef.OGExpelFinishedMapInfo()
    map.finish_info.last_finish_time = finish_time
  }

  /** The party is home. */
  endMap({ map_id, result, info }: cmsg.CNotifyOGExpelMapEnd): void {
    const map = this.getMapInfo(map_id)
    if (!map?.active_info) return
    // Any other result leaves the finish_info of earlier runs untouched.
    if (result === SUCCESS) map.finish_info = info
    // From here on running() gives null, so later notices for this map are ignored until
    // updateMapInfo() brings another run.
    map.active_info = null
    map.is_active = false
  }
}
