import type { AnimationParam, ItemPair, StatReq, TableHeader } from './row'

/** A card of the shared pile. */
export interface CardRow {
  Id: number
  Name: string
  /** 1 heart, 2 diamond, 3 spade, 4 club. */
  Suit?: number
  Number?: number
  TemplateId: number
}

export interface BuildCardConfRow {
  Id: number
  Name: string
  TemplateId: number
  Quality: number
  /** The animated variant of its template. */
  IsDynamic?: boolean
  ExclusiveHeroId?: number
  ExclusiveQuestIds?: number[]
  ComposeReqItem?: ItemPair[]
  UpgradeToDynamicReqItem?: ItemPair[]
  DecomposeGetItem?: ItemPair[]
  SortIndex?: number
  Tags?: number[]
  HideInBook?: boolean
  IsNewOnline?: number
  Story?: string
  StoryTitle?: string
  HowToGet?: string
  Limit?: number
}

export interface CardTemplateRow {
  Id: number
  Name: string
  Type: number
  /** 1 public, 2 build. */
  Category: number
  SpellId: number
  StatReq?: StatReq[]
  Animation?: AnimationParam[]
  ClientFilterType?: number
  /** A teammate may ask for this card. */
  ClientCanRequest?: boolean
}

export interface DeckRecommendRow {
  DeckId: number
  HeroId: number
  Name: string
  Reason?: string
  CardIds: number[]
  weight?: number
}

/** Rows are told apart by position: heroes, build cards, hero spirits, gold pool. */
export interface DrawConfigRow {
  IdList: number[]
}

export interface CardsTable extends TableHeader {
  Card: CardRow[]
  BuildCardConf: BuildCardConfRow[]
  CardTemplate: CardTemplateRow[]
  DeckRecommend: DeckRecommendRow[]
  DrawConfig: DrawConfigRow[]
}
