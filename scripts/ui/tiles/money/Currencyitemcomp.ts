/*
 * Shows one item's icon and count, with a button that leads to quick buy. Setting itemId loads the
 * icon, writes the count and decides whether the button is there; updateCount alone is enough when
 * just the number has changed.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

/** How many the player has of one item; where the shop sells it, he can buy more. */
export class Currencyitemcomp extends BaseComponent {
  icon!: RuntimeImg
  btnAdd!: Node
  countLabel!: Label
  private item = 0

  set itemId(id: number) {
    this.item = id
    this.icon.load(ItemDataMgr.getItemIconRes(id))
    this.updateCount()
    this.btnAdd.active = this.shopItemId !== undefined
  }

  private get shopItemId(): number | undefined {
    return ItemDataMgr.getItemDataById(this.item)?.TargetShopItemId
  }

  updateCount(): void {
    this.countLabel.text = String(UserDataMgr.getItemCount(this.item))
  }

  addClick(): void {
    const { shopItemId } = this
    // While quick buy is open, another tap must not open it again.
    if (!shopItemId || WinMgr.isPopWin(WinMgr.QUICKBUY)) return
    const quickBuy = WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, shopItemId, this.item, 1)
    // showWin can return null, and then nothing takes the map id.
    if (quickBuy) Object.assign(quickBuy, { mapId: UserDataMgr.wsqzData.currentMapId })
  }
}
