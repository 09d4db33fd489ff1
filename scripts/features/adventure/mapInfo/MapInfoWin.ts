import { MapInfoTab } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Label, label, type Node, node } from '#engine'
import type { ItemInfoComp } from '#features/collection/bag/ItemInfoComp'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { WSQZDataMgr } from '../data/WSQZDataMgr'
import { onPartyNews } from '../party/partyNews'
import { itemSlot } from '../tiles'
import type { PartySpirit } from '../zone/PartySpirit'
import type { ZoneHeroItem } from '../zone/ZoneHeroItem'
import { isChest, lootOfStage } from './loot'
import { MapInfoItem } from './MapInfoItem'
import { WsqzFinshRewardItem } from './WsqzFinshRewardItem'

const { ItemTagTypeOGExpelBag } = gameconf.ItemTagType
const slotSize = 148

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
  finshItem!: Node
  mapRuntimeImg!: RuntimeImg
  spirit!: PartySpirit
  heroes!: ZoneHeroItem[]
  private mapId = 0
  private selected = 0

  override show(mapId: number, tab = MapInfoTab.ZONE_INFO): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.mapId = mapId
    const map = WSQZDataMgr.getMapData(mapId)
    this.land.load(`wsqz/landmap_bg_${map?.LandId ?? 1}`)
    this.titleLabel.text = map?.Name ?? ''
    for (const _ of WSQZDataMgr.getZonesByMap(mapId) ?? []) {
      const row = createPrefabNode('adventure/prefabs/mapInfoItem')
      if (row) this.zoneListCtrl.addItem(row)
    }
    this.zoneListCtrl.resizeContent()
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.WSQZ_MAPHERO_BASEINFO, GameCore.NOTIFY_WSQZ_STAGEINFO)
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
    this.mapNode.active = tab === MapInfoTab.ZONE_INFO
    this.itemNode.active = tab === MapInfoTab.ITEM_PVE
    this.mapBossRewardNode.active = tab === MapInfoTab.ITEM
    if (!UserDataMgr.wsqzData.mapIsOpen(this.mapId)) return
    if (this.mapNode.active) this.updateZones()
    if (this.itemNode.active) this.updateSupplies()
    if (this.mapBossRewardNode.active) this.updateLoot()
  }

  private updateZones(): void {
    const { mapId } = this
    const zones = WSQZDataMgr.getZonesByMap(mapId) ?? []
    for (const [i, row] of this.zoneListCtrl.items.entries()) row.need(MapInfoItem).show(mapId, zones[i]!.ZoneId)
  }

  // Supplies

  private updateSupplies(): void {
    const { mapId } = this
    const { wsqzData } = UserDataMgr
    const items = wsqzData.getMapItemsByTag(mapId, ItemTagTypeOGExpelBag)
    this.itemListCtrl.removeAllItems(false)
    for (const item of items) this.itemListCtrl.addItem(this.supply(item))
    this.itemListCtrl.resizeContent()
    this.noItem.active = items.length === 0
    const chosen = items.find(({ id }) => id === this.selected)
    this.itemInfo.node.active = chosen !== undefined
    if (chosen) this.itemInfo.item = { item_id: chosen.id, count: chosen.count }
    else if (items[0]) this.select(items[0].id)
    this.spirit.mapId = mapId
    const party = wsqzData.getMapHeroes(mapId)
    for (const [i, hero] of this.heroes.entries()) hero.heroData = party[i] ?? null
  }

  private supply({ id, count, in_use }: gamedef.OGExpelMapItem): Node {
    const slot = itemSlot({ Id: id, Count: count }, slotSize, {
      enableTips: false,
      enableNativeClickTips: false,
      selected: id === this.selected,
    })
    const name = ItemDataMgr.getItemDataById(id)?.Name ?? ''
    const text = in_use ? `${name} · 使用中` : name
    slot.addChild(label('name', { text, size: 19, bold: true, outline: 2, y: -94 }).node)
    slot.on('touch-end', () => {
      AudioMgr.inst.playClick()
      this.select(id)
    })
    return node('cell', { w: slotSize, h: slotSize }, slot)
  }

  private select(id: number): void {
    this.selected = id
    this.updateSupplies()
  }

  clickUse(): void {
    if (this.selected) UserDataMgr.itemData.handleUseItem(this.selected, 1)
  }

  // Loot

  private updateLoot(): void {
    const rows = this.mapBossInfoCtrl.items
    if (rows.length) {
      for (const row of rows) row.need(WsqzFinshRewardItem).updateView()
      return
    }
    const { mapId } = this
    const zones = WSQZDataMgr.getZonesByMap(mapId) ?? []
    const exits = zones
      .map(({ ZoneId }) => UserDataMgr.wsqzData.getZoneExitStageId(mapId, ZoneId))
      .sort((a, b) => a - b)
    for (const stageId of exits) {
      const row = createPrefabNode('adventure/prefabs/wsqzFinshRewardItem')
      row?.need(WsqzFinshRewardItem).setData(stageId)
      if (row) this.mapBossInfoCtrl.addItem(row)
    }
    this.mapBossInfoCtrl.resizeContent()
    const all = [...(WSQZDataMgr.getMapData(mapId)?.PassReward ?? []), ...exits.flatMap(lootOfStage)]
    for (const pack of all.filter(isChest)) this.finshItem.addChild(itemSlot(pack, 132, { isPreview: true }))
    this.mapRuntimeImg.load(`wsqz/landMap/map_bg_${mapId}`)
  }

  // Buttons

  clickGiveup(): void {
    const { mapId } = this
    const ticket = ItemDataMgr.getItemDataById(WSQZDataMgr.gameData.TicketItemId)?.Name ?? ''
    WinMgr.showConfirm(
      StringUtils.Format(words_ch.wsqz_giveup_confirm, ticket),
      { btnName: words_ch.confirm, callback: () => WebSocketMgr.instance.ReqOGexpelEnd(mapId) },
      { btnName: words_ch.cancel },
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
