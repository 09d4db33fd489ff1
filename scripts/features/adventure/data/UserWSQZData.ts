import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { StoryTimeType, StoryType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { BuildCardConfRow, WsqzStoryRow } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { GameCore } from '#core/GameCore'
import { handleEvent } from '#features/adventure/event/handleEvent'
import { buySanity } from '#features/adventure/shop/buySanity'
import { showStory } from '#features/adventure/story/showStory'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import { MapRecords } from './MapRecords'

const { UNLOCKED, LOCKED } = gamedef.OGExpelMapZoneInfo.Status
const { CARD_DECK_TYPE_WAR, CARD_DECK_TYPE_NORMAL } = gamedef.OGExpelCardDeckType
const { OGExpelStageTypeExit } = gameconf.OuterGodsExpelStageType

/** The player's adventure: the maps he has played, what runs on them, and the stories that he has heard. */
export class UserWSQZData extends MapRecords {
  baseData: gamedef.OGExpelBaseData | null = null
  /** The map on the screen; its bag is the one that counts. */
  currentMapId = 0
  /** Where the last battle of the adventure was fought. */
  lastBattleMapId = 0
  /** Where the party has found a card that the player has not looked at yet. */
  private newCardMapId: number | null = null
  readonly readedStory = new Set<number>()
  private reward: cmsg.CNotifyGetItems | null = null

  /** What the last event gave; the map shows it when it is ready. */
  get itemDataRewardInfo(): cmsg.CNotifyGetItems | null {
    return this.reward
  }
  set itemDataRewardInfo(reward: cmsg.CNotifyGetItems | null) {
    this.reward = reward
    GameCore.emit(GameCore.WSQZ_EVENT_REWARD)
  }

  override clear(): void {
    super.clear()
    this.baseData = null
    this.reward = null
    this.newCardMapId = null
    this.readedStory.clear()
    this.currentMapId = 0
    this.lastBattleMapId = 0
  }

  override endMap(notice: cmsg.CNotifyOGExpelMapEnd): void {
    super.endMap(notice)
    this.forgetNewCard(notice.map_id)
  }

  /** The party has found a card since its decks were looked at. */
  get newBuildRed(): boolean {
    return this.newCardMapId === this.currentMapId
  }
  set newBuildRed(isNew: boolean) {
    this.newCardMapId = isNew ? this.currentMapId : null
  }

  forgetNewCard(mapId: number): void {
    if (mapId === this.newCardMapId) this.newCardMapId = null
  }

  clearLastBattleData(): void {
    this.lastBattleMapId = 0
  }

  readonly handleEvent = handleEvent
  readonly quickBuySan = buySanity
  readonly showStory = showStory

  // Maps and their zones

  mapIsOpen(mapId: number): boolean {
    return this.running(mapId) !== null
  }

  getMapFinisheTimes(mapId: number): number {
    return this.getMapInfo(mapId)?.finish_info?.last_finish_time ?? 0
  }

  private mapsOfLand(landId: number): gamedef.OGExpelMapInfo[] {
    return [...this.mapInfo].flatMap(([id, map]) => (WSQZDataMgr.getMapData(id)?.LandId === landId ? map : []))
  }

  getActiveMapByLand(landId: number): gamedef.OGExpelMapInfo | undefined {
    return this.mapsOfLand(landId).find(({ is_active }) => is_active)
  }

  /** The latest of its maps that the player has finished. */
  getFinshMapIdByLand(landId: number): number | undefined {
    const isOfLand = (id: number) => WSQZDataMgr.getMapData(id)?.LandId === landId
    return [...this.mapInfo].findLast(([id, { finish_info }]) => finish_info && isOfLand(id))?.[0]
  }

  getCurrentZone(mapId: number): gamedef.OGExpelMapZoneInfo | undefined {
    return this.running(mapId)?.zones.find(({ status }) => status === UNLOCKED)
  }

  getActiveMapZoneId(mapId: number): number {
    return this.getCurrentZone(mapId)?.zone_id ?? 0
  }

  getMapZoneInfo(mapId: number, zoneId: number): gamedef.OGExpelMapZoneInfo | undefined {
    return this.running(mapId)?.zones.find(({ zone_id }) => zone_id === zoneId)
  }

  getMapZoneIsUnlock(mapId: number, zoneId: number): boolean {
    return (this.getMapZoneInfo(mapId, zoneId)?.status ?? LOCKED) !== LOCKED
  }

  getZoneStages(mapId: number, zoneId: number): gamedef.OGExpelMapStageInfo[] {
    const isThere = ({ stage_id }: gamedef.OGExpelMapStageInfo) => WSQZDataMgr.getStageData(stage_id)?.ZoneId === zoneId
    return this.running(mapId)?.stages.filter(isThere) ?? []
  }

  getZoneExitStageId(mapId: number, zoneId: number): number {
    const isExit = ({ stage_id }: gamedef.OGExpelMapStageInfo) =>
      WSQZDataMgr.getStageData(stage_id)!.StageType.includes(OGExpelStageTypeExit)
    return this.getZoneStages(mapId, zoneId).find(isExit)?.stage_id ?? 0
  }

  /** Of the map on the screen. */
  getMapStage(stageId: number): gamedef.OGExpelMapStageInfo | undefined {
    return this.running(this.currentMapId)?.stages.find(({ stage_id }) => stage_id === stageId)
  }

  getStageEvent(eventId: number, stageId: number): gamedef.OGExpelMapEventInfo | undefined {
    return this.getMapStage(stageId)?.events[eventId]
  }

  getMapShops(mapId: number): readonly gamedef.OGExpelMapShop[] {
    return this.running(mapId)?.shops ?? []
  }

  getMapShop(eventId: number, mapId = 0): gamedef.OGExpelMapShop | undefined {
    return this.getMapShops(mapId || this.currentMapId).find(({ event_id }) => event_id === eventId)
  }

  // What the party carries

  getMapItemCount(itemId: number): number {
    return this.running(this.currentMapId)?.items.find(({ id }) => id === itemId)?.count ?? 0
  }

  getMapItemsByTag(mapId: number, tag: number): gamedef.OGExpelMapItem[] {
    return this.running(mapId)?.items.filter(({ id }) => ItemDataMgr.hasTag(id, tag)) ?? []
  }

  getItemsInUse(mapId: number, type: gameconf.OGExpelItemType): gamedef.OGExpelMapItem | undefined {
    return this.running(mapId)?.items.find(
      ({ id, in_use }) => in_use && ItemDataMgr.getItemDataById(id)?.OGEItemType === type,
    )
  }

  /** Cards that were found on the map. */
  getMapBuildCardIds(mapId: number): number[] {
    return (this.running(mapId)?.items ?? []).flatMap(({ id }) => {
      const item = ItemDataMgr.getItemDataById(id)
      return item?.OGEItemType === gameconf.OGExpelItemType.OGEITBuildCard ? (item.EffectId ?? 0) : []
    })
  }

  getMapBuildCards(mapId: number): BuildCardConfRow[] {
    return this.getMapBuildCardIds(mapId).flatMap(id => CardDataMgr.GetBuildCardData(id) ?? [])
  }

  // The party

  getMapHeroes(mapId: number): gamedef.OGExpelMapHero[] {
    return this.running(mapId)?.heroes ?? []
  }

  getMapHeroIds(mapId: number): number[] {
    return this.getMapHeroes(mapId).map(({ base_data }) => base_data?.hero_id ?? 0)
  }

  getMapHeroIsAlive(mapId: number): boolean {
    return this.firstFighter(mapId) > 0
  }

  /** The first hero of the party who still stands. */
  firstFighter(mapId: number): number {
    return this.getMapHeroes(mapId).find(({ base_data }) => (base_data?.hp ?? 0) > 0)?.base_data?.hero_id ?? 0
  }

  /** As he comes to the battle that is fought now. */
  getHeroByLastMapInfo(heroId: number): gamedef.OGExpelMapHero | undefined {
    return this.getMapHeroData(this.lastBattleMapId, heroId)
  }

  heroNormalDeckSatisfied({ decks }: gamedef.OGExpelMapHero): boolean {
    return decks[CARD_DECK_TYPE_NORMAL]?.card_ids.length === GameCore.globalData.MaxDecksCount
  }

  mapHeroDeckIsSatisfy(mapId: number): boolean {
    const heroes = this.getMapHeroes(mapId)
    return heroes.length === WSQZDataMgr.getMapData(mapId)?.HeroCount && heroes.every(this.heroNormalDeckSatisfied)
  }

  /** Heroes who have room for a card that the party has found, and lack one. */
  getHeroHasNewBattleCard(mapId: number): number[] {
    const found = this.getMapBuildCardIds(mapId)
    return this.getMapHeroes(mapId).flatMap(({ base_data, decks }) => {
      const held = decks[CARD_DECK_TYPE_WAR]?.card_ids ?? []
      const isFull = held.length >= GameCore.globalData.MaxCardCountInDeck
      return base_data && base_data.hp > 0 && !isFull && found.some(id => !held.includes(id)) ? base_data.hero_id : []
    })
  }

  startBattle(mapId: number, stageId: number, rootEventId: number): void {
    WebSocketMgr.instance.ReqOGExpelStartBattle(mapId, stageId, rootEventId)
    this.lastBattleMapId = mapId
  }

  // Stories

  initReadedStory(): void {
    this.readedStory.clear()
    for (const id of LocalDataMgr.readArrayValue(LocalDataMgr.WSQZ_Story)) this.readedStory.add(id)
  }

  /** A story may still close after a logout has emptied this store. */
  addReadedStory(id: number): void {
    this.initReadedStory()
    this.readedStory.add(id)
    this.saveReadedStory()
  }

  /** Every party hears the stories anew. */
  resetReadedStory(): void {
    this.readedStory.clear()
    this.saveReadedStory()
  }

  private saveReadedStory(): void {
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

  storyOfBattle(stageId: number, isEnd: boolean, type = 0): WsqzStoryRow | null {
    const zone = WSQZDataMgr.getZoneOfStage(stageId)
    return zone ? this.getStory(StoryTimeType.battle, zone.MapId, zone.ZoneId, stageId, isEnd, type) : null
  }
}
