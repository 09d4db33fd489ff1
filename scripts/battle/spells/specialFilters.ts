import { BattleMgr } from '../state/BattleMgr'
import type { Card } from '../state/Card'
import type { RoleData } from '../state/RoleData'
import { isPlayable } from '../state/usable'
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
      const self = BattleMgr.selfRole
      return super.isAllow(role) && !!self && holds(role, self)
    }
  }
}

/** Nobody gets more of the reward than his share. */
class RoleFilter_10011 extends RoleFilter {
  declare protected readonly spell: Spell_10011

  override isAllow(role: RoleData): boolean {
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
    const used = BattleMgr.selfRole?.getBuffDataByConfId(SpellIds.BUFF_QSEB)?.data
    return used?.some((value, i) => i % 2 === 0 && value === suit) ?? false
  }
}

class DiscardFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && !this.spell.invalidCardIds?.includes(card.id)
  }
}

class PreCombatCardFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && isPlayable(card)
  }
}

const isHidden = roleThat(role => role.isFaceDown)
const hasNoFigure = roleThat(role => !role.figure)

export const roleFilters: Readonly<Record<number, RoleFilterClass>> = {
  100089: isHidden,
  100091: isHidden,
  [SpellIds.HUNLUANJUEZE]: isHidden,
  [SpellIds.POJIASHU]: roleThat(role => role.hasBuff(SpellIds.BUFF_HUDUN)),
  [SpellIds.ZHENDIDANGSHAN]: roleThat(role => role.hasBuff(SpellIds.BUFF_TU)),
  200096: hasNoFigure,
  200097: hasNoFigure,
  [SpellIds.QIANYINGSHESHOU]: roleThat((role, self) => role.pubCardCount > self.pubCardCount),
  /** A blocked attacker reaches his neighbours only. */
  [SpellIds.JINGONG_SCENE]: roleThat(
    (role, self) => !self.hasBuff(SpellIds.BUFF_ZUAI) || BattleMgr.isNeighbor(self.id, role.id),
  ),
  [SpellIds.ZSZB_ALLOCATE_CARD]: RoleFilter_10011,
}

export const cardFilters: Readonly<Record<number, CardFilterClass>> = {
  [SpellIds.ZSZB_ALLOCATE_CARD]: CardFilter_10011,
  [SpellIds.DISCARD]: DiscardFilter,
  [SpellIds.PRECOMBAT]: PreCombatCardFilter,
  [SpellIds.QISHIERBIAN]: CardFilter_200098,
}
