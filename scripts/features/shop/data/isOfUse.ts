import { ItemDataMgr } from '#common/ItemDataMgr'
import { placeOfItem } from '#common/places'
import type { ShopItemConfRow } from '#common/tables'
import { UserConfMgr } from '#common/UserConfMgr'
import { GameCore } from '#core/GameCore'

/** Whether the places are open where the player would use what he buys. */
export function isOfUse({ ItemPack = [] }: ShopItemConfRow): boolean {
  return ItemPack.every(({ Id }) => {
    const place = placeOfItem[ItemDataMgr.getItemDataById(Id)?.ItemType ?? 0]
    return place === undefined || UserConfMgr.getFunctionOpenLevel(place) <= GameCore.myUserData.level
  })
}
