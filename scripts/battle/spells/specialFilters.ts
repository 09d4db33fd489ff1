/*
 * Holds the extra conditions that particular spells put on their targets, and two tables that find
 * the filter class by spell id. The filters first ask the base class and then add their own test,
 * so they can narrow a choice but not widen it. They read the battle and the spell at the moment
 * of the check, so the same filter can answer differently as a selection or a sharing round moves
 * on.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/Card'
import type { RoleData } from '#battle/state/RoleData'
import { isPlayable } from '#battle/state/usable'
import { CardFilter } from './CardFilter'
import type { Spell_10011 } from './phases'
import { RoleFilter } from './RoleFilter'
import { SpellIds } from './SpellIds'

type RoleFilterClass = new (...args: ConstructorParameters<typeof RoleFilter>) => RoleFilter
type CardFilterClass = new (...args: ConstructorParameters<typeof CardFilter>) => CardFilter

/** A filter that also asks something of the role. */
function roleThat(holds: (role: RoleData, self: RoleData) => boolean): RoleFilterClass {
  return class extends RoleFilter {
    override isAllow(role: RoleData): boolean {
      // The player's role is looked up at each check; while there is none, the filter refuses
      // everybody.
      const self = BattleMgr.selfRole
      return super.isAllow(role) && !!self && holds(role, self)
    }
  }
}

/** Nobody gets more of the reward than his share. */
class RoleFilter_10011 extends RoleFilter {
  /**
   * With declare this narrows the type without creating a field, which could overwrite what the
   * base constructor stored.
   */
  declare protected readonly spell: Spell_10011

  override isAllow(role: RoleData): boolean {
    // Undefined means the role is not in the result yet. He then passes without the share test, as
    // the card filter's maximum already limits a first gift. With a share of 2, a role holding 1
    // can take 1 selected card but not 2.
    const got = this.spell.assignCardResult?.find(({ role_id }) => role_id === role.id)?.cards.length
    const share = (got ?? 0) + BattleMgr.selectedCardIds.length
    return super.isAllow(role) && (got === undefined || share <= this.spell.maxCountPerRole)
  }
}

/** Only cards of the reward that nobody has got yet. */
class CardFilter_10011 extends CardFilter {
  declare protected readonly spell: Spell_10011

  override isAllow(card: Card): boolean {
    const { targetCardIds, assignCardResult } = this.spell
    const isGiven = assignCardResult?.some(({ cards }) => cards.includes(card.id)) ?? false
    // Without a list of reward cards nothing is allowed.
    return super.isAllow(card) && !!targetCardIds?.includes(card.id) && !isGiven
  }
}

/** Every suit changes a card once. */
export class CardFilter_200098 extends CardFilter {
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && !this.getSuitUsed(card.suit)
  }

  /** The buff lists suits and what became of them by turns. */
  getSuitUsed(suit: number): boolean {
    // Without the buff no suit counts as used. Odd positions must be skipped, since a result there
    // may equal a suit's number.
    const used = BattleMgr.selfRole?.getBuffDataByConfId(SpellIds.BUFF_QSEB)?.data
    return used?.some((value, i) => i % 2 === 0 && value === suit) ?? false
  }
}

class DiscardFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    // Without a list of invalid cards the base filter alone decides.
    return super.isAllow(card) && !this.spell.invalidCardIds?.includes(card.id)
  }
}

class PreCombatCardFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && isPlayable(card)
  }
}

class RoleFilter_100089 extends roleThat(role => role.isFaceDown) {}
class RoleFilter_NoFigure extends roleThat(role => !role.figure) {}
class RoleFilter_100123 extends roleThat(role => role.hasBuff(SpellIds.BUFF_HUDUN)) {}
class RoleFilter_200066 extends roleThat(role => role.hasBuff(SpellIds.BUFF_TU)) {}
/**
 * The comparison is strict: a role of equal speed is refused.
 */
class RoleFilter_100134 extends roleThat((role, self) => role.speed < self.speed) {}
class RoleFilter_100044 extends roleThat((role, self) => role.pubCardCount > self.pubCardCount) {}

/** A blocked attacker reaches his neighbours only. */
class RoleFilter_ZuAi extends roleThat(
  (role, self) => !self.hasBuff(SpellIds.BUFF_ZUAI) || BattleMgr.isNeighbor(self.id, role.id),
) {}

/**
 * Partial makes a lookup for an id without an entry undefined, so the reader has to provide for
 * that case.
 */
export const roleFilterMap: Readonly<Partial<Record<number, RoleFilterClass>>> = {
  100089: RoleFilter_100089,
  100091: RoleFilter_100089,
  [SpellIds.HUNLUANJUEZE]: RoleFilter_100089,
  [SpellIds.POJIASHU]: RoleFilter_100123,
  [SpellIds.ZHENDIDANGSHAN]: RoleFilter_200066,
  200096: RoleFilter_NoFigure,
  200097: RoleFilter_NoFigure,
  [SpellIds.QIANYINGSHESHOU]: RoleFilter_100044,
  [SpellIds.JGB]: RoleFilter_100134,
  [SpellIds.JINGONG_SCENE]: RoleFilter_ZuAi,
  [SpellIds.ZSZB_ALLOCATE_CARD]: RoleFilter_10011,
}

export const cardFilterMap: Readonly<Partial<Record<number, CardFilterClass>>> = {
  [SpellIds.ZSZB_ALLOCATE_CARD]: CardFilter_10011,
  [SpellIds.DISCARD]: DiscardFilter,
  [SpellIds.PRECOMBAT]: PreCombatCardFilter,
  [SpellIds.QISHIERBIAN]: CardFilter_200098,
}
