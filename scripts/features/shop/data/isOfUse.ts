import { placeOfItem } from '#common/places'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'

/** Whether the places are open where the player would use what he buys. */
export function isOfUse({ ItemPack = [] }: ShopItemConfRow): boolean {
  return ItemPack.every(({ Id }) => {
    const place = placeOfItem[ItemDataMgr.getItemDataById(Id)?.ItemType ?? 0]
    return place === undefined || UserConfMgr.getFunctionOpenLevel(place) <= GameCore.myUserData.level
  })
}
