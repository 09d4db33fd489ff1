import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import type { SpellTable } from '#battle/spells/spellClass'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { gameconf, type logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { AnsweredSpell, answeredWith, askedFor } from './answering'
import { ConvertingSpell } from './ConvertingSpell'

const { CardCategoryType, CardSuitType } = gameconf
const { CUIHUI, FANGYU, JINGONG } = SpellIds

const isPublic = (card: Card) => card.category === CardCategoryType.CCATTPublic

// Cards played as others

const spellOfSuit: Readonly<Record<number, number>> = {
  [CardSuitType.CSTNone]: SpellIds.ZENGYING,
  [CardSuitType.CSTHeart]: SpellIds.ZHILIAO,
  [CardSuitType.CSTDiamond]: SpellIds.QIEQU,
  [CardSuitType.CSTSpade]: SpellIds.TIANFA,
  [CardSuitType.CSTClub]: SpellIds.HENGSAO,
}

/** A public card becomes what its suit says; from then on that spell finds the targets and speaks. */
export class Spell_200098 extends ConvertingSpell {
  protected override _invalidBuffIds = [SpellIds.BUFF_LSZC, SpellIds.BUFF_SWLY]

  override becomes(card: Card): number {
    return isPublic(card) ? this.getTargetSpellBySuit(card.suit) : 0
  }

  getTargetSpellBySuit(suit: number): number {
    return spellOfSuit[suit] ?? 0
  }

  /** At least one card of the player would become a spell that has a target. */
  override handleVerifyTarget(): boolean {
    return BattleMgr.getMyCards().some(card => {
      const spell = this.cardFilter?.isAllow(card) && BattleMgr.selfRole?.getSpell(this.becomes(card))
      return !!spell && BattleMgr.spellHasTargets(spell)
    })
  }

  get currentSelectedSpell(): Spell | null {
    const card = BattleMgr.getGamecardById(BattleMgr.selectedCardIds[0] ?? 0)
    return (card && BattleMgr.selfRole?.getSpell(this.getTargetSpellBySuit(card.suit))) ?? null
  }

  override get roleFilter(): RoleFilter | null {
    return this.currentSelectedSpell?.roleFilter ?? null
  }

  override get filterRoleWhenSelectCard(): boolean {
    return true
  }

  override get promptOperating(): string {
    return this.currentSelectedSpell?.promptOperating ?? super.promptOperating
  }

  override get brief(): string {
    return this.currentSelectedSpell?.brief ?? super.brief
  }

  override getCardSpellUseLabel(): string {
    return this._spellPromptData?.Name ?? ''
  }
}

/** After the player has hurt somebody, his defence cards break what others hold. */
export class Spell_200026 extends ConvertingSpell {
  protected override _invalidBuffIds = [SpellIds.BUFF_LSZC, SpellIds.BUFF_SWLY]

  override becomes(card: Card): number {
    return this.targetSpellIds.includes(card.spellId) ? CUIHUI : 0
  }

  override get refusal(): string {
    return super.refusal || (BattleMgr.selfRole?.damagePerRound ? '' : words_ch.refusal_no_damage)
  }

  override get targetSpellIds(): readonly number[] {
    return BattleMgr.isDuijue ? [FANGYU] : SpellIds.HAND_DUEL
  }

  override get desc(): string {
    return BattleMgr.isDuijue ? super.desc : words_ch.spell_200026_desc_caiquan
  }
}

export class Spell_200122 extends ConvertingSpell {
  override becomes(card: Card): number {
    return isPublic(card) ? SpellIds.HENGSAO : 0
  }
}

// Asks that others answer

/** It shows a card, and the victim gives one of the same kind. */
export class Spell_200075 extends AnsweredSpell {
  override parseAskData(datas: readonly number[]): void {
    super.parseAskData(datas.slice(1))
    this._tempData = datas.slice(0, 1)
  }

  /** The card that was shown is gone by now. */
  override get promptAsking(): string {
    return StringUtils.Format(super.promptAsking, word(`suit_desc_${this._tempData?.[0] ?? 0}`) ?? '')
  }

  override get cardFilter(): CardFilter | null {
    const asked = this.isAskOperate ? this._tempData : null
    if (this._cardFilter) this._cardFilter.suits = asked?.length ? asked : undefined
    return this._cardFilter
  }

  /** Who can be judged depends on the selected card, but only once the skill itself is selected. */
  override get filterRoleWhenSelectCard(): boolean {
    return BattleMgr.lastOperateSpell === this
  }

  override get enableAutoSelectRole(): boolean {
    return !TableDataMgr.isTimingGuideMode
  }
}

export class Spell_200047 extends answeredWith(
  { targetCntMin: 2, targetCntMax: 2, categoryType: CardCategoryType.CCATTPublic },
  [JINGONG, FANGYU, ...SpellIds.HAND_DUEL],
) {}

export class Spell_200048 extends answeredWith({
  targetCntMin: 1,
  targetCntMax: Number.POSITIVE_INFINITY,
  categoryType: CardCategoryType.CCATTPublic,
}) {}

export class Spell_200119 extends askedFor(JINGONG) {}
export class Spell_200121 extends askedFor(JINGONG, FANGYU) {}

/** The server says how many cards it wants. */
export class Spell_300161 extends Spell {
  override parseAskData([count = 0]: readonly number[]): void {
    super.parseAskData()
    if (this._cardFilter) Object.assign(this._cardFilter, { targetCntMin: count, targetCntMax: count })
  }

  override get roleFilter(): RoleFilter | null {
    return null
  }

  override use(): void {
    this.answer(BattleMgr.selectedCardIds)
  }
}

export class Spell_300006 extends Spell_300161 {}

export class Spell_200111 extends Spell {
  override use(): void {
    this.answer()
  }
}

/** Only the roles that the offer names can be helped. */
export class Spell_200085 extends Spell {
  override parseTriggerData(trigger: logicmsg.CNotifyTriggerSpell.Data): void {
    super.parseTriggerData(trigger)
    if (trigger.targetIds.length && this.roleFilter) this.roleFilter.targetIds = trigger.targetIds
  }
}

/** The player guesses a suit of somebody's hand in a window, which answers. */
export class Spell_200087 extends Spell {
  private _targetRoleId = 0

  override responseAskoperate(ask: logicmsg.CAskOperate): boolean {
    this._targetRoleId = ask.target_id
    WinMgr.showWin(WinMgr.SelectSuitWin, WinMgr.None, ask, this)
    return true
  }

  override get promptAsking(): string {
    return StringUtils.Format(this._spellPromptData?.askOperate, BattleMgr.getRolesName([this._targetRoleId]))
  }
}

/** Black, red, none */
const colors = [2, 1, 0]

const suitsOf: Readonly<Record<number, readonly number[]>> = {
  0: [CardSuitType.CSTNone],
  1: [CardSuitType.CSTHeart, CardSuitType.CSTDiamond],
  2: [CardSuitType.CSTSpade, CardSuitType.CSTClub],
}

/** Damage can be prevented with a card of a colour that was not given yet. */
export class Spell_200120 extends Spell {
  override parseTriggerData(trigger: logicmsg.CNotifyTriggerSpell.Data): void {
    super.parseTriggerData(trigger)
    const left = colors.filter(color => !trigger.params.includes(color))
    if (this._cardFilter) this._cardFilter.suits = left.flatMap(color => suitsOf[color] ?? [])
  }

  override get promptOperating(): string {
    const text = super.promptOperating
    if (!text || !this._lastTriggerData) return text
    const given = this._lastTriggerData.params
    if (!given.length) return words_ch.spell_prompt_200120
    const left = colors.filter(color => !given.includes(color)).map(color => word(`cardcolor_${color}`) ?? '')
    return left.length ? StringUtils.Format(text, left.join(words_ch.lb_or)) : words_ch.spell_prompt_200120_disable
  }
}

export const heroAnswers: SpellTable = {
  [SpellIds.TIANGANGZHANSHU]: Spell_200026,
  [SpellIds.ZHANZHENGKUANGLAN]: Spell_200047,
  [SpellIds.WUSUOWEIJU]: Spell_200048,
  200075: Spell_200075, // 末日审判
  200085: Spell_200085, // 爱之护佑
  200087: Spell_200087, // 绝对洞察
  [SpellIds.QISHIERBIAN]: Spell_200098,
  200111: Spell_200111, // 火云护体
  200119: Spell_200119, // 灵护仙佑
  200120: Spell_200120, // 仙法妙术
  200121: Spell_200121, // 龙威震慑
  200122: Spell_200122, // 怒海狂涛
  [SpellIds.GUSHENDIYU]: Spell_300006,
  300161: Spell_300161, // 突袭
}
