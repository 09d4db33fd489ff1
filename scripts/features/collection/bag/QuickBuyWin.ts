import { FunctionId } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CountSelect } from '#ui/controls/choices/CountSelect'
import { getCurrencyName } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuyRow } from '#ui/tiles/money/BuyRow'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const { CURTDiamond, CURTGold } = gameconf.CurrencyType

/** The shop may have some of it for gold, too, often several in a pack. */
function goldOffer(itemId: number, { ShopType, CurrencyType }: ShopItemConfRow): string {
  if (CurrencyType !== CURTDiamond || !UserDataMgr.instance.checkIsFunctionOpen(FunctionId.SHOP)) return ''
  for (const row of ShopDataMgr.shopItems) {
    const pack = row.ItemPack?.find(({ Id }) => Id === itemId)
    if (!pack || row.ShopType !== ShopType || row.CurrencyType !== CURTGold) continue
    const left = (row.BuyLimitCount ?? 0) - UserDataMgr.instance.getBuyCount(row.Id)
    if (left > 0) return StringUtils.Format(words_ch.quickBuy_gold, left * pack.Count)
  }
  return ''
}

/** Buys what is missing without a way to the shop. */
export class QuickBuyWin extends BaseWindow {
  override updateCurrency = false
  icon!: RuntimeImg
  itemName!: Label
  promptLabel!: Label
  /** What it is for, or that there is not enough for all that is missing. */
  noteLabel!: Label
  /** That the shop has it for gold as well. */
  goldLabel!: Label
  buyRow!: BuyRow
  countSelector!: CountSelect
  priceView!: PriceViewComp
  confirmBtn!: CommonBtn
  /** Set by the adventure map, whose supplies belong to one map. */
  mapId = 0
  private _shopItem: ShopItemConfRow | null = null
  private _buyParam = 0
  private itemId = 0
  /** As the player reads it. The server refuses an old one. */
  private unitPrice = 0

  /** At least `count` pieces, as far as the player can pay them. */
  override show(shopItemId = 0, itemId = 0, count = 1, prompt = '', [buyParam = 0]: [buyParam?: number] = []): void {
    super.show()
    const row = ShopDataMgr.getShopDataById(shopItemId) ?? null
    this._buyParam = buyParam
    this._shopItem = row
    this.itemId = itemId
    this.tell(prompt, prompt ? '' : ItemDataMgr.getItemDataById(itemId)?.Desc)
    if (!row) {
      this.confirmBtn.interactable = false
      return
    }
    const packed = row.ItemPack?.[0]?.Count ?? 1
    this.itemName.text = packed > 1 ? `${row.Name}×${packed}` : row.Name
    this.icon.load(itemId && row.IsItemIcon ? ItemDataMgr.getItemIconRes(itemId) : `base/shopitem/${shopItemId}`)
    this.unitPrice = ShopDataMgr.getCurrentPrice(row)
    const least = Math.ceil(count / packed)
    this.buyRow.offer = { price: this.unitPrice, currencyType: row.CurrencyType, least, most: row.MaxBuyCount }
    // Whoever buys fewer than he came for knows it before.
    if (this.countSelector.num < least) this.tell(prompt, StringUtils.Format(words_ch.quickBuy_missing, count))
    this.redrawOn(GameCore.UPDATE_SHOP_LIMIT_DATA)
    this.redraw()
  }

  /** At midnight the shop has more of it. */
  protected override redraw(): void {
    this.goldLabel.text = this._shopItem ? goldOffer(this.itemId, this._shopItem) : ''
    this.goldLabel.node.active = this.goldLabel.text !== ''
  }

  private tell(prompt: string, note = ''): void {
    this.promptLabel.text = prompt
    this.noteLabel.text = note
    for (const { node, text } of [this.promptLabel, this.noteLabel]) node.active = text !== ''
  }

  clickBuy(): void {
    const row = this._shopItem
    if (!row) return
    const { countSelector, unitPrice, _buyParam, mapId } = this
    const { currencyType, isEnough } = this.priceView
    if (!isEnough) {
      this.tellShortage(currencyType)
      return
    }
    const socket = WebSocketMgr.instance
    socket.ReqBuy(row.Id, countSelector.num, unitPrice, row.ShopBuyPriceType, currencyType, _buyParam, 0, mapId)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPBUYSHOPITEM, this.onBought, this)
    // The answer may be lost with the line. Whoever still lacks the goods is led here again.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.onClose, this)
  }

  clickCancel(): void {
    this.onClose()
  }

  private tellShortage(currency: gameconf.CurrencyType): void {
    const name = getCurrencyName(currency)
    if (currency !== CURTDiamond) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.item_notenough, name))
      return
    }
    const recharge = () => {
      this.handleClose()
      WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide)
    }
    WinMgr.showConfirm(
      StringUtils.Format(words_ch.buy_currency_notenough, name),
      { btnName: words_ch.gotoCharge, callback: recharge },
      { btnName: words_ch.cancel },
    )
  }

  private onBought({ error_code }: cmsg.CRespBuyShopItem): void {
    if (!error_code) this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/quickBuy': [shopItemId?: number, itemId?: number, count?: number, prompt?: string, buyParam?: number]
  }
}
