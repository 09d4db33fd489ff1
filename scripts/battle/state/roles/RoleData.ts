import { BattleMgr } from '#battle/state/BattleMgr'
import { followsNumber } from '#battle/state/cards/comboRule'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { gameconf, type logicmsg } from '#schema/messages'
import type { RoleRecord, Trait } from './RoleSeat'
import { RoleSpells } from './RoleSpells'

const { CardCategoryType, CardZoneType, DuelResultType, HeroForceType } = gameconf

const bigCombo = 5
const bigDamage = 14

/** One seat of the battle, as far as this client knows it. */
export class RoleData extends RoleSpells {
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
  /** Forces that the player still thinks possible for a hidden hero. */
  private readonly guesses = new Set<number>([
    HeroForceType.HFTEgypt,
    HeroForceType.HFTHuaXia,
    HeroForceType.HFTNorthernEurope,
    HeroForceType.HFTGreece,
  ])
  spiritData: logicmsg.CNotifyRoleHeroSpirit | null = null

  static create(record: RoleRecord): RoleData {
    return new RoleData(record)
  }

  protected override changed(trait: Trait): void {
    super.changed(trait)
    if (trait === 'hp') this.refreshSpells()
  }

  /** Some skills have an effect only while their hero is weak. */
  private refreshSpells(): void {
    for (const spell of this.spells) spell.executeWhenRoleAttriChanged(this)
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
    this.damageWasPlayed = false
  }

  get isInCombo(): boolean {
    return this.combo?.is_open ?? false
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

  get damagePerRound(): number {
    return this.damage
  }
  set damagePerRound(damage: number) {
    this.damage = damage
    if (damage <= bigDamage || this.damageWasPlayed) return
    this.damageWasPlayed = true
    BattleMgr.emit('GREAT_MOMENT', this, 'damage')
  }

  updateDuelData(result: gameconf.DuelResultType, targetId: number): void {
    this.duelResult = result
    this.duelTargetId = targetId
  }

  updatePkData(isWin: boolean, targetId: number): void {
    this.pkIsWin = isWin
    this.pkTargetId = targetId
  }

  updateSpirit(spirit: logicmsg.CNotifyRoleHeroSpirit): void {
    this.spiritData = spirit
  }

  /** The intellect changed. One hero's makes others stronger. */
  executeAttriChanged(): void {
    this.refreshSpells()
    if (this.hero_id !== HeroDataMgr.YADIANNA) return
    for (const id of BattleMgr.roleIds) if (id !== this.id) BattleMgr.emitAttriChanged(id)
  }

  // Guesses

  hasGuessForce(force: number): boolean {
    return this.guesses.has(force)
  }

  addGuessForce(force: number): void {
    this.guesses.add(force)
    this.changed('guesses')
  }

  removeGuessForce(force: number): void {
    this.guesses.delete(force)
    this.changed('guesses')
  }

  /** It is not used again. */
  clear(): void {
    this.clearCards()
    this.clearHero()
    this.combo = null
    this.clearBuffs()
    this.clearSpellState()
    this.guesses.clear()
    this.spiritData = null
  }
}
