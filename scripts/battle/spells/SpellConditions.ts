import { BattleMgr } from '#battle/state/BattleMgr'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import type { RoleData } from '#battle/state/roles/RoleData'
import { ClientSpellType } from '#common/GameEnum'
import type { SpellPromptRow, SpellRow, StatReq } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf } from '#schema/messages'
import type { CardFilter } from './filters/CardFilter'
import type { RoleFilter } from './filters/RoleFilter'
import { createCardFilter, createRoleFilter } from './filters/targetFilters'
import { SpellIds } from './SpellIds'
import { because, forbiddenBy, lacksAttributes } from './texts/refusals'
import { attriIsEnough } from './texts/requirements'

const { CardType, SpellTagType } = gameconf

/** What a spell is, when it can be used, and what may be selected for it. */
export abstract class SpellConditions {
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

  constructor(row: SpellRow | null | undefined, roleId = 0, cardId = 0) {
    this._data = row ?? null
    this.roleId = roleId
    this.cardId = cardId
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
      this.ownerRefusal() ||
      (StatReq && !attriIsEnough(this, StatReq) ? lacksAttributes(StatReq) : '') ||
      this.usesRefusal() ||
      (this.handleVerifyTarget() ? '' : words_ch.refusal_no_cards)
    )
  }

  private ownerRefusal(): string {
    const self = BattleMgr.selfRole
    if (this.isHeroSpell && (!self || self.isFaceDown)) return words_ch.refusal_hidden
    const locked = this.isHeroSpell && forbiddenBy(self, SpellIds.BUFF_LHZS)
    if (locked || !this.cardId) return locked || ''
    const card = BattleMgr.getGamecardById(this.cardId)
    if (!card) return words_ch.refusal_not_now
    if (card.banRemain) return StringUtils.Format(words_ch.refusal_banned, card.name, card.banRemain)
    return card.type !== CardType.CTDuel || self?.isInCombo ? '' : words_ch.refusal_only_combo
  }

  get hasUseCount(): boolean {
    return !this.usesRefusal()
  }

  private usesRefusal(): string {
    const data = BattleMgr.selfRole?.getSpellUseData(this.id)
    if (!data) return ''
    const { waitTurn, max_use_times, used_times, max_used_times_in_game, used_times_in_game } = data
    if (waitTurn) return StringUtils.Format(words_ch.refusal_rests, this.spellName, waitTurn)
    if (data.has_use_times_limit && max_use_times <= used_times) {
      return StringUtils.Format(words_ch.refusal_used_in_turn, this.spellName, Number(max_use_times))
    }
    const isSpent = data.has_use_times_limit_in_game && max_used_times_in_game <= used_times_in_game
    return isSpent ? StringUtils.Format(words_ch.refusal_used_up, this.spellName, Number(max_used_times_in_game)) : ''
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
}
