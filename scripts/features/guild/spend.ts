import { ItemDataMgr } from '#common/ItemDataMgr'
import type { ItemPair } from '#common/tables'
import { UserDataMgr } from '#core/UserDataMgr'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { WinMgr } from '#ui/windows/WinMgr'

/** Sends at most once a second what costs an item, or offers the item that is missing. */
export function spend({ Id, Count }: ItemPair, button: CommonBtn, send: () => void): void {
  button.interactable = false
  button.after(1, () => {
    button.interactable = true
  })
  const item = ItemDataMgr.getItemDataById(Id)
  if (UserDataMgr.getItemCount(Id) >= Count) send()
  else if (item) WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item.TargetShopItemId, Id, Count)
}
