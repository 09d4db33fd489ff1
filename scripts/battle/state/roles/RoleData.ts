import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { CountdownView, SeatView, WornCards } from '#battle/state/battleViews'
import type { Card } from '#battle/state/cards/Card'
import { followsNumber } from '#battle/state/cards/comboRule'
import { BuffEffectType, ClientSpellType } from '#common/GameEnum'
import { HeroDataMgr, type HeroItemRecord } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { gameconf, type gamedef, logicmsg } from '#schema/messages'
import { type Guess, guessAbout } from './Guess'
import { RoleBuffs } from './RoleBuffs'
import { RoleSkills } from './RoleSkills'
import { RoleTraits, type Trait } from './RoleTraits'

type Buff = logicmsg.CNotifyRoleBuffEffect
type SkinAnimate = NonNullable<ReturnType<typeof HeroDataMgr.getSkinAnimate>>

const { CardCategoryType, CardZoneType, DuelResultType } = gameconf
const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
/** In its effects: what the awakened strength adds to the attack. */
const attackEffect = 1
/** In the effects of the fury: how many defences more it takes to parry. */
const defenceEffect = 2
const bigCombo = 5
const bigDamage = 14

/** What the server tells of a seat; scripted battles name only the first three. */
type RoleRecord = Pick<logicmsg.RoleData, 'id' | 'seat' | 'user_id'> &
  Partial<Pick<logicmsg.RoleData, 'zones' | 'is_boss'>>

/**
 * One seat of the battle, as far as this client knows it: who sits there, his hero, his cards, and how his round goes.
 * Whoever shows a role hears 'changed' (trait), 'wait' (seconds, whether the answer comes by itself), 'waitOver', and
 * 'left'.
 */
export class RoleData extends RoleTraits {
  readonly id: number
  /** 0 for a role without a player */
  readonly user_id: number
  readonly seat: number
  isBoss: boolean
  /** The phase of the turn that the role is in. */
  phase = 0
  /** He has a question to answer, or his free play. */
  isWaitedFor = false
  private _selected = false
  /** Nobody else came into question; the player has not tapped him yet. */
  private isSuggested = false
  private hero: HeroItemRecord | null = null
  /** 0 for the hero's own look */
  skinId = 0
  isDynamicSkin = false
  private borderId = 0
  // The current values stand in the hero's record.
  atkBase = 0
  strengthBase = 0
  intellectBase = 0
  speedBase = 0
  private _isDead = false
  private _isFaceDown = false
  originFigure = 0
  private readonly guess: Guess

  private zones: readonly logicmsg.CardZone[]
  /** Cards of the hand that this client has seen. */
  readonly handCardIds: number[] = []
  /** Cards that the role would like to get from its teammate. */
  requestCardIds: number[] = []
  private readonly buffs = new RoleBuffs()
  private readonly skills: RoleSkills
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
  pkIsWin = false
  pkTargetId = 0
  private card: SeatView | null = null
  timebar: CountdownView | null = null
  /** What he wears, on the table. */
  equipArea: WornCards | null = null

  static create(record: RoleRecord): RoleData {
    return new RoleData(record)
  }

  constructor({ id, seat, user_id, zones = [], is_boss = false }: RoleRecord) {
    super()
    this.id = id
    this.skills = new RoleSkills(id)
    this.seat = seat
    this.fixedViewSeat = seat
    this.user_id = Number(user_id)
    this.isBoss = is_boss
    this.zones = zones
    this.guess = guessAbout(id, BattleMgr.instance?.gameId ?? null)
  }

  // The player

  get userId(): number {
    return this.user_id
  }

  /** The player's own seat, or that of whom he watches. */
  get isSelf(): boolean {
    if (this.user_id === GameCore.myUserData.userId) return true
    return TableDataMgr.isSpectator && this.user_id === TableDataMgr.instance.spectatorTargetUserId
  }

  /** Who watches has no seat of his own. */
  get isOwn(): boolean {
    return this.isSelf && !TableDataMgr.isSpectator
  }

  get player() {
    return BattleMgr.playerOf(this.user_id)
  }

  /** Empty for a role without a player. */
  get playerName(): string {
    return this.player?.nickname ?? ''
  }

  get seatDesc(): string {
    return this.fixedViewSeat + words_ch.seatDesc + (this.isOwn ? words_ch.selfDesc : '')
  }

  // His seat on the table

  get heroCard(): SeatView | null {
    return this.card
  }
  set heroCard(card: SeatView | null) {
    if (card === this.card) return
    this.card = card
    if (!card) return
    card.roleId = this.id
    // A seat may come after what lies on it.
    for (const { buff_id } of this.getAllBuffer()) SpellMaps.handleAddBuff(this.id, buff_id)
  }

  get heroCardNode(): Node | null {
    return this.card?.node ?? null
  }

  playHeroStart(): void {
    this.move('start', ({ born }) => !!born)
  }

  playAtk(): void {
    if (this.card?.node.alive) this.card.play('strike')
    this.move('attack', ({ atk }) => !!atk)
  }

  playHurt(): void {
    this.move('hurt', ({ hurt }) => !!hurt)
  }

  playSpell(spellId: number): void {
    this.move(`spell_${spellId}`, ({ spellIds }) => spellIds?.includes(spellId) ?? false)
  }

  /** The attribute that awakes lights up; every hero can do that. */
  playAttriSpell(): void {
    if (this.card?.node.alive) this.card.playMainStatSpine(true)
  }

  /** The hero moves in his picture, if his skin can. */
  private move(name: string, knows: (animate: SkinAnimate) => boolean): void {
    const animate = GameCore.disableHeroAnimate ? null : HeroDataMgr.getSkinAnimate(this.heroSkinId)
    if (!animate || !knows(animate) || !this.card?.node.alive) return
    this.card.playHero(`battle/hero/${UserDataMgr.heroData.getDubSkinId(this.heroSkinId)}/${name}`)
  }

  showChat(message: gamedef.ChatMessage, parent: Node): void {
    this.card?.showChat(message, parent)
  }

  hideBubble(): void {
    this.card?.hideBubble()
  }

  /** With `answersItself` nothing is expected of the player. */
  startWait(seconds: number, answersItself = false): void {
    this.isWaitedFor = seconds > 0
    this.emit('wait', seconds, answersItself)
  }

  endWait(): void {
    this.isWaitedFor = false
    this.emit('waitOver')
  }

  // Choice

  get selected(): boolean {
    return this._selected
  }

  setSelected(selected: boolean, notify = true): void {
    this.isSuggested = false
    if (this._selected === selected) return
    this._selected = selected
    this.changed('selected')
    if (notify) BattleMgr.emit('role_selectChanged', this.id)
  }

  suggest(): void {
    this.setSelected(true)
    this.isSuggested = true
  }

  /** The player taps the seat: the first tap on a suggested one agrees. */
  tap(): void {
    this.setSelected(this.isSuggested || !this._selected)
  }

  clearOperateStat(): void {
    this.setSelected(false, false)
    this.activate = true
    this.isTarget = false
  }

  // The hero

  get hero_id(): number {
    return this.hero?.Id ?? 0
  }
  set hero_id(heroId: number) {
    this.hero = HeroDataMgr.createHeroItem(heroId)
    this.changed('hero')
    this.initHeroSpell(this.hero.SpellIds)
  }

  get heroData(): HeroItemRecord | null {
    return this.hero
  }

  /** Of two gods of one name each is called by his seat as well. */
  get heroName(): string {
    const name = this.hero?.Name ?? ''
    if (this.isOwn) return name + words_ch.self
    const isDouble = BattleMgr.roles.some(role => role.id !== this.id && !role.isOwn && role.hero_id === this.hero_id)
    return name && isDouble ? this.fixedViewSeat + words_ch.seatDesc + name : name
  }

  /** The name in prompts and records. Whose hero is hidden is called by his seat. */
  get heroNameDesc(): string {
    if (TableDataMgr.isBattleBoss) return this._isFaceDown ? this.seatDesc : this.heroName
    if (TableDataMgr.isZSZB || TableDataMgr.isSpectator || this.isSelf) return this.heroName
    return this.heroName + (BattleMgr.isEnemy(this.id) ? words_ch.enemy : words_ch.team)
  }

  get heroSkinId(): number {
    return this.hero ? this.skinId || this.hero.OriginSkin || this.hero.Id : 0
  }

  get game_borderid(): number {
    return this.borderId
  }
  set game_borderid(itemId: number | null | undefined) {
    this.borderId = itemId ?? 0
    this.changed('border')
  }

  get hp(): number {
    return this.hero?.Hp ?? 0
  }
  set hp(hp: number) {
    if (this.hero) this.hero.Hp = hp
    this.changed('hp')
    if (hp > 0) this.dying = false
  }

  get isHurt(): boolean {
    return this.maxHp > this.hp
  }

  get atk(): number {
    return this.hero?.Atk ?? 0
  }
  set atk(atk: number) {
    if (this.hero) this.hero.Atk = atk
    this.changed('atk')
  }

  get strength(): number {
    return this.hero?.Strength ?? 0
  }
  set strength(strength: number) {
    if (this.hero) this.hero.Strength = strength
    this.changed('strength')
    this.onAttrichanged()
  }

  get intellect(): number {
    return this.hero?.Intellect ?? 0
  }
  set intellect(intellect: number) {
    if (this.hero) this.hero.Intellect = intellect
    this.changed('intellect')
    this.onAttrichanged()
  }

  get speed(): number {
    return this.hero?.Speed ?? 0
  }
  set speed(speed: number) {
    if (this.hero) this.hero.Speed = speed
    this.changed('speed')
    this.onAttrichanged()
  }

  onAttrichanged(): void {
    BattleMgr.emitAttriChanged(this.id)
  }

  set gender(gender: number) {
    if (this.hero) this.hero.Gender = gender
  }

  get force(): number {
    return this.hero?.Force ?? 0
  }
  set force(force: number) {
    if (this.hero) this.hero.Force = force
    this.changed('force')
  }

  get isDead(): boolean {
    return this._isDead
  }
  set isDead(isDead: boolean) {
    this._isDead = isDead
    this.changed('dead')
    if (!isDead || !BattleMgr.roleSelectable) return
    // Who gives up may fall while the player aims at him.
    this.setSelected(false)
    this.activate = false
    this.isTarget = false
  }

  get isFaceDown(): boolean {
    return this._isFaceDown
  }
  set isFaceDown(isFaceDown: boolean) {
    if (isFaceDown === this._isFaceDown) return
    this._isFaceDown = isFaceDown
    this.changed('faceDown')
  }

  hasGuessForce(force: number): boolean {
    return this.guess.forces.has(force)
  }

  addGuessForce(force: number): void {
    this.guess.forces.add(force)
    this.changed('guesses')
  }

  removeGuessForce(force: number): void {
    this.guess.forces.delete(force)
    this.changed('guesses')
  }

  /** Stands for the identity until that is known. */
  get figureGuess(): number {
    return this.guess.figure
  }
  set figureGuess(figure: number) {
    this.guess.figure = figure
    this.changed('figureGuess')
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
    const { buff_id, from_spell_id, role_id, type } = buff
    const isRemoved = type === REMOVE
    const isNew = !isRemoved && !this.getBuffData(buff.id)
    this.buffs.hear(buff)
    if (isRemoved) SpellMaps.handleRemoveBuff(this.id, buff_id)
    else if (isNew) SpellMaps.handleAddBuff(this.id, buff_id)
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
    return this.buffs.all
  }

  getBuffDataByConfId(buffId: number): Buff | undefined {
    return this.buffs.first(buffId)
  }

  hasBuff(buffId: number): boolean {
    return this.buffs.first(buffId) !== undefined
  }

  /** Its instances. */
  getBuff(buffId: number): readonly number[] | undefined {
    return this.hasBuff(buffId) ? this.buffs.of(buffId).map(buff => buff.id) : undefined
  }

  getBuffData(instanceId: number): Buff | undefined {
    return this.buffs.instance(instanceId)
  }

  /** Of all instances together, as for shields. */
  stackOf(buffId: number): number {
    return this.buffs.of(buffId).reduce((sum, buff) => sum + buff.stack, 0)
  }

  hasBuffEffect(effectType: number, exceptSpellId = 0): boolean {
    return this.buffs.hasEffect(effectType, exceptSpellId)
  }

  get hasFengjin(): boolean {
    return this.hasBuffEffect(BuffEffectType.Block)
  }

  /** Attack and defence cards may be played in a combo. */
  get hasBuffZszf(): boolean {
    return this.hasBuff(SpellIds.BUFF_ZSZF)
  }

  /** What the awakened strength adds to the attack. */
  getLLJXAtkvalue(): number {
    return this.buffs.effectOf(SpellIds.BUFF_LLJX, attackEffect)
  }

  /** Defences that the fury of the battle asks for beyond the number of attack cards. */
  get extraDefences(): number {
    return this.buffs.effectOf(SpellIds.BUFF_FURY, defenceEffect)
  }

  /** Somebody cleverer keeps the role from playing skill cards. */
  get hasZSLR(): boolean {
    const casters = this.buffs.of(SpellIds.BUFF_ZSLR).map(buff => BattleMgr.getRoleById(buff.caster_id))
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
    return this.skills.ofHero
  }

  get spellIds(): number[] {
    return this.spells.map(spell => spell.id)
  }

  initHeroSpell(spellIds: readonly number[]): void {
    this.skills.setHero(spellIds)
    this.changed('spells')
  }

  addSpell(spellId: number): void {
    if (this.hasHeroSpell(spellId)) return
    this.skills.add(spellId)
    this.changed('spells')
  }

  removeSpell(spellIds: readonly number[]): void {
    for (const spellId of spellIds) this.skills.remove(spellId)
    this.changed('spells')
  }

  hasHeroSpell(spellId: number): boolean {
    return this.skills.find(spellId) !== undefined
  }

  /** Of worn equipment, else of the hero; else one is made, so that the role can answer for it. */
  getSpell(spellId: number): Spell | null {
    const row = SpellDataMgr.getSpellData(spellId)
    if (!row) return null
    const held =
      row.SpellType === ClientSpellType.SpellTypeEquip
        ? this.cardsIn(CardZoneType.CZTEquip).find(card => card.spellId === spellId)?.spell
        : this.skills.find(spellId)
    return held ?? this.skills.other(spellId)
  }

  clearSpells(): void {
    this.skills.clear()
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
    this.updatePrefaceup()
  }

  removePreFaceUp(spellId: number): void {
    this.preFaceUp.delete(spellId)
    this.updatePrefaceup()
  }

  updatePrefaceup(): void {
    this.changed('preFaceUp')
  }

  updateSpirit(spirit: logicmsg.CNotifyRoleHeroSpirit): void {
    this.spiritData = spirit
  }

  protected override changed(trait: Trait): void {
    super.changed(trait)
    this.tellSkills()
  }

  private tellSkills(): void {
    for (const spell of this.spells) spell.executeWhenRoleAttriChanged(this)
  }

  /** The intellect changed. One hero's makes others stronger. */
  executeAttriChanged(): void {
    this.tellSkills()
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

  updatePkData(isWin: boolean, targetId: number): void {
    this.pkIsWin = isWin
    this.pkTargetId = targetId
  }

  /** It is not used again. */
  clear(): void {
    this.hero = null
    this.skinId = 0
    this.isDynamicSkin = false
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
