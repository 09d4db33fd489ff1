import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { CardComp } from '#battle/table/card/CardComp'
import { gameconf } from '#schema/messages'

// What would be good to play now.

/** With a single attack card it is worth attacking only somebody who can hardly defend himself. */
const fewCards = 3

const weightOf = ({ card }: CardComp) => card?.spell?.operateWeight ?? 0

/** How good it is to attack; 0 when the player cannot. */
export function attackWeight(self: RoleData): number {
  const attack = self.getSpell(SpellIds.JINGONG_SCENE)
  return attack?.activated ? attack.operateWeight : 0
}

/** The card that is better than an attack, if there is one. */
export function bestCard(self: RoleData, views: readonly CardComp[]): CardComp | undefined {
  const noSkills = self.hasZSLR || self.hasBuff(SpellIds.BUFF_PFZY)
  const [best] = views
    .filter(({ card }) => {
      if (!card?.activated || !card.spell || !BattleMgr.spellIsWorthUsing(card.spell)) return false
      return !(noSkills && card.type === gameconf.CardType.CTSkill)
    })
    .sort((a, b) => weightOf(b) - weightOf(a))
  return best && weightOf(best) > attackWeight(self) ? best : undefined
}

/** As many attack cards as the opponent may answer, the low ones first. */
export function attackCards(views: readonly CardComp[]): CardComp[] {
  const opponent = BattleMgr.roles.find(role => !role.isSelf)
  if (!opponent) return []
  const attacks = views.filter(({ card }) => card?.currentSpellId === SpellIds.JINGONG)
  const { pubCardCount } = opponent
  if (attacks.length === 1) return pubCardCount - 1 < fewCards ? attacks : []
  const low = attacks.toSorted((a, b) => (a.card?.num ?? 0) - (b.card?.num ?? 0))
  return low.slice(0, Math.max(pubCardCount, 1))
}
