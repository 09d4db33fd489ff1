import { WarningType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemConfRow } from '#common/tables/rows'
import { word, words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, sprite } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { addNoFlag, createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ItemInfoComp } from './ItemInfoComp'

enum BagTab {
  ALL,
  FOREVER,
  TIMELIMIT,
  EXPERIENCE,
}
const allTabs = [BagTab.ALL, BagTab.FOREVER, BagTab.TIMELIMIT, BagTab.EXPERIENCE]

/** Below a row of tiles, with their names: on phones some take two lines. */
const ledge = () => (GameCore.isNative ? { h: 88, y: -95 } : { h: 46, y: -78 })
/** How much longer it is than its row: larger names are as wide as the places of their tiles. */
const ledgeEnds = () => (GameCore.isNative ? 20 : -7)

/** What the player has in his bag. */
export class BagWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_collect'
  tabGroup!: TabGroup
  ctrl!: ListViewCtrl
  itemInfo!: ItemInfoComp
  private noFlag: Node | null = null
  private selectedId = 0
  /** All items of the list: tiles far below are made only when they are scrolled to. */
  private listed: readonly number[] = []
  /** For which width the ledges were made. */
  private listedWidth = 0

  override show(): void {
    super.show()
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    this.tabGroup.node.on('onTabChanged', () => this.list(), this)
    this.tabGroup.init(
      allTabs.map(value => ({ label: word(`bag_tabname_${value}`) ?? '', value, needWarning: true })),
      0,
      false,
    )
    this.updateWarnings()
  }

  // The items of a tab

  private get itemIds(): number[] {
    const tab: BagTab = this.tabGroup.selectedValue
    return UserDataMgr.itemData.items
      .filter(item => {
        const row = ItemDataMgr.getItemDataById(item.item_id)
        return row && !ItemDataMgr.itemIsHidden(row.Id) && isIn(tab, row, item)
      })
      .map(({ item_id }) => item_id)
      .sort((a, b) => ItemDataMgr.getItemSortIndex(b) - ItemDataMgr.getItemSortIndex(a))
  }

  private list(chosen = 0): void {
    const { itemIds } = this
    this.listed = itemIds
    this.listedWidth = this.ctrl.scrollView.view.width
    this.ctrl.removeAllItems()
    // The first ledge asks for the columns before there is a tile.
    this.ctrl.initListCtrl()
    this.ctrl.addTiles(itemIds, (id, i) => this.createTile(id, i))
    this.select(chosen || (itemIds[0] ?? 0))
    this.noFlag ??= addNoFlag(words_ch.BagWin, this.node)
    if (this.noFlag) this.noFlag.active = itemIds.length === 0
  }

  private createTile(id: number, index: number): Node | null {
    const item = UserDataMgr.itemData.getItemById(id)
    const node = createItem()
    const view = node?.need(ItemComp)
    if (!item || !node || !view) return null
    node.name = `item_${id}`
    view.enableName = true
    if (GameCore.isNative) view.itemName.node.y = ledge().y + 6
    view.enableNativeClickTips = false
    view.item = item
    view.updateIsNew()
    view.selected = id === this.selectedId
    node.on('touch-end', () => {
      AudioMgr.inst.playClick()
      if (id !== this.selectedId) this.select(id)
    })
    if (index % this.ctrl.column === 0) node.addChild(this.createShelf(), 0)
    return node
  }

  /** The first of a row brings the ledge along, so that it scrolls with them. */
  private createShelf(): Node {
    const { itemWidth, columnGap } = this.ctrl
    const x = (this.rowWidth - itemWidth - columnGap) / 2
    return sprite('shelf', { picture: 'bag/shelf', ...ledge(), w: this.rowWidth + ledgeEnds(), x }).node
  }

  private get rowWidth(): number {
    const { column, itemWidth, columnGap } = this.ctrl
    return column * (itemWidth + columnGap)
  }

  private get tiles(): ItemComp[] {
    return this.ctrl.items.map(node => node.need(ItemComp))
  }

  private select(id: number): void {
    this.selectedId = id
    for (const tile of this.tiles) tile.selected = tile.itemId === id
    this.itemInfo.item = UserDataMgr.itemData.getItemById(id) ?? null
  }

  private updateWarnings(): void {
    const fresh = new Set<BagTab>()
    for (const id of UserDataMgr.itemData.newGet) {
      const row = ItemDataMgr.getItemDataById(id)
      fresh.add(BagTab.ALL)
      if (row?.IsExperience) fresh.add(BagTab.EXPERIENCE)
      if (row) fresh.add(row.ExpireType ? BagTab.TIMELIMIT : BagTab.FOREVER)
    }
    for (const tab of allTabs) {
      this.tabGroup.setWarningActive(tab, fresh.has(tab) ? WarningType.Warning : WarningType.None)
    }
  }

  // What changes while it is open

  /** As long as the same things lie in the bag, only their numbers change and nothing moves. */
  protected override redraw(): void {
    const isSame = this.itemIds.join() === this.listed.join()
    if (isSame && this.ctrl.scrollView.view.width === this.listedWidth) {
      for (const tile of this.tiles) {
        tile.item = UserDataMgr.itemData.getItemById(tile.itemId) ?? null
        tile.updateIsNew()
      }
      this.select(this.selectedId)
    } else this.list(isSame ? this.selectedId : 0)
    this.updateWarnings()
  }

  /** Ledges are as long as their rows. */
  override onResize(): void {
    this.redrawSoon()
  }

  private onSecond(): void {
    this.itemInfo.updateCountdown()
    for (const tile of this.tiles) tile.updateCountdown()
  }

  // What can be done with the chosen one

  sellClick(): void {
    const { item } = this.itemInfo
    if (item) WinMgr.showWin(WinMgr.USE_ITEM, WinMgr.None, item, true)
  }

  useClick(): void {
    const { item } = this.itemInfo
    const row = ItemDataMgr.getItemDataById(item?.item_id ?? 0)
    if (!item || !row) return
    if (row.ItemType === gameconf.ItemType.ITChangeNickname) WinMgr.showWin('prefabs/win/bag/renameWin')
    else if (row.ItemType !== gameconf.ItemType.ITChooseGift) WinMgr.showWin(WinMgr.USE_ITEM, WinMgr.None, item)
    else if (ItemDataMgr.getItemGiftData(row.EffectId ?? 0)) {
      WinMgr.showWin(WinMgr.itemChooseGiftWin, WinMgr.None, row.Id)
    } else GameCore.addActionInfo(words_ch.item_gift_error)
  }

  /** Whatever closes the bag, its news were seen. */
  override handleClose(byUser?: boolean): void {
    super.handleClose(byUser)
    UserDataMgr.itemData.clearItemNew()
  }
}

function isIn(tab: BagTab, { IsExperience, ExpireType }: ItemConfRow, { expire_time }: gamedef.Item): boolean {
  const isTimed = !!ExpireType || Number(expire_time) > 0
  if (tab === BagTab.EXPERIENCE) return !!IsExperience
  return tab === BagTab.ALL || isTimed === (tab === BagTab.TIMELIMIT)
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/bag/bagWin': Parameters<BagWin['show']>
  }
}
