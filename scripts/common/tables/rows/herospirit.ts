/*
 * Describes hero spirits with their levels, quests, rarities, skills and treasury. HeroSpiritTable
 * keeps these as separate flat lists that refer to one another by number, so a reader joins them
 * by lookup. The types do not guarantee that a number has its row.
 */
import type { ItemPair, TableHeader } from './row'

export interface HeroSpiritConfRow {
  Id: number
  Name: string
  Rare: number
  Gender?: number
  Story?: string
  SortIndex?: number
  IsNewOnline?: number
  Spells?: number[]
  /** What the treasury yields from each level on: ids of previews, joined by commas. */
  TreasurePeview?: { ClientPreviewLevel: number; ClientPreviewData: string }[]
  /**
   * A number here but a boolean in the rows of heroes, so a comparison with true would fail for 1.
   */
  HideInBook?: number
}

export interface HeroSpiritGlobalConfRow {
  QuestCount: number
  QuestFreeRefreshTimes: number
  DisbandReturnExpItemPCT: number
  QuestRefreshItem: ItemPair
}

/**
 * Names a level and a Rare together, so a search by Level alone may find the row of another Rare.
 */
export interface HeroSpiritLevelConfRow {
  Level: number
  Rare: number
  TotalExp: number
}

export interface HeroSpiritQuestConfRow {
  QuestId: number
  Name: string
  Desc?: string
  Duration: number
  DifficultyValue: number
  HeroSpiritCount: number
  ClientDiffType?: number
  FinishRewards?: ItemPair[]
  PerfectRewards?: ItemPair[]
}

export interface HeroSpiritRareConfRow {
  RareType: number
  Name: string
  QuestValue: number
  TreasuryGuardMaxRewardAccumTime: number
  DisbandReturnItems?: ItemPair[]
  ReshapeConsumeItems?: ItemPair[]
  ReshapeSpiritId?: number[]
}

export interface HeroSpiritTreasuryGuardDropConfRow {
  Id: number
  Interval: number
  IconId?: number
  ItemDropDesc?: string
  Item?: ItemPair
}

export interface HeroSpiritSpellConfRow {
  SpellId: number
  Name: string
  LevelReq?: number
  SpellType: number
  Desc?: string
  param?: string[]
  TreasuryGuardDrop?: number[]
  GameSpellId?: number
}

export interface SpiritTreasuryPreviewRow {
  /**
   * The ids in ClientPreviewData are text and must become numbers before they are compared with
   * this one: "12,15" splits into "12" and "15", and "12" is not strictly equal to 12.
   */
  Id: number
  TimeStamp: number
  /**
   * The count may be text, so convert it before adding: "3" + 2 gives "32", not 5.
   */
  Data: { TreasuryPreviewItemId: number; TreasuryPreviewItemCount: string | number }[]
}

/** The description that all levels of a spell share, keyed by the spell's family. */
export interface HeroSpiritSpellPromptRow {
  SpellId: number
  Name: string
  templeDesc: string
}

export interface HeroSpiritTable extends TableHeader {
  HeroSpiritConf: HeroSpiritConfRow[]
  HeroSpiritGlobalConf: HeroSpiritGlobalConfRow[]
  HeroSpiritLevelConf: HeroSpiritLevelConfRow[]
  HeroSpiritQuestConf: HeroSpiritQuestConfRow[]
  HeroSpiritRareConf: HeroSpiritRareConfRow[]
  HeroSpiritTreasuryGuardDropConf: HeroSpiritTreasuryGuardDropConfRow[]
  HeroSpiritSpellConf: HeroSpiritSpellConfRow[]
  SpiritTreasuryPreview: SpiritTreasuryPreviewRow[]
  HeroSpiritSpellPrompt: HeroSpiritSpellPromptRow[]
}
