import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { CardDataMgr } from '#common/CardDataMgr'
import { gameconf } from '#schema/messages'
import { BattleMgr } from './BattleMgr'
import type { Card } from './Card'
import { spellHasTargets } from './operation'
import { RoleBuffs } from './RoleBuffs'

const { CardCategoryType, CardType } = gameconf

/** Whether the player can use the skill or worn equipment in his free play. */
export function isUsable(spell: Spell | null): boolean {
  return !!spell?.activated && (!spell.verifyTarget || spellHasTargets(spell))
}

/** The god that alone may use the card; nobody if all may. */
export const ownerOf = ({ tmplId }: Card) => CardDataMgr.GetBuildCardByTmplId(tmplId)?.ExclusiveHeroId

/** Whether he can play the card of his hand. Some belong to one god, and buffs keep some kinds back. */
export function isPlayable(card: Card): boolean {
  const self = BattleMgr.selfRole
  if (!self || card.banRemain) return false
  if ((ownerOf(card) ?? self.hero_id) !== self.hero_id) return false
  const blocked = (...buffs: number[]) => buffs.some(id => self.hasBuff(id))
  if (card.category === CardCategoryType.CCATTBuild) {
    if (blocked(SpellIds.BUFF_SILIENCE, SpellIds.BUFF_LSQM)) return false
    if (card.type === CardType.CTSkill && (RoleBuffs.hasZSLR(self) || blocked(SpellIds.BUFF_PFZY))) return false
  } else if (self.isInCombo && self.hasFengjin) return false
  return isUsable(card.spell)
}
