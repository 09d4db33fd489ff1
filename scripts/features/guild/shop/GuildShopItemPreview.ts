import { ItemDataMgr } from '#common/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables'
import { type Label, register } from '#engine'
import { DataRow } from '#ui/lists/DataRows'
import type { ItemComp } from '#ui/tiles/ItemComp'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'

/** A good that the guild's shop may offer one day. */
export class GuildShopItemPreview extends DataRow<ShopItemConfRow> {
  item!: ItemComp
  itemName!: Label
  preview!: PriceViewComp

  override redraw(): void {
    const { Name, ItemPack, RequireItemId = 0, Price = 0 } = this.data
    const pack = ItemPack?.[0]
    this.item.item = pack ? ItemDataMgr.createItemData(pack) : null
    this.itemName.text = Name
    this.preview.itemId = RequireItemId
    this.preview.price = Price
  }
}
register('GuildShopItemPreview', GuildShopItemPreview)
