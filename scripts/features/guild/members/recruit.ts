/*
 * Turns one press of the recruiting button into either a question whether to spend an item on an
 * invitation to all, or the purchase of that item. The configuration of the guild invitation names
 * the item, and the player's count of it decides between the two.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { startBuy } from '#ui/ways/startBuy'
import { WinMgr } from '#ui/windows/WinMgr'

/** Calls all players to the guild. Whoever has nothing to pay for it is offered some first. */
export function recruit(): void {
  const itemId = SocialDataMgr.getInviteConfig(gameconf.ChatMsgType.ChatMsgGuildInvite)?.ItemReq
  const item = itemId && ItemDataMgr.getItemDataById(itemId)
  // Without a configured item, or with one that the table lacks, nothing happens and nothing is
  // shown.
  if (!item) return
  if (UserDataMgr.getItemCount(item.Id) > 0) {
    // The request goes out from the callback of the confirming button, with 0 as user and the flag
    // for all set.
    WinMgr.showConfirm(
      StringUtils.Format(words_ch.guild_send_buy, item.Name, 1),
      { btnName: words_ch.confirm, callback: () => WebSocketMgr.instance.ReqGuildInvite(0, true) },
      { btnName: words_ch.cancel },
      false,
      false,
    )
    return
  }
  const goods = ShopDataMgr.getShopDataById(item.TargetShopItemId ?? 0)
  if (goods) startBuy(goods, goods.Price ?? 0, { shortage: words_ch.buy_currency_notenough })
}
