import type { ItemPair, TableHeader } from './row'

export interface OuterGodsExpelEventConfRow {
  EventId: number
  EventType: number
  BattleId?: number
  Title?: string
  Desc?: string
  DialogContent?: string
  DialogId?: number
  ShowIconId?: number
  ItemReq?: ItemPair[]
  FinishReward?: ItemPair[]
  FinishRewardForMap?: ItemPair[]
  ShowItem?: ItemPair[]
  ShopRefreshItemReq?: ItemPair[]
  /** Missing: as often as the player pays. */
  ShopMaxRefreshTimes?: number
}

export interface OuterGodsExpelGlobalConfRow {
  EverydayTicket: number
  TicketItemId: number
  SanItemId: number
  CurrencyItemId: number
  /** What every party sets out with. */
  StartItems?: ItemPair[]
  GameModeId: number
  /** Visible frame of the map. */
  ClientMapRectView: [number, number, number, number]
}

export interface OuterGodsExpelLandConfRow {
  LandId: number
  Name: string
  Desc?: string
  FirstForce?: number
  SceneSpells?: number[]
  SceneSpellsDesc?: string
  IsLock?: number
}

export interface OuterGodsExpelMapConfRow {
  MapId: number
  LandId: number
  Name: string
  Desc?: string
  Ticket: number
  HeroCount: number
  IsOpen?: number
  Hide?: number
  PreMapId?: number
  FirstPassReward?: ItemPair[]
  PassReward?: ItemPair[]
  ShowItem?: ItemPair[]
  HotPos?: [x: number, y: number]
  MonsterIds?: number[]
  SceneSpellIds?: number[]
}

/** A point of a zone. */
export interface OuterGodsExpelStageConfRow {
  StageId: number
  ZoneId: number
  Point?: number
  /** The first kind decides how the stage looks. */
  StageType: number[]
  Position: [x: number, y: number]
  CompleteEventCount?: number
  RequestStageCount?: number
  ChildStageIds?: number[]
  IconType?: number
  Name?: string
  Desc?: string
  DialogContent?: string
  DialogId?: number
  Events?: number[]
}

export interface OuterGodsExpelZoneConfRow {
  ZoneId: number
  MapId: number
  /** The zone before this one; missing for the first. */
  PreZoneId?: number
  Name: string
  ShowMonsterIds?: number[]
  /** How many hidden stages the fog reveals at a time. */
  UnlockEventCount?: number
}

export interface OuterGodsExpelBattleConfRow {
  BattleId: number
  ConditionDesc?: string
}

export interface OuterGodsExpelBattleSeatConfRow {
  BattleId: number
  /** Missing for the player's seat. */
  IsRobot?: number
  Figure?: number
  /** One after the other: the next comes when the one before has fallen. */
  Hero?: number[]
  /** Missing: the hero's own. */
  Hp?: number
  /** What the seat can or suffers in this battle besides the skills of its hero. */
  Spells?: number[]
}

export interface OuterGodsExpelLandSpellConfRow {
  Id: number
  /** How it works in battles; missing if it works on the map. */
  SpellId?: number
  Name?: string
  Desc?: string
}

export interface WsqzDialogRow {
  Id: number
  content: string
  AvatarType?: number
  /** Missing: the speaker depends on the map. */
  DialogAvatarId?: number
  AvatarPosType?: number
  TargetStageId?: number
}

export interface WsqzStoryRow {
  Id: number
  StoryTimeType: number
  MapId?: number
  ZoneId?: number
  StageId?: number
  StoryType: number
  StartDialogIds?: number[]
  EndDialogIds?: number[]
  CanSkip?: number
  TargetMonsterId?: number
}

export interface WsqzTable extends TableHeader {
  OuterGodsExpelEventConf: OuterGodsExpelEventConfRow[]
  OuterGodsExpelGlobalConf: OuterGodsExpelGlobalConfRow[]
  OuterGodsExpelLandConf: OuterGodsExpelLandConfRow[]
  OuterGodsExpelMapConf: OuterGodsExpelMapConfRow[]
  OuterGodsExpelStageConf: OuterGodsExpelStageConfRow[]
  OuterGodsExpelZoneConf: OuterGodsExpelZoneConfRow[]
  OuterGodsExpelBattleConf: OuterGodsExpelBattleConfRow[]
  OuterGodsExpelBattleSeatConf: OuterGodsExpelBattleSeatConfRow[]
  OuterGodsExpelLandSpellConf: OuterGodsExpelLandSpellConfRow[]
  WSQZ_Dialog: WsqzDialogRow[]
  WSQZ_Story: WsqzStoryRow[]
}
