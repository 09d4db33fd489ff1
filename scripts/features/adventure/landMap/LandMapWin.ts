/*
 * Shows the maps of one land as items joined by ways, describes the chosen one and takes the
 * player into it. Opening the window builds the items from the tables and chooses one, which fills
 * the panels; later notices redraw locks, ways and info. The button either goes straight on with a
 * run that is open or checks party and tickets before the server is asked to start one. The answer
 * arrives as a notice, not as a return value, and from there the path leads through the map's
 * story, if it has one, into the next window.
 */
import { BuyParamType, StoryTimeType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import type { OuterGodsExpelMapConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { openingText } from '#common/texts/openingText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, type Opacity, type RichText, type Sprite, sprite, stopTweens, tween } from '#engine'
import { heroHead, itemSlot } from '#features/adventure/tiles'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { leadIntoMap } from './leadIntoMap'
import { MapItemComp } from './MapItemComp'
import { whyNot } from './whyNot'

/** The maps of a land, and the start of a journey through one of them. */
export class LandMapWin extends BaseWindow {
  override isFullScreen = true
  override black = 'bg/window'
  override openingSound = ''
  mapBg!: RuntimeImg
  titleLabel!: Label
  /** Lies below the maps. */
  ways!: Node
  mapContainer!: Node
  mapInfoRight!: Opacity
  mapInfoLeft!: Opacity
  view!: Sprite
  mapNameLabel!: Label
  statusLabel!: Label
  descLabel!: RichText
  promptLabel!: Label
  gotoBtn!: CommonBtn
  monsterListCtrl!: ListViewCtrl
  priceListCtrl!: ListViewCtrl
  traitSign!: Sprite
  traitLabel!: RichText
  /**
   * In the order of the table and with closed maps included; the ways join neighbours in this
   * list.
   */
  private _mapComps: MapItemComp[] = []
  /**
   * Null until the first choice; from then on it is the one item whose selected flag is set.
   */
  private _lastSelectMap: MapItemComp | null = null
  /** The run to which the story that is told now belongs. */
  private awaited = 0

  override show(landId: number): void {
    super.show()
    this.banner_itemIds = [WSQZDataMgr.gameData.TicketItemId]
    GameCore.on(GameCore.NOTIFY_WSQZ_UPDATE_MAPINFO, this.onStartResp, this)
    GameCore.on(GameCore.NOTIFY_STORY_Close, this.onStoryClosed, this)
    // The start notice has two listeners: onStartResp goes on into the map, while this one only
    // brings the display up to date.
    this.redrawOn(GameCore.NOTIFY_WSQZ_UPDATE_MAPINFO, GameCore.NOTIFY_UPDATE_EXP)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPEND, this.redrawSoon, this)
    this.mapBg.load(`wsqz/landmap_bg_${landId}`)
    this.titleLabel.text = WSQZDataMgr.getLandData(landId)?.Name ?? ''
    // Hidden rows get no item, so no way leads to them either.
    const rows = (WSQZDataMgr.getMapsByLand(landId) ?? []).filter(({ Hide }) => !Hide)
    for (const row of rows) this.addMap(row)
    this.updateWays()
    this.updateLocks()
    const running = UserDataMgr.wsqzData.getActiveMapByLand(landId)?.base_data?.map_id
    const open = this._mapComps.filter(({ isOpen }) => isOpen)
    // A run under way comes first, otherwise the first open map that was never finished. If
    // neither is found, as when all are finished, the first item of the land is chosen.
    const next = running
      ? open.find(({ mapId }) => mapId === running)
      : open.find(({ mapId }) => !UserDataMgr.wsqzData.getMapFinisheTimes(mapId))
    this.select(next ?? this._mapComps[0] ?? null)
  }

  private addMap({ MapId, HotPos, IsOpen }: OuterGodsExpelMapConfRow): void {
    const item = createPrefabNode('adventure/prefabs/mapItem')?.need(MapItemComp)
    if (!item) return
    this.mapContainer.addChild(item.node)
    item.mapId = MapId
    if (HotPos) [item.node.x, item.node.y] = HotPos
    item.isOpen = !!IsOpen
    this._mapComps.push(item)
    // A closed map gets no listeners, so it can neither be chosen by a tap nor light up under the
    // mouse.
    if (!IsOpen) return
    item.node.on('click', () => this.onTouchMap(item), this)
    item.node.on('mouse-enter', () => this.onEnterMap(item), this)
    item.node.on('mouse-leave', () => this.onTouchLeave(item), this)
  }

  private onEnterMap(map: MapItemComp): void {
    map.isHover = true
  }

  private onTouchLeave(map: MapItemComp): void {
    map.isHover = false
  }

  /** A victory may have opened the next map. */
  private updateLocks(): void {
    const { wsqzData } = UserDataMgr
    for (const map of this._mapComps) {
      map.doneMark.active = wsqzData.getMapFinisheTimes(map.mapId) > 0
      const before = WSQZDataMgr.getMapData(WSQZDataMgr.getMapData(map.mapId)?.PreMapId ?? 0)
      // Closed maps keep the reason that isOpen gave them. A map without a predecessor in the
      // table is skipped too, so its lock stays as it was set, which is empty for an open map.
      if (!map.isOpen || !before) continue
      const isFree = wsqzData.getMapFinisheTimes(before.MapId) > 0
      map.setLockInfo(isFree ? '' : StringUtils.Format(words_ch.map_unlock_prompt, before.Name))
    }
  }

  private updateWays(): void {
    const rows = this._mapComps.flatMap(({ mapId }) => WSQZDataMgr.getMapData(mapId) ?? [])
    // The ways are built anew each time, because their picture depends on which maps are finished.
    this.ways.destroyChildren()
    // Since the first row is cut off, index i points at the row before: maps A, B and C give the
    // ways A to B and B to C.
    rows.slice(1).forEach((row, i) => this.addWay(rows[i]!, row))
  }

  /** Lights where the player has been, stones where he has not. */
  private addWay(from: OuterGodsExpelMapConfRow, to: OuterGodsExpelMapConfRow): void {
    // The picture is centred between both maps, turned along the line and moved down by 36. From
    // (100, 50) to (400, 450) the length is 500, the height 40, the angle about 53 degrees and the
    // place (250, 214).
    const [x, y] = from.HotPos ?? [0, 0]
    const [dx, dy] = [(to.HotPos?.[0] ?? 0) - x, (to.HotPos?.[1] ?? 0) - y]
    const w = Math.hypot(dx, dy)
    const picture = UserDataMgr.wsqzData.getMapFinisheTimes(from.MapId) ? 'adventure/wsqz/trail' : 'wsqz/landMap/way'
    const angle = (Math.atan2(dy, dx) * 180) / Math.PI
    const way = sprite('way', { picture, w, h: (w * 24) / 300, angle, x: x + dx / 2, y: y + dy / 2 - 36 })
    this.ways.addChild(way.node)
  }

  override onEnable(): void {
    super.onEnable()
    this.redraw()
  }

  protected override redraw(): void {
    this.updateLocks()
    this.updateWays()
    this.updateInfo()
  }

  private onTouchMap(map: MapItemComp): void {
    this.select(map)
  }

  private select(map: MapItemComp | null): void {
    // Choosing the same map again does nothing, so the panels do not fade in a second time. A map
    // that was not found leaves the old choice in place.
    if (!map || map === this._lastSelectMap) return
    if (this._lastSelectMap) this._lastSelectMap.selected = false
    this._lastSelectMap = map
    map.selected = true
    // Must come before the fades: it decides whether the left panel is active, and the check below
    // relies on that.
    this.updateInfo()
    this.fadeIn(this.mapInfoRight)
    if (this.mapInfoLeft.node.active) this.fadeIn(this.mapInfoLeft)
  }

  // The chosen map

  private get mapId(): number {
    return this._lastSelectMap?.mapId ?? 0
  }

  private updateInfo(): void {
    const { mapId } = this
    const row = WSQZDataMgr.getMapData(mapId)
    if (!row) return
    this.updateButton()
    this.view.picture = `wsqz/landMap/view_${mapId}`
    this.mapNameLabel.text = row.Name
    this.statusLabel.text = UserDataMgr.wsqzData.mapIsOpen(mapId) ? words_ch.wsqz_zone_statu_1 : ''
    this.descLabel.text = row.Desc ?? ''
    this.updateTraits(row)
    this.monsterListCtrl.removeAllItems()
    for (const id of row.MonsterIds ?? []) this.monsterListCtrl.addItem(heroHead(id, { w: 70 }))
    this.monsterListCtrl.resizeContent()
    this.updateRewards(row)
  }

  private updateButton(): void {
    const level = UserConfMgr.getFunctionOpenLevel(UserConfMgr.ADVENTURE_FUNC_ID)
    const isTooEarly = level > GameCore.myUserData.level
    // The player's level counts before the lock of the map, so only one reason is shown. Button
    // and prompt exclude each other: an empty reason shows the button, any other text replaces it.
    const reason = isTooEarly ? openingText(level) : (this._lastSelectMap?.getLockInfo() ?? '')
    this.gotoBtn.node.active = reason === ''
    this.promptLabel.text = reason
  }

  private fadeIn(panel: Opacity): void {
    // A fade that still runs from the last choice would go on changing the same value.
    stopTweens(panel)
    panel.value = 0
    tween(panel).to(0.3, { value: 255 }).start()
  }

  /** What the land does for its own gods here. */
  private updateTraits({ SceneSpellIds = [], LandId }: OuterGodsExpelMapConfRow): void {
    // The texts follow the order of the spell table, not the order of the ids in the row. A map
    // without ids hides the whole panel.
    const spells = JsonUtil.get('wsqz')!.OuterGodsExpelLandSpellConf.filter(({ Id }) => SceneSpellIds.includes(Id))
    this.mapInfoLeft.node.active = SceneSpellIds.length > 0
    this.traitSign.picture = `base/baseui/land_spell_${LandId}`
    this.traitLabel.text = spells.map(({ Name, Desc }) => `<color=#FFC046>${Name}</color>  ${Desc}`).join('\n')
  }

  private updateRewards({ MapId, FirstPassReward = [], PassReward = [], ShowItem = [] }: OuterGodsExpelMapConfRow) {
    const list = this.priceListCtrl
    // No entry for the map and a count of zero both mean that the first victory is still to come.
    // Only then are the extra rewards listed, without VIP_EXP; the regular and the possible ones
    // follow in either case.
    const isFirst = !UserDataMgr.wsqzData.getMapInfo(MapId)?.finish_info?.finish_times
    list.removeAllItems()
    for (const pack of isFirst ? FirstPassReward : []) {
      if (pack.Id !== ItemDataMgr.VIP_EXP) list.addItem(itemSlot(pack, 76, { isFirstPass: true }))
    }
    for (const pack of PassReward) list.addItem(itemSlot(pack, 76))
    for (const pack of ShowItem) list.addItem(itemSlot(pack, 76, { isProbalityReward: true }))
    list.resizeContent()
  }

  // The way in

  clickGoZone(): void {
    // The order of the checks matters: a run already open goes on without the checks of whyNot, a
    // ticket or a question, and tickets are looked at only once a party could set out.
    const row = WSQZDataMgr.getMapData(this.mapId)
    if (!row) return
    const { spiritData, wsqzData, itemData } = UserDataMgr
    if (!spiritData.spiritCount) {
      GameCore.addActionInfo(words_ch.wsqz_nospirit_prompt)
      return
    }
    if (wsqzData.mapIsOpen(row.MapId)) {
      this.enter(row.MapId)
      return
    }
    const reason = whyNot(row)
    if (reason) {
      GameCore.addActionInfo(reason)
      return
    }
    const ticket = WSQZDataMgr.gameData.TicketItemId
    // With a price of 3 and one ticket in the bag, 2 are missing and the purchase opens for
    // exactly those. Zero or less means there are enough, and the player is asked to confirm.
    const missing = row.Ticket - itemData.getItemCount(ticket)
    if (missing > 0) this.buyTickets(ticket, missing)
    else this.confirm(row, ticket)
  }

  private buyTickets(ticket: number, missing: number): void {
    // Taking the listener off first keeps it single, however often the player taps the button
    // before buying.
    WebSocketMgr.instance.off(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
    const shopItem = ItemDataMgr.getItemDataById(ticket)?.TargetShopItemId
    WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, shopItem, ticket, missing, '', BuyParamType.wsqzTicket)
  }

  /** Whoever buys tickets here wants to go at once. */
  private onGetItem({ buy_param }: cmsg.CNotifyGetItems): void {
    if (buy_param !== BuyParamType.wsqzTicket) return
    // Items gained in another way have left the listener waiting above. The first fitting purchase
    // removes it, so a second one does not ask for another start.
    WebSocketMgr.instance.off(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
    WebSocketMgr.instance.ReqOGexpelStart(this.mapId)
  }

  private confirm({ MapId, Name, Ticket }: OuterGodsExpelMapConfRow, ticket: number): void {
    const item = ItemDataMgr.getItemDataById(ticket)?.Name ?? ''
    WinMgr.ask(StringUtils.Format(words_ch.wsqz_open_confirm, item, Ticket, Name), () =>
      WebSocketMgr.instance.ReqOGexpelStart(MapId),
    )
  }

  /** The player may look at another map by now. */
  private onStartResp(mapId: number): void {
    // Brings the choice back to the map that was started, so that the window shows the right one
    // when the player returns to it.
    this.select(this._mapComps.find(map => map.mapId === mapId) ?? null)
    UserDataMgr.wsqzData.resetReadedStory()
    this.enter(mapId)
  }

  private enter(mapId: number): void {
    const story = UserDataMgr.wsqzData.getStory(StoryTimeType.map, mapId)
    if (!story) {
      leadIntoMap(mapId)
      return
    }
    // Set before the story opens, so that onStoryClosed knows which map to lead into. Without a
    // story this step is skipped and the way in is immediate.
    this.awaited = mapId
    UserDataMgr.wsqzData.showStory(story, false, null, false, true)
  }

  private onStoryClosed(): void {
    const mapId = this.awaited
    // Cleared at once, so that the close of a later story does not lead into this map again. The
    // run must also still be open by then.
    this.awaited = 0
    if (UserDataMgr.wsqzData.mapIsOpen(mapId)) leadIntoMap(mapId)
  }
}

declare module '#ui/windows/WindowKeys' {
  // Derived from show, so the arguments known for this window change along with its signature.
  interface WindowArgs {
    'adventure/prefabs/landMapWin': Parameters<LandMapWin['show']>
  }
}
