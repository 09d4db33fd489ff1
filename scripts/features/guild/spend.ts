import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { WinMgr } from '#ui/windows/WinMgr'

/** Sends at most once a second what costs an item, or offers the item that is missing. */
export function spend({ Id, Count }: ItemPair, button: CommonBtn, send: () => void): void {
  button.interactable = false
  button.after(1, () => {
    button.interactable = true
  })
  const item = ItemDataMgr.getItemDataById(Id)
  if (!item) console.error('检查快捷购买配置')
  else if (UserDataMgr.getItemCount(Id) >= Count) send()
  else WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item.TargetShopItemId, Id, Count)
}
