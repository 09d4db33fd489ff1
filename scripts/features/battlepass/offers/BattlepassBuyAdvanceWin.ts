import { ClientShopTagType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { BattleBigRewardComp } from '#features/battlepass/window/BattleBigRewardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { BuyAdvanceItem } from './BuyAdvanceItem'

/** The advanced pass in two kinds, with the great reward of the season between them. */
export class BattlepassBuyAdvanceWin extends BaseWindow {
  override hideBanner = true
  override isBlur = true
  override updateCurrency = false
  rewardBg!: BattleBigRewardComp
  buyItem!: BuyAdvanceItem
  buySuperItem!: BuyAdvanceItem

  override show(): void {
    super.show()
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.NOTIFY_UPDATEBATTLEPASS, GameCore.NOTIFY_UPDATEHERO)
    this.redraw()
  }

  protected override redraw(): void {
    const { bpData } = UserDataMgr
    // Nobody needs a second one.
    if (bpData.hasAdvanced) {
      this.handleClose(false)
      return
    }
    this.rewardBg.setData()
    const [first = null, second = null] = ShopDataMgr.getShopItemsByTag(ClientShopTagType.battlePass)
    this.buyItem.rechargeData = first
    // Near the last level its experience would be paid for in vain.
    this.buySuperItem.rechargeData = second && bpData.hasRoomFor(second) ? second : null
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battlepass/bpBuyAdvanceWin': []
  }
}
