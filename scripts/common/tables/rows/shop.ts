import type { ItemPair, TableHeader } from './row'

export interface ShopItemConfRow {
  Id: number
  Name: string
  Desc?: string
  ShopType: number
  SortIndex?: number
  ItemPack?: ItemPair[]
  /** Shown in place of what the purchase gives. */
  ShowItemPack?: ItemPair[]
  HidenItemId?: number[]
  IsItemIcon?: boolean
  ShopBuyPriceType: number
  CurrencyType?: number
  RequireItemId?: number
  Price?: number
  SpecialPrice?: number
  SpecialPriceStartTime?: string
  SpecialPriceEndTime?: string
  SellStartTime?: string
  SellEndTime?: string
  ShowStartTime?: string
  /** These dates in server seconds, once somebody has asked for them. */
  SellStartTs?: number
  SellEndTs?: number
  SpecialStartTs?: number
  SpecialEndTs?: number
  ShowStartTs?: number
  MaxBuyCount?: number
  BuyLimitType?: number
  BuyLimitCount?: number
  BuyLimitParam?: number
  BuyLimitRefreshType?: number
  /** `ClientShopTagType`: the tabs of the shop in which it lies, and what is marked on it. */
  ClientTags?: number[]
  SeckillTotalCount?: number
  FirstBuyPresented?: ItemPair[]
  ItemBonusMulti?: { Multi: number; Prob: number }
  ItemWithBonus?: number[]
  MinLevelReq?: number
  ChannelLimit?: number[]
  BattlePassSeasonId?: number
  BattlePassAdvanceReq?: boolean
  MinBattlePassLevelReq?: number
  HeroId?: number[]
  CantBuyIfAllOwned?: boolean
}

export interface PersonalShopConfRow {
  ShopType: number
  /** Cost of one refresh by hand. */
  RefreshItemReq?: ItemPair[]
}

export interface ShopTable extends TableHeader {
  ShopItemConf: ShopItemConfRow[]
  PersonalShopConf: PersonalShopConfRow[]
}
