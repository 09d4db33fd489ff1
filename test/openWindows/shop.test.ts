/*
 * Sends the shop, recharge and recruiting windows through keepUp; the quick purchase looks up its
 * shop item on opening.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'

const ticket = 4666669

keepUp('the shop and the recruits', [
  [WinMgr.SHOP],
  [WinMgr.shopCardPrefab],
  [WinMgr.RECHARGE],
  [WinMgr.RECRUIT],
  [WinMgr.QUICKBUY, () => [ItemDataMgr.getItemDataById(ticket)?.TargetShopItemId, ticket]],
])
