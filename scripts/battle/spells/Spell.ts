import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import type { RecordData } from '#battle/state/RecordData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { type BallisticAnimateType, BattleOperateType, ClientSpellType } from '#common/GameEnum'
import { type Done, finish } from '#common/HandlerData'
import type { AnimationParam, SpellPromptRow, SpellRow, StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { getStatReqDesc } from '#common/texts/requirementText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, type logicmsg } from '#schema/messages'
import type { CardFilter } from './filters/CardFilter'
import type { RoleFilter } from './filters/RoleFilter'
import { createCardFilter, createRoleFilter } from './filters/targetFilters'
import { briefOf } from './texts/brief'
import { ownPart } from './texts/promptParts'
import { because, lacksAttributes, refusedByUses, refusedToOwner } from './texts/refusals'
import { attriIsEnough } from './texts/requirements'
import { cardUsedLine, spellUsedLine } from './texts/usedLines'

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
export class Spell {
  static readonly getStatReqDesc = getStatReqDesc
  static readonly attriIsEnough = attriIsEnough

  roleId: number
  /** 0 for what belongs to no card */
  cardId: number
  isEquip = false
  /** Cards that may not be selected. */
  invalidCardIds: readonly number[] | null = null
  protected _data: SpellRow | null
  protected _spellPromptData: SpellPromptRow | null = null
  protected _cardFilter: CardFilter | null = null
  protected _roleFilter: RoleFilter | null = null
  protected _targetSpellIds: readonly number[] | null = null
  protected _invalidBuffIds: readonly number[] | null = null
  canCancel = true
  /** Offered by the server, it is answered by choosing it among the offers, not by using it. */
  isPassiveWhenTrigger = false
  needFaceupWhenTrigger = false
  /** What the last ask said. */
  protected _tempData: readonly number[] | null = null
  protected _askType = 0
  protected _isAskOperate = false
  /** The spell is offered. */
  protected _lastTriggerData: Trigger | null = null
  /** Why the player is asked. */
  cause = ''

  /** `init` runs before the fields that other classes add get their first values. */
  constructor(row: SpellRow | null | undefined, roleId = 0, cardId = 0) {
    this._data = row ?? null
    this.roleId = roleId
    this.cardId = cardId
    this.init()
  }

  protected init(): void {
    this._cardFilter = createCardFilter(this)
    this._roleFilter = createRoleFilter(this)
    this._spellPromptData = SpellDataMgr.getSpellPromptData(this.id) ?? null
  }

  clear(): void {
    this._data = null
    this._invalidBuffIds = null
    this.invalidCardIds = null
    this._targetSpellIds = null
    this._spellPromptData = null
    this._cardFilter = null
    this._roleFilter = null
    this._tempData = null
    this._lastTriggerData = null
  }

  // What it is

  get id(): number {
    return this._data?.SpellId ?? 0
  }

  get confData(): SpellRow | null {
    return this._data
  }

  get promptData(): SpellPromptRow | null {
    return this._spellPromptData
  }

  get spellName(): string {
    return this._spellPromptData?.Name ?? String(this.id)
  }

  get desc(): string {
    return this._spellPromptData?.Desc ?? ''
  }

  get StatReq(): StatReq[] | undefined {
    return this._data?.StatReq
  }

  hasTag(tag: gameconf.SpellTagType): boolean {
    return this._data?.TagData.has(tag) ?? false
  }

  get isActive(): boolean {
    return !!this._data?.IsActive || this.hasTag(SpellTagType.SpellTagActive)
  }

  get isLimit(): boolean {
    return this.hasTag(SpellTagType.SpellTagLimit)
  }

  get isAttri(): boolean {
    return this.hasTag(SpellTagType.SpellTagStat)
  }

  get isHeroSpell(): boolean {
    return this._data?.SpellType === ClientSpellType.SpellTypeHero
  }

  get isAoe(): boolean {
    return !!this._spellPromptData?.isAoe
  }

  /** Place on the bar: what the player does himself stands on top. */
  get sortIndex(): number {
    if (this.isActive) return 0
    return this.isLimit ? 2 : 1
  }

  protected get owner(): RoleData | undefined {
    return BattleMgr.getRoleById(this.roleId)
  }

  // Whether it can be used now

  get activated(): boolean {
    return !this.refusal
  }

  /** The player is in a combo, and cards of this kind never follow there, whatever their numbers. */
  get restsInCombo(): boolean {
    return false
  }

  /** Why the player cannot use it now; empty when he can. */
  get refusal(): string {
    if (!this._data || !this.isActive) return because(words_ch.refusal_passive, this)
    if (!BattleMgr.isActive) return words_ch.refusal_not_now
    const { StatReq } = this
    return (
      refusedToOwner(this) ||
      (StatReq && !attriIsEnough(this, StatReq) ? lacksAttributes(StatReq) : '') ||
      refusedByUses(this) ||
      (this.handleVerifyTarget() ? '' : words_ch.refusal_no_cards)
    )
  }

  get hasUseCount(): boolean {
    return !refusedByUses(this)
  }

  /** Whether the skill is out of use while there are too few roles to choose from. */
  get verifyTarget(): boolean {
    return !!this._spellPromptData?.verifyTargets
  }

  /** The player has the cards that must be selected. */
  handleVerifyTarget(): boolean {
    const filter = this.cardFilter
    if (!filter?.targetCntMin) return true
    return BattleMgr.getMyCards().filter(card => filter.isAllow(card)).length >= filter.targetCntMin
  }

  /** A hidden hero of a boss battle can mark the skill beforehand. */
  get canPreFaceUp(): boolean {
    return TableDataMgr.isBattleBoss && this.hasTag(SpellTagType.SpellTagTrigger) && !!BattleMgr.selfRole?.isFaceDown
  }

  /** Turns until equipment works again. */
  get cd(): number {
    return 0
  }

  /** Turns that equipment lasts; -1 for ever. */
  get existRemainTurn(): number {
    return -1
  }

  // What may be selected for it

  get cardFilter(): CardFilter | null {
    return this._cardFilter
  }

  get roleFilter(): RoleFilter | null {
    return this._roleFilter
  }

  /** Only cards that are played as one of these. */
  get targetSpellIds(): readonly number[] | null {
    return this._targetSpellIds
  }

  /** Cards that these buffs protect do not count. */
  get invalidBuffIds(): readonly number[] | null {
    return this._invalidBuffIds
  }

  get selectComplete(): boolean {
    return (
      (this.cardFilter?.selectComplete(BattleMgr.selectedCardIds.length) ?? true) &&
      (this.roleFilter?.selectComplete(BattleMgr.selectedRoleIds.length) ?? true)
    )
  }

  /** Roles can be selected once a card is, and depend on it. */
  get filterRoleWhenSelectCard(): boolean {
    return false
  }

  /** Every selected card changes which others may be. */
  get filtrCardWhenSelectCard(): boolean {
    return false
  }

  get isFollowCombo(): boolean {
    return false
  }

  get enableAutoSelectCard(): boolean {
    return false
  }

  get enableAutoSelectRole(): boolean {
    return true
  }

  /** The skill through which the card is played; 0 for none. */
  get autoActiveSpell(): number {
    return 0
  }

  /** Choices that replace the confirm button. */
  get operateDataWhenComplete(): readonly MultiSelectData[] | null {
    return null
  }

  // What the player reads: while he selects for it, when it is offered, and once it was used

  get exclusiveHeroId(): number {
    return this._spellPromptData?.ExclusiveHeroId ?? 0
  }

  get promptOperating(): string {
    const prompt = this._spellPromptData
    if (!prompt) return ''
    if (this.selectComplete) return this.promptFinish
    const next = !BattleMgr.selectedRoleIds.length
      ? prompt.selectRole
      : !BattleMgr.selectedCardIds.length
        ? prompt.selectCard
        : ''
    return next || (prompt.Selecting ?? '')
  }

  /** What it does, in one line. */
  get brief(): string {
    return briefOf(this.desc)
  }

  get promptFinish(): string {
    const prompt = this._spellPromptData
    if (!prompt) return ''
    const isAfterDuel = BattleMgr.operateType === BattleOperateType.afterDuel
    const text = isAfterDuel ? prompt.FinishAfterDuel : ownPart(prompt.Finish, prompt)
    return StringUtils.Format(text, BattleMgr.selectedRolesname)
  }

  get promptTrigger(): string {
    return StringUtils.Format(
      this._spellPromptData?.Trigger,
      BattleMgr.getRolesName(this._lastTriggerData?.targetIds ?? []),
    )
  }

  get promptAsking(): string {
    return this._spellPromptData?.askOperate ?? ''
  }

  get noTargetsPrompt(): string {
    const own = this._spellPromptData?.NoTargets
    if (own) return StringUtils.Format(own, this.spellName)
    return StringUtils.Format(words_ch.notargets_prompt, this.cardId ? words_ch.card : words_ch.spell)
  }

  get PromptJudgeEffect(): string {
    return this._spellPromptData?.JudgeEffect ?? ''
  }

  /** The record's line about it; empty where the battle has one of its own. */
  getPromptCardUsed(notice: logicmsg.CNotifyUseCard): string {
    return cardUsedLine(this, notice)
  }

  getPromptSpellUsed(notice: logicmsg.CNotifyUseSpell): string {
    return spellUsedLine(this, notice)
  }

  /** The record's line about cards that the spell moved; null where the battle has one. */
  getRecordMoveCard(_move: logicmsg.CNotifyMoveCard): RecordData | null {
    return null
  }

  /** What the spell did, on the used card. */
  getCardSpellUseLabel(_effectIndex = 0): string {
    return ''
  }

  getSpellMoveCardLabel(): string | undefined {
    return this._spellPromptData?.movecardLabel
  }

  // Asks and triggers

  get tempData(): readonly number[] | null {
    return this._tempData
  }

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

  /** Anything of its owner changed. */
  executeWhenRoleAttriChanged(_role: RoleData): void {}

  handleSelected(_selected: boolean): void {}

  // What is seen of it

  /** Its use is shown. True: later notices wait for that, and `done` runs at its end. */
  handleAnimate(_casterId: number, _targetIds: readonly number[], done: Done = null): boolean {
    finish(done)
    return false
  }

  /** Its card was taken off. */
  handleAnimateCardRemoved(roleId: number): void {
    const seat = BattleMgr.getRoleById(roleId)?.heroCardNode
    const card = BattleMgr.getGamecardById(this.cardId)
    if (seat && card) BattleMgr.animateMgr?.handleWeaponEquip(seat, card.tmplId, true)
  }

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
