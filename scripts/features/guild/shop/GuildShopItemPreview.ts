/*
 * Draws one good in the shop's preview from its shop id: the item with its count, the name and the
 * price. It shows no stock or limit and reacts to no touch of its own.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label } from '#engine'
import { DataRow } from '#ui/lists/DataRows'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'

/** A good that the guild's shop may offer one day. */
export class GuildShopItemPreview extends DataRow<number> {
  item!: ItemComp
  itemName!: Label
  preview!: PriceViewComp

  override refreshUI(): void {
    const row = ShopDataMgr.getShopDataById(this.data)
    if (!row) return
    const { Name, ItemPack, RequireItemId = 0, Price = 0 } = row
    const pack = ItemPack?.[0]
    // Only the first entry of the pack is shown; a good without a pack clears the tile.
    this.item.item = pack ? ItemDataMgr.createItemData(pack) : null
    this.itemName.text = Name
    this.preview.itemId = RequireItemId
    this.preview.price = Price
  }
}
