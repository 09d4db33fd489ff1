/*
 * Adds the selection rules of single spells to the general card and role filters. The classes
 * narrow `isAllow` by calling the base check and adding a condition, and several also replace
 * `refusal` so that the reason fits the added rule. `roleThat` builds role filters from a
 * predicate and a phrase. The two maps at the end choose the class by spell id, and several spells
 * may share one.
 */
import { SpellIds } from '#battle/spells/SpellIds'
import type { Spell_10011 } from '#battle/spells/special/phases'
import { forbiddenBy } from '#battle/spells/texts/refusals'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import { isPlayable, whyNotPlayed } from '#battle/state/usable'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { CardFilter } from './CardFilter'
import { RoleFilter } from './RoleFilter'

/**
 * Taking the constructor arguments from the base keeps the classes in the map interchangeable:
 * each is created with just the spell.
 */
type RoleFilterClass = new (...args: ConstructorParameters<typeof RoleFilter>) => RoleFilter
type CardFilterClass = new (...args: ConstructorParameters<typeof CardFilter>) => CardFilter

/** A filter that also asks something of the role; `wanted` says what. */
function roleThat(holds: (role: RoleData, self: RoleData) => boolean, wanted: string): RoleFilterClass {
  return class extends RoleFilter {
    override get wanted(): string {
      // An empty phrase is dropped, so a filter may add a condition without adding words.
      return [super.wanted, wanted].filter(Boolean).join('、')
    }

    override isAllow(role: RoleData): boolean {
      const self = BattleMgr.selfRole
      // The predicate runs only for a role that passed the general rules, and it can rely on both
      // roles being there. Without an own role nobody is allowed.
      return super.isAllow(role) && !!self && holds(role, self)
    }
  }
}

/** Nobody gets more of the reward than his share. */
class RoleFilter_10011 extends RoleFilter {
  /**
   * `declare` narrows the type without creating a field; a real one could overwrite the spell that
   * the base constructor has stored.
   */
  declare protected readonly spell: Spell_10011

  override isAllow(role: RoleData): boolean {
    const got = this.spell.assignCardResult?.find(({ role_id }) => role_id === role.id)?.cards.length
    // Cards selected now count as if already given. With a maximum of 2, a role that has 1 may get
    // 1 more, but not 2.
    const share = (got ?? 0) + BattleMgr.selectedCardIds.length
    // The share limits only roles listed in `assignCardResult`; a listed role without cards has 0,
    // an unlisted one is undefined and skips the check.
    return super.isAllow(role) && (got === undefined || share <= this.spell.maxCountPerRole)
  }

  /** Cards are welcome to everybody, and somebody has to get them. */
  override isMeantFor(): boolean {
    return true
  }
}

/** Only cards of the reward that nobody has got yet. */
class CardFilter_10011 extends CardFilter {
  declare protected readonly spell: Spell_10011

  override isAllow(card: Card): boolean {
    const { targetCardIds, assignCardResult } = this.spell
    const isGiven = assignCardResult?.some(({ cards }) => cards.includes(card.id)) ?? false
    // Without `targetCardIds` no card is allowed, while a missing `assignCardResult` means that
    // none has been given yet.
    return super.isAllow(card) && !!targetCardIds?.includes(card.id) && !isGiven
  }
}

/** Every suit changes a card once. */
export class CardFilter_200098 extends CardFilter {
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && !this.getSuitUsed(card.suit)
  }

  override refusal(card: Card): string {
    // The used suit is named first, even if the card fails a general rule as well.
    return this.getSuitUsed(card.suit) ? words_ch.refusal_suit_used : super.refusal(card)
  }

  /** The buff lists suits and what became of them by turns. */
  getSuitUsed(suit: number): boolean {
    const used = BattleMgr.selfRole?.getBuffDataByConfId(SpellIds.BUFF_QSEB)?.data
    // Only even positions hold suits. With 2, 3 in the data, suit 2 is used and suit 3 is not,
    // since that 3 is a result. No buff means that no suit is used.
    return used?.some((value, i) => i % 2 === 0 && value === suit) ?? false
  }
}

class DiscardFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    // A spell without `invalidCardIds` excludes nothing beyond the general rules.
    return super.isAllow(card) && !this.spell.invalidCardIds?.includes(card.id)
  }

  override refusal(card: Card): string {
    return this.spell.invalidCardIds?.includes(card.id)
      ? StringUtils.Format(words_ch.refusal_keep, card.name)
      : super.refusal(card)
  }
}

class PreCombatCardFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    return super.isAllow(card) && isPlayable(card)
  }

  override refusal(card: Card): string {
    // If the general rules allow the card, only `isPlayable` can have refused it, so its reason is
    // given. This calls the base check, as the override would mix the two.
    return super.isAllow(card) ? whyNotPlayed(card) : super.refusal(card)
  }
}

class RoleFilter_100089 extends roleThat(role => role.isFaceDown, words_ch.refusal_face_down) {}
class RoleFilter_NoFigure extends roleThat(role => !role.figure, words_ch.refusal_no_figure) {}
class RoleFilter_100123 extends roleThat(role => role.hasBuff(SpellIds.BUFF_HUDUN), words_ch.refusal_shielded) {}
class RoleFilter_200066 extends roleThat(role => role.hasBuff(SpellIds.BUFF_TU), words_ch.refusal_earth) {}
/**
 * The speed has to be strictly lower, as in `Spell_100134.handleAnimate`, which plays its effect
 * under the same comparison.
 */
class RoleFilter_100134 extends roleThat(
  (role, self) => !role.isFaceDown && role.speed < self.speed,
  words_ch.refusal_slower,
) {}
/**
 * An equal number of public cards is not enough.
 */
class RoleFilter_100044 extends roleThat(
  (role, self) => role.pubCardCount > self.pubCardCount,
  words_ch.refusal_more_cards,
) {}

/** A blocked attacker reaches his neighbours only. */
class RoleFilter_ZuAi extends roleThat(
  (role, self) => !self.hasBuff(SpellIds.BUFF_ZUAI) || BattleMgr.isNeighbor(self.id, role.id),
  '',
) {
  override refusal(role: RoleData): string {
    const self = BattleMgr.selfRole
    // The block is given as the reason only for living roles other than the player. In the
    // remaining cases, or if `forbiddenBy` yields nothing, the general text follows.
    return (role !== self && !role.isDead && forbiddenBy(self, SpellIds.BUFF_ZUAI)) || super.refusal(role)
  }
}

/**
 * An id that is absent here gets the plain `RoleFilter`, so only spells with an extra rule need an
 * entry.
 */
export const roleFilterMap: Readonly<Partial<Record<number, RoleFilterClass>>> = {
  100089: RoleFilter_100089,
  100091: RoleFilter_100089, // 深渊之眼
  [SpellIds.HUNLUANJUEZE]: RoleFilter_100089,
  [SpellIds.POJIASHU]: RoleFilter_100123,
  [SpellIds.ZHENDIDANGSHAN]: RoleFilter_200066,
  200096: RoleFilter_NoFigure, // 神王庇护
  200097: RoleFilter_NoFigure, // 魔王惩戒
  [SpellIds.QIANYINGSHESHOU]: RoleFilter_100044,
  [SpellIds.JGB]: RoleFilter_100134,
  [SpellIds.JINGONG_SCENE]: RoleFilter_ZuAi,
  [SpellIds.STLB]: RoleFilter_ZuAi,
  [SpellIds.ZSZB_ALLOCATE_CARD]: RoleFilter_10011,
}

/**
 * `ZSZB_ALLOCATE_CARD` stands in both maps, because handing out the reward limits the cards as
 * well as the roles.
 */
export const cardFilterMap: Readonly<Partial<Record<number, CardFilterClass>>> = {
  [SpellIds.ZSZB_ALLOCATE_CARD]: CardFilter_10011,
  [SpellIds.DISCARD]: DiscardFilter,
  [SpellIds.PRECOMBAT]: PreCombatCardFilter,
  [SpellIds.QISHIERBIAN]: CardFilter_200098,
}
