/*
 * Shows one map of the expedition, one zone at a time, and leads the party from stop to stop.
 * Selecting a tab rebuilds the stops, resets the fog and centres the map; from then on news only
 * refreshes the stops that are there. Finished stops decide the walked line and the place of the
 * party, and the open ones decide how far the fog clears. A tapped stop is kept as the selected
 * one, because events and battles that come in later are matched against it. A finished run covers
 * all this with its closing picture.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { MapInfoTab, StoryTimeType } from '#common/GameEnum'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, type Point, stopTweens, tween } from '#engine'
import { isEntry, openStops } from '#features/adventure/data/openStops'
import {
  askForEvent,
  hasMedicine,
  refuseWithoutFighters,
  requestEvent,
  withHint,
} from '#features/adventure/event/questions'
import { onPartyNews } from '#features/adventure/party/partyNews'
import { itemSlot, showHero } from '#features/adventure/tiles'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { keepPicture } from '#ui/windows/keepPicture'
import { WinMgr } from '#ui/windows/WinMgr'
import type { FogCtrl } from './FogCtrl'
import { keepCovered } from './keepCovered'
import type { MapDrag } from './MapDrag'
import type { MonsterInfoView } from './MonsterInfoView'
import type { PartySpirit } from './PartySpirit'
import { RunEnd } from './RunEnd'
import { trailLine } from './trailLine'
import type { WatchingEyes } from './WatchingEyes'
import { ZoneEventItem } from './ZoneEventItem'
import type { ZoneHeroItem } from './ZoneHeroItem'
import type { ZoneSheets } from './ZoneSheets'
import { ZoneTab } from './ZoneTab'

const { OGExpelStageTypeExit: exit, OGExpelStageTypeShop: shop } = gameconf.OuterGodsExpelStageType
const { ItemTagTypeOGExpelBag } = gameconf.ItemTagType
/** The party sees so far beyond the furthest stop. */
const sightDistance = 150
const centringSeconds = 0.2
/** Supplies that are seen beside their bag. */
const shownSupplies = 4

/** The party on its way through a map, zone by zone. */
export class MapZoneWin extends BaseWindow {
  override isFullScreen = true
  override black = 'bg/window'
  override openingSound = ''
  /** All that moves under the finger. */
  zoneEventNode!: Node
  drag!: MapDrag
  /** Its picture, and what lies round it. */
  zoneImg!: RuntimeImg
  sheets!: ZoneSheets
  stops!: Node
  /** In the fog. */
  eyes!: WatchingEyes
  fogCtrl!: FogCtrl
  /** What is seen through. */
  frame!: Node
  titleLabel!: Label
  zoneTabNode!: Node
  zoneHero1!: ZoneHeroItem
  zoneHero2!: ZoneHeroItem
  zoneHero3!: ZoneHeroItem
  spirit!: PartySpirit
  supplies!: Node
  monsterView!: MonsterInfoView
  finishedNode!: Node
  zoneEventComps: ZoneEventItem[] = []
  /** The way that was walked, piece by piece. */
  lineNode: Node[] = []
  zoneTabs: ZoneTab[] = []
  /** A tap before the seal is there does nothing. */
  enableFinisheClose = false
  private mapId = 0
  private zoneId = 0
  /** Where the party has come in. */
  private _enterComp: ZoneEventItem | null = null
  /** Where the party is. */
  private _lastOpenEventItem: ZoneEventItem | null = null
  private _selectedZoneComp: ZoneTab | null = null
  /**
   * The stop touched last. It stays set even when its mark is taken away, since
   * `onUpdateStageEvent` and `onStartBattle` go by it.
   */
  private _selectedEventItem: ZoneEventItem | null = null

  override onLoad(): void {
    // Replaces the default of `MapDrag`, which lets the map go anywhere. The limits are worked out
    // anew on each call, as the size of the map changes with the zone.
    this.drag.clamped = at => this.clamped(at)
    this.zoneEventNode.on('dragged', this.updateFogPos, this)
  }

  override show(mapId: number, zoneId = 0): void {
    super.show()
    WinMgr.resetWinQueueFlag()
    const { wsqzData } = UserDataMgr
    const { CurrencyItemId, SanItemId } = WSQZDataMgr.gameData
    this.banner_itemIds = [CurrencyItemId, SanItemId]
    // Shared with other windows: `UseItemForHeroWin` takes its map from here when it opens.
    // `onDestroy` puts it back to 0.
    this.mapId = wsqzData.currentMapId = mapId
    wsqzData.clearLastBattleData()
    this.listen()
    this.titleLabel.text = WSQZDataMgr.getMapData(mapId)?.Name ?? ''
    for (const { ZoneId } of WSQZDataMgr.getZonesByMap(mapId) ?? []) this.addTab(ZoneId)
    const wanted = zoneId || wsqzData.getActiveMapZoneId(mapId)
    // The tabs must exist by now. A zone passed by the caller goes before the active one, and the
    // first tab serves when no tab has the wanted id.
    this.selectZone(this.zoneTabs.find(tab => tab.zoneId === wanted) ?? this.zoneTabs[0])
    this.redraw()
    // Called once by hand for a reward that was noted before this window listened; later ones come
    // through the event.
    this.showEventReward()
    GameCore.on(GameCore.WSQZ_EVENT_REWARD, this.showEventReward, this)
    // A run that is over gets its closing picture, and nobody is asked about fallen heroes any
    // more.
    if (wsqzData.getMapInfo(mapId)?.active_info?.finished_time) this.finish()
    else this.checkHeroAlive()
  }

  private listen(): void {
    GameCore.on(GameCore.NOTIFY_WSQZ_STAGEEVENT, this.onUpdateStageEvent, this)
    GameCore.on(GameCore.NOTIFY_WSQZ_STAGEINFO, this.onUpdateStageInfo, this)
    GameCore.on(GameCore.WSQZ_START_BATTLE, this.onStartBattle, this)
    GameCore.on(GameCore.WSQZ_MAPZONE_Id, this.onSelectZone, this)
    GameCore.on(GameCore.WSQZ_GOTO_ZONE, this.onNewZoneOpen, this)
    GameCore.on(GameCore.WSQZ_MAPHERO_BASEINFO, this.onHeroBaseInfo, this)
    GameCore.on(GameCore.NOTIFY_GET_ITEM_CLOSED, this.onGetItemClosed, this)
    GameCore.on(GameCore.NOTIFY_STORY_STAGEID, this.onStageAnimate, this)
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.UPDATE_ITEM)
  }

  protected override redraw(): void {
    const { wsqzData } = UserDataMgr
    // The party may have come home by now; the last picture of the way stays.
    if (!wsqzData.mapIsOpen(this.mapId)) return
    this.updateStops()
    this.updateMapHeroView()
    // Emptied first, or each redraw would add to the last one. Of six kinds in the bag the first
    // four are shown.
    this.supplies.destroyChildren()
    const carried = wsqzData.getMapItemsByTag(this.mapId, ItemTagTypeOGExpelBag).slice(0, shownSupplies)
    for (const { id, count } of carried) this.supplies.addChild(itemSlot({ Id: id, Count: count }, 64))
  }

  private updateStops(): void {
    this.updateZoneEvents()
    for (const tab of this.zoneTabs) tab.updateView()
  }

  // Zones

  private addTab(zoneId: number): void {
    const tab = createPrefabNode('adventure/prefabs/zoneTab')?.need(ZoneTab)
    if (!tab) return
    this.zoneTabNode.addChild(tab.node)
    tab.zoneId = zoneId
    this.zoneTabs.push(tab)
    tab.node.on('click', () => this.onTouchTab(tab))
  }

  private onTouchTab(tab: ZoneTab): void {
    this.selectZone(tab)
  }

  private onSelectZone(zoneId: number): void {
    this.selectZone(this.zoneTabs.find(tab => tab.zoneId === zoneId))
  }

  private onNewZoneOpen({ zone_id }: gamedef.OGExpelMapZoneInfo): void {
    this.onSelectZone(zone_id)
  }

  private gotoNextZone(zoneId: number): void {
    this.onSelectZone(WSQZDataMgr.getNextZone(this.mapId, zoneId))
  }

  private selectZone(tab?: ZoneTab): void {
    // Nothing happens without a tab, for a closed zone, or for the one already shown. So callers
    // may pass the result of a search as it is, and news of the current zone doesn't rebuild it.
    if (!tab?.isOpen || tab === this._selectedZoneComp) return
    if (this._selectedZoneComp) this._selectedZoneComp.selected = false
    this._selectedZoneComp = tab
    tab.selected = true
    // Forgotten before `showZone` destroys the stops, so that no later news is matched against a
    // stop of the former zone.
    this._selectedEventItem = null
    this.clickHideMonsterInfo()
    this.showZone(tab.zoneId)
    // The map is seen for a moment before anybody speaks.
    this.nextFrame(() => this.checkZoneStory())
  }

  private showZone(zoneId: number): void {
    const { mapId } = this
    this.zoneId = zoneId
    // The finger has no hold on the map until the centring at the end has run out. Tweens are
    // stopped here too: one left from the former zone would free the map too early.
    this.drag.isFree = false
    stopTweens(this.zoneEventNode)
    // Has to come before the stops are built. They set the range of the fog, which never shrinks
    // by itself, so a wide view from the last zone would otherwise stay.
    this.fogCtrl.reset()
    this.initZoneEvents()
    this.sheets.show(mapId, zoneId)
    // Taken after the sheets are shown and before the centring, because the limits of the movement
    // are measured by the size of `zoneEventNode`.
    const { width, height } = this.zoneImg.node
    Object.assign(this.zoneEventNode, { width, height })
    this.locateToLastOpenEvent()
  }

  private checkZoneStory(): void {
    const story = UserDataMgr.wsqzData.getStory(StoryTimeType.zone, this.mapId, this._selectedZoneComp?.zoneId)
    if (story) UserDataMgr.wsqzData.showStory(story, false, null, true)
  }

  // The way through a zone

  private initZoneEvents(): void {
    // Stops and lines hang on different parents, so both are cleared here, and the lists with
    // them. New stops start without `hasLined`, and the whole way is drawn again.
    for (const node of [...this.stops.children, ...this.lineNode]) node.destroy()
    this.zoneEventComps = []
    this.lineNode = []
    this._enterComp = this._lastOpenEventItem = null
    for (const stage of UserDataMgr.wsqzData.getZoneStages(this.mapId, this.zoneId)) {
      const item = createPrefabNode('adventure/prefabs/zoneEventItem')?.need(ZoneEventItem)
      if (!item) return
      item.stageData = stage
      const { conf, stageId, node } = item
      const [x, y] = conf.Position
      Object.assign(node, { name: `stop_${stageId}`, x, y })
      this.stops.addChild(node)
      this.zoneEventComps.push(item)
      // The entry is the centre of the fog and takes no tap; all other stops can be selected.
      if (isEntry(conf)) this._enterComp = item
      else node.on('click', () => this.onTouchEventItem(item), this)
    }
    this.updateZoneEvents()
  }

  item(stageId: number): ZoneEventItem | undefined {
    return this.zoneEventComps.find(item => item.stageId === stageId)
  }

  /** Follows what the party has done since. */
  updateZoneEvents(): void {
    const { wsqzData } = UserDataMgr
    const hasStory = wsqzData.getStory(StoryTimeType.zone, this.mapId, this.zoneId) !== null
    for (const item of this.zoneEventComps) {
      const stage = wsqzData.getMapStage(item.stageId)
      // The way begins at the entry, before all that is really done.
      if (stage && item === this._enterComp) stage.finish_time ||= 1
      // Once the party is home, everything stays as it was.
      if (stage) item.stageData = stage
      // While a story of the zone is still to be told, the stops don't start to stir by
      // themselves: the story may direct them through `onStageAnimate`.
      if (!hasStory) item.startLoopAnimation()
    }
    const finished = this.zoneEventComps.filter(({ stageIsFinish }) => stageIsFinish)
    // Earliest first, so the list is the way in the order it was walked and its last stop is where
    // the party stands.
    finished.sort((a, b) => a.stageData.finish_time - b.stageData.finish_time)
    this._lastOpenEventItem = finished.at(-1) ?? null
    this.showLine(finished)
    this.updateEventDenseView()
  }

  private showLine(walked: readonly ZoneEventItem[]): void {
    // Joins each finished stop to the next: A, B, C give A to B with 0 earlier pieces and B to C
    // with 1. The mark sits on the stop where a piece starts, so a later refresh adds only the new
    // pieces.
    walked.slice(1).forEach((to, i) => {
      const from = walked[i]!
      if (from.hasLined) return
      from.hasLined = true
      this.createLine(from.node, to.node, i)
    })
  }

  private createLine(from: Node, to: Node, earlier: number): void {
    const line = trailLine(from, to, earlier)
    // Put in at the place of `stops`, which moves up by one: the line lies under the stops and
    // above what came before them.
    this.zoneEventNode.addChild(line, this.zoneEventNode.children.indexOf(this.stops))
    this.lineNode.push(line)
  }

  // The fog

  private updateEventDenseView(): void {
    const { zoneEventComps: items, _enterComp: enterComp } = this
    const atOnce = WSQZDataMgr.getZoneData(this.zoneId)?.UnlockEventCount
    const open = openStops(items, atOnce)
    // A stop is hidden only if it is neither finished nor open, so finished ones stay in sight
    // even when `openStops` leaves them out.
    for (const item of items) item.isInDense = !item.stageIsFinish && !open.includes(item)
    if (!enterComp) return
    const away = ({ node }: ZoneEventItem) => Math.hypot(node.x - enterComp.node.x, node.y - enterComp.node.y)
    const seen = items.filter(({ isInDense }) => !isInDense)
    // Measured from the entry: with the furthest visible stop at 300 the range becomes 450. If no
    // stop is visible, `Math.max` gives minus infinity, which the fog ignores as smaller than its
    // present range.
    this.fogCtrl.range = Math.trunc(Math.max(...seen.map(away)) + sightDistance)
    // Eyes keep a second distance from the rim: at a range of 450 only hidden stops beyond 600 get
    // them. `range` is the goal of the fog, not its momentary size, so this is right while the
    // circle still grows.
    const hidden = items.filter(item => item.isInDense && away(item) > this.fogCtrl.range + sightDistance)
    this.eyes.lurkAt(hidden.map(({ node }) => node))
  }

  private updateFogPos(): void {
    // Fog and eyes don't move along with the map, so this must run after every shift of it. The
    // fog is placed by the entry's position in the world, the eyes copy the position of the map.
    if (this._enterComp) this.fogCtrl.fogPos = this._enterComp.node.toWorld(0, 0)
    Object.assign(this.eyes.node, { x: this.zoneEventNode.x, y: this.zoneEventNode.y })
  }

  // Moving the map

  /** The nearest place to which the map may be moved sideways. */
  checkXPosIsInRect(x: number): number {
    const { zoneLeftPadding, zoneRightPadding } = WSQZDataMgr
    return keepCovered(x, this.frame.width, this.zoneEventNode.width, zoneLeftPadding, zoneRightPadding)
  }

  /** The nearest place to which it may be moved up and down. */
  checkYPosIsInRect(y: number): number {
    const { zoneTopPadding, zoneBottomPadding } = WSQZDataMgr
    return keepCovered(y, this.frame.height, this.zoneEventNode.height, zoneTopPadding, zoneBottomPadding)
  }

  private clamped({ x, y }: Point): Point {
    return { x: this.checkXPosIsInRect(x), y: this.checkYPosIsInRect(y) }
  }

  locateToLastOpenEvent(): void {
    // Before any stop is finished the middle of the map is the goal.
    const { x = 0, y = 0 } = this._lastOpenEventItem?.node ?? {}
    stopTweens(this.zoneEventNode)
    // The map moves against the stop: one at 200, -80 comes to the middle when the map stands at
    // -200, 80. The limits go first, so a stop near the edge may end beside the middle. The fog
    // follows during the movement and once more at its end.
    tween(this.zoneEventNode)
      .to(centringSeconds, this.clamped({ x: -x, y: -y }), 'linear', () => this.updateFogPos())
      .call(() => {
        this.drag.isFree = true
        this.updateFogPos()
      })
      .start()
  }

  // What happens at a stop

  onTouchEventItem(item: ZoneEventItem): void {
    this.selectEvent(item)
  }

  selectEvent(item: ZoneEventItem): void {
    this.clickHideMonsterInfo()
    if (this._selectedEventItem) this._selectedEventItem.selected = false
    this._selectedEventItem = item
    item.selected = true
    const { conf, stageData, stageId } = item
    const [kind] = conf.StageType
    // A finished stop has nothing more to offer, except a shop, which opens again, and an exit,
    // which leads on to the next zone if that is open.
    if (stageData.finish_time && kind !== shop) {
      item.selected = false
      if (kind === exit) this.gotoNextZone(conf.ZoneId)
      return
    }
    // A single event opens at once, several open a window for choosing, and a stop without events
    // does nothing but show its mark.
    const [eventId = 0, ...others] = conf.Events ?? []
    if (others.length) WinMgr.showWin(WinMgr.wsqzExploerWin, WinMgr.None, stageId, this.mapId)
    else if (eventId) this.openEvent(stageId, eventId)
  }

  private openEvent(stageId: number, eventId: number): void {
    const row = WSQZDataMgr.getEventData(eventId)
    const begun = UserDataMgr.wsqzData.getStageEvent(eventId, stageId)
    if (!row) return
    // Asked before `begun`, so a battle that was already begun also goes through the view of its
    // enemies. The tabs are hidden meanwhile, and `clickHideMonsterInfo` brings them back.
    if (row.BattleId) {
      this.zoneTabNode.active = false
      this.monsterView.setData(this.mapId, stageId, eventId)
    } else if (begun) UserDataMgr.wsqzData.handleEvent(begun, this.mapId)
    else askForEvent(row, () => requestEvent(this.mapId, stageId, eventId))
  }

  clickHideMonsterInfo(): void {
    this.monsterView.hide()
    this.zoneTabNode.active = true
  }

  private onUpdateStageEvent(stageId: number, info: gamedef.OGExpelMapEventInfo): void {
    // News of any stop but the one touched last opens nothing.
    if (this._selectedEventItem?.stageId === stageId) UserDataMgr.wsqzData.handleEvent(info, this.mapId)
  }

  private onUpdateStageInfo(): void {
    // The order matters: the update finds the latest finished stop, and the centring moves to it.
    this.updateStops()
    this.locateToLastOpenEvent()
  }

  /** A line of a story names a stop: it stirs while all others rest. With 0 all go on as before. */
  private onStageAnimate(stageId: number): void {
    for (const item of this.zoneEventComps) {
      if (item.stageId === stageId) item.playAnimate()
      else item.stopAnimate()
      if (!stageId) item.startLoopAnimation()
    }
  }

  private onStartBattle({ cur_event_id, root_event_id }: gamedef.OGExpelMapEventInfo): void {
    const stageId = this._selectedEventItem?.stageId
    if (!stageId || refuseWithoutFighters(this.mapId)) return
    // The fight is started by its root event, while the view goes on with the current one: with
    // root 5 and current 6, `startBattle` gets 5 and `goOn` gets 6. A closed view stays closed.
    UserDataMgr.wsqzData.startBattle(this.mapId, stageId, root_event_id)
    keepPicture()
    if (this.monsterView.node.active) this.monsterView.goOn(this.mapId, stageId, cur_event_id)
  }

  // The party

  private updateMapHeroView(): void {
    const party = UserDataMgr.wsqzData.getMapHeroes(this.mapId)
    // There are three places; a party of two leaves the third with null, which also clears a hero
    // shown there before.
    for (const [i, hero] of [this.zoneHero1, this.zoneHero2, this.zoneHero3].entries()) hero.heroData = party[i] ?? null
    this.spirit.mapId = this.mapId
  }

  private onHeroBaseInfo(): void {
    this.updateMapHeroView()
    this.checkHeroAlive()
  }

  onTouchHero(hero: ZoneHeroItem): void {
    if (hero.heroId) showHero(hero.heroId, hero.heroData)
  }

  /** A party without anybody who can stand goes home, unless something in its bag helps. */
  private checkHeroAlive(): void {
    const { mapId } = this
    const { wsqzData } = UserDataMgr
    if (!wsqzData.mapIsOpen(mapId) || wsqzData.getMapHeroIsAlive(mapId)) return
    const help = { btnName: words_ch.wsqz_gouse, callback: () => this.openMapInfo(MapInfoTab.ITEM_PVE) }
    const goHome = { btnName: words_ch.confirm, callback: () => WebSocketMgr.instance.ReqOGexpelEnd(mapId) }
    // Cancelling has no callback. The question comes again with the next news of the heroes, as
    // long as nobody can stand.
    WinMgr.showConfirm(withHint(mapId, words_ch.wsqz_hero_died_confirm), hasMedicine(mapId) ? help : goHome, {
      btnName: words_ch.cancel,
    })
  }

  // Rewards

  private showEventReward(): void {
    const { wsqzData, itemData } = UserDataMgr
    const notice = wsqzData.itemDataRewardInfo
    if (!notice) return
    // Cleared before it is shown, so that a second call finds nothing and the same reward isn't
    // shown twice.
    wsqzData.itemDataRewardInfo = null
    itemData.prepareShowItemData(notice, 0, true)
  }

  /** A card of the war was found: it may go into the decks at once. */
  private onGetItemClosed(cardId: number): void {
    const run = UserDataMgr.wsqzData.getMapInfo(this.mapId)?.active_info
    // No prompt without a card, without a running expedition, after its end, or when the value
    // stored on the device silences it.
    if (!cardId || !run || run.finished_time || LocalDataMgr.getStrogeValueByKey(LocalDataMgr.WSQZ_NEWDESK_TIPS)) return
    WinMgr.showWinInQueue(WinMgr.WsqzCardPromptWin, WinMgr.Hide, this.mapId, cardId)
  }

  // The end

  private finish(): void {
    const { finishedNode } = this
    const runEnd = finishedNode.need(RunEnd)
    finishedNode.active = true
    // Nothing of the map is seen behind it, and would be painted before the seal.
    this.frame.active = false
    // Listens before `show` starts the closing picture, so the seal can't be missed.
    finishedNode.on('sealed', this.onSealed, this)
    runEnd.show(this.mapId)
  }

  private onSealed(): void {
    this.enableFinisheClose = true
    // The run is ended only now, at the seal. From the same moment on the window can be closed by
    // a tap.
    WebSocketMgr.instance.ReqOGexpelEnd(this.mapId)
  }

  clickFinisheClose(): void {
    if (this.enableFinisheClose) this.onClose()
  }

  // Buttons

  private openMapInfo(tab: MapInfoTab): void {
    WinMgr.showWin(WinMgr.MapInfoWin, WinMgr.Hide, this.mapId, tab)
  }

  clickMapInfo(): void {
    this.openMapInfo(MapInfoTab.ZONE_INFO)
  }

  clickMapItems(): void {
    this.openMapInfo(MapInfoTab.ITEM_PVE)
  }

  clickBuildCard(): void {
    WinMgr.showWin(WinMgr.WsqzBuildCardWin, WinMgr.Hide, this.mapId)
  }

  override onDestroy(): void {
    super.onDestroy()
    // 0 stands for no map.
    UserDataMgr.wsqzData.currentMapId = 0
  }
}

/**
 * The arguments are taken from `show`, so a change of its parameters reaches this entry by itself.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/mapZoneWin': Parameters<MapZoneWin['show']>
  }
}
