import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { label, layout, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { getCurrencyName } from '#ui/describe/paths'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { ConfirmWin } from '#ui/windows/ConfirmWin'
import { WinMgr } from '#ui/windows/WinMgr'
import { payWith } from './payWith'

/** In the question before a purchase. */
const maxGoods = 4
const { CURTDiamond } = gameconf.CurrencyType

export const gotoCharge = () => WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide)

interface Purchase {
  count?: number
  /** Comes back with the goods: who bought them for a purpose goes on by it. */
  buyParam?: number
  /** The window has asked already. */
  isDecided?: boolean
  /** Asked in place of the usual question. */
  question?: (total: number, currency: string) => string
  /** Told in place of the usual words when there are too few diamonds. */
  shortage?: string
}

/** Goods of the battle pass cost the coins of its season. */
function coinOf({ ShopBuyPriceType }: ShopItemConfRow): number {
  if (ShopBuyPriceType !== gameconf.ShopBuyPriceType.SBPTBattlePassCoin) return 0
  return UserDataMgr.bpData.currentSeasonData?.CurrencyItem ?? 0
}

/**
 * Every purchase: asks first, or shows the way to more diamonds. Money goes the way of recharges, one piece at a time; too
 * little gold is refused by the server.
 */
export function startBuy(row: ShopItemConfRow, unitPrice: number, purchase: Purchase = {}): void {
  const { count = 1, buyParam, isDecided, question, shortage } = purchase
  if (row.ShopBuyPriceType === gameconf.ShopBuyPriceType.SBTLegalTender) {
    GameCore.startRecharge(row)
    return
  }
  const { Id, Name, ShopBuyPriceType, CurrencyType = 0 } = row
  const total = unitPrice * count
  const coin = coinOf(row)
  const currency = coin ? (ItemDataMgr.getItemDataById(coin)?.Name ?? '') : getCurrencyName(CurrencyType)
  if (coin && UserDataMgr.getItemCount(coin) < total) {
    GameCore.addActionInfo(StringUtils.Format(words_ch.buyFail2, currency))
    return
  }
  if (CurrencyType === CURTDiamond && GameCore.myUserData.getCurrencyByType(CURTDiamond) < total) {
    const words = StringUtils.Format(shortage ?? words_ch.buy_currency_notenough, currency)
    ask(words, shortage ? words_ch.confirm : words_ch.gotoCharge, gotoCharge)
    return
  }
  const means = coin || (CurrencyType === CURTDiamond ? GameCore.diamonID : GameCore.goldID)
  const request = () => WebSocketMgr.instance.ReqBuy(Id, count, unitPrice, ShopBuyPriceType, CurrencyType, buyParam)
  const buy = () => payWith(means, request)
  if (isDecided) {
    buy()
    return
  }
  const words = question?.(total, currency) ?? StringUtils.Format(words_ch.buy_confirm, total, currency, Name, count)
  ask(words, words_ch.confirm, buy)?.showSubject(deal(row, total, count))
}

function ask(words: string, btnName: string, callback: () => void): ConfirmWin | undefined {
  const cancel = { btnName: words_ch.cancel }
  return WinMgr.showConfirm(words, { btnName, callback }, cancel, false, false)?.need(ConfirmWin)
}

/** What the player gets, and what he gives. */
function deal(row: ShopItemConfRow, total: number, count: number): Node {
  const pack = ShopDataMgr.getShopItemPack(row) ?? []
  const goods = pack.slice(0, maxGoods).map(({ Id, Count }) => {
    const tile = createItem()
    const view = tile?.need(ItemComp)
    if (view) Object.assign(view, { item: { item_id: Id, count: Count * count }, isOwn: UserDataMgr.isOwnItem(Id) })
    return tile
  })
  const isPart = pack.length > goods.length
  const all = isPart && label('all', { text: StringUtils.Format(words_ch.buy_pack_count, pack.length), size: 26 })
  const price = createPrefabNode('prefabs/common/priceview')
  const coin = coinOf(row)
  const means = coin ? { itemId: coin } : { currencyType: row.CurrencyType }
  if (price) Object.assign(price.need(PriceViewComp), { ...means, price: total })
  return layout('deal', { gapX: 18 }, ...goods, all, price).node
}
