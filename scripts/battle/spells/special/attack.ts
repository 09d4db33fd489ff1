/*
 * Runs both sides of an attack and the cards that lead into it. Spell_900002 looks at
 * BattleMgr.isActive: on the player's turn it gathers cards and a target, otherwise it wants the
 * number of defence cards that parseAskData has stored, so the ask must be parsed before counts
 * and prompts are read. Attack and defence cards either hand over to this spell or, in a combo, go
 * on by themselves. Spell_200115 sends its attack under the same id, so its limit of one attack
 * rests on the same use count.
 */
import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { type SpellTable, usableWhen } from '#battle/spells/spellClass'
import { because, forbiddenByEffect } from '#battle/spells/texts/refusals'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import { whyNotUsed } from '#battle/state/usable'
import { BuffEffectType } from '#common/GameEnum'
import type { Done } from '#common/HandlerData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf } from '#schema/messages'
import { ConvertingSpell } from './ConvertingSpell'

const { CardType, CardZoneType, GenderType } = gameconf
const { FANGYU, JINGONG, JINGONG_SCENE } = SpellIds

/** With so many more public cards than the player has attack cards, the target will hardly be hit. */
const hopelessLead = 2

/** Nobody attacks twice. */
const hasNotAttacked = (self: RoleData) => !self.getSpellUseData(JINGONG_SCENE)?.used_times
const weakness = () => forbiddenByEffect(BattleMgr.selfRole, BuffEffectType.WeakNess)

/**
 * Adds up the hand cards of several spells; without a player role the sum is 0.
 */
const inHand = (...spellIds: number[]) =>
  spellIds.reduce((sum, id) => sum + (BattleMgr.selfRole?.getHandcardCountBySpellId(id) ?? 0), 0)

const extraDefences = () => BattleMgr.selfRole?.extraDefences ?? 0

/** Once the battle is furious, as many defences as attacks are not enough. */
const furiousBrief = () => (extraDefences() ? StringUtils.Format(words_ch.fury_attack, extraDefences()) : '')

/** Tells how many cards to play against the target, or warns of him. */
function attackAdvice(finish: string | undefined, attackCards: number): string {
  const target = BattleMgr.getRoleById(BattleMgr.selectedRoleIds[0] ?? 0)
  if (!target) return StringUtils.Format(finish, 0, '')
  const { pubCardCount, heroNameDesc } = target
  // Friendship is checked before any counting, so a friend never gets a suggested number of cards.
  if (!BattleMgr.isEnemy(target.id)) return StringUtils.Format(words_ch.attack_friend, heroNameDesc)
  // With 3 attack cards, 6 public cards lead by 3 and bring the warning, while 5 lead by 2 and
  // still get a number.
  if (pubCardCount - attackCards > hopelessLead) {
    return StringUtils.Format(words_ch.spell_recommend_900002, heroNameDesc)
  }
  // So many that the target cannot hold enough defences.
  const enough = Math.max(1, pubCardCount + 1 - extraDefences())
  // For 4 public cards and 1 extra defence, enough is 4 + 1 - 1 = 4; with 3 attack cards in hand
  // the text says 3. The lower bound of 1 matters when the extra defences outnumber the public
  // cards.
  return StringUtils.Format(finish, Math.min(enough, attackCards), heroNameDesc)
}

/** An attack: the attacker puts cards and a target together, the target answers with as many defence cards as asked. */
export class Spell_900002 extends Spell {
  private _srcRoleId = 0

  /**
   * The first number of the ask is how many defence cards are due; before any ask it is 0.
   */
  private get asked(): number {
    return this._tempData?.[0] ?? 0
  }

  override get refusal(): string {
    return super.refusal || weakness()
  }

  override get targetSpellIds(): readonly number[] {
    // Off turn only defence cards answer. On turn BUFF_NSWG lets them join the attack cards.
    if (!BattleMgr.isActive) return [FANGYU]
    return BattleMgr.selfRole?.hasBuff(SpellIds.BUFF_NSWG) ? [JINGONG, FANGYU] : [JINGONG]
  }

  override get roleFilter(): RoleFilter | null {
    return BattleMgr.isActive ? super.roleFilter : null
  }

  override get cardFilter(): CardFilter | null {
    // The limits are written at each read because one spell serves both sides. An ask for 2 sets
    // both to 2, and the next own turn must open them again to 1 and more.
    const filter = super.cardFilter
    if (filter) {
      filter.targetCntMin = BattleMgr.isActive ? 1 : this.asked
      filter.targetCntMax = BattleMgr.isActive ? Number.POSITIVE_INFINITY : this.asked
    }
    return filter
  }

  override parseAskData(datas: readonly number[], askType = 0, casterId = 0): void {
    super.parseAskData()
    this._tempData = datas
    this._askType = askType
    this._srcRoleId = casterId
  }

  override get promptOperating(): string {
    if (BattleMgr.isActive) return super.promptOperating
    const attacker = BattleMgr.getRoleById(this._srcRoleId)
    const question = StringUtils.Format(this._spellPromptData?.askOperate, attacker?.heroNameDesc ?? '', this.asked)
    // The surcharge comes from the attacker's extraDefences, not from those of the player who is
    // answering.
    const extra = attacker?.extraDefences ?? 0
    return extra ? question + StringUtils.Format(words_ch.fury_defence, extra) : question
  }

  override get promptAsking(): string {
    return this.promptOperating
  }

  override get promptFinish(): string {
    // Counts by targetSpellIds, so defence cards add to the advice exactly while they may be
    // played as attacks.
    return attackAdvice(this._spellPromptData?.Finish, inHand(...this.targetSpellIds))
  }

  override get brief(): string {
    return furiousBrief() || super.brief
  }

  override get enableAutoSelectCard(): boolean {
    if (BattleMgr.isActive) return false
    // Holds only when the hand can meet the whole demand: one defence card against an ask for 2
    // gives false.
    return BattleMgr.getSelfTargetCards(CardZoneType.CZTHand, FANGYU).length >= this.asked
  }

  override use(): void {
    // The attacker casts the spell; the defender only sends the chosen card ids as an answer.
    if (BattleMgr.isActive) super.use()
    else this.answer(BattleMgr.selectedCardIds)
  }

  override get usedDub(): string {
    // An unknown hero falls back to the female voice, so a name always comes out.
    const gender = HeroDataMgr.getHeroCard(this.owner?.hero_id ?? 0)?.Gender ?? GenderType.GTFemale
    return `card_${JINGONG}_${gender}`
  }

  override handleAnimate(attackerId: number, targetIds: readonly number[], done: Done = null): boolean {
    super.handleAnimate(attackerId, targetIds, done)
    BattleMgr.getRoleById(attackerId)?.playAtk()
    // False is returned whatever the inherited call gives, after the attacker's own movement has
    // been started.
    return false
  }
}

/** Only answers others, or goes on with a combo while a buff allows it. */
export class AnswerCard extends Spell {
  /** Outside of combos such a card starts the attack, which takes it along with others. */
  protected get attacks(): boolean {
    return false
  }

  override get autoActiveSpell(): number {
    if (!this.attacks) return super.autoActiveSpell
    // In a combo the card starts its own spell, since the scene would gather further cards and a
    // target for a new attack.
    return BattleMgr.selfRole?.isInCombo ? this.id : JINGONG_SCENE
  }

  /**
   * True in a combo without the buff that allows going on, which blocks the card before the other
   * reasons are looked at.
   */
  override get restsInCombo(): boolean {
    const self = BattleMgr.selfRole
    return !!self?.isInCombo && !self.hasBuffZszf
  }

  override get refusal(): string {
    const self = BattleMgr.selfRole
    if (this.restsInCombo) return because(words_ch.refusal_not_combo, this)
    // A combo with the buff ends the check here, so neither weakness nor an attack already made
    // stops the card.
    if (self?.isInCombo) return ''
    if (!this.attacks) return because(words_ch.refusal_only_answers, this)
    // Outside of combos the card is as usable as the attack it starts, and gives the same reason
    // when it is not.
    return whyNotUsed(self?.getSpell(JINGONG_SCENE))
  }

  override get promptOperating(): string {
    if (!BattleMgr.selfRole?.isInCombo) return super.promptOperating
    return StringUtils.Format(words_ch.combo_operate_finish_prompt, this.spellName)
  }
}

/**
 * A defence card attacks only while the player has BUFF_NSWG; otherwise it is refused outside of
 * combos as a mere answer.
 */
export class FangYu extends AnswerCard {
  protected override get attacks(): boolean {
    return BattleMgr.selfRole?.hasBuff(SpellIds.BUFF_NSWG) ?? false
  }
}

export class JinGong extends AnswerCard {
  protected override get attacks(): boolean {
    return true
  }
}

export class Spell_900000 extends Spell {
  override get usedDub(): string | null {
    const { owner } = this
    return owner ? `${UserDataMgr.heroData.getDubHeroId(owner.hero_id)}_atk` : null
  }
}

/** Attacks with defence cards as well. */
export class Spell_200115 extends ConvertingSpell {
  override get refusal(): string {
    const self = BattleMgr.selfRole
    // An attack already made is named before weakness. A missing player role is refused the same
    // way.
    return super.refusal || (self && hasNotAttacked(self) ? weakness() : words_ch.refusal_attacked)
  }

  override get targetSpellIds(): readonly number[] {
    return [JINGONG, FANGYU]
  }

  override get verifyTarget(): boolean {
    return true
  }

  override handleVerifyTarget(): boolean {
    const hand = BattleMgr.getSelfCardIdsByZoneType(CardZoneType.CZTHand) ?? []
    // One defence card in hand is enough; attack cards alone do not make the skill available.
    return hand.some(id => BattleMgr.getGamecardById(id)?.tmplId === CardDataMgr.FANGYU_TMPLID)
  }

  override get promptOperating(): string {
    if (!this._spellPromptData) return ''
    return BattleMgr.selectedRoleIds.length ? this.promptFinish : (this._spellPromptData.Selecting ?? '')
  }

  override get promptFinish(): string {
    return attackAdvice(this._spellPromptData?.Finish, inHand(JINGONG, FANGYU))
  }

  override get brief(): string {
    return furiousBrief() || super.brief
  }

  override use(): void {
    // Sent under the scene's id, so the server's use count for JINGONG_SCENE is the one that
    // hasNotAttacked reads.
    this.useSpell(JINGONG_SCENE)
  }

  override becomes(card: Card): number {
    // Attack cards yield 0 and keep their label; only defence cards are shown as attacks.
    return card.spellId === FANGYU ? JINGONG : 0
  }
}

export class Spell_100041 extends usableWhen(hasNotAttacked, words_ch.refusal_attacked) {}
export class ZhanShenZhuFu extends usableWhen(
  self => !!self.getEquipCardByType(CardType.CTWeapon),
  words_ch.refusal_no_weapon,
) {}

export const attackSpells: SpellTable = {
  [JINGONG_SCENE]: Spell_900002,
  [JINGONG]: JinGong,
  [FANGYU]: FangYu,
  900000: Spell_900000, // 攻击
  [SpellIds.STLB]: Spell_200115,
  [SpellIds.LILIANGZHUFU]: Spell_100041,
  [SpellIds.ZHANSHENZHUFU]: ZhanShenZhuFu,
}
