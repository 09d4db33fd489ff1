/*
 * Describes the rows of the tutorial table in types alone, so nothing here checks the loaded data
 * at run time. GuideTable puts four lists behind the exporter's header. Steps, battle setups and
 * dialogue lines each carry a guideId, by which rows of the three lists can be matched. The
 * nickname parts lie in the same table but have no such number.
 */
import type { ItemPair, TableHeader } from './row'

/** A step of the tutorial. */
export interface GuideConfRow {
  guideId: number
  stepId: number
  guideType?: number
  lifeTime?: number
  delay?: number
  /** Missing: the step has no hit area. */
  clickAreaType?: number
  /**
   * Each measure is optional, so an empty object is valid too, and the type does not tie the
   * choice of measures to clickAreaType.
   */
  clickArea?: { x?: number; y?: number; width?: number; height?: number; radius?: number }
  clickAnimateType?: number
  isTransparent?: number
  operatePrompt?: string
  operatePromptType?: number
  promptPosOffset?: number[]
  animatePosOffset?: number[]
  animateScale?: number
  followTargetDirection?: number
  arrowDirection?: number
  dialogType?: number
  dialogAvatarId?: number
  dialog?: string
  dialogPos?: { y?: number }
  cardId?: number
  targetCardIds?: number[]
  multiSelectIndex?: number
  spellId?: number
  needActivate?: number
  hasStopAction?: number
  needSave?: number
  /** The step is passed over. */
  autoPass?: number
  optional?: number
  Reward?: ItemPair[]
  modeId?: number
  timeType?: number
  targetType?: number
  targetSpellId?: number
  priority?: number
  startRound?: number
  keepDialog?: number
}

/** Setup of a scripted battle. */
export interface BattleGuideRow {
  guideId: number
  guideTitle: string
  guideIntro: string[]
  selfHeroId: number
  selfSkinId?: number
  /**
   * Health and attack are required on both sides, so a setup has to state them even when they
   * equal the hero's own.
   */
  selfHp: number
  selfAtk: number
  /** Strength, intellect, speed. */
  selfAttri?: number[]
  selfSpellIds: number[]
  selfHandCardIds: number[]
  enemyHeroId: number
  enemyHp: number
  enemyAtk: number
  enemyAttri?: number[]
  enemySpellIds?: number[]
  enemyHandCardIds: number[]
  /**
   * Only the enemy's side has a list for equipment.
   */
  enemyEquipCardIds?: number[]
  showHeroSpellView?: number
}

export interface GuideDialogRow {
  Id: number
  guideId: number
  timing?: number
  gameRound?: number
  content: string
  DialogHeroId?: number
  AvatarPosType?: number
}

/** Parts of random nicknames. */
export interface RandomNameRow {
  /**
   * An empty list fits the type, so a random pick from any of these six may find nothing.
   */
  prefix1: string[]
  prefix2: string[]
  prefix3: string[]
  mid: string[]
  suffix1: string[]
  suffix2: string[]
}

export interface GuideTable extends TableHeader {
  GuideConf: GuideConfRow[]
  BattleGuide: BattleGuideRow[]
  GuideDialog: GuideDialogRow[]
  randomname: RandomNameRow[]
}
