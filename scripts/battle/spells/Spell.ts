import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { BallisticAnimateType } from '#common/GameEnum'
import type { AnimationParam, SpellRow } from '#common/tables/rows'
import { getStatReqDesc } from '#common/texts/requirementText'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, type logicmsg } from '#schema/messages'
import { attriIsEnough } from './texts/requirements'
import { SpellTexts } from './texts/SpellTexts'

const { SpellTagType } = gameconf

type Trigger = logicmsg.CNotifyTriggerSpell.Data

/** A card's face as a converting skill sees it. */
export interface ConvertibleCard {
  readonly card: Card | null
  updateConvertData(label?: string): void
}

/**
 * Whatever the player can do in a battle: what a card, a piece of equipment or a hero does, a rule, or an answer that the
 * server waits for. It tells whether it can be used, what may be selected for it, and what the player reads; `use` sends
 * the request. This class goes by the tables alone; others override what a single spell does differently.
 */
export class Spell extends SpellTexts {
  static readonly getStatReqDesc = getStatReqDesc
  static readonly attriIsEnough = attriIsEnough

  canCancel = true
  /** Offered by the server, it is answered by choosing it among the offers, not by using it. */
  isPassiveWhenTrigger = false
  needFaceupWhenTrigger = false
  /** What the last ask said. */
  protected _tempData: readonly number[] | null = null
  protected _askType = 0
  protected _isAskOperate = false
  /** Why the player is asked. */
  cause = ''

  /** `init` runs before the fields that other classes add get their first values. */
  constructor(row: SpellRow | null | undefined, roleId = 0, cardId = 0) {
    super(row, roleId, cardId)
    this.init()
  }

  override clear(): void {
    super.clear()
    this._tempData = null
    this._lastTriggerData = null
  }

  get tempData(): readonly number[] | null {
    return this._tempData
  }

  // Asks and triggers

  /** Subclasses read the ask. */
  parseAskData(_ask?: unknown, _askType?: unknown, _casterId?: number): void {
    this._isAskOperate = true
    this._lastTriggerData = null
    this.isPassiveWhenTrigger = false
  }

  parseTriggerData(trigger: Trigger): void {
    this._isAskOperate = false
    this._askType = 0
    this._lastTriggerData = trigger
  }

  get isAskOperate(): boolean {
    return !BattleMgr.isActive && this._isAskOperate
  }

  /** True: the spell has answered, or opened what will; nothing is to be selected. */
  responseAskoperate(_ask: logicmsg.CAskOperate): boolean {
    return false
  }

  /** The spell is asked whatever kind of ask it is. */
  get canResponseWhenAskOperate(): boolean {
    return false
  }

  /** The spell lets the player choose from another role's cards itself. */
  canResponseAskChooseCard(_ask: logicmsg.CAskChooseCard): boolean {
    return false
  }

  /** What the player picks in the card window goes through `use`. */
  get useInSpellWhenSelectCard(): boolean {
    return false
  }

  /** When offered, it starts without being confirmed. */
  get enableAutoConfirm(): boolean {
    return false
  }

  /** Picked among several, it is used at once. */
  get autoUse(): boolean {
    return !!this._lastTriggerData && this.isPassiveWhenTrigger
  }

  get isCancelCard(): boolean {
    return false
  }

  parseOperateResult(_result: logicmsg.CNotifyOperateResult): void {}

  // Hints

  /** Of all usable cards the weightiest is suggested. */
  get operateWeight(): number {
    return this._spellPromptData?.OperateWeight ?? 0
  }

  get canPrompt(): boolean {
    return (this._spellPromptData?.enablePrompt ?? 0) > 0
  }

  enableTargetCardEffect(_card: Card): boolean {
    return false
  }

  // Its button

  /** The button is grey while the skill has no effect. */
  get canUpdateSpellIcon(): boolean {
    return false
  }

  isEffecting(): boolean {
    return false
  }

  handleSelected(_selected: boolean): void {}

  convertCardWhenSelected(_view: ConvertibleCard): boolean {
    return false
  }

  // Use

  /** Answers with what the player has selected. The option that he chose matters to few. */
  use(_choice?: unknown): void {
    if (this.cardId > 0) this.useCard()
    else if (this.isPassiveWhenTrigger || this.hasTag(SpellTagType.SpellTagPassive)) this.chooseTrigger()
    else this.useSpell()
  }

  protected useSpell(spellId = this.id, equipCardId?: number): void {
    const { selectedCardIds, selectedRoleIds } = BattleMgr
    BattleMgr.answers?.useSpell(spellId, [...selectedCardIds], [...selectedRoleIds], equipCardId)
  }

  protected useCard(effectIndex = 0): void {
    BattleMgr.answers?.useCard(this.cardId, this.id, [...BattleMgr.selectedRoleIds], effectIndex)
  }

  protected chooseTrigger(): void {
    BattleMgr.answers?.chooseSpell(this.id, this._lastTriggerData?.idx ?? 0)
  }

  /** Answers an ask. */
  protected answer(datas?: readonly number[], targetId = 0): void {
    BattleMgr.answers?.operate(datas, targetId)
  }

  // Sight and sound of its use

  get usedDub(): string | null {
    const { owner } = this
    return owner ? `${UserDataMgr.heroData.getDubHeroId(owner.hero_id)}_spell_${this.id}` : null
  }

  get ballisticAnimateType(): BallisticAnimateType | 0 {
    return this._data?.BallisticAnimateType ?? 0
  }

  getAnimationParam(type: number): AnimationParam | undefined {
    return this._data?.Animation?.find(step => step.AnimType === type)
  }

  handleUseCard(_notice: logicmsg.CNotifyUseCard): void {}

  /** The hero moves when the spell is used, not when its result comes. */
  enableRoleAnimate(isResult: boolean): boolean {
    return !isResult
  }

  /** The attribute itself lights up, and needs no banner. */
  useAnimate(): boolean {
    return false
  }
}
