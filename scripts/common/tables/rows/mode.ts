import type { Flag, ItemPair, Range, TableHeader } from './row'

/** A ladder rank, in rising order. */
export interface LadderScoreConfRow {
  Rank: number
  MainRank: number
  MatchRank?: number
  Name: string
  MainRankName: string
  /** Stars at which the rank is reached. */
  TotalStar: number
  Protection?: boolean
  InheritRank?: number
  /** The 1v1 ladder mode that players of this rank play. */
  TargetMode1v1?: number
  NeedDeckCount?: { LadderType: number; Count: number }[]
  TeamRankRange?: Range
}

export interface LadderSeasonConfRow {
  Id: number
  /** Number of the season within its ladder type. */
  SeasonId: number
  LadderType: number
  StartTime: string
  EndTime: string
  Name: string
  Desc?: string
  LadderTypeName?: string
  RankingRewardId?: number
  ModeId?: number
  Hero?: number[]
  FreeHero?: number[]
}

export interface RankingRewardConfRow {
  /** The group of rewards. */
  Id: number
  Rank: number
  ClientRewardIndex: number
  RankDesc?: string
  Reward?: ItemPair[]
}

export interface LadderSeasonRewardConfRow {
  Id: number
  SeasonId: number
  LadderType: number
  Rank: number
  Reward?: ItemPair[]
}

export interface ModeConfRow {
  ModeId: number
  Name: string
  RuleType: number
  ModeGameType?: number
  /** Missing for modes that are not ladders. */
  LadderType?: number
  /** Missing for modes that are not arenas. */
  ArenaType?: number
  ClientFilterType?: number
  LevelReq?: number
  OpenTime?: string
  CloseTime?: string
  /** Daily hours. */
  DurationStart?: string
  DurationEnd?: string
  ActiveDuration?: string
  openDurationDesc?: string
  MinPlayerCount: number
  MaxPlayerCount: number
  TurnType?: number
  SpectateOption?: number[]
  IsAllowCreateTable?: Flag
  IsHide?: Flag
  ResId?: number
  GameBgId?: number
  ShowLadderType?: number
  HeroCountReq?: number
  HeroFroceCountReq?: { Force: number; Count: number }[]
  NotCheckCommonDeckCanUse?: Flag
  IsTimingGuide?: Flag
  IsOpenSurrender?: Flag
  /** Seconds before surrender is allowed. */
  SurrenderWaitTime?: number
  IsOpenMVP?: Flag
  LadderHeroBanParam?: { BanCount: number }
}

export interface ModeCardBookRow {
  ModeId: number
  /** Public cards of the mode's pile. */
  data: number[]
}

/** Hours of a day, as "hh:mm:ss". */
export interface DaySection {
  Start: string
  End: string
}

export interface CompetitionConfRow {
  Id: number
  ModeId: number
  Name?: string
  StartTime: string
  EndTime: string
  PlayStartTime: string
  PlayEndTime: string
  PlayTimeSection?: DaySection[]
  LevelReq?: number
  HeroCountReq?: number
  DeckCount?: number
  PassedRank?: number
  PrizeIds?: number[]
  OpenTimeDesc?: string
  TimeSectionDesc?: string
}

export interface CompetitionPrizeRow {
  Id: number
  Level: number
  RankDesc?: string
  /** The last place that wins it; without one it is for everybody who has taken part. */
  LowestRank?: number
  /** Picture of a prize that is no item. */
  EntityPrize?: string
  PrizeItem?: ItemPair
}

export interface ArenaConfRow {
  ArenaType: number
  SignUpItem: ItemPair
  MaxWin: number
  BuildCardCount: number
  ForbidPlayGameTimeSection?: DaySection[]
}

export interface ArenaRewardConfRow {
  ArenaType: number
  TotalWin: number
  Name: string
  Reward?: ItemPair[]
}

export interface FactionBattleConfRow {
  Boss: { GroupId: number; HeroId: number }[]
}

export interface BeginnerChallengeStageConfRow {
  StageId: number
  StageName: string
  StageIntro?: string
  SelfHeroId: number
  /** What the lesson is about lies in the first hand; missing: chance deals it. */
  SelfHandCardIds?: number[]
  EnemyHeroIds: number[]
  /** What the lesson promises of their first hands; missing: chance deals them. */
  EnemyHandCardIds?: number[]
  /** Missing: the heroes' own. */
  EnemyHp?: number
  EnemyAtk?: number
  Reward?: ItemPair[]
  SecRuleType?: number
  /** The stage that must be the highest one passed. */
  PreStage?: number
}

export interface ModeTable extends TableHeader {
  LadderScoreConf: LadderScoreConfRow[]
  LadderSeasonConf: LadderSeasonConfRow[]
  RankingRewardConf: RankingRewardConfRow[]
  LadderSeasonRewardConf: LadderSeasonRewardConfRow[]
  ModeConf: ModeConfRow[]
  ModeCardBook: ModeCardBookRow[]
  CompetitionConf: CompetitionConfRow[]
  CompetitionPrize: CompetitionPrizeRow[]
  ArenaConf: ArenaConfRow[]
  ArenaRewardConf: ArenaRewardConfRow[]
  FactionBattleConf: FactionBattleConfRow[]
  BeginnerChallengeStageConf: BeginnerChallengeStageConfRow[]
}
