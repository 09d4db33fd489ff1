import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf } from '#schema/messages'

const { OGExpelShopDiscountTypeFixedPrice } = gameconf.OGExpelShopDiscountType
const { OGEITShopDiscount } = gameconf.OGExpelItemType

export interface Discount {
  itemId: number
  name: string
  desc: string
  /** What is paid of every price; 0 if all cost the same. */
  percent: number
  /** What everything costs; 0 if a share of its price is paid. */
  fixedPrice: number
  /** The trader shows nothing else. */
  keepsGoods: boolean
}

/** What makes the next purchase cheaper, if the party has laid something out for it. */
export function discountInUse(mapId: number): Discount | null {
  const held = UserDataMgr.wsqzData.getItemsInUse(mapId, OGEITShopDiscount)
  const item = ItemDataMgr.getItemDataById(held?.id ?? 0)
  if (!item?.OGExpelShopDiscountParam) return null
  const { DiscountType, DisableRefresh = false } = item.OGExpelShopDiscountParam
  const isFixed = DiscountType === OGExpelShopDiscountTypeFixedPrice
  const { EffectId = 0 } = item
  return {
    itemId: item.Id,
    name: item.Name,
    desc: item.Desc ?? '',
    percent: isFixed ? 0 : EffectId,
    fixedPrice: isFixed ? EffectId : 0,
    keepsGoods: DisableRefresh,
  }
}
