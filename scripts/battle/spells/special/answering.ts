import type { CardFilter } from '#battle/spells/filters/CardFilter'
import type { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BattleOperateType } from '#common/GameEnum'
import type { CardFilterData } from '#common/tables/rows'

/**
 * The player uses it in his turn; whom it hits answers through the same class, with cards or by cancelling. Subclasses say
 * which cards the answer takes.
 */
export class AnsweredSpell extends Spell {
  /** The harm that a refusal brings, which may be more than usual; 0 if the server does not say. */
  protected stake = 0

  override parseAskData([stake = 0]: readonly number[] = []): void {
    super.parseAskData()
    this.stake = stake
  }

  override get promptAsking(): string {
    return this.stake ? super.promptAsking.replace(/\d+(?=点)/, `${this.stake}`) : super.promptAsking
  }

  /** A card that was won in a duel is used although nobody's turn has begun. */
  private get isPlayed(): boolean {
    return BattleMgr.isActive || BattleMgr.operateType === BattleOperateType.afterDuel
  }

  override get cardFilter(): CardFilter | null {
    return this.isPlayed ? null : super.cardFilter
  }

  override get roleFilter(): RoleFilter | null {
    return this.isPlayed ? super.roleFilter : null
  }

  override use(choice?: unknown): void {
    if (this.isPlayed) super.use(choice)
    else this.reply()
  }

  protected reply(): void {
    this.answer(BattleMgr.selectedCardIds)
  }
}

/** The answer takes these cards, and of them only those that are played as one of the spells. */
export const answeredWith = (cards: CardFilterData, spellIds: readonly number[] | null = null) =>
  class extends AnsweredSpell {
    protected override init(): void {
      super.init()
      this._cardFilter?.init(cards)
      this._targetSpellIds = spellIds
    }
  }

/** Only the answer takes cards. Until the server asks, the spell wants a role. */
export const askedFor = (...spellIds: number[]) =>
  class extends Spell {
    override get targetSpellIds(): readonly number[] | null {
      return this.isAskOperate ? spellIds : null
    }

    override get cardFilter(): CardFilter | null {
      return this.isAskOperate ? super.cardFilter : null
    }

    override get roleFilter(): RoleFilter | null {
      return this.isAskOperate ? null : super.roleFilter
    }

    override use(choice?: unknown): void {
      if (this.isAskOperate) this.answer(BattleMgr.selectedCardIds)
      else super.use(choice)
    }
  }
