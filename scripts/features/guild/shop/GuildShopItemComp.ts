/*
 * Draws one good of the guild's shop from its shop id and tells how many more the player may buy.
 * A refresh sets the look of the selection first and then reads everything else anew from the shop
 * tables and the user's data, so the tile stores no counts itself. GuildShopView uses buysLeft as
 * well, which keeps tile and detail panel in agreement.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'

/** How many more of a good the player may buy; without a limit any number. */
export function buysLeft(row: ShopItemConfRow): number {
  // Infinity lets callers compare and test with isFinite without a special value for goods that
  // have no limit.
  if (!ShopDataMgr.isBuyLimit(row)) return Number.POSITIVE_INFINITY
  // With a limit of 5 and 3 bought, 2 are left; with 6 bought the result stays at 0. A missing
  // limit counts as 0.
  return Math.max(0, (row.BuyLimitCount ?? 0) - UserDataMgr.instance.getBuyCount(row.Id))
}

/** A good in a niche of the guild's hall. */
export class GuildShopItemComp extends DataRow<number> {
  border!: Node
  plinth!: Sprite
  shopImg!: RuntimeImg
  shopItemName!: Label
  shopItemCountLabel!: Label
  buyLimitLabel!: Label
  lbInventorycount!: Label
  soldOutNode!: Node
  priceview!: PriceViewComp

  get shopId(): number {
    return this.data
  }

  /** How many are left for the player today. */
  get inventorycount(): number {
    return UserDataMgr.guildData.getShopDataItem()[this.shopId]?.left_count ?? 0
  }

  private get row(): ShopItemConfRow | undefined {
    return ShopDataMgr.getShopDataById(this.shopId)
  }

  override refreshUI(): void {
    this.border.active = this.selected
    this.plinth.picture = this.selected ? 'kit/chip_ready' : 'kit/tip'
    this.updateView()
  }

  updateView(): void {
    const { row } = this
    // An unknown id leaves the tile with its former content.
    if (!row) return
    const { Id, Name, ItemPack, BuyLimitCount = 0 } = row
    const pack = ItemPack?.[0]
    const isLimited = ShopDataMgr.isBuyLimit(row)
    // A limited good is sold out by the player's own count, another one by what the guild data
    // allows. The stock shown below is not consulted here.
    const isSoldOut = isLimited ? buysLeft(row) === 0 : !UserDataMgr.guildData.getShopItemCanBuy(Id)
    const bought = UserDataMgr.instance.getBuyCount(Id)
    // The picture goes by the item in the pack, not by the shop id.
    this.shopImg.load(`guild/good/${pack?.Id}`)
    this.shopImg.gray = isSoldOut
    this.soldOutNode.active = isSoldOut
    // An empty name in the shop row also falls back to the name of the item.
    this.shopItemName.text = Name || (ItemDataMgr.getItemDataById(pack?.Id ?? 0)?.Name ?? '')
    // A single piece gets no count, while a pack of 5 shows x5.
    this.shopItemCountLabel.text = pack && pack.Count > 1 ? `x${pack.Count}` : ''
    this.buyLimitLabel.node.active = isLimited
    this.buyLimitLabel.text = StringUtils.Format(words_ch.common_buyLimitLabel2, bought, BuyLimitCount)
    this.lbInventorycount.text = words_ch.guildInventory + this.inventorycount
    this.updatePriceView()
  }

  updatePriceView(): void {
    this.priceview.itemId = this.row?.RequireItemId ?? 0
    this.priceview.price = this.row?.Price ?? 0
  }
}
