/*
 * Asks how many of an item to use or sell, and sends the request. `show` fixes the mode in
 * `_isSold`, which every later step follows: the limit in `redraw`, the proceeds in `showSale` and
 * the request in `confirmClick`. The count lives in `countSelect` and is read anew each time.
 * Answers come back to `onSold` or `onUsed`, and only a success closes the window.
 */
import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, RichText } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { setButtonSkin } from '#ui/controls/buttons/buttonSkin'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CountSelect } from '#ui/controls/choices/CountSelect'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { itemLook } from '#ui/tiles/items/itemLook'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The colour code and the name of an item, for texts. */
function named(itemId: number): [color: string, name: string] {
  // An unknown id falls back to quality 1 and an empty name, so the texts can still be built.
  const { QualityType = 1, Name = '' } = ItemDataMgr.getItemDataById(itemId) ?? {}
  return [GameStyles.colourText('colorstr_itemquality_', QualityType), Name]
}

/** Uses or sells some of an item. */
export class ItemUseWin extends BaseWindow {
  override isBlur = true
  soldLabel!: RichText
  countSelect!: CountSelect
  itemComp!: ItemComp
  itemName!: Label
  title!: Label
  confirmBtn!: CommonBtn
  private _item: ItemRecord = { item_id: 0, count: 0 }
  private _isSold = false

  override show(item: ItemRecord, isSold = false): void {
    super.show()
    this._item = item
    this._isSold = isSold
    const row = ItemDataMgr.getItemDataById(item.item_id)
    this.itemComp.enableNativeClickTips = false
    this.itemName.text = row?.Name ?? ''
    if (row) this.itemName.color = itemLook(row).color
    this.title.text = isSold ? words_ch.title_sell_item : words_ch.title_use_item
    if (isSold) setButtonSkin(this.confirmBtn, 1, words_ch.sell)
    else setButtonSkin(this.confirmBtn, 2, words_ch.use)
    this.soldLabel.node.active = isSold
    // The proceeds depend on the count, so each change of it writes them anew.
    this.countSelect.node.on('valueChanged', this.showSale, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    this.redraw()
  }

  /** There may be more or less of it by now. When all of it is used up, the answer closes the window. */
  protected override redraw(): void {
    const { item_id } = this._item
    // An item that has left the bag is shown by the last known record, so the window still has
    // something to draw until it closes.
    const item = UserDataMgr.itemData.getItemById(item_id) ?? this._item
    // The limit per use doesn't hold for sales. Of 30 pieces with a `MaxUseCount` of 10, up to 10
    // can be used at once, but all 30 sold.
    const most = this._isSold ? undefined : ItemDataMgr.getItemDataById(item_id)?.MaxUseCount
    this.itemComp.item = item
    this.countSelect.max = Math.min(item.count, most ?? item.count)
    // A new maximum may come with a new count, so the proceeds are written again.
    this.showSale()
  }

  private showSale(): void {
    if (!this._isSold) return
    const { item_id } = this._item
    const count = this.countSelect.num
    const returned = ItemDataMgr.getItemDataById(item_id)?.SellReturnItems ?? []
    // The row gives the return for one piece: selling 3 that return 50 each shows 150. An item
    // that returns nothing leaves this part of the text empty.
    const gain = returned.map(({ Id, Count }) => {
      const [color, name] = named(Id)
      return `<color=#${color}>${Count * count}${name}</color>`
    })
    this.soldLabel.text = StringUtils.Format(words_ch.sell_desc, ...named(item_id), count, gain.join(''))
  }

  confirmClick(): void {
    const { item_id } = this._item
    const count = this.countSelect.num
    const socket = WebSocketMgr.instance
    // Each mode has its own request and its own answer; nothing is taken from the bag here.
    if (this._isSold) {
      socket.ReqSell(item_id, count)
      socket.hearAnswer(ProtoBufId.CMSG_CRESPSELLITEM, this.onSold, this)
    } else {
      socket.ReqUseItem(item_id, count)
      socket.hearAnswer(ProtoBufId.CMSG_CRESPUSEITEM, this.onUsed, this)
    }
  }

  private onSold({ error_code }: cmsg.CRespSellItem): void {
    // On an error the code is appended to the message and the window stays open for another try.
    GameCore.addActionInfo(error_code ? words_ch.ItemUseWin + error_code : words_ch.sell_success)
    if (!error_code) this.onClose()
  }

  private onUsed({ error_code, item_id, count }: cmsg.CRespUseItem): void {
    if (error_code) {
      GameCore.addActionInfo(words_ch.ItemUseWin1 + error_code)
      return
    }
    // Name and number come from the answer, not from the selector, which may have changed since
    // the request.
    GameCore.addActionInfo(StringUtils.Format(words_ch.use_success, ...named(item_id), count))
    this.onClose()
  }
}

/**
 * Ties the window's key to the parameters of `show`, so a change there also changes what callers
 * have to pass.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/bag/itemUseWin': Parameters<ItemUseWin['show']>
  }
}
