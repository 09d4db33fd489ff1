import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { ShopItemConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Label, type Node, register, type Sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'

/** How many more of a good the player may buy; without a limit any number. */
export function buysLeft(row: ShopItemConfRow): number {
  if (!ShopDataMgr.isBuyLimit(row)) return Number.POSITIVE_INFINITY
  return Math.max(0, (row.BuyLimitCount ?? 0) - UserDataMgr.purchaseData.getBuyCount(row.Id))
}

/** A good in a niche of the guild's hall. */
export class GuildShopItemComp extends DataRow<ShopItemConfRow> {
  border!: Node
  plinth!: Sprite
  shopImg!: RuntimeImg
  shopItemName!: Label
  shopItemCountLabel!: Label
  buyLimitLabel!: Label
  lbInventorycount!: Label
  soldOutNode!: Node
  priceview!: PriceViewComp

  override redraw(): void {
    const { Id, Name, ItemPack, RequireItemId = 0, Price = 0, BuyLimitCount = 0 } = this.data
    const { guildData } = UserDataMgr
    const pack = ItemPack?.[0]
    const isLimited = ShopDataMgr.isBuyLimit(this.data)
    const isSoldOut = isLimited ? buysLeft(this.data) === 0 : !guildData.getShopItemCanBuy(Id)
    const bought = UserDataMgr.purchaseData.getBuyCount(Id)
    this.border.active = this.isSelected
    this.plinth.picture = this.isSelected ? 'kit/chip_ready' : 'kit/tip'
    this.shopImg.load(`guild/good/${pack?.Id}`)
    this.shopImg.gray = isSoldOut
    this.soldOutNode.active = isSoldOut
    this.shopItemName.text = Name || (ItemDataMgr.getItemDataById(pack?.Id ?? 0)?.Name ?? '')
    this.shopItemCountLabel.text = pack && pack.Count > 1 ? `x${pack.Count}` : ''
    this.buyLimitLabel.node.active = isLimited
    this.buyLimitLabel.text = StringUtils.Format(words_ch.common_buyLimitLabel2, bought, BuyLimitCount)
    this.lbInventorycount.text = words_ch.guildInventory + (guildData.getShopDataItem()[Id]?.left_count ?? 0)
    this.priceview.itemId = RequireItemId
    this.priceview.price = Price
  }
}
register('GuildShopItemComp', GuildShopItemComp)
