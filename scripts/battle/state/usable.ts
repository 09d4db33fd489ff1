import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { forbiddenBy, forbiddenByEffect } from '#battle/spells/texts/refusals'
import { BuffEffectType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'
import { BattleMgr } from './BattleMgr'
import type { Card } from './cards/Card'
import { type ComboNumber, followsNumber } from './cards/comboRule'
import { spellHasTargets } from './operation'

const { CardCategoryType, CardType } = gameconf

/** Why the player cannot use the skill or worn equipment in his free play; empty when he can. */
export function whyNotUsed(spell: Spell | null | undefined): string {
  if (!spell) return words_ch.refusal_not_now
  const { refusal } = spell
  if (refusal || !spell.verifyTarget || spellHasTargets(spell)) return refusal
  const wanted = spell.roleFilter?.wanted
  return spell.noTargetsPrompt + (wanted ? StringUtils.Format(words_ch.refusal_wanted, wanted) : '')
}

export const isUsable = (spell: Spell | null): boolean => !whyNotUsed(spell)

/** The god that alone may use the card; nobody if all may. */
export const ownerOf = ({ tmplId }: Card) => CardDataMgr.GetBuildCardByTmplId(tmplId)?.ExclusiveHeroId

/** Why he cannot play the card of his hand. Some belong to one god, and buffs keep some kinds back. */
export function whyNotPlayed(card: Card): string {
  const self = BattleMgr.selfRole
  if (!self) return words_ch.refusal_not_now
  if (card.banRemain) return StringUtils.Format(words_ch.refusal_banned, card.name, card.banRemain)
  const owner = ownerOf(card) ?? self.hero_id
  if (owner !== self.hero_id) {
    return StringUtils.Format(words_ch.refusal_exclusive, card.name, HeroDataMgr.getHeroCard(owner)?.Name ?? '')
  }
  return heldBack(card) || whyNotUsed(card.spell)
}

function heldBack({ category, type }: Card): string {
  const self = BattleMgr.selfRole!
  if (category !== CardCategoryType.CCATTBuild) {
    return self.isInCombo ? forbiddenByEffect(self, BuffEffectType.Block) : ''
  }
  const isSkill = type === CardType.CTSkill
  return (
    forbiddenBy(self, SpellIds.BUFF_SILIENCE, SpellIds.BUFF_LSQM, ...(isSkill ? [SpellIds.BUFF_PFZY] : [])) ||
    (isSkill && self.hasZSLR ? forbiddenBy(self, SpellIds.BUFF_ZSLR) : '')
  )
}

export const isPlayable = (card: Card): boolean => !whyNotPlayed(card)

const isHighEnough = ({ category, num }: Card, combo: ComboNumber): boolean =>
  category === CardCategoryType.CCATTPublic && followsNumber(combo, num)

/** The card may follow in the combo, and is better played than kept. */
export function strengthensCombo(card: Card, combo: ComboNumber): boolean {
  const { activated, spell } = card
  return isHighEnough(card, combo) && activated && !!spell && BattleMgr.spellIsWorthUsing(spell)
}

/** Why cards are grey in a combo though their numbers are high enough: some kinds never follow. */
export function whyHighCardsRest(cards: readonly Card[], combo: ComboNumber): string {
  const resting = cards.filter(card => isHighEnough(card, combo) && card.spell?.restsInCombo)
  const names = new Set(resting.map(({ name }) => name))
  return names.size ? StringUtils.Format(words_ch.refusal_not_combo, [...names].join('】【')) : ''
}
