import { BuyParamType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { dayStateOf } from '#features/signin/data/dayStates'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import { startBuy } from '#ui/ways/startBuy'
import { WinMgr } from '#ui/windows/WinMgr'

/** Makes up for a day: the first of a month is free, the next ones take a card, which can be bought on the way. */
export class MakeUp {
  private day = 0
  /** The card that is on its way; 0 while none was ordered. */
  private ordered = 0

  ask(day: number): void {
    this.day = day
    const { signinData } = UserDataMgr
    const cost = signinData.getBuqianReqData(signinData.buqianCount)
    if (!cost) return
    const { ItemId = 0, ItemCount = 0 } = cost
    if (!ItemCount) this.confirm(words_ch.buqian_free_confirm_desc)
    else if (UserDataMgr.getItemCount(ItemId) >= ItemCount) {
      const name = ItemDataMgr.getItemDataById(ItemId)?.Name ?? ''
      this.confirm(StringUtils.Format(words_ch.buqian_confirm_desc, name, ItemCount))
    } else this.buyCard(ItemId, ItemCount)
  }

  private confirm(question: string): void {
    WinMgr.ask(question, () => this.sign())
  }

  private sign(): void {
    if (dayStateOf(this.day) !== 'missed') return
    WebSocketMgr.instance.ReqSignIn(this.day, gamedef.SignInType.SIGN_IN_TYPE_MAKE_UP)
  }

  private buyCard(card: number, count: number): void {
    const goods = ShopDataMgr.getShopDataById(GameCore.globalData.MakeUpSignInShopItem)
    if (!goods) return
    this.ordered = card
    startBuy(goods, goods.Price ?? 0, {
      count,
      buyParam: BuyParamType.buqian,
      question: (total, currency) => StringUtils.Format(words_ch.buqian_confirm_desc, currency, total),
    })
  }

  /** The card came: the player need not ask again. */
  onGetItem({ buy_param, get_items }: cmsg.CNotifyGetItems): void {
    if (buy_param !== BuyParamType.buqian || !this.ordered) return
    const came = get_items.some(({ Id }) => Id === this.ordered)
    this.ordered = 0
    if (came) this.sign()
  }
}
