// What players buy, and what for.

import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { DateUtils } from '#common/time/DateUtils'
import { weekSeconds } from '#common/time/seconds'
import { gameconf } from '#schema/messages'
import { rows, rule } from '#test/tableRules'

const { STBattlePass, STBuildCardDeck, STDailySuperSpecialPrice, STSeckill, STSpecialPrice, STSpecialPriceGift } =
  gameconf.ShopType
const { SBTLegalTender } = gameconf.ShopBuyPriceType
const goods = rows('shop', 'ShopItemConf')
/**
 * Goods keep their place in the table for the complaints, while items are looked up by Id alone.
 * From here one gets from what lies in a pack to its type, its effect and the ware that sells it.
 */
const itemOf = new Map(rows('item', 'ItemConf').map(([, row]) => [row.Id, row]))

/** Whatever a player may run out of while he does something. */
function costs(): ItemPair[] {
  const [global] = rows('global_conf', 'GlobalConf').map(([, row]) => row)
  const [guild] = rows('guild', 'GuildGlobalConf').map(([, row]) => row)
  // The sources give a pair, a list of pairs or nothing: flat opens the lists and the filter drops
  // what is absent. Where a row holds only an item's id, a Count of 1 completes the pair; the rule
  // below looks at the ids alone.
  return [
    ...rows('cards', 'BuildCardConf').flatMap(([, row]) => [row.ComposeReqItem, row.UpgradeToDynamicReqItem]),
    ...rows('heroes', 'HeroCardConf').flatMap(([, row]) => [row.ComposeReqItem, row.RefineReqItem]),
    ...rows('hero_skin', 'HeroSkinConf').map(([, row]) => row.ComposeReqItem),
    ...rows('shop', 'PersonalShopConf').map(([, row]) => row.RefreshItemReq),
    ...rows('mode', 'ArenaConf').map(([, row]) => row.SignUpItem),
    ...rows('user', 'ChatMsgTypeConf').map(([, row]) => row.ItemReq && { Id: row.ItemReq, Count: 1 }),
    ...rows('recruit', 'RecruitConf').flatMap(([, row]) =>
      row.Params.map(each => each.ReqItemId && { Id: each.ReqItemId, Count: 1 }),
    ),
    [global?.SendMailConsumeItem, global?.LadderHeroDailyQuestRefreshItem],
    [guild?.CreateReqItem, guild?.GuildChangeNameReqItem, guild?.SendMailConsumeItem, guild?.DailyQuestRefreshItem],
  ]
    .flat()
    .filter(pair => !!pair) as ItemPair[]
}

rule('whoever runs short of an item can buy it on the spot', function* () {
  const items = new Map(rows('item', 'ItemConf').map(([, row]) => [row.Id, row]))
  const shop = new Map(goods.map(([, row]) => [row.Id, row]))
  // The same item is asked for in many places; the Set makes it one complaint for each item.
  for (const id of new Set(costs().map(({ Id }) => Id))) {
    const sold = shop.get(items.get(id)?.TargetShopItemId ?? 0)
    // Three things are needed: the item points to a ware, that ware may be bought at least once,
    // and its pack holds the very item that ran out.
    if (!sold?.MaxBuyCount || !sold.ItemPack?.some(({ Id }) => Id === id)) yield `item/ItemConf Id ${id}: no quick buy`
  }
})

rule('prices in money are products of the stores', function* () {
  const [global] = rows('global_conf', 'GlobalConf').map(([, row]) => row)
  for (const [where, { ShopType, ShopBuyPriceType, Price, SpecialPrice }] of goods) {
    const isMoney = ShopBuyPriceType === SBTLegalTender
    // Prices are kept in hundredths, so 600 looks for the product Price_6. A SpecialPrice goes
    // before the Price, even when it is 0, since ?? gives way only to an absent value.
    if (isMoney && !global?.HwProductIds.includes(`Price_${(SpecialPrice ?? Price ?? 0) / 100}`)) {
      yield `${where}: no product costs ${(SpecialPrice ?? Price ?? 0) / 100}`
    }
    // The two kinds of special offer must be priced in money; any other payment is a complaint
    // there.
    if (!isMoney && [STSpecialPrice, STSpecialPriceGift].includes(ShopType)) yield `${where}: its page shows money`
  }
})

const yuan = ({ SpecialPrice, Price = 0 }: ShopItemConfRow) => (SpecialPrice ?? Price) / 100
const diamond = 100_088
/**
 * The rate at which missing diamonds count as money: 60 of them add 6 to the price.
 */
const diamondsForYuan = 10

/** How many diamonds one of it costs on the spot. */
function diamondsFor(id: number): number {
  if (id === diamond) return 1
  // The quick buy sets the price of one piece: a ware of 5 for 50 makes 10 each. The pack must
  // hold the item, as the first rule demands, or the lookup throws. What cannot be bought this way
  // costs infinity.
  const sold = goods.find(([, { Id }]) => Id === itemOf.get(id)?.TargetShopItemId)?.[1]
  return sold ? (sold.Price ?? 0) / sold.ItemPack!.find(({ Id }) => Id === id)!.Count : Number.POSITIVE_INFINITY
}

/** What is in it, with what its luck adds on average. */
function contentOf({ ItemPack = [], ItemWithBonus, ItemBonusMulti }: ShopItemConfRow): ItemPair[] {
  const { Multi = 1, Prob = 0 } = ItemBonusMulti ?? {}
  // Prob is in percent: a Multi of 3 with a Prob of 20 gives 1 + 2 * 20 / 100 = 1.4, so 100 pieces
  // count as 140. Without a bonus the factor is 1, and items outside ItemWithBonus keep their
  // plain Count.
  const luck = 1 + ((Multi - 1) * Prob) / 100
  return ItemPack.map(({ Id, Count }) => ({ Id, Count: ItemWithBonus?.includes(Id) ? Count * luck : Count }))
}

rule(
  'an offer for money costs less than others beside it that bring the same, with diamonds for the rest',
  function* () {
    const types = [STSpecialPrice, STSpecialPriceGift, STDailySuperSpecialPrice]
    const offers = goods.filter(([, row]) => types.includes(row.ShopType))
    for (const [where, offer] of offers) {
      const others = offers.map(([, row]) => row).filter(row => row !== offer)
      // Each number stands for one selection of the other offers, its bits telling which are in: 5
      // is binary 101 and takes the first and the third. Starting at 1 leaves out the empty
      // selection. Each further offer doubles the work, and & knows 32 bits, so this suits a short
      // shelf.
      for (let chosen = 1; chosen < 2 ** others.length; chosen++) {
        const some = others.filter((_, i) => chosen & (2 ** i))
        // Of the deals of the day there is one.
        if (some.length > 3 || some.filter(row => row.ShopType === STDailySuperSpecialPrice).length > 1) continue
        const got = some.flatMap(contentOf)
        const count = (id: number) => got.reduce((sum, { Id, Count }) => sum + (Id === id ? Count : 0), 0)
        // What the selection leaves open, in diamonds. Its own diamonds are set off at the start,
        // the offer's are added, and other items count by what is short. Spare diamonds therefore
        // lower the price, while spare items are worth nothing.
        const lacking = contentOf(offer).reduce((sum, { Id, Count }) => {
          return Id === diamond ? sum + Count : sum + Math.max(0, Count - count(Id)) * diamondsFor(Id)
        }, -count(diamond))
        const price = some.reduce((sum, row) => sum + yuan(row), lacking / diamondsForYuan)
        // An equal price is a complaint too. Take an offer of 300 diamonds for 30 beside one of 60
        // for 6: 240 are lacking, which makes 24, and 6 + 24 = 30 is not more than 30.
        if (price > yuan(offer)) continue
        yield `${where}: ${yuan(offer)}, or ${price} for ${some.map(({ Name }) => Name)}`
        // One cheaper way is enough; the remaining selections for this offer are not tried.
        break
      }
    }
  },
)

rule('nothing is dearer than in a box of choice on the same shelf', function* () {
  const choices = new Map(rows('item', 'ChooseGiftItemEffectConf').map(([, row]) => [row.Id, row.ItemList]))
  for (const [, box] of goods) {
    const gift = itemOf.get(box.ItemPack?.[0]?.Id ?? 0)
    // Only a ware whose first item is a gift of choice is a box; its EffectId leads to the list of
    // what can be chosen.
    if (gift?.ItemType !== gameconf.ItemType.ITChooseGift) continue
    for (const { Id, Count } of choices.get(gift.EffectId ?? 0) ?? []) {
      for (const [where, { ShopType, RequireItemId, ItemPack = [], Price = 0 }] of goods) {
        // The same shelf means the same ShopType and the same required item; two wares that
        // require none also match.
        const isBeside = ShopType === box.ShopType && RequireItemId === box.RequireItemId
        const [ware] = ItemPack
        if (!isBeside || ware?.Id !== Id || ItemPack.length > 1) continue
        // Prices are compared per piece: 10 for 120 is 12 each, and a box for 100 that offers 10
        // of the same makes 10 each, so the ware is too dear. Packs of several items were skipped
        // above, as their price cannot be split.
        if (Price / ware.Count > (box.Price ?? 0) / Count)
          yield `${where}: ${Price} for ${ware.Count}, ${box.Price} for ${Count}`
      }
    }
  }
})

rule('a skin costs no more than the pieces of which it is made', function* () {
  const skins = new Map(rows('hero_skin', 'HeroSkinConf').map(([, row]) => [row.Id, row.ComposeReqItem?.[0]]))
  for (const [where, { ItemPack = [], Price = 0 }] of goods) {
    const item = itemOf.get(ItemPack[0]?.Id ?? 0)
    const pieces = item?.ItemType === gameconf.ItemType.ITSkinHero && skins.get(item.EffectId ?? 0)
    // With 50 pieces at 10 diamonds each the skin may cost up to 500. If the pieces are not for
    // sale, diamondsFor gives infinity and no price is too high.
    if (pieces && Price > pieces.Count * diamondsFor(pieces.Id)) yield `${where}: ${Price}`
  }
})

rule('a deck costs no less than the cards in it are worth to their owner', function* () {
  const [global] = rows('global_conf', 'GlobalConf').map(([, row]) => row)
  const worth = new Map(global?.ShopBuildCardPrice?.map(each => [each.Quality, each.Diamond]))
  const items = new Map(rows('item', 'ItemConf').map(([, row]) => [row.Id, row]))
  const cards = new Map(rows('cards', 'BuildCardConf').map(([, row]) => [row.Id, row]))
  for (const [where, { ShopType, ItemPack = [], Price = 0 }] of goods) {
    if (ShopType !== STBuildCardDeck) continue
    // From the pack to the value in three steps: the item's EffectId is the card, the card has a
    // Quality, and the Quality has a price in diamonds. Whatever breaks off on the way counts as
    // Quality 0.
    const qualities = ItemPack.map(({ Id }) => cards.get(items.get(Id)?.EffectId ?? 0)?.Quality ?? 0)
    const sum = qualities.reduce((all, quality) => all + (worth.get(quality) ?? 0), 0)
    if (Price < sum) yield `${where}: ${Price} of ${sum}`
  }
})

const isGod = ({ Id }: ItemPair) => itemOf.get(Id)?.ItemType === gameconf.ItemType.ITCardHero

rule('no god whom everybody has from the beginning is a prize or is sold', function* () {
  const beginnings = [
    ...rows('global_conf', 'GlobalConf').map(([, row]) => row.DefaultItems),
    ...rows('guide', 'GuideConf').map(([, row]) => row.Reward),
  ]
  // Gods are gathered by the Id of their item, from the things a player starts with and from the
  // rewards of the guide, so the packs below can be compared directly.
  const everybodys = new Set(beginnings.flatMap(packs => (packs ?? []).filter(isGod).map(each => each.Id)))
  const prizes: [string, ItemPair[] | undefined][] = [
    ...goods.map(([where, row]) => [where, row.ItemPack] as [string, ItemPair[]]),
    ...rows('quest', 'QuestConf').map(([where, row]) => [where, row.Reward] as [string, ItemPair[]]),
    ...rows('mode', 'BeginnerChallengeStageConf').map(([where, row]) => [where, row.Reward] as [string, ItemPair[]]),
    ...rows('user', 'BattlePassLevelConf').map(([where, row]) => [where, row.AdvanceReward] as [string, ItemPair[]]),
  ]
  for (const [where, packs = []] of prizes) {
    for (const { Id } of packs) if (everybodys.has(Id)) yield `${where}: ${itemOf.get(Id)!.Name}`
  }
})

rule('the pass does not sell what it has given to everybody who earns its coins', function* () {
  const levels = rows('user', 'BattlePassLevelConf').map(([, row]) => row)
  // The coin of the first season in the table stands for all of them.
  const coin = rows('user', 'BattlePassSeasonConf')[0]![1].CurrencyItem
  for (const [where, { ShopType, ItemPack = [], Price = 0 }] of goods) {
    if (ShopType !== STBattlePass) continue
    let coins = 0
    for (const { AdvanceReward = [] } of levels) {
      // The levels are walked in order until their coins pay for the ware. The test comes before
      // the adding, so the level that completes the price still counts: at 40 coins a level and a
      // Price of 100, the first three levels are looked at. Items with a quick buy are let off,
      // being things one buys again.
      if (coins >= Price) break
      coins += AdvanceReward.find(({ Id }) => Id === coin)?.Count ?? 0
      const given = AdvanceReward.find(
        ({ Id }) => !itemOf.get(Id)?.TargetShopItemId && ItemPack.some(each => each.Id === Id),
      )
      if (given) yield `${where}: ${itemOf.get(given.Id)!.Name}`
    }
  }
})

rule('the offers of the advanced pass show what it brings', function* () {
  const brought = rows('user', 'BattlePassLevelConf').flatMap(([, { AdvanceReward = [] }]) => AdvanceReward)
  for (const [where, { ShowItemPack = [], ItemPack = [] }] of goods) {
    for (const { Id, Count } of ShowItemPack) {
      // Shown and brought must agree exactly: 12 shown may be 10 from the advanced rewards of all
      // levels and 2 from the pack itself. Goods without a ShowItemPack are not concerned.
      const all = [...brought, ...ItemPack].reduce((sum, each) => sum + (each.Id === Id ? each.Count : 0), 0)
      if (all !== Count) yield `${where}: shows ${Count} ${itemOf.get(Id)!.Name}, brings ${all}`
    }
  }
})

rule('a god who is sold alone is not sold to whoever has him', function* () {
  for (const [where, { ItemPack = [], CantBuyIfAllOwned }] of goods) {
    // The length is asked first because every is true for an empty pack. A pack that holds
    // anything besides gods is not meant.
    if (ItemPack.length && ItemPack.every(isGod) && !CantBuyIfAllOwned) yield where
  }
})

const flash = goods.map(([, row]) => row).filter(row => row.ShopType === STSeckill)

rule('from the first flash sale to the last, one runs and the next one is announced', function* () {
  const starts = flash.map(({ SellStartTime }) => DateUtils.stringFormatToDate(SellStartTime!).getTime() / 1000)
  // One look a week, from the start of the first sale. The start of the last is left out, since no
  // later sale could be announced then. Without flash sales the bounds are infinite the wrong way
  // round and the loop does not run.
  for (let now = Math.min(...starts); now < Math.max(...starts); now += weekSeconds) {
    const isIn = (from: keyof ShopItemConfRow, to: keyof ShopItemConfRow) => (row: ShopItemConfRow) =>
      DateUtils.isValidDate(row[from] as string, row[to] as string, now)
    const text = DateUtils.timeFormat(now, 'yyyy-MM-dd')
    if (!flash.some(isIn('SellStartTime', 'SellEndTime'))) yield `no flash sale on ${text}`
    // A sale is announced from its ShowStartTime until it begins to sell, so this has to be
    // another row than the one running now.
    if (!flash.some(isIn('ShowStartTime', 'SellStartTime'))) yield `no flash sale to look forward to on ${text}`
  }
})
