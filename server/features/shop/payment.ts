import { randomInt } from 'node:crypto'
import type { ShopItemConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { nextMonth } from '#server/dates'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { praisePlayer } from '#server/features/guild/logs'
import { advance } from '#server/features/quests'
import { newSeason } from '#server/features/vip'
import type { GameServer } from '#server/GameServer'
import { diamondId } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { activateVip, addVipExp, tellUser } from '#server/inventory/growth'
import { sendMail } from '#server/inventory/sendMail'
import type { Player } from '#server/Player'
import { perServer } from '#server/perServer'
import { deliver, excess, goodsOf, isAdvancedPass, isFor, refusal, shopRow } from './goods'

export interface Order {
  shop_item_id: number
  /** As they were when they were ordered: they may be sold differently since, or not at all. */
  goods?: ShopItemConfRow
  count: number
  /** Of all together, in hundredths. */
  price: number
  pay_channel: gamedef.PayChannelType
  isPaid: boolean
}

declare module '#server/accounts/Account' {
  interface PlayerState {
    /** Orders for real money, by their number, until what they bought is handed out. */
    orders: Record<string, Order>
  }
}

const { QuestConditionType, ShopBuyPriceType, GuildMemberLogType } = gameconf
const { ItemChangeReason, VipExpChangeReason } = gamedef
const { PAY_CT_ALIPAY, PAY_CT_WECHATPAY, PAY_CT_WEGAME } = gamedef.PayChannelType

/** Kits of channels are not here: their orders pay themselves. */
const selfPaymentDelayMs = 2000
/** Until the second and third message about a payment. */
const repeatDelaysMs = [10_000, 15_000]
/** The lobby needs a moment after a login, before it can show what arrives. */
export const lobbyReadyMs = 3000

/** What a visitor of the payment page can let happen. */
export const outcomes = ['paid', 'cancelled', 'failed', 'lost'] as const
export type Outcome = (typeof outcomes)[number]

/** In hundredths, where diamonds are sold without presents. */
const priceOfDiamond = 10
const yuan = (price: number) => Math.floor(price / 100)

/** A page stands in for the two apps; its visitor decides. */
const hasPage = (channel: gamedef.PayChannelType) => channel === PAY_CT_ALIPAY || channel === PAY_CT_WECHATPAY

/** A platform may have taken the money already, and be late with the news. */
const mayBeCharged = ({ isPaid, pay_channel }: Order) => !isPaid && !hasPage(pay_channel)

/** What the law lets minors pay, whichever window the order comes from. */
function ageRefusal({ state: { user, orders } }: Player, price: number): number {
  if (user.age >= UserConfMgr.ADULT_AGE) return 0
  const band = UserConfMgr.getAddcitonData(user.age)
  if (!band) return errors.tooYoungToPay
  const charged = Object.values(orders).reduce((sum, each) => sum + (mayBeCharged(each) ? each.price : 0), 0)
  const month = (user.pay_record?.monthly_consumption ?? 0) + charged + price
  return price > band.PayLimit || month > band.PayLimitInMonth ? errors.paysTooMuch : 0
}

/** What the payment of a channel needs to know. On a desktop one app shows a code to be scanned. */
function orderText({ session }: Player, request: cmsg.CReqPayCreateOrder, order_no: string): string {
  const { pay_channel, pay_trade_type } = request
  if (pay_channel === PAY_CT_WEGAME) return JSON.stringify({ rail_order_id: order_no })
  if (pay_channel === PAY_CT_WECHATPAY && pay_trade_type) return JSON.stringify({ code_url: order_no })
  return hasPage(pay_channel) ? `${session!.publicUrl}/wechat_pay/index.html?tradeId=${order_no}` : order_no
}

function payByItself(server: GameServer, order_no: string, own: Order): void {
  if (!mayBeCharged(own)) return
  server.later(selfPaymentDelayMs, async () => {
    // A payment that could not be written down is told again.
    if ((await settle(server, order_no, 'paid')) === 'failed') payByItself(server, order_no, own)
  })
}

function order(player: Player, request: cmsg.CReqPayCreateOrder) {
  const { shop_item_id, count, price, pay_channel } = request
  const { state, server } = player
  const goods = shopRow(shop_item_id)
  if (goods && goods.ShopBuyPriceType !== ShopBuyPriceType.SBTLegalTender) return errors.badRequest
  const error = refusal(player, goods, count, price) || ageRefusal(player, price * count)
  if (error) return error
  // Of pages for the same, or for both kinds of the pass, only the last one can be paid.
  for (const [no, each] of Object.entries(state.orders)) {
    if (!each.isPaid && hasPage(each.pay_channel) && isFor(each, goods!)) delete state.orders[no]
  }
  const order_no = `${server.now}${randomInt(1e9, 1e10)}`
  const own: Order = { shop_item_id, goods, count, price: price * count, pay_channel, isPaid: false }
  state.orders[order_no] = own
  buyers(server).set(order_no, player.account.user_id)
  server.store.save(player.account)
  payByItself(server, order_no, own)
  return {
    pay_channel,
    result: orderText(player, request, order_no),
    price: own.price,
    order_no,
    product_name: goods!.Name,
    shop_item_id,
  }
}

/** Orders whose page may still be open. */
const handedOut = perServer(() => new Set<string>())

/** Who has ordered: anybody may ask the payment page, and nobody waits until all accounts were looked through. */
const buyers = perServer(() => new Map<string, number>())

function find(server: GameServer, order_no: string): Player | undefined {
  const user_id = buyers(server).get(order_no)
  const orders = user_id === undefined ? undefined : server.store.account(user_id)?.state.orders
  return orders && Object.hasOwn(orders, order_no) ? server.player(user_id!) : undefined
}

/** What the payment page shows of an order. */
export function openOrder(server: GameServer, order_no: string): { name: string; price: number } | undefined {
  const own = find(server, order_no)?.state.orders[order_no]
  if (!own || own.isPaid) return
  return { name: goodsOf(own)?.Name ?? '', price: own.price }
}

/** Payments that are on their way into the file. */
const unwritten = new WeakSet<Order>()

/** Changes an order, and is done once that is written down. */
const change = ({ server, account }: Player, own: Order, run: () => void) =>
  new Promise<void>(done => {
    server.outbox.saveThenSend(() => {
      run()
      server.store.save(account)
      server.outbox.sendWhenSaved(own, done)
    })
  })

function count({ state: { user } }: Player, price: number): void {
  const monthly_consumption = (user.pay_record?.monthly_consumption ?? 0) + price
  user.pay_record = new gamedef.UserInfoForClient.PayRecord({ monthly_consumption })
}

/** Answers whether the payment is written down. If not, the order stays open until it can be. */
async function takePayment(player: Player, own: Order): Promise<boolean> {
  unwritten.add(own)
  await change(player, own, () => {
    own.isPaid = true
    count(player, own.price)
  })
  unwritten.delete(own)
  if (player.server.store.isKept(player.account)) return true
  own.isPaid = false
  count(player, -own.price)
  return false
}

/** How the payment service comes to an end with an order; nothing when it is not open any more. */
export async function settle(server: GameServer, order_no: string, wanted: Outcome): Promise<Outcome | undefined> {
  const player = find(server, order_no)
  const own = player?.state.orders[order_no]
  // A second tap reads the same, also when the goods have come meanwhile.
  if (handedOut(server).has(order_no)) return 'paid'
  if (!own) return undefined
  if (own.isPaid) {
    await change(player, own, () => {})
    return own.isPaid ? 'paid' : 'failed'
  }
  // Nobody pays for what would be forgotten.
  if (server.store.isFull) return 'failed'
  // Whoever is away is not visited, and another month may have begun.
  server.resetIfNewDay(player)
  // Other orders may have been paid since this one was made. What a platform has taken cannot be refused any more.
  const outcome = hasPage(own.pay_channel) && ageRefusal(player, own.price) ? 'failed' : wanted
  if (outcome === 'cancelled' || outcome === 'failed') {
    await change(player, own, () => delete player.state.orders[order_no])
    return outcome
  }
  if (!(await takePayment(player, own))) return 'failed'
  if (outcome === 'paid') handOut(player, order_no)
  // Payment services tell of a payment more than once.
  for (const time of repeatDelaysMs) server.later(time, () => handOut(player, order_no))
  return outcome
}

/** Hands out what an order has paid for, once, to somebody who sees it. Whoever is away gets it after the next login. */
function handOut(player: Player, order_no: string): void {
  const { session, state } = player
  const own = state.orders[order_no]
  if (!own?.isPaid || unwritten.has(own) || !session?.synced) return
  // Whoever comes back from another app often does so on another connection.
  session.whenThere(order_no, () => {
    if (player.session === session) bring(player, order_no)
  })
}

/** Who was charged for more than he may have gets as many diamonds as he could have bought. */
function payBack(player: Player, own: Order): void {
  const Count = Math.ceil(own.price / priceOfDiamond)
  const name = goodsOf(own)?.Name ?? '商品'
  const content = `您购买的“${name}”已拥有或已达到购买上限，所付金额已折算为${Count}钻石，放入您的账户。`
  sendMail(player, { subject: '重复付款已折算', content })
  give(player, [{ Id: diamondId, Count }], ItemChangeReason.ICR_PAY_BUY)
}

function bring(player: Player, order_no: string): void {
  const { state } = player
  const own = state.orders[order_no]
  if (!own) return
  delete state.orders[order_no]
  handedOut(player.server).add(order_no)
  const { count, price, pay_channel } = own
  player.tell(cmsg.CNotifyOrderPaySuccess, { pay_channel, order_no })
  const goods = goodsOf(own)
  if (goods && !excess(player, goods, count)) deliver(player, goods, count, ItemChangeReason.ICR_PAY_BUY)
  else payBack(player, own)
  if (!state.vip.active_time) praisePlayer(player, { log_type: GuildMemberLogType.GuildMemberLogVIPActivate })
  activateVip(player)
  addVipExp(player, yuan(price) * 10, VipExpChangeReason.VIP_EXP_CHANGE_REASON_RECHARGE)
  advance(player, QuestConditionType.QCTRechargeOnce, yuan(price))
  advance(player, QuestConditionType.QCTRechargeTotal, yuan(price))
  advance(player, QuestConditionType.QCTRechargePeriod, yuan(price))
}

/** A pass that was paid for in a season that is over brings the rewards of that season. */
function handOutPasses(player: Player): void {
  if (!newSeason(player)) return
  for (const [order_no, own] of Object.entries(player.state.orders)) {
    const goods = goodsOf(own)
    if (own.isPaid && goods && isAdvancedPass(goods)) bring(player, order_no)
  }
}

/** Purchases with real money. */
export default {
  state: () => ({ orders: {} }),
  prepare: handOutPasses,
  /** Payments were on their way when the server ended. */
  start(server) {
    for (const { user_id, state } of server.store.accounts) {
      server.guard(`the orders of ${user_id}`, () => {
        for (const [order_no, own] of Object.entries(state.orders)) {
          buyers(server).set(order_no, user_id)
          payByItself(server, order_no, own)
        }
      })
    }
  },
  dailyReset(player, before) {
    handOutPasses(player)
    if (nextMonth(before) === nextMonth(player.server.now)) return
    player.state.user.pay_record = new gamedef.UserInfoForClient.PayRecord()
    tellUser(player)
  },
  greet(player) {
    player.server.later(lobbyReadyMs, () => {
      for (const order_no of Object.keys(player.state.orders)) handOut(player, order_no)
    })
  },
  requests: {
    CReqPayCreateOrder: order,
    CReqPayOrderResultVerify(player, { order_no }) {
      handOut(player, order_no)
      return { order_no }
    },
  },
  commands: {
    age: {
      usage: '<years>',
      help: 'sets the registered age: minors can pay only so much',
      run(player, [age]) {
        player.state.user.age = Number(age) || 0
        player.state.birthday = 0
        tellUser(player)
      },
    },
  },
} satisfies Feature
