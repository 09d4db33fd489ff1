import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { ShopCommonItem } from '#features/shop/shelf/ShopCommonItem'

/** A good of the pass's shop. */
export class BattlepassShopItem extends ShopCommonItem {
  set shopId(id: number) {
    this.shopItem = ShopDataMgr.getShopDataById(id) ?? null
  }
}
