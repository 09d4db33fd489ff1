/*
 * Sells room for one more deck: the same shop row decides whether a purchase is possible and what
 * it costs. `unLock` does not look at the purchase limit, so `canUnlockDeck` has to be asked
 * first.
 */
import { BuyParamType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * Looked up anew on each call, so no row is needed while modules load.
 */
const onSale = (): ShopItemConfRow | undefined => ShopDataMgr.getShopDataById(GameCore.unLockDeckShopId)

/** The player may buy room for one more deck. */
export function canUnlockDeck(): boolean {
  const row = onSale()
  // No row or no limit means no. With a limit of 3, two purchases leave room and three do not.
  return !!row && (row.BuyLimitCount ?? 0) > UserDataMgr.instance.getBuyCount(row.Id)
}

export function unLock(): void {
  const row = onSale()
  if (!row) return
  const { Id, Price = 0, ShopBuyPriceType, CurrencyType = 0 } = row
  // Exactly enough is enough: 100 diamonds pay a price of 100.
  if (Price > GameCore.myUserData.getCurrencyByType(gameconf.CurrencyType.CURTDiamond)) {
    GameCore.addActionInfo(StringUtils.Format(words_ch.currency_2_notenough, words_ch.currencyname_1))
    return
  }
  // Sent only once the question is confirmed.
  const buy = () => WebSocketMgr.instance.ReqBuy(Id, 1, Price, ShopBuyPriceType, CurrencyType, BuyParamType.unlockDeck)
  WinMgr.ask(StringUtils.Format(words_ch.unlock_deck_confirm, words_ch.currencyname_1, Price), buy)
}
