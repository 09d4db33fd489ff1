/*
 * Describes heroes, their groups in the illustrated book and the hero journey. HeroesTable gathers
 * the lists, and the groups and journey rows refer to heroes by number instead of containing them.
 * CollectionRow is exported because the skin collections extend it as well, so a change to it
 * reaches both kinds of group.
 */
import type { ItemPair, Range, TableHeader } from './row'

export interface HeroStat {
  Stat: number
  Value: number
}

/** A hero, boss or monster. */
export interface HeroCardConfRow {
  Id: number
  Name: string
  Quality?: number
  Rarity?: number
  Force?: number
  Gender?: number
  Hp: number
  Atk: number
  SpellIds?: number[]
  /** Missing: no main attribute. 0 is strength. */
  MainStat?: number
  /**
   * Optional independently of MainStat. As 0 there means strength, a plain truth test on MainStat
   * would take a strength hero for one without a main attribute.
   */
  MainStatSpellId?: number
  DefaultStats?: HeroStat[]
  MaxStats?: HeroStat[]
  OriginSkin?: number
  GodsTokenFree?: boolean
  AvatarHeadId?: number
  GiveItems?: ItemPair[]
  ComposeReqItem?: ItemPair[]
  RefineReqCoin?: number
  RefineReqItem?: ItemPair[]
  RefineStatRange?: Range
  HideInBook?: boolean
  NotAvailable?: boolean
  IsNewOnline?: number
  HowToGet?: string
  HeroIntroduce?: string
  HeroTypeTag?: string[]
  offestX?: number
  /**
   * Names its number CardId and not Id, so these entries do not fit where an ItemPair is expected.
   */
  BuildCards?: { CardId: number; Count: number }[]
  Tags?: number[]
}

/** A group of the illustrated book. */
export interface CollectionRow {
  Id: number
  Name: string
  QuestIds?: number[]
  page: number
  /** Place on the page. */
  pos?: [x: number, y: number]
}

export interface HeroCollectionConfRow extends CollectionRow {
  HeroIds?: number[]
}

export interface HeroJourneyHeroConfRow {
  HeroId: number
  Rewards?: ItemPair[]
}

export interface HeroJourneyGlobalConfRow {
  QuestIds: number[]
}

export interface HeroesTable extends TableHeader {
  HeroCardConf: HeroCardConfRow[]
  HeroCollectionConf: HeroCollectionConfRow[]
  HeroJourneyHeroConf: HeroJourneyHeroConfRow[]
  HeroJourneyGlobalConf: HeroJourneyGlobalConfRow[]
}
