import type { Label } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { ShopCommonItem } from '#features/shop/shelf/ShopCommonItem'

/** A good of the pass's shop, with how many pieces of it are in a pack. */
export class BattlepassShopItem extends ShopCommonItem {
  shopItemCountLabel!: Label

  set shopId(id: number) {
    this.shopItem = ShopDataMgr.getShopDataById(id) ?? null
  }

  override updateView(): void {
    super.updateView()
    const [{ Count } = { Count: 0 }] = this.shopItem?.ItemPack ?? []
    this.shopItemCountLabel.text = Count > 1 ? `×${Count}` : ''
  }
}
