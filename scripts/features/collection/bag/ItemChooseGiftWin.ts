/*
 * Lets the player mark a fixed number of offered items and sends the choice to the server. `show`
 * reads the offer and builds the tiles, and each tap goes through `toggle`, which keeps
 * `_selectedItems` and the tiles' marks in step. `updateConfirm` then opens the button only for a
 * complete choice, and `clickConfirm` sends it. Separately, `redraw` marks owned items again
 * whenever heroes, skins, cards or titles change.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** So many gifts have room to be seen large. */
const few = { count: 4, scale: 1.36, gap: 24 }

/** The player takes some of what a gift offers. */
export class ItemChooseGiftWin extends BaseWindow {
  override updateCurrency = false
  ctrl!: ListViewCtrl
  confirmBtn!: CommonBtn
  /** The oldest first. */
  private _selectedItems: ItemComp[] = []
  private _itemId = 0
  private chooseCount = 0
  private scale = 1

  override show(itemId: number): void {
    super.show()
    this._itemId = itemId
    const gift = ItemDataMgr.getItemGiftData(ItemDataMgr.getItemEffectId(itemId))
    this.chooseCount = gift?.ChooseCount ?? 0
    const offered = gift?.ItemList ?? []
    // Must come before the tiles are added: `addItem` reads `scale`, and the list needs its larger
    // cells by then. Four offered items are enlarged, five are not.
    if (offered.length <= few.count) this.enlarge()
    for (const item of offered) this.addItem(item)
    this.ctrl.resizeContent()
    this.updateConfirm()
    const { NOTIFY_UPDATEHERO, NOTIFY_UPDATESKIN, NOTIFY_UPDATEBUILDCARD, NOTIFY_UPDATETITLE } = GameCore
    this.redrawOn(NOTIFY_UPDATEHERO, NOTIFY_UPDATESKIN, NOTIFY_UPDATEBUILDCARD, NOTIFY_UPDATETITLE)
    this.redraw()
  }

  /** What the player has already is marked. */
  protected override redraw(): void {
    for (const tile of this.ctrl.items) {
      const view = tile.need(ItemComp)
      view.isOwn = UserDataMgr.isOwnItem(view.itemId)
    }
  }

  private enlarge(): void {
    const { ctrl } = this
    this.scale = few.scale
    // The cells grow by the same factor as the tiles, so that the larger tiles keep to their own
    // cells.
    ctrl.initListCtrl(ctrl.itemWidth * few.scale, ctrl.itemHeight * few.scale, few.gap)
  }

  private addItem(item: ItemPair): void {
    const tile = createItem()
    if (!tile) return
    tile.scale = this.scale
    const view = tile.need(ItemComp)
    view.enableTips = true
    view.tipOver = true
    view.enableName = true
    view.isPreview = true
    view.item = ItemDataMgr.createItemData(item)
    tile.on('touch-end', () => this.toggle(view))
    this.ctrl.addItem(tile)
  }

  private toggle(tile: ItemComp): void {
    AudioMgr.inst.playClick()
    // Without the tapped tile the list is either as long as before, so the tile is newly taken, or
    // one shorter, so it is given back.
    const others = this._selectedItems.filter(one => one !== tile)
    const isTaken = others.length === this._selectedItems.length
    // A full choice makes room by dropping its oldest. With two allowed and A, B taken, a tap on C
    // unmarks A and leaves B, C; a tap on B then leaves only C.
    if (isTaken && others.length >= this.chooseCount) others.shift()!.selected = false
    tile.selected = isTaken
    this._selectedItems = isTaken ? [...others, tile] : others
    this.updateConfirm()
  }

  private updateConfirm(): void {
    const { length } = this._selectedItems
    this.confirmBtn.labelstring = `${words_ch.confirm} ${length}/${this.chooseCount}`
    // The check for more than zero matters when no gift was found: `chooseCount` is 0 then, and 0
    // of 0 would count as complete.
    this.confirmBtn.interactable = length > 0 && length === this.chooseCount
  }

  clickConfirm(): void {
    const params = this._selectedItems.map(({ itemId }) => itemId)
    // Uses one gift, with the chosen item ids as `params` in the order they were tapped. The
    // window closes at once and doesn't wait for the answer.
    WebSocketMgr.instance.ReqUseItem(this._itemId, 1, 0, { params })
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/bag/itemChooseGiftWin': Parameters<ItemChooseGiftWin['show']>
  }
}
