import { StringUtils } from '#common/StringUtils'
import type { ShopItemConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { getCurrencyName } from '#ui/view/paths'
import { WinMgr } from '#ui/windows/WinMgr'
import { startRecharge } from './recharge/startRecharge'

const { CURTDiamond } = gameconf.CurrencyType

export const gotoCharge = () => WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide)

/**
 * Every purchase in a shop: asks first, or shows the way to more diamonds. Money goes the way of recharges, one piece at a
 * time; too little gold is refused by the server.
 */
export function startBuy(row: ShopItemConfRow, unitPrice: number, count = 1): void {
  if (row.ShopBuyPriceType === gameconf.ShopBuyPriceType.SBTLegalTender) {
    startRecharge(row)
    return
  }
  const { Id, Name, ShopBuyPriceType, CurrencyType = 0 } = row
  const total = unitPrice * count
  const currency = getCurrencyName(CurrencyType)
  const isShort = CurrencyType === CURTDiamond && GameCore.myUserData.getCurrencyByType(CURTDiamond) < total
  const buy = () => WebSocketMgr.instance.ReqBuy(Id, count, unitPrice, ShopBuyPriceType, CurrencyType)
  WinMgr.showConfirm(
    isShort
      ? StringUtils.Format(words_ch.buy_currency_notenough, currency)
      : StringUtils.Format(words_ch.buy_confirm, total, currency, Name, count),
    isShort ? { btnName: words_ch.gotoCharge, callback: gotoCharge } : { btnName: words_ch.confirm, callback: buy },
    { btnName: words_ch.cancel },
    false,
    false,
  )
}
