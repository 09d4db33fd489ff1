import { BattleMgr } from '#battle/state/BattleMgr'
import { HeroDataMgr, type HeroItemRecord } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { RoleSeat } from './RoleSeat'

/** The role's hero with its hit points, attributes and camp. Whatever changes is told at once. */
export abstract class RoleHero extends RoleSeat {
  private hero: HeroItemRecord | null = null
  /** 0 for the hero's own look */
  skinId = 0
  isDynamicSkin = false
  private borderId = 0
  handLimit = 0
  private fullHp = 0
  private lostHp = 0
  private _mainStat = -1
  private _dying = false
  // The current values stand in the hero's record.
  atkBase = 0
  strengthBase = 0
  intellectBase = 0
  speedBase = 0
  private _isDead = false
  private _isFaceDown = false
  originFigure = 0
  private _figure = 0
  private _figureGuess = 0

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

  /** -1 while none is known */
  get mainStat(): number {
    return this._mainStat
  }
  set mainStat(stat: number) {
    this._mainStat = stat
    this.changed('mainStat')
  }

  get hp(): number {
    return this.hero?.Hp ?? 0
  }
  set hp(hp: number) {
    if (this.hero) this.hero.Hp = hp
    this.changed('hp')
    if (hp > 0) this.dying = false
  }

  get maxHp(): number {
    return this.fullHp
  }
  set maxHp(hp: number) {
    this.fullHp = hp
    this.changed('maxHp')
  }

  get isHurt(): boolean {
    return this.maxHp > this.hp
  }

  /** What a hidden hero has lost. */
  get hpLost(): number {
    return this.lostHp
  }
  set hpLost(lost: number) {
    this.lostHp = lost
    this.changed('hpLost')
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

  get figure(): number {
    return this._figure
  }
  set figure(figure: number) {
    this._figure = figure
    this.changed('figure')
  }

  /** Stands for the identity until that is known. */
  get figureGuess(): number {
    return this._figureGuess
  }
  set figureGuess(figure: number) {
    this._figureGuess = figure
    this.changed('figure')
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

  get dying(): boolean {
    return this._dying
  }
  set dying(isDying: boolean) {
    this._dying = isDying
    this.changed('dying')
  }

  get isFaceDown(): boolean {
    return this._isFaceDown
  }
  set isFaceDown(isFaceDown: boolean) {
    if (isFaceDown === this._isFaceDown) return
    this._isFaceDown = isFaceDown
    this.changed('faceDown')
  }

  protected clearHero(): void {
    this.hero = null
    this.skinId = 0
    this.isDynamicSkin = false
  }
}
