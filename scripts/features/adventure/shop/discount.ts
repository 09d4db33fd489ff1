import { ItemDataMgr } from '#common/ItemDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { gameconf } from '#schema/messages'

const { OGExpelShopDiscountTypeFixedPrice } = gameconf.OGExpelShopDiscountType
const { OGEITShopDiscount } = gameconf.OGExpelItemType

export interface Discount {
  itemId: number
  name: string
  desc: string
  isFixed: boolean
  /** A price, or a share in percent. */
  value: number
  /** The trader shows nothing else. */
  keepsGoods: boolean
}

/** What makes the next purchase cheaper, if the party has laid something out for it. */
export function discountInUse(mapId: number): Discount | null {
  const held = UserDataMgr.wsqzData.getItemsInUse(mapId, OGEITShopDiscount)
  const item = ItemDataMgr.getItemDataById(held?.id ?? 0)
  if (!item?.OGExpelShopDiscountParam) return null
  const { DiscountType, DisableRefresh = false } = item.OGExpelShopDiscountParam
  return {
    itemId: item.Id,
    name: item.Name,
    desc: item.Desc ?? '',
    isFixed: DiscountType === OGExpelShopDiscountTypeFixedPrice,
    value: item.EffectId ?? 0,
    keepsGoods: DisableRefresh,
  }
}

export function discounted(price: number, discount: Discount | null): number {
  if (!discount) return price
  return discount.isFixed ? discount.value : Math.floor((price * discount.value) / 100)
}
