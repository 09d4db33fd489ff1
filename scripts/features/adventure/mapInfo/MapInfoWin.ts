/*
 * Shows the state of a run on one map in three tabs: its zones, the supplies with the party, and
 * the loot. Opening the window builds the zone rows once and notes the exit stage of each; later
 * news and changes of tab go through redraw, which refreshes the zones and fills whichever of the
 * other two tabs is in sight. Supplies are rebuilt from nothing each time, whereas loot rows are
 * built once and then refreshed. Using a supply or giving up the run is passed on to the player's
 * data or the server.
 */
import { MapInfoTab } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, label, type Node, node, sprite } from '#engine'
import { onPartyNews } from '#features/adventure/party/partyNews'
import { itemSlot } from '#features/adventure/tiles'
import type { PartySpirit } from '#features/adventure/zone/PartySpirit'
import type { ZoneHeroItem } from '#features/adventure/zone/ZoneHeroItem'
import type { ItemInfoComp } from '#features/collection/bag/ItemInfoComp'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { lootOfStage } from './loot'
import { MapInfoItem } from './MapInfoItem'
import { WsqzFinshRewardItem } from './WsqzFinshRewardItem'

const { ItemTagTypeOGExpelBag } = gameconf.ItemTagType
const slotSize = 148
/** However little there is to lie on them. */
const minShelves = 2
/** From the first place of a row. */
const shelf = { w: 1048, h: 46, x: 400, y: -94 }
const nook = { w: 1048, h: 166, x: 400, y: 9 }

/** How a run stands: its zones, its supplies, and the loot that still waits. */
export class MapInfoWin extends BaseWindow {
  override isFullScreen = true
  override updateCurrency = false
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  land!: RuntimeImg
  titleLabel!: Label
  tabGroup!: TabGroup
  mapNode!: Node
  itemNode!: Node
  mapBossRewardNode!: Node
  zoneListCtrl!: ListViewCtrl
  itemListCtrl!: ListViewCtrl
  mapBossInfoCtrl!: ListViewCtrl
  itemInfo!: ItemInfoComp
  noItem!: Node
  finshItem!: WsqzFinshRewardItem
  mapRuntimeImg!: RuntimeImg
  spirit!: PartySpirit
  heroes!: ZoneHeroItem[]
  private mapId = 0
  /** Where each zone is left. */
  private _mapZoneStageId: number[] = []
  private selectedItemComp: ItemComp | null = null

  override show(mapId: number, tab = MapInfoTab.ZONE_INFO): void {
    super.show()
    this.mapId = mapId
    const map = WSQZDataMgr.getMapData(mapId)
    // A map without a row in the tables falls back to the picture of land 1.
    this.land.load(`wsqz/landmap_bg_${map?.LandId ?? 1}`)
    this.titleLabel.text = map?.Name ?? ''
    for (const zone of WSQZDataMgr.getZonesByMap(mapId) ?? []) {
      const row = createPrefabNode('adventure/prefabs/mapInfoItem')
      if (!row) return
      row.need(MapInfoItem).zone = zone
      this.zoneListCtrl.addItem(row)
      // Kept for the loot tab, which shows one row for each of these stages.
      this._mapZoneStageId.push(UserDataMgr.wsqzData.getZoneExitStageId(mapId, zone.ZoneId))
    }
    this.zoneListCtrl.resizeContent()
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.WSQZ_MAPHERO_BASEINFO, GameCore.NOTIFY_WSQZ_STAGEINFO)
    // Listens before init, so that a change of tab told during it is heard.
    this.tabGroup.node.on('onTabChanged', this.redraw, this)
    const { ZONE_INFO, ITEM_PVE, ITEM } = MapInfoTab
    this.tabGroup.init(
      [
        { label: words_ch.wsqz_mapinfo_tab_0, value: ZONE_INFO },
        { label: words_ch.wsqz_mapinfo_tab_1, value: ITEM_PVE },
        { label: words_ch.wsqz_mapinfo_tab_2, value: ITEM },
      ],
      tab,
    )
  }

  protected override redraw(): void {
    const tab = this.tabGroup.selectedValue
    // The tabs are switched before the check below, so they still respond when the map is no
    // longer open.
    this.mapNode.active = tab === MapInfoTab.ZONE_INFO
    this.itemNode.active = tab === MapInfoTab.ITEM_PVE
    this.mapBossRewardNode.active = tab === MapInfoTab.ITEM
    // Once the run is over there is nothing left to read, and the contents stay as they were last
    // drawn.
    if (!UserDataMgr.wsqzData.mapIsOpen(this.mapId)) return
    for (const row of this.zoneListCtrl.items) row.need(MapInfoItem).updateView()
    if (this.itemNode.active) this.selectItemView()
    if (this.mapBossRewardNode.active) this.selectFinishReward()
  }

  // Supplies

  private selectItemView(): void {
    const { mapId } = this
    const { wsqzData } = UserDataMgr
    // The slots are about to be thrown away, and clickUse must not act on one that is gone.
    this.selectedItemComp = null
    this.itemInfo.node.active = false
    this.itemListCtrl.removeAllItems(false)
    const items = wsqzData.getMapItemsByTag(mapId, ItemTagTypeOGExpelBag)
    this.fillShelves(items)
    this.noItem.active = items.length === 0
    this.spirit.mapId = mapId
    const party = wsqzData.getMapHeroes(mapId)
    // Places beyond the size of the party are set to null, which clears a hero shown there before.
    for (const [i, hero] of this.heroes.entries()) hero.heroData = party[i] ?? null
  }

  /** The first place of each row brings its shelf. */
  private fillShelves(items: readonly gamedef.OGExpelMapItem[]): void {
    const { itemListCtrl: list } = this
    // How many fit beside each other is known from the first one on.
    for (let i = 0; i < Math.max(items.length, minShelves * list.column); i++) {
      const place = node('place', { w: slotSize, h: slotSize })
      // With 7 columns and 10 items the loop makes 14 places, 4 of them empty, and shelves come at
      // 0 and 7. With 16 items it makes 16, and the third shelf comes at 14.
      if (i % list.column === 0) {
        place.addChild(sprite('nook', { picture: 'bag/nook', ...nook }).node)
        place.addChild(sprite('shelf', { picture: 'bag/shelf', ...shelf }).node)
      }
      const item = items[i]
      // A place without an item is still added, or the lower shelf would be missing when there is
      // little to show.
      if (item) place.addChild(this.supply(item))
      list.addItem(place)
    }
    list.resizeContent()
  }

  private supply({ id, count, in_use }: gamedef.OGExpelMapItem): Node {
    // Tips are turned off because a tap here selects the supply, and its details are told in
    // itemInfo.
    const slot = itemSlot({ Id: id, Count: count }, slotSize, { enableTips: false, enableNativeClickTips: false })
    const name = ItemDataMgr.getItemDataById(id)?.Name ?? ''
    const text = in_use ? StringUtils.Format(words_ch.wsqz_supply_in_use, name) : name
    slot.addChild(label('name', { text, size: 19, bold: true, outline: 2, y: -94 }).node)
    const item = slot.getDeep(ItemComp)!
    item.updateIsNew()
    slot.on('touch-end', () => {
      AudioMgr.inst.playClick()
      this.selectItemComp(item)
    })
    return slot
  }

  private selectItemComp(item: ItemComp): void {
    // A second tap on the same supply leaves it selected.
    if (item === this.selectedItemComp) return
    if (this.selectedItemComp) this.selectedItemComp.selected = false
    this.selectedItemComp = item
    item.selected = true
    this.itemInfo.isPreview = item.isPreview
    this.itemInfo.item = item.item
  }

  clickUse(): void {
    // Uses one piece at a time, and does nothing while no supply is selected.
    if (this.selectedItemComp) UserDataMgr.itemData.handleUseItem(this.selectedItemComp.itemId, 1)
  }

  // Loot

  private selectFinishReward(): void {
    const { mapId, mapBossInfoCtrl } = this
    for (const row of mapBossInfoCtrl.items) row.need(WsqzFinshRewardItem).updateView()
    // Rows built earlier have just been refreshed; going on would add them and the chests a second
    // time.
    if (mapBossInfoCtrl.items.length) return
    // A copy, because the loot of the zones is pushed onto it and the table's own list must stay
    // as it is.
    const all = [...(WSQZDataMgr.getMapData(mapId)?.PassReward ?? [])]
    // Sorted by number into a new array, so the noted order of the zones is kept.
    for (const stageId of this._mapZoneStageId.toSorted((a, b) => a - b)) {
      const stage = UserDataMgr.wsqzData.getMapStage(stageId)
      const row = createPrefabNode('adventure/prefabs/wsqzFinshRewardItem')
      // A stage the player's data do not hold is passed over, and its loot is missing from the
      // chests as well.
      if (!stage || !row) continue
      const rewards = lootOfStage(stageId)
      row.need(WsqzFinshRewardItem).setData(stage, rewards)
      mapBossInfoCtrl.addItem(row)
      all.push(...rewards)
    }
    mapBossInfoCtrl.resizeContent()
    // Gets the rewards of the map and of its zones together, and picks out the chests itself.
    this.finshItem.setAllChestReward(all)
    this.mapRuntimeImg.load(`wsqz/landMap/map_bg_${mapId}`)
  }

  // Buttons

  clickGiveup(): void {
    const { mapId } = this
    const ticket = ItemDataMgr.getItemDataById(WSQZDataMgr.gameData.TicketItemId)?.Name ?? ''
    // The request goes out from the callback, after the player has agreed; the question names the
    // ticket.
    WinMgr.ask(StringUtils.Format(words_ch.wsqz_giveup_confirm, ticket), () =>
      WebSocketMgr.instance.ReqOGexpelEnd(mapId),
    )
  }

  onClickHelp(): void {
    WinMgr.showWin(WinMgr.HelpWin)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/mapInfoWin': Parameters<MapInfoWin['show']>
  }
}
