import { BattleMgr } from '#battle/state/BattleMgr'
import { HeroDataMgr, type HeroItemRecord } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import type { logicmsg } from '#schema/messages'
import { type Guess, guessAbout } from './Guess'
import { RoleTraits } from './RoleTraits'

/** What the server tells of a seat; scripted battles name only the first three. */
export type RoleRecord = Pick<logicmsg.RoleData, 'id' | 'seat' | 'user_id'> &
  Partial<Pick<logicmsg.RoleData, 'zones' | 'is_boss'>>

/**
 * Who sits where, his hero, and what the running operation makes of them. Whoever shows a role hears 'changed' (trait),
 * 'wait' (seconds, whether the answer comes by itself), 'waitOver', and 'left'.
 */
export abstract class RoleHero extends RoleTraits {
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

  constructor({ id, seat, user_id, is_boss = false }: RoleRecord) {
    super()
    this.id = id
    this.seat = seat
    this.fixedViewSeat = seat
    this.user_id = Number(user_id)
    this.isBoss = is_boss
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

  protected abstract initHeroSpell(spellIds: readonly number[]): void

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

  /** It is not used again. */
  clear(): void {
    this.hero = null
    this.skinId = 0
  }
}
