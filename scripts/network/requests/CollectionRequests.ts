/*
 * Builds the messages for decks, cards, items, shops, payment, recruiting and rewards, on top of
 * the battle requests. The methods map positional arguments or a deck record to message fields and
 * pass them to SendData at once. Nothing is computed or compared on the way: prices, counts and
 * ids go out as the caller gives them. Optional values get a default such as 0 or an empty text,
 * or stay null or undefined.
 */
import type { cmsg, gameconf, gamedef, Init } from '#schema/messages'
import { ProtoBufId } from '../ProtoBufId'
import { BattleRequests } from './BattleRequests'

/**
 * Holds just the fields that the deck requests read, so a caller can hand over a larger deck
 * object as well.
 */
type DeckRecord = Init<Pick<gamedef.Deck, 'id' | 'name' | 'hero_id' | 'cards'>>
type Items = readonly Init<gameconf.ItemPack>[]

/** Decks, heroes, cards, items, shop, payment, recruit, quests and battle pass. */
export abstract class CollectionRequests extends BattleRequests {
  /**
   * An id in the record is ignored, which lets an existing deck serve as the pattern for a new
   * one.
   */
  CreateDeck({ name, hero_id, cards }: DeckRecord): void {
    this.SendData(ProtoBufId.CMSG_CREQCREATEDECK, { name, hero_id, cards })
  }

  /**
   * The id goes out as deck_id and the name is left behind: { id: 7, name: 'A', hero_id: 3, cards
   * } sends deck_id 7, hero_id 3 and the cards. A new name needs ReqChangeDeckName.
   */
  UpdateDeck({ id, hero_id, cards }: DeckRecord): void {
    this.SendData(ProtoBufId.CMSG_CREQUPDATEDECK, { deck_id: id, hero_id, cards })
  }

  DeleteDeck(deck_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQREMOVEDECK, { deck_id })
  }

  /**
   * The name comes first here, the id second.
   */
  ReqChangeDeckName(name: string, deck_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCHANGEDECKNAME, { name, deck_id })
  }

  ReqSetShowDeck(deck_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSETSHOWDECK, { deck_id })
  }

  ReqSell(item_id: number, count: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSELLITEM, { item_id, count })
  }

  ReqUseItem(item_id: number, count: number, expel_map_id = 0, param?: Init<cmsg.CReqUseItem.Param> | null): void {
    this.SendData(ProtoBufId.CMSG_CREQUSEITEM, { item_id, count, expel_map_id, param })
  }

  /**
   * Takes the type of an item, not its id, and sends the message that cancels an item in use.
   */
  ReqInUserItem(item_type: gameconf.ItemType): void {
    this.SendData(ProtoBufId.CMSG_CREQCANCELINUSEDITEM, { item_type })
  }

  ReqComposeHeroCard(hero_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCOMPOSEHEROCARD, { hero_id })
  }

  ReqComposeHeroSkin(skin_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCOMPOSEHEROSKIN, { skin_id })
  }

  ReqComposeBuildcard(card_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCOMPOSEBUILDCARD, { card_id })
  }

  ReqDecomposeBuildcard(card_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQDECOMPOSEBUILDCARD, { card_id })
  }

  ReqUpgradeBuildCard(card_id: number, new_card_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQUPGRADEBUILDCARD, { card_id, new_card_id })
  }

  ReqSetHeroskin(hero_id: number, skin_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSETHEROSKIN, { hero_id, skin_id })
  }

  ReqRefineHerocard(hero_id: number, lock_stats: readonly gameconf.HeroStatType[], save: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQREFINEHEROCARD, { hero_id, lock_stats, save })
  }

  /**
   * Sends the save flag by itself, without the locked stats that ReqRefineHerocard carries along.
   */
  ReqRefineHeroSave(hero_id: number, save: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQREFINEHEROSAVE, { hero_id, save })
  }

  ReqHeroJourneySetHero(hero_id: number, is_change: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROJOURNEYSETHERO, { hero_id, is_change })
  }

  ReqHeroJourneyGetReward(): void {
    this.SendData(ProtoBufId.CMSG_CREQHEROJOURNEYGETREWARD, {})
  }

  /**
   * Mind the order of the last numbers: map_id stands before shop_instance_id here, but after it
   * in ReqPayCreateOrder. Swapped values compile, since both are numbers.
   */
  ReqBuy(
    shop_id: number,
    count: number,
    price: number,
    price_type: gameconf.ShopBuyPriceType,
    currency_type: gameconf.CurrencyType,
    buy_param = 0,
    require_item_id = 0,
    map_id = 0,
    shop_instance_id = 0,
    items?: Items | null,
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQBUYSHOPITEM, {
      shop_id,
      count,
      price,
      price_type,
      currency_type,
      buy_param,
      require_item_id,
      map_id,
      shop_instance_id,
      items,
    })
  }

  ReqShopItemSellCount(shop_item_ids: readonly number[]): void {
    this.SendData(ProtoBufId.CMSG_CREQSHOPITEMSELLCOUNT, { shop_item_ids })
  }

  ReqPersonalShop(shop_type: gameconf.ShopType): void {
    this.SendData(ProtoBufId.CMSG_CREQPERSONALSHOP, { shop_type })
  }

  ReqPersonalShopRefresh(shop_type: gameconf.ShopType): void {
    this.SendData(ProtoBufId.CMSG_CREQPERSONALSHOPREFRESH, { shop_type })
  }

  /**
   * req_item may be null or left out and is passed on like that; guide_step is 0 unless the caller
   * is in a guide step.
   */
  ReqRecruit(
    id: number,
    category: gameconf.RecruitCategoryType,
    recruit_type: gameconf.RecruitType,
    req_item?: Init<gameconf.ItemPack> | null,
    guide_step = 0,
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQRECRUIT, { id, category, recruit_type, req_item, guide_step })
  }

  ReqGetVipReward(level: number): void {
    this.SendData(ProtoBufId.CMSG_CREQGETVIPREWARD, { level })
  }

  ReqGetWeekCardReward(): void {
    this.SendData(ProtoBufId.CMSG_CREQGETWEEKCARDREWARD, {})
  }

  ReqGetMonthCardReward(): void {
    this.SendData(ProtoBufId.CMSG_CREQGETMONTHCARDREWARD, {})
  }

  /**
   * total_price is taken as given and not worked out from count and price, so the caller has to
   * keep the three consistent. extra_data is one of the fields that redacted masks.
   */
  ReqPayCreateOrder(
    shop_item_id: number,
    count: number,
    price: number,
    total_price: number,
    pay_channel: gamedef.PayChannelType,
    pay_trade_type = 0,
    shop_instance_id = 0,
    map_id = 0,
    extra_data = '',
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQPAYCREATEORDER, {
      shop_item_id,
      count,
      price,
      total_price,
      pay_channel,
      pay_trade_type,
      shop_instance_id,
      map_id,
      extra_data,
    })
  }

  /**
   * purchase_token and extra_data keep their exact field names in the message, and by these names
   * redacted masks them.
   */
  CReqPayOrderResultVerify(
    pay_channel: gamedef.PayChannelType,
    purchase_token: string,
    product_id = '',
    purchase_order_id = '',
    extra_data = '',
    buyer_uid = '',
    order_no?: string | number | null,
  ): void {
    // order_no must be text. A missing one becomes '' instead of 'null' or 'undefined', while 0 is
    // kept as '0' and 42 becomes '42', because ?? replaces only null and undefined.
    this.SendData(ProtoBufId.CMSG_CREQPAYORDERRESULTVERIFY, {
      pay_channel,
      purchase_token,
      product_id,
      purchase_order_id,
      extra_data,
      buyer_uid,
      order_no: String(order_no ?? ''),
    })
  }

  /**
   * Only this single form can carry chosen items; ReqQuestsReward takes several quests but no
   * choice.
   */
  ReqQuestReward(quest_id: number, choose_items?: readonly number[] | null): void {
    this.SendData(ProtoBufId.CMSG_CREQQUESTREWARD, { quest_id, choose_items })
  }

  ReqQuestsReward(quest_ids: readonly number[]): void {
    this.SendData(ProtoBufId.CMSG_CREQMULTIQUESTREWARD, { quest_ids })
  }

  ReqGetBattlePassReward(level: number, get_type: cmsg.CReqBattlePassGetReward.GetType): void {
    this.SendData(ProtoBufId.CMSG_CREQBATTLEPASSGETREWARD, { level, get_type })
  }
}
