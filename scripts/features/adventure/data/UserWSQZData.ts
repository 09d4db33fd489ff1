import { StoryTimeType, StoryType } from '#common/enums'
import { LocalDataMgr } from '#common/LocalDataMgr'
import { replaceOrAppend } from '#common/replaceOrAppend'
import type { WsqzStoryRow } from '#common/tables'
import { GameCore } from '#core/GameCore'
import { type cmsg, gamedef } from '#schema/messages'
import { WSQZDataMgr } from './WSQZDataMgr'

type MapInfo = gamedef.OGExpelMapInfo
type Running = gamedef.OGExpelActiveMapInfo

const { UNLOCKED } = gamedef.OGExpelMapZoneInfo.Status

/** The player's adventure: the maps he has played, and what runs on them. */
export class UserWSQZData {
  baseData: gamedef.OGExpelBaseData | null = null
  readonly mapInfo = new Map<number, MapInfo>()
  /** The map on the screen; its bag is the one that counts. */
  currentMapId = 0
  /** Where the last battle of the adventure was fought. */
  lastBattleMapId = 0
  /** New cards wait in a hero's deck. */
  newBuildRed = false
  private readonly readedStory = new Set<number>()
  private reward: cmsg.CNotifyGetItems | null = null

  /** What the last event gave; the map shows it when it is ready. */
  get itemDataRewardInfo(): cmsg.CNotifyGetItems | null {
    return this.reward
  }
  set itemDataRewardInfo(reward: cmsg.CNotifyGetItems | null) {
    this.reward = reward
    GameCore.emit(GameCore.WSQZ_EVENT_REWARD)
  }

  clear(): void {
    this.baseData = null
    this.reward = null
    this.readedStory.clear()
    this.mapInfo.clear()
    this.currentMapId = 0
    this.lastBattleMapId = 0
  }

  getMapInfo(mapId: number): MapInfo | undefined {
    return this.mapInfo.get(mapId)
  }

  getMapItemCount(itemId: number): number {
    return this.running(this.currentMapId)?.items.find(({ id }) => id === itemId)?.count ?? 0
  }

  // Stories

  initReadedStory(): void {
    this.readedStory.clear()
    for (const id of LocalDataMgr.readArrayValue(LocalDataMgr.WSQZ_Story)) this.readedStory.add(id)
  }

  addReadedStory(id: number): void {
    this.readedStory.add(id)
    LocalDataMgr.writeArrayValue(LocalDataMgr.WSQZ_Story, [...this.readedStory])
  }

  /** The first story of a moment and place, unless it was read or has nothing to say there. 0 is any place or type. */
  getStory(moment: number, mapId = 0, zoneId = 0, stageId = 0, isEnd = false, type = 0): WsqzStoryRow | null {
    const story = WSQZDataMgr.getStoryDatas(moment)?.find(
      row =>
        row.MapId === (mapId || this.currentMapId) &&
        (!zoneId || row.ZoneId === zoneId) &&
        (!stageId || row.StageId === stageId) &&
        (!type || row.StoryType === type),
    )
    if (!story || this.readedStory.has(story.Id)) return null
    const hasLines = (isEnd ? story.EndDialogIds : story.StartDialogIds)?.length
    return story.StoryType === StoryType.narration || hasLines ? story : null
  }

  getNarrationStory(stageId: number): WsqzStoryRow | null {
    return this.storyOfBattle(stageId, false, StoryType.narration)
  }

  getBattleFinishStory(stageId: number): WsqzStoryRow | null {
    return this.storyOfBattle(stageId, true)
  }

  private storyOfBattle(stageId: number, isEnd: boolean, type = 0): WsqzStoryRow | null {
    const zone = WSQZDataMgr.getZoneOfStage(stageId)
    return zone ? this.getStory(StoryTimeType.battle, zone.MapId, zone.ZoneId, stageId, isEnd, type) : null
  }

  private running(mapId: number): Running | null {
    return this.getMapInfo(mapId)?.active_info ?? null
  }

  // What the server tells. Notices of a map that does not run change nothing

  updateMapInfo(mapId: number, active_info: Running | null): void {
    const held = this.getMapInfo(mapId)
    if (held) held.active_info = active_info
    else {
      const base_data = { map_id: mapId }
      this.mapInfo.set(mapId, new gamedef.OGExpelMapInfo({ base_data, is_active: true, active_info }))
    }
    GameCore.emit(GameCore.NOTIFY_WSQZ_UPDATE_MAPINFO, mapId)
  }

  updateMapHeroInfo(mapId: number, heroes: readonly gamedef.OGExpelMapHero[]): void {
    const map = this.running(mapId)
    if (map) for (const hero of heroes) replaceOrAppend(map.heroes, hero, one => one.base_data?.hero_id)
  }

  /** As he comes to the battle that is fought now. */
  getHeroByLastMapInfo(heroId: number): gamedef.OGExpelMapHero | undefined {
    return this.hero(this.lastBattleMapId, heroId)
  }

  /** The first hero of the party who still stands. */
  firstFighter(mapId: number): number {
    return this.running(mapId)?.heroes.find(({ base_data }) => base_data?.hp)?.base_data?.hero_id ?? 0
  }

  private hero(mapId: number, heroId: number): gamedef.OGExpelMapHero | undefined {
    return this.running(mapId)?.heroes.find(({ base_data }) => base_data?.hero_id === heroId)
  }

  updateMapHeroDeck(mapId: number, decks: readonly cmsg.CNotifyOGExpelUpdateHeroDeck.HeroDeck[]): void {
    for (const { hero_id, decks: held } of decks) {
      const hero = this.hero(mapId, hero_id)
      if (hero) hero.decks = held
    }
  }

  updateMapHeroBaseInfo({ map_id, data }: cmsg.CNotifyOGExpelUpdateHeroBaseInfo): void {
    const hero = data && this.hero(map_id, data.hero_id)
    if (!hero) return
    hero.base_data = data
    GameCore.emit(GameCore.WSQZ_MAPHERO_BASEINFO, hero)
  }

  updateMapItem(mapId: number, deleted: readonly number[], items: readonly gamedef.OGExpelMapItem[]): void {
    const map = this.running(mapId)
    if (!map) return
    map.items = map.items.filter(({ id }) => !deleted.includes(id))
    for (const item of items) replaceOrAppend(map.items, item, ({ id }) => id)
    GameCore.emit(GameCore.UPDATE_ITEM)
  }

  updateMapShop(mapId: number, shop: gamedef.OGExpelMapShop | null): void {
    const map = this.running(mapId)
    if (!map || !shop) return
    replaceOrAppend(map.shops, shop, ({ event_id, shop_id }) => `${event_id} ${shop_id}`)
    GameCore.emit(GameCore.NOTIFY_WSQZ_SHOPITEMINFO)
  }

  updateMapShopItemInfo({ map_id, shop_id, shop_items }: cmsg.CNotifyOGExpelUpdateShopItemInfo): void {
    const shop = this.running(map_id)?.shops.find(one => one.shop_id === shop_id)
    if (!shop) return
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
    const stage = this.running(map_id)?.stages.find(one => one.stage_id === stage_id)
    if (!stage || !info) return
    stage.events[info.cur_event_id] = info
    GameCore.emit(GameCore.NOTIFY_WSQZ_STAGEEVENT, stage_id, info)
  }

  /** The map moves on to the zone that has just opened. */
  updateMapZone(mapId: number, zones: readonly gamedef.OGExpelMapZoneInfo[]): void {
    const map = this.running(mapId)
    if (!map) return
    let opened: gamedef.OGExpelMapZoneInfo | null = null
    for (const zone of zones) {
      const old = replaceOrAppend(map.zones, zone, ({ zone_id }) => zone_id)
      if (old && zone.status === UNLOCKED && old.status !== UNLOCKED) opened = zone
    }
    if (opened) GameCore.emit(GameCore.WSQZ_GOTO_ZONE, opened)
  }

  updateMapSpirit(mapId: number, spirit: gamedef.OGExpelMapHeroSpirit | null): void {
    const map = this.running(mapId)
    if (map) map.hero_spirit = spirit
  }

  updateMapSpell({ map_id, delete_spell_ids, spells }: cmsg.CNotifyOGExpelUpdateSpell): void {
    const map = this.running(map_id)
    if (map) map.spell = [...map.spell.filter(({ spell_id }) => !delete_spell_ids.includes(spell_id)), ...spells]
  }

  finishMap({ map_id, finish_time }: cmsg.CNotifyOGExpelMapFinished): void {
    const map = this.getMapInfo(map_id)
    if (!map?.active_info) return
    map.active_info.finished_time = finish_time
    map.finish_info ??= new gamedef.OGExpelFinishedMapInfo()
    map.finish_info.last_finish_time = finish_time
  }
}
