import type { ShopItemConfRow } from '#common/tables/rows'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'

/** A good looks like the first thing in its pack, or like any present; 'stage' is large. */
export function goodPicture(row: ShopItemConfRow, place: 'good' | 'stage' = 'good'): string {
  return `shop/${place}/${(ShopDataMgr.isItemIcon(row) && row.ItemPack?.[0]?.Id) || 'present'}`
}
