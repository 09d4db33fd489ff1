/*
 * Completes the role with what belongs to its round, its duels and its hero's movements. Values
 * are set from outside, and the setters pass them on to the hero card, if there is one, so a role
 * without a card still keeps its data. A big combo and big damage each start an effect once, until
 * `clearComboData` arms both again. Hero movements all run through `play`, which decides whether
 * the skin has them.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import { gameconf, type gamedef, type logicmsg } from '#schema/messages'
import { SeatBubble } from '../seats/SeatBubble'
import { BattleMgr } from './BattleMgr'
import { followsNumber } from './comboRule'
import type { RoleRecord } from './RoleSeat'
import { RoleSpells } from './RoleSpells'

const { CardCategoryType, CardZoneType, DuelResultType, HeroForceType } = gameconf

const BIG_COMBO = 5
const BIG_DAMAGE = 14

/** One seat of the battle, as far as this client knows it. */
export class RoleData extends RoleSpells {
  private combo: logicmsg.RoleComboData | null = null
  private damage = 0
  /**
   * These two flags keep a value that goes on growing from starting its effect again with each
   * update.
   */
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
  private readonly bubble = new SeatBubble()

  static create(record: RoleRecord): RoleData {
    return new RoleData(record)
  }

  // The round

  get comboData(): logicmsg.RoleComboData | null {
    return this.combo
  }
  set comboData(combo: logicmsg.RoleComboData | null) {
    this.combo = combo
    // The first card does not count as a step: seven cards give 6, and no combo gives -1.
    const count = (combo?.cards.length ?? 0) - 1
    if (!this.isSelf && this.heroCard) this.heroCard.comboCount = count
    // The limit itself is not enough: the effect needs a count of 6, that is seven cards.
    if (count <= BIG_COMBO || this.comboWasPlayed) return
    this.comboWasPlayed = true
    BattleMgr.animateMgr?.playljkc(this.shownSkin, this.heroData?.Gender ?? 0)
  }

  /**
   * Resets the shown count and both flags. The combo and the damage themselves stay until they are
   * set again.
   */
  clearComboData(): void {
    if (this.heroCard) this.heroCard.comboCount = 0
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
    // Without a limit the hand is not looked at, so this is true even if no card in it could be
    // played.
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
    // 15 is the first damage that starts the effect. A later rise to 20 does not repeat it.
    if (damage <= BIG_DAMAGE || this.damageWasPlayed) return
    this.damageWasPlayed = true
    BattleMgr.animateMgr?.playHTMD(this.shownSkin, this.heroData?.Gender ?? 0)
  }

  private get shownSkin(): number {
    // A skin id of 0 means that none is known here, so one is looked up for the hero.
    return this.skinId || UserDataMgr.heroData.getHeroSkinId(this.hero_id, true)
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
    for (const spell of this.spells) spell.executeWhenRoleAttriChanged(this)
    if (this.hero_id !== HeroDataMgr.YADIANNA) return
    // The role itself is left out, as its own spells have just been run above.
    for (const id of BattleMgr.roleIds) if (id !== this.id) BattleMgr.emitAttriChanged(id)
  }

  // Guesses

  hasGuessForce(force: number): boolean {
    return this.guesses.has(force)
  }

  addGuessForce(force: number): void {
    this.guesses.add(force)
    this.heroCard?.updateForceFilter()
  }

  removeGuessForce(force: number): void {
    this.guesses.delete(force)
    this.heroCard?.updateForceFilter()
  }

  // The hero moves, if his skin can

  playHeroStart(): void {
    this.play('start', animate => !!animate.born)
  }

  playAtk(): void {
    // The card's gesture does not depend on the skin; it is played even where hero animations are
    // disabled.
    this.heroCard?.play('strike')
    this.play('attack', animate => !!animate.atk)
  }

  playHurt(): void {
    this.play('hurt', animate => !!animate.hurt)
  }

  playSpell(spellId: number): void {
    // Spell 12, for example, plays `spell_12`, but only if the skin lists 12 among its spells.
    this.play(`spell_${spellId}`, animate => animate.spellIds?.includes(spellId) ?? false)
  }

  /**
   * Does nothing if animations are disabled, the skin has no entry or `allows` refuses. The entry
   * is found by the hero's skin id, while the folder is named by the id that `getDubSkinId` gives
   * for it.
   */
  private play(name: string, allows: (animate: NonNullable<ReturnType<typeof HeroDataMgr.getSkinAnimate>>) => boolean) {
    if (GameCore.disableHeroAnimate) return
    const animate = HeroDataMgr.getSkinAnimate(this.heroSkinId)
    if (!animate || !allows(animate)) return
    this.heroCard?.playHero(`battle/hero/${UserDataMgr.heroData.getDubSkinId(this.heroSkinId)}/${name}`)
  }

  playAttriSpell(): void {
    // The node may be gone while the role still holds the card, so it is checked first.
    if (this.heroCardNode?.alive) this.heroCard?.playMainStatSpine(true)
  }

  showChat(message: gamedef.ChatMessage, parent: Node): void {
    if (this.heroCard) this.bubble.show(message, this.heroCard, parent)
  }

  /** It is not used again. */
  clear(): void {
    this.bubble.clear()
    this.clearCards()
    this.clearViews()
    this.clearHero()
    this.combo = null
    this.clearBuffs()
    this.clearSpellState()
    // The four forces of a new role are not put back, so from here on `hasGuessForce` denies each
    // of them.
    this.guesses.clear()
    this.spiritData = null
  }
}
