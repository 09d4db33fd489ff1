import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { followsNumber } from '#battle/state/cards/comboRule'
import { BuffEffectType, ClientSpellType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { RoleHero, type RoleRecord } from './RoleHero'

type Buff = logicmsg.CNotifyRoleBuffEffect

const { CardCategoryType, CardZoneType, DuelResultType } = gameconf
const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
/** In its effects: what the awakened strength adds to the attack. */
const attackEffect = 1
/** In the effects of the fury: how many defences more it takes to parry. */
const defenceEffect = 2
const bigCombo = 5
const bigDamage = 14

/**
 * One seat of the battle, as far as this client knows it: here are its cards, buffs and skills and how its round goes;
 * `RoleHero` has the player and the hero.
 */
export class RoleData extends RoleHero {
  private zones: readonly logicmsg.CardZone[]
  /** Cards of the hand that this client has seen. */
  readonly handCardIds: number[] = []
  /** Cards that the role would like to get from its teammate. */
  requestCardIds: number[] = []
  /** By instance, oldest first. */
  private readonly buffs = new Map<number, Buff>()
  private heroSpells: Spell[] = []
  /** Others that the server asks the role about. */
  private readonly otherSpells = new Map<number, Spell>()
  private readonly useData = new Map<number, logicmsg.CNotifyUpdateSpellData>()
  /** Skills that will turn the hidden hero face up. */
  private readonly preFaceUp = new Set<number>()
  spiritData: logicmsg.CNotifyRoleHeroSpirit | null = null
  private combo: logicmsg.RoleComboData | null = null
  /** Cards that followed the first one. */
  comboCount = 0
  private damage = 0
  private comboWasPlayed = false
  private damageWasPlayed = false
  duelResult: gameconf.DuelResultType = DuelResultType.DRTNone
  duelTargetId = 0

  static create(record: RoleRecord): RoleData {
    return new RoleData(record)
  }

  constructor(record: RoleRecord) {
    super(record)
    this.zones = record.zones ?? []
  }

  // Zones and cards

  getZoneByType(type: number): logicmsg.CardZone | undefined {
    return this.zones.find(zone => zone.type === type)
  }

  getZoneIdByType(type: number): number {
    return this.getZoneByType(type)?.id ?? 0
  }

  get handZoneId(): number {
    return this.getZoneIdByType(CardZoneType.CZTHand)
  }

  get judgeZoneId(): number {
    return this.getZoneIdByType(CardZoneType.CZTJudge)
  }

  private cardsIn(zoneType: number): Card[] {
    const ids = BattleMgr.getCardIdsByZone(this.getZoneIdByType(zoneType)) ?? []
    return ids.flatMap(id => BattleMgr.getGamecardById(id) ?? [])
  }

  getEquipCardByType(cardType: number): Card | undefined {
    return this.cardsIn(CardZoneType.CZTEquip).find(card => card.type === cardType)
  }

  getHandcardCountBySpellId(spellId: number): number {
    const ids = BattleMgr.getSelfCardIdsByZoneType(CardZoneType.CZTHand) ?? []
    return ids.filter(id => BattleMgr.getGamecardById(id)?.spellId === spellId).length
  }

  updatePubCount(change: number): void {
    this.pubCardCount += change
  }

  updateBuildCount(change: number): void {
    this.buildCardCount += change
  }

  updateBuildPileCount(change: number): void {
    this.buildPileCount += change
  }

  /** 'cardChanged' tells which ids came or went. */
  updateHandCard(cards: readonly { id: number }[], removed = false): void {
    const changed: number[] = []
    for (const { id } of cards) {
      const index = this.handCardIds.indexOf(id)
      if (removed === index < 0) continue
      if (removed) this.handCardIds.splice(index, 1)
      else this.handCardIds.push(id)
      changed.push(id)
    }
    if (changed.length) this.emit('cardChanged', changed, removed)
  }

  addRequestIds(ids: readonly number[]): void {
    this.requestCardIds = [...new Set([...this.requestCardIds, ...ids])]
  }

  removeRequestIds(ids: readonly number[]): void {
    this.requestCardIds = this.requestCardIds.filter(id => !ids.includes(id))
  }

  // Buffs: what helps and hinders the role at the moment

  updateBuff(buff: Buff): void {
    const { id, buff_id, from_spell_id, role_id, type } = buff
    const isRemoved = type === REMOVE
    if (isRemoved) this.buffs.delete(id)
    else this.buffs.set(id, buff)
    if (isRemoved && buff_id === SpellIds.BUFF_REVENGE) BattleMgr.emit('NOTIFY_BUFF_REVENGE', this.figure)
    this.changed('buffs')
    if (this.isSelf && buff_id === SpellIds.BUFF_LHZS) {
      BattleMgr.emit('UPDATE_BUFF_SPELL_EFFECT', SpellIds.buff_effect_lhzs_res, this.hasBuff(buff_id))
    }
    if (from_spell_id) BattleMgr.emitSpellData(from_spell_id, role_id)
    if (isRemoved || !SpellDataMgr.buffIsHidden(buff_id)) BattleMgr.emitUpdateBuff(this.id, buff)
    const view = SpellDataMgr.getBuff(buff_id)?.UIHandleId
    if (view) BattleMgr.emitUpdateBuffSP(this.id, view, buff)
  }

  getAllBuffer(): Buff[] {
    return [...this.buffs.values()]
  }

  private buffsOf(buffId: number): Buff[] {
    return this.getAllBuffer().filter(buff => buff.buff_id === buffId)
  }

  getBuffDataByConfId(buffId: number): Buff | undefined {
    for (const buff of this.buffs.values()) if (buff.buff_id === buffId) return buff
  }

  hasBuff(buffId: number): boolean {
    return this.getBuffDataByConfId(buffId) !== undefined
  }

  /** Its instances. */
  getBuff(buffId: number): readonly number[] | undefined {
    return this.hasBuff(buffId) ? this.buffsOf(buffId).map(buff => buff.id) : undefined
  }

  getBuffData(instanceId: number): Buff | undefined {
    return this.buffs.get(instanceId)
  }

  /** Of all instances together, as for shields. */
  stackOf(buffId: number): number {
    return this.buffsOf(buffId).reduce((sum, buff) => sum + buff.stack, 0)
  }

  hasBuffEffect(effectType: number, exceptSpellId = 0): boolean {
    return this.getAllBuffer().some(buff => BattleMgr.buffHasEffectType(buff, effectType, exceptSpellId))
  }

  get hasFengjin(): boolean {
    return this.hasBuffEffect(BuffEffectType.Block)
  }

  /** Attack and defence cards may be played in a combo. */
  get hasBuffZszf(): boolean {
    return this.hasBuff(SpellIds.BUFF_ZSZF)
  }

  private effectOf(buffId: number, effectId: number): number {
    const effects = this.getBuffDataByConfId(buffId)?.effects
    return effects?.find(effect => effect.effect_id === effectId)?.base_value ?? 0
  }

  /** What the awakened strength adds to the attack. */
  getLLJXAtkvalue(): number {
    return this.effectOf(SpellIds.BUFF_LLJX, attackEffect)
  }

  /** Defences that the fury of the battle asks for beyond the number of attack cards. */
  get extraDefences(): number {
    return this.effectOf(SpellIds.BUFF_FURY, defenceEffect)
  }

  /** Somebody cleverer keeps the role from playing skill cards. */
  get hasZSLR(): boolean {
    const casters = this.buffsOf(SpellIds.BUFF_ZSLR).map(buff => BattleMgr.getRoleById(buff.caster_id))
    return casters.some(caster => (caster?.intellect ?? 0) > this.intellect)
  }

  static hasZSLR(role: RoleData): boolean {
    return role.hasZSLR
  }

  static hasSTLB(role: RoleData): boolean {
    return role.hasBuff(SpellIds.BUFF_STLB)
  }

  /** Armour cannot be worn. */
  static hasYSLL(role: RoleData): boolean {
    return role.hasBuff(SpellIds.BUFF_YSLL)
  }

  // Skills

  get spells(): readonly Spell[] {
    return this.heroSpells
  }

  get spellIds(): number[] {
    return this.heroSpells.map(spell => spell.id)
  }

  override initHeroSpell(spellIds: readonly number[]): void {
    this.heroSpells = spellIds.map(id => SpellMaps.createSpell(id, this.id))
    this.changed('spells')
  }

  addSpell(spellId: number): void {
    if (this.hasHeroSpell(spellId)) return
    this.heroSpells.push(SpellMaps.createSpell(spellId, this.id))
    this.changed('spells')
  }

  removeSpell(spellIds: readonly number[]): void {
    for (const spellId of spellIds) {
      const index = this.heroSpells.findIndex(spell => spell.id === spellId)
      if (index < 0) continue
      this.heroSpells.splice(index, 1)[0]!.clear()
    }
    this.changed('spells')
  }

  hasHeroSpell(spellId: number): boolean {
    return this.heroSpells.some(spell => spell.id === spellId)
  }

  /** Of worn equipment, else of the hero; else one is made, so that the role can answer for it. */
  getSpell(spellId: number): Spell | null {
    const row = SpellDataMgr.getSpellData(spellId)
    if (!row) return null
    const held =
      row.SpellType === ClientSpellType.SpellTypeEquip
        ? this.cardsIn(CardZoneType.CZTEquip).find(card => card.spellId === spellId)?.spell
        : this.heroSpells.find(spell => spell.id === spellId)
    if (held) return held
    const made = this.otherSpells.get(spellId) ?? SpellMaps.createSpell(spellId, this.id)
    this.otherSpells.set(spellId, made)
    return made
  }

  clearSpells(): void {
    for (const spell of [...this.heroSpells, ...this.otherSpells.values()]) spell.clear()
    this.heroSpells = []
    this.otherSpells.clear()
  }

  setSpellUseData(spellId: number, data: logicmsg.CNotifyUpdateSpellData): void {
    this.useData.set(spellId, data)
    this.changed('spellUses')
  }

  getSpellUseData(spellId: number): logicmsg.CNotifyUpdateSpellData | undefined {
    return this.useData.get(spellId)
  }

  isPreFaceUp(spellId: number): boolean {
    return this.preFaceUp.has(spellId)
  }

  addPreFaceUp(spellId: number): void {
    this.preFaceUp.add(spellId)
    this.changed('preFaceUp')
  }

  removePreFaceUp(spellId: number): void {
    this.preFaceUp.delete(spellId)
    this.changed('preFaceUp')
  }

  updateSpirit(spirit: logicmsg.CNotifyRoleHeroSpirit): void {
    this.spiritData = spirit
  }

  /** The intellect changed. One hero's makes others stronger. */
  executeAttriChanged(): void {
    if (this.hero_id !== HeroDataMgr.YADIANNA) return
    for (const id of BattleMgr.roleIds) if (id !== this.id) BattleMgr.emitAttriChanged(id)
  }

  // The round

  get comboData(): logicmsg.RoleComboData | null {
    return this.combo
  }
  set comboData(combo: logicmsg.RoleComboData | null) {
    this.combo = combo
    const count = (combo?.cards.length ?? 0) - 1
    this.comboCount = count
    this.changed('combo')
    if (count <= bigCombo || this.comboWasPlayed) return
    this.comboWasPlayed = true
    BattleMgr.emit('GREAT_MOMENT', this, 'combo')
  }

  clearComboData(): void {
    this.comboCount = 0
    this.changed('combo')
    this.comboWasPlayed = false
  }

  /** Some public card of the hand can follow now. */
  get hasActiveComboPubcard(): boolean {
    const { combo } = this
    if (!combo?.is_open) return false
    if (combo.no_limit) return true
    if (!combo.can_combo) return false
    return this.cardsIn(CardZoneType.CZTHand).some(
      card =>
        card.category === CardCategoryType.CCATTPublic && followsNumber(combo, card.num) && !!card.spell?.activated,
    )
  }

  get isInCombo(): boolean {
    return this.combo?.is_open ?? false
  }

  get damagePerRound(): number {
    return this.damage
  }
  set damagePerRound(damage: number) {
    this.damage = damage
    const wasPlayed = this.damageWasPlayed
    // A new round begins without damage.
    this.damageWasPlayed = damage > bigDamage
    if (this.damageWasPlayed && !wasPlayed) BattleMgr.emit('GREAT_MOMENT', this, 'damage')
  }

  updateDuelData(result: gameconf.DuelResultType, targetId: number): void {
    this.duelResult = result
    this.duelTargetId = targetId
  }

  override clear(): void {
    super.clear()
    this.zones = []
    this.handCardIds.length = 0
    this.requestCardIds = []
    this.combo = null
    this.buffs.clear()
    this.useData.clear()
    this.clearSpells()
    this.preFaceUp.clear()
    this.spiritData = null
  }
}
