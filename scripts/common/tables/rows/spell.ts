import type { gamedef } from '#schema/messages'
import type { AnimationParam, StatReq, TableHeader } from './row'

export interface SpellRow {
  SpellId: number
  Name: string
  SpellType: number
  Tags?: number[]
  StatReq?: StatReq[]
  /** Own turns until it can be used again. */
  Cooldown?: number
  WaitTurn?: number
  /** Turns that a piece of equipment lasts. */
  EquipMaxTurn?: number
  BallisticAnimateType?: number
  Animation?: AnimationParam[]
  IsHide?: number
  IsActive?: boolean
  ShowIconId?: number
  DecisionGroupId?: number
  MoveCardFromStack?: number
  /** Only skills that players have designed have one. */
  Price?: gamedef.WorkshopHeroInfo.Price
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

/**
 * What the battle says about a spell; rich texts with placeholders. Each question reads a column of its own, and a skill
 * that asks it without words there leaves the player guessing.
 */
export interface SpellPromptRow {
  SpellId: number
  Name: string
  Desc?: string
  /** He has picked the spell in his turn: no seat is chosen yet, no card is, or anything is missing. */
  selectRole?: string
  selectCard?: string
  Selecting?: string
  /** All is chosen, and he confirms; {0} are the seats. */
  Finish?: string
  /** The same once he has won a duel of stones. */
  FinishAfterDuel?: string
  /** A skill that may work by itself is offered to its owner; {0} are the seats whom it concerns. */
  Trigger?: string
  /** Somebody must answer the spell, with a card or a decision. */
  askOperate?: string
  /** The piece is about to be put on. */
  equip?: string
  /** Nobody can be chosen. */
  NoTargets?: string
  /** Line of the battle log: {0} used it on {1}. */
  Used?: string
  /** The line has a part for each thing that the spell can do. */
  UsedSplit?: number
  /** What follows when the turned card suits. */
  JudgeEffect?: string
  /** Stands on the cards that it moves. */
  movecardLabel?: string
  /** Line among the blessings of an adventure. */
  OGExpelMapDesc?: string
  /** The weightiest of all that can be used is suggested. */
  OperateWeight?: number
  SpellTypeClient?: number
  /** It is out of use while there are too few seats to choose from. */
  verifyTargets?: number
  isAoe?: number
  /** Its button may be the one that is suggested. */
  enablePrompt?: number
  /** What it costs its user is not shown as a blow. */
  ignoreHurtAnimate?: number
  disableRecord?: number
  /** The attribute that the card changes; 0 is strength. To whom it matters most, it shines. */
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
