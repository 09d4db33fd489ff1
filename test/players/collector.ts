// Somebody who pays no money, fetches every gift, and turns all he has into gods.
import type { ShopItemConfRow } from '#common/tables/rows'
import { cmsg, gameconf } from '#schema/messages'
import { leftOf, limit } from '#server/features/shop/goods'
import { amount, diamondId, goldId, itemRow } from '#server/inventory/bag'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import type { TestClient } from '#server/testClient'

const { ALL } = cmsg.CReqBattlePassGetReward.GetType
const { SBPTCurrency } = gameconf.ShopBuyPriceType
const { STNormal, STSeckill } = gameconf.ShopType
const { RCTHero, RCTGold } = gameconf.RecruitCategoryType
const { ITChest, ITGift, ITChooseGift, ITHeroTicket, ITHeroPieces } = gameconf.ItemType

/** For tasks, and for the arena of the next evening. */
const savedGold = 3000
/** Of a god's worth. */
const parts: Record<number, number> = { [ITHeroTicket]: 1, [ITHeroPieces]: 1 / 200 }

/**
 * Owned for good means an expiry time of exactly 0. A god lent for some days has another value and
 * still counts as missing, and so does an id without an entry, which includes the default 0.
 */
const owns = ({ state }: Player, hero = 0) => state.heroes[hero]?.expire_time === 0
export const godsOf = ({ state }: Player) => Object.values(state.heroes).filter(each => !each.expire_time).length

async function fetchGifts(client: TestClient, player: Player): Promise<void> {
  const { mails, signIn, battlePass, heroJourney } = player.state
  for (const { mail_id, is_get_item, items } of Object.values(mails)) {
    if (!items.length || is_get_item) continue
    await client.ask(cmsg.CReqMailGetAttachment, cmsg.CRespMailGetAttachment, { mail_id })
  }
  // Looks at the entry of the present level alone. If that one is not fetched yet, or has no
  // entry, a single request asks for the rewards of all levels.
  if (!battlePass.rewards[battlePass.level]?.reward_time) {
    await client.ask(cmsg.CReqBattlePassGetReward, cmsg.CRespBattlePassGetReward, { get_type: ALL })
  }
  if (!heroJourney.is_reward) await client.ask(cmsg.CReqHeroJourneyGetReward, cmsg.CRespHeroJourneyGetReward)
  const { day_sign_in_datas, sign_in_count_rewards } = signIn.sign_data!
  const signed = Object.keys(day_sign_in_datas).length
  for (const { SignInCount: sign_in_count } of rows('global_conf', 'GlobalConf')[0]!.TotalSignInReward ?? []) {
    // With 5 days signed, a reward for 7 days is not due yet; one for 3 days is asked for unless
    // it is already noted as fetched.
    if (sign_in_count > signed || sign_in_count_rewards[sign_in_count]) continue
    await client.ask(cmsg.CReqSignInCountReward, cmsg.CRespSignInCountReward, { sign_in_count })
  }
}

async function openChests(client: TestClient, player: Player): Promise<void> {
  // The list is made before the first chest is opened, so a new kind of item that comes out of one
  // waits until the next evening.
  for (const { item_id, count } of Object.values(player.state.items)) {
    const { ItemType: type, EffectId } = itemRow(item_id) ?? {}
    if (!count || (type !== ITChest && type !== ITGift && type !== ITChooseGift)) continue
    const choice = type === ITChooseGift && row('item', 'ChooseGiftItemEffectConf', 'Id', EffectId ?? 0)
    // Leaves out gods he owns for good, so a choice is not spent on a double. The effect id of an
    // item is compared with hero ids here; an item without one stays in the list.
    const wanted = choice ? choice.ItemList.filter(({ Id }) => !owns(player, itemRow(Id)?.EffectId)) : []
    const params = wanted.slice(0, choice ? choice.ChooseCount : 0).map(({ Id }) => Id)
    // Chests and plain gifts are opened as a whole stack, gifts with a choice one at a time, so
    // that the next choice can take the new god into account.
    await client.ask(cmsg.CReqUseItem, cmsg.CRespUseItem, { item_id, count: choice ? 1 : count, param: { params } })
  }
}

const priceOf = ({ SpecialPrice, Price = 0 }: ShopItemConfRow) => SpecialPrice ?? Price

/** The cheapest first. */
async function buyParts(client: TestClient, player: Player): Promise<void> {
  const wares = rows('shop', 'ShopItemConf')
    .filter(each => each.ShopBuyPriceType === SBPTCurrency && [STNormal, STSeckill].includes(each.ShopType))
    .map(ware => {
      // Worth is counted in whole gods: a ticket is 1 and a piece 1/200, so a pack of one ticket
      // and 100 pieces is worth 1.5. Other items add 0, and packs of nothing else drop out below,
      // which also keeps the sorting from dividing by zero.
      const worth = (ware.ItemPack ?? []).reduce(
        (sum, { Id, Count }) => sum + (parts[itemRow(Id)?.ItemType ?? 0] ?? 0) * Count,
        0,
      )
      return { ware, worth }
    })
    .filter(({ worth }) => worth > 0)
    .sort((a, b) => priceOf(a.ware) / a.worth - priceOf(b.ware) / b.worth)
  for (const { ware } of wares) {
    const isGold = ware.CurrencyType === gameconf.CurrencyType.CURTGold
    const purse = isGold ? amount(player, goldId) - savedGold : amount(player, diamondId)
    const price = priceOf(ware)
    // With 10,000 gold, 7,000 may be spent; at a price of 3,000 that makes 2, or fewer if the
    // stock left or the most per purchase is lower. Less gold than the savings gives a negative
    // count, which the next line skips.
    const count = Math.min(Math.floor(purse / price), leftOf(player, ware), ware.MaxBuyCount ?? 1)
    if (count < 1 || limit(player, ware, count)) continue
    await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: ware.Id, count, price })
  }
}

async function drawGods(client: TestClient, player: Player): Promise<void> {
  const recruit_type = gameconf.RecruitType.RTOne
  for (const id of [RCTHero, RCTGold]) {
    const {
      ReqItemId = goldId,
      ReqItemCount,
      GoldCost = 0,
    } = row('recruit', 'RecruitConf', 'Id', id)!.Params.find(each => each.RecruitType === recruit_type)!
    // A draw paid in gold must leave the savings untouched: at a cost of 500 he draws from 3,500
    // gold upwards. Where a number of items is required, that number alone decides.
    while (amount(player, ReqItemId) >= (ReqItemCount ?? GoldCost + savedGold)) {
      const { error_code } = await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { id, category: id, recruit_type })
      // A refused draw takes nothing from the bag, so without this the loop would go on asking.
      if (error_code) break
    }
  }
}

async function composeGods(client: TestClient, player: Player): Promise<void> {
  const missing = rows('heroes', 'HeroCardConf')
    .flatMap(({ Id, ComposeReqItem: [cost] = [] }) => (cost && !owns(player, Id) ? { Id, cost } : []))
    .sort((a, b) => a.cost.Count - b.cost.Count)
  for (const { Id: hero_id, cost } of missing) {
    // The cheapest come first, so the gods after this one need at least as many pieces.
    if (amount(player, cost.Id) < cost.Count) break
    await client.ask(cmsg.CReqComposeHeroCard, cmsg.CRespComposeHeroCard, { hero_id })
  }
}

/** What he does at the end of an evening. */
export async function collectGods(client: TestClient, player: Player): Promise<void> {
  // The order matters: gifts may hold chests, chests may hold money or pieces, and composing comes
  // last to use the pieces from all steps before it.
  await fetchGifts(client, player)
  await openChests(client, player)
  await buyParts(client, player)
  await drawGods(client, player)
  await composeGods(client, player)
}
