/*
 * Takes server messages about VIP, recruiting, personal shops and payment, writes them into the
 * player's data, and then tells the rest of the game by events. The data is changed before the
 * matching event goes out in the shop handlers, so that listeners read the new state. Two messages
 * deal with personal shops: one replaces a whole shop, the other only changes the counts left in a
 * shop already held. The table at the end ties message ids to handlers.
 */
import { ClientPayChannel, WarningEvent } from '#common/GameEnum'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import { anyVipLevel } from './data/UserVipData'

const { STZhanGong, STDailySuperSpecialPrice, STTriggerGift } = gameconf.ShopType

/**
 * Replaces the held shop by the one in the message. The type decides where it is kept and which
 * event follows; a message without a shop, or with another type, changes nothing.
 */
function onNotifyUpdatePersonShop({ shop }: cmsg.CNotifyPersonalShopUpdate): void {
  if (shop?.shop_type === STZhanGong) UserDataMgr.guildData.updateShopItems(shop.shop_items)
  if (shop?.shop_type === STDailySuperSpecialPrice) {
    UserDataMgr.activityData.specialSuperDailyShop = shop
    GameCore.emit(GameCore.NOTIFY_UPDATE_PERSON_SHOP, STDailySuperSpecialPrice)
  }
  if (shop?.shop_type === STTriggerGift) {
    UserDataMgr.activityData.tiggerGiftShop = shop
    GameCore.emit(GameCore.NOTIFY_UPDATE_ACT_BTN, STTriggerGift)
  }
}

/** These shops sell one thing at a time: the first of those told is the one that was bought. */
function updateLeftCount(
  shop: gamedef.PersonalShop,
  news: cmsg.CNotifyPersonalShopUpdateShopItemInfo['shop_items'],
): gamedef.PersonalShop.ShopItem | undefined {
  // The keys come out of Object.entries as strings, hence the Number. Ids that the held shop does
  // not have are skipped, and the search ends at the first match.
  for (const [id, { left_count }] of Object.entries(news)) {
    const held = shop.shop_items[Number(id)]
    if (held) {
      held.left_count = left_count
      return held
    }
  }
  return undefined
}

function onUpdatePersonShopItem({ shop_type, shop_items }: cmsg.CNotifyPersonalShopUpdateShopItemInfo): void {
  // The guild data takes the whole map itself, and no event is sent from here.
  if (shop_type === STZhanGong) {
    UserDataMgr.guildData.updateShopItemByMap(shop_items)
    return
  }
  const shop =
    shop_type === STDailySuperSpecialPrice
      ? UserDataMgr.activityData.specialSuperDailyShop
      : shop_type === STTriggerGift
        ? UserDataMgr.activityData.tiggerGiftShop
        : null
  // Counts cannot be applied to a shop that was never received, nor to a type not handled here.
  if (!shop) return
  const updated = updateLeftCount(shop, shop_items)
  GameCore.emit(GameCore.NOTIFY_UPDATE_PERSON_SHOP, shop_type)
  // The activity button is told only when the gift just bought has run out. With 2 left falling to
  // 1 only the shop event goes out; with 1 falling to 0 both do.
  if (shop_type === STTriggerGift && updated?.left_count === 0) GameCore.emit(GameCore.NOTIFY_UPDATE_ACT_BTN, shop_type)
}

/** These two apps take the payment on a web page, which can close now. */
function onNotifyPaySuccess({ pay_channel, order_no }: cmsg.CNotifyOrderPaySuccess): void {
  const byWebPage = [ClientPayChannel.Wechatpay, ClientPayChannel.Alipay].includes(pay_channel as number)
  // Other channels have no page to close, and without a current scene the call is skipped.
  if (byWebPage) GameCore.currentScene?.closeWeb(order_no)
}

/**
 * Compares the old record with the notice first and overwrites it afterwards; the other way round,
 * the first activation could no longer be told from the stored active_time.
 */
function onUpdateVipInfo(notice: cmsg.CNotifyUpdateVipLevelInfo): void {
  const { level, exp, active_time, first_active_time, expire_time } = notice
  const { vipData } = UserDataMgr
  const { vipInfo } = vipData
  // Without a record nobody knows whether it was active before.
  if (vipInfo.active_time === 0 && active_time > 0) vipData.vipActiveInfo = active_time
  const oldLevel = vipData.level
  // An old level of 0 does not count as a rise, so going from 0 to 3 is silent while 3 to 5 is
  // announced, provided the top level is at least 5.
  if (oldLevel > 0 && oldLevel < level && level <= UserConfMgr.vipMaxLv) {
    // Stored before the event, so that whoever hears it can already read both levels.
    vipData.vipUpgradeInfo = { oldLevel, newLevel: level }
    GameCore.emit(GameCore.VIP_LEVEL_ROSE)
  }
  Object.assign(vipInfo, { level, exp, active_time, first_active_time, expire_time })
  GameCore.emit(GameCore.NOTIFY_UPDATEVIPEXP)
  // The notice may affect the reward of more than one level, so the dot is asked about all of
  // them.
  GameCore.emitWarning(WarningEvent.vipReward, anyVipLevel)
}

/** VIP level, recruiting, shops and payment. */
export const shopNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO]: onUpdateVipInfo,
  // The page that asks may be closed by now, and the dot must go all the same.
  [ProtoBufId.CMSG_CRESPGETVIPREWARD]: ({ error_code, level, reward_time }) => {
    // A refused request leaves the reward record and the dot as they were.
    if (error_code) return
    UserDataMgr.vipData.updateIsGetReward(level, Number(reward_time))
    GameCore.emitWarning(WarningEvent.vipReward, level)
  },
  [ProtoBufId.CMSG_CNOTIFYRECRUITFREEDATA]: notice => UserDataMgr.instance.updateRecruitFreeData(notice),
  [ProtoBufId.CMSG_CNOTIFYSHOPITEMBUYLIMIT]: ({ limit_datas }) => {
    for (const limit of limit_datas) UserDataMgr.instance.updateShopLimitData(limit)
  },
  [ProtoBufId.CMSG_CNOTIFYSHOPITEMBUYRECORDUPDATE]: ({ data }) => UserDataMgr.instance.updateShopItemBuyRecord(data),
  [ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATE]: onNotifyUpdatePersonShop,
  [ProtoBufId.CMSG_CNOTIFYPERSONALSHOPUPDATESHOPITEMINFO]: onUpdatePersonShopItem,

  [ProtoBufId.CMSG_CRESPPAYCREATEORDER]: reply => {
    // Comes before the error check, so that a failed order also takes the loading screen away.
    GameCore.hideLoading()
    if (!reply.error_code) GameCore.handleRecharge(reply)
  },
  [ProtoBufId.CMSG_CNOTIFYORDERPAYSUCCESS]: onNotifyPaySuccess,
}
