import type { gamedef } from '#schema/messages'
import type { AnimationParam, StatReq, TableHeader } from './row'

export interface SpellRow {
  SpellId: number
  Name: string
  SpellType: number
  Tags?: number[]
  StatReq?: StatReq[]
  Cooldown?: number
  WaitTurn?: number
  EquipMaxTurn?: number
  BallisticAnimateType?: number
  Animation?: AnimationParam[]
  IsHide?: number
  IsActive?: boolean
  ShowIconId?: number
  DecisionGroupId?: number
  MoveCardFromStack?: number
  /** Only skills that players have designed have one. */
  Price?: gamedef.WorkshopPrice
  /** The tags as a set, added when the table is indexed. */
  TagData: ReadonlySet<number>
}

export interface BuffRow {
  Id: number
  Name: string
  /** May hold "{0}" for the number that the buff shows. */
  Desc?: string
  BuffType?: number
  IconId?: number
  NumType?: number
  Tag?: number[]
  IsStatic?: boolean
  UIHandleId?: number
}

export interface GameAnimateDataRow {
  Id: number
  Path: string
  /** Milliseconds after which the battle goes on. */
  finishTime: number
}

/** What the battle says about a spell; rich texts with placeholders. */
export interface SpellPromptRow {
  SpellId: number
  Name: string
  Desc?: string
  Selecting?: string
  selectCard?: string
  selectRole?: string
  askOperate?: string
  Trigger?: string
  Finish?: string
  FinishAfterDuel?: string
  /** Line of the battle log: {0} used it on {1}. */
  Used?: string
  /** The line has a part for each thing that the spell can do. */
  UsedSplit?: number
  equip?: string
  JudgeEffect?: string
  NoTargets?: string
  movecardLabel?: string
  OGExpelMapDesc?: string
  OperateWeight?: number
  SpellTypeClient?: number
  verifyTargets?: number
  isAoe?: number
  enablePrompt?: number
  ignoreHurtAnimate?: number
  disableRecord?: number
  /** The attribute whose bonus the spell is; 0 is strength. */
  mainStat?: number
  ExclusiveHeroId?: number
}

export interface SpellTable extends TableHeader {
  Spell: SpellRow[]
  Buff: BuffRow[]
  GameAnimateData: GameAnimateDataRow[]
  SpellPromptRPS: SpellPromptRow[]
  SpellPrompt: SpellPromptRow[]
}

/** Which cards a spell may choose. */
export interface CardFilterData {
  name?: string
  targetCntMin?: number
  targetCntMax?: number
  categoryType?: number
  cardTypes?: number[]
  suits?: number[]
  targetZones?: number[]
}

/** Which roles a spell may choose. */
export interface RoleFilterData {
  name?: string
  targetCntMin?: number
  targetCntMax?: number
  cannotSelf?: number
  targetSide?: number
  selfFirst?: number
  /** One of these must hold. */
  requestRoleCard?: { zoneType: number; cardNum: number; isPub?: number; cardType?: number }[]
  minStrength?: number
  minIntellect?: number
  minSpeed?: number
  targetIshurt?: number
  buffIds?: number[]
  invisibleBuffIds?: number[]
  heroTag?: number
  heroIds?: number[]
  categoryType?: number
}

/** Filters by the decimal text of the spell id. */
export interface SpellFilterTable {
  CardFilter: Record<string, CardFilterData>
  RoleFilter: Record<string, RoleFilterData>
}
