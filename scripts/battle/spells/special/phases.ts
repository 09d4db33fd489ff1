import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import type { SpellTable } from '#battle/spells/spellClass'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { ZszbFigureType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'

/** Cards above the hand limit must go. The scene says how many and which may not. */
export class Discard extends Spell {
  override canCancel = false

  override get promptOperating(): string {
    return StringUtils.Format(
      words_ch.discard_prompt,
      BattleMgr.selfRole?.handLimit ?? 0,
      this.cardFilter?.targetCntMax ?? 0,
    )
  }

  override use(): void {
    this.answer(BattleMgr.selectedCardIds)
  }
}

/** Equipment can be put on before a fight. */
export class PreCombat extends Spell {
  private get selected(): Card | undefined {
    return BattleMgr.getGamecardById(BattleMgr.selectedCardIds[0] ?? 0)
  }

  override get promptFinish(): string {
    return this.selected?.spell?.promptOperating ?? ''
  }

  override enableTargetCardEffect(): boolean {
    return true
  }

  override use(): void {
    const cardId = BattleMgr.selectedCardIds[0]
    if (cardId) BattleMgr.answers?.useCard(cardId, this.id)
  }
}

/** The server asks whether the player turns his own hero face up. */
export class Spell_10007 extends Spell {
  override use(): void {
    BattleMgr.answers?.faceUp()
  }
}

/** The player does so by himself, or because a skill that is offered needs it. */
export class FaceUp extends Spell_10007 {
  override get refusal(): string {
    return BattleMgr.isActive || BattleMgr.lastTriggerSpell?.needFaceupWhenTrigger ? '' : words_ch.refusal_not_now
  }
}

/** The player reads only of a change of his own hand limit. `datas` holds a role, its limit, the next role and so on. */
export class Spell_10004 extends Spell {
  override getPromptSpellUsed({ datas }: logicmsg.CNotifyUseSpell): string {
    const concernsMe = datas.some((value, i) => i % 2 === 0 && value === BattleMgr.selfRoleId)
    return (concernsMe && this._spellPromptData?.Used) || ''
  }
}

/** Who was forsaken may take over the identity of a leader who fell. */
export class Spell_10008 extends Spell {
  private _targetFigure = 0

  override parseAskData(datas: readonly number[]): void {
    super.parseAskData()
    this._targetFigure = datas[0] ?? this._targetFigure
  }

  override get promptAsking(): string {
    return StringUtils.Format(this._spellPromptData?.askOperate, word(`ZSZB_FIGURE_${this._targetFigure}`) ?? '')
  }

  override get selectComplete(): boolean {
    return BattleMgr.selfRole?.figure === ZszbFigureType.Abandon
  }

  override use(): void {
    this.answer()
  }
}

/** One attribute becomes another; the tables say all about it. */
export class Spell_10010 extends Spell {}

/** Shares out the cards that the killing of a leader brought, round by round until the server has enough. */
export class Spell_10011 extends Spell {
  /** What each role got so far. */
  assignCardResult: readonly logicmsg.CNotifyOperateResult.AssignCard[] | null = null
  targetCardIds: readonly number[] | null = null
  maxCountPerRole = 0
  private needAllocateCount = 0

  override get filterRoleWhenSelectCard(): boolean {
    return true
  }

  override parseAskData([need = 0, mostPerRole = 0, hasCards = 0, ...cardIds]: readonly number[]): void {
    super.parseAskData()
    this.needAllocateCount = need
    this.maxCountPerRole = mostPerRole
    this.targetCardIds = hasCards > 0 ? cardIds : null
    this.limitCards(mostPerRole)
  }

  private limitCards(most: number): void {
    if (this.cardFilter) this.cardFilter.targetCntMax = most
  }

  get currentCardCountMax(): number {
    const given = (this.assignCardResult ?? []).reduce((sum, { cards }) => sum + cards.length, 0)
    return Math.min(this.needAllocateCount - given, this.maxCountPerRole)
  }

  /** Everybody hears of it, but only who shares goes on. */
  override parseOperateResult({ assign_card_result, datas }: logicmsg.CNotifyOperateResult): void {
    if (!BattleMgr.isSelf(this.roleId)) return
    if (datas[0]) {
      this.assignCardResult = null
      BattleMgr.endOperate()
      return
    }
    this.assignCardResult = assign_card_result
    this.limitCards(this.currentCardCountMax)
    BattleMgr.startSpellOperate(this, null, true)
  }

  override use(): void {
    this.answer(BattleMgr.selectedCardIds, BattleMgr.selectedRoleIds[0])
  }

  override clear(): void {
    super.clear()
    this.targetCardIds = null
    this.assignCardResult = null
  }
}

export const phaseSpells: SpellTable = {
  [SpellIds.DISCARD]: Discard,
  [SpellIds.PRECOMBAT]: PreCombat,
  [SpellIds.FACEUP]: FaceUp,
  [SpellIds.SPELL_10007]: Spell_10007,
  [SpellIds.SPELL_10004]: Spell_10004,
  [SpellIds.JICHENG]: Spell_10008,
  [SpellIds.ATTRIBUTECONVER]: Spell_10010,
  [SpellIds.ZSZB_ALLOCATE_CARD]: Spell_10011,
}
