import { ChannelType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

export function rechargePrice(row: ShopItemConfRow): number {
  return (ShopDataMgr.isInSpecialDuration(row) && row.SpecialPrice) || (row.Price ?? 0)
}

/** Every purchase with real money begins here; the goods arrive later, by the server's notices. */
export function startRecharge(row: ShopItemConfRow | null | undefined): void {
  if (!row) {
    GameCore.addActionInfo(words_ch.rechargeNoItem)
    return
  }
  if (GameCore.nativePlatmPay || GameCore.isSteam || GameCore.isWegame) {
    createOrder(row, GameCore.getPayChannel(), 0, orderExtra())
  } else WinMgr.showWin(WinMgr.rechargeChannelWin, WinMgr.None, row)
}

/** Orders one of the goods, by default at today's price. The trade type is 1 where a web page takes the payment. */
export function createOrder(
  row: ShopItemConfRow,
  channel: gamedef.PayChannelType,
  tradeType: number,
  extra = '',
  price = rechargePrice(row),
): void {
  GameCore.showLoading(false, false, words_ch.orderCreating)
  WebSocketMgr.instance.ReqPayCreateOrder(row.Id, 1, price, price, channel, tradeType, 0, 0, extra)
}

/** Who pays, in the words of the platform. */
function orderExtra(): string {
  switch (GameCore.platform) {
    case ChannelType.steam:
      return JSON.stringify({ steam_id: GameCore.pcPlatformOpenId })
    case ChannelType.wegame:
      return JSON.stringify({ rail_id: GameCore.pcPlatformOpenId })
    case ChannelType.yingyongbao: {
      const user = GameCore.nativeAPI.getUserInfo?.() ?? {}
      const isWechat = Number(user.login_type) === 1
      return JSON.stringify({
        login_type: isWechat ? 'wx' : 'qq',
        open_id: user.open_id,
        open_key: isWechat ? user.accessToken : user.paytoken,
        pf: user.pf,
        pfkey: user.pf_key,
      })
    }
    default:
      return ''
  }
}
