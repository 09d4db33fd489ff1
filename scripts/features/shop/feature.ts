/*
 * Registers the shop with the game: its tables, the VIP part of the player's data, handlers for
 * synced data and server notices, warning dots, and a menu entry for the deck window. The object
 * is mostly a table of callbacks, which read the managers when they are called and not when the
 * module loads. The one piece of state created here is the VIP data, which the sync handler fills
 * and the warnings read.
 */
import { WarningEvent } from '#common/GameEnum'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { gamedef } from '#schema/messages'
import { whenFree } from '#ui/queues/whenFree'
import { tellUnseenPayment } from '#ui/ways/payWith'
import { WinMgr } from '#ui/windows/WinMgr'
import { anyVipLevel, UserVipData } from './data/UserVipData'
import { shopNotices } from './notices'
import { startRecharge } from './recharge/startRecharge'

const { UserDataType } = gamedef

/**
 * Only adds the type; the object behind it is created under parts below, and the two keys must
 * agree.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    vipData: UserVipData
  }
}

/**
 * Answers for one level, or for all of them when given anyVipLevel.
 */
function vipRewardWaits(level: number): boolean {
  const { vipData } = UserDataMgr
  if (level !== anyVipLevel) return vipData.getVipRedPoint(level)
  // VIP levels count from 1 and the list from 0, so index 0 asks about level 1.
  return UserConfMgr.vipDatas.some((_, index) => vipData.getVipRedPoint(index + 1))
}

export default {
  tables: () => ShopDataMgr.init(),
  parts: { vipData: new UserVipData() },
  sync: {
    [UserDataType.UDTShopItemLimit]: ({ shop_item_limits }) => UserDataMgr.instance.onShopLimitData(shop_item_limits),
    [UserDataType.UDTVip]: ({ vip_info }) => UserDataMgr.vipData.updateVipInfo(vip_info),
  },
  notices: shopNotices,
  warnings: {
    // The dot shows while at least one free recruit is left.
    [WarningEvent.recruit]: () => UserDataMgr.instance.freeRecruitCount > 0,
    [WarningEvent.vipReward]: vipRewardWaits,
    [WarningEvent.shopDailySign]: () => UserDataMgr.questData.questIsComplete(GameCore.globalData.SpecialShopQuestId),
  },
  listen() {
    GameCore.on(GameCore.RECHARGE_WANTED, startRecharge)
    GameCore.on(GameCore.VIP_LEVEL_ROSE, () => {
      // A draw window shows the rise itself, after its own result.
      const drawing = WinMgr.isPopWin(WinMgr.GET_DRAWITEM) || WinMgr.isPopWin(WinMgr.HeroSpiritDrawWin)
      // Waits for a free moment and then queues, so the window does not break into something else.
      if (!drawing) whenFree(() => WinMgr.showWinInQueue(WinMgr.vipUpgradeWin))
    })
  },
  ready() {
    UserDataMgr.vipData.init()
    tellUnseenPayment()
  },
  lobby: {
    clickCardPrefabShop: {
      place: 'menu',
      order: 3,
      text: '预组商店',
      picture: 'kit/glyph_card-pickup',
      // The void drops what showWin returns, so press itself returns nothing.
      press: () => void WinMgr.showWin(WinMgr.shopCardPrefab, WinMgr.Hide),
    },
  },
} satisfies Feature
