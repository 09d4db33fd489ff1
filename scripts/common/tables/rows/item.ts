import type { ItemPair, TableHeader } from './row'

export interface ItemConfRow {
  Id: number
  Name: string
  ItemType: number
  Desc?: string
  SourceDesc?: string
  QualityType?: number
  UseType?: number
  /** What the item stands for: a hero, skin, card, picture or gift, by its type. */
  EffectId?: number
  IconId?: number
  /** Order in the bag, larger first. */
  SortIndex?: number
  Tags?: number[]
  CanManualDelete?: number
  CanSell?: number
  IsExperience?: number
  ExpireType?: number
  ValidTime?: number
  ExpireTime?: string
  ExpiredReturnItem?: ItemPair[]
  ExpiredReturnType?: number
  /** Good through which more of the item is bought; views show a "+" only when the column is there. */
  TargetShopItemId?: number
  ShowItems?: ItemPair[]
  /** Texts or numbers shown beside the entries of ShowItems. */
  ItemRandomCount?: (string | number)[]
  SellReturnItems?: ItemPair[]
  MaxUseCount?: number
  EffectValues?: number[]
  OGEItemType?: number
  OGExpelShopDiscountParam?: { DiscountType: number; DisableRefresh?: boolean }
}

/** Name of an item type in tips. */
export interface ItemDubbingRow {
  typeValue: number
  desc: string
}

export interface ChooseGiftItemEffectConfRow {
  Id: number
  ItemList: ItemPair[]
  ChooseCount?: number
}

export interface ItemTable extends TableHeader {
  ItemConf: ItemConfRow[]
  Dubbing: ItemDubbingRow[]
  ChooseGiftItemEffectConf: ChooseGiftItemEffectConfRow[]
}
