import type { StatReq } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Card } from '#server/battle/state/Card'
import { conf } from '#server/battle/state/conf'
import type { Role } from '#server/battle/state/Role'
import { stats } from '#server/battle/state/Role'
import { bannedCardsBuff } from './buffIds'
import {
  cardFilter,
  choosableCards,
  choosableRoles,
  isEnough,
  needsCards,
  needsRoles,
  reaches,
  roleFilter,
} from './filters'
import { attackId, attackRuleId, banId, defenceId } from './spellIds'
import { hasUsesLeft, usesOf } from './uses'

const { CTDuel, CTSkill, CTArmor } = gameconf.CardType
const { SpellTagActive } = gameconf.SpellTagType
const { SpellTypeHero } = gameconf.SpellType

const meets = (role: Role, requirements: readonly StatReq[] = []) =>
  requirements.every(({ StatType = 0, Value, UseBaseValue }) => {
    const stat = stats[StatType]!
    return (UseBaseValue ? role.base[stat] : role.value(stat)) >= Value
  })

/** Whether somebody can be chosen, if somebody has to be. */
const hasTargets = (battle: Battle, by: Role, spell: number) =>
  choosableRoles(battle, by, spell).length >= needsRoles(battle, spell)

/** Whether this hand card only goes on with a combo and does nothing else. */
export const isPlain = (card: Card) => [attackId, defenceId, banId].includes(card.spell)

/** Cards with which the role can attack. */
export const attackCards = (role: Role) =>
  role.hand.cards.filter(card => card.spell === attackId || (card.spell === defenceId && role.is('defenceAttacks')))

/** As far as the others know. */
export const mayAttack = (role: Role) =>
  !role.combo &&
  !role.is('cannotAttack') &&
  usesOf(role, attackRuleId).turn < role.value('attacks') &&
  role.publicCards.length > 0

export const canAttack = (role: Role) => mayAttack(role) && attackCards(role).length > 0

/** Whether the role may use the card at all: some belong to one god, and attributes and buffs keep others back. */
export function isFree(role: Role, card: Card): boolean {
  const { Id, StatReq, Type } = card.template
  if (!card.isPublic) {
    if ((conf.owners.get(Id) ?? role.hero) !== role.hero) return false
    if (role.is('cannotBuild')) return false
    if (role.buffs.some(({ conf, data }) => conf === bannedCardsBuff && data.includes(card.id))) return false
    if (Type === CTSkill && role.is('cannotUseSkillCards')) return false
  }
  return meets(role, StatReq)
}

/** Whether the role may play the card now, in its own play phase. */
export function canPlay(battle: Battle, role: Role, card: Card): boolean {
  const { Type } = card.template
  const power = battle.book.spells[card.spell]
  if (isPlain(card)) return role.combo !== null && role.is('comboBasics')
  if (!power || (Type === CTDuel && !role.combo)) return false
  if (!isFree(role, card)) return false
  if (card.isEquip) return Type !== CTArmor || !role.is('cannotWearArmor')
  return (
    (!power.inCombo || role.combo !== null) &&
    (power.if?.(role, battle) ?? true) &&
    hasTargets(battle, role, card.spell)
  )
}

/** Whether the role may use a skill, or the power of a piece that it wears. */
export function canUse(battle: Battle, role: Role, spell: number): boolean {
  const row = conf.spells.get(spell)
  const power = battle.book.spells[spell]
  if (!row || !(power?.act || power?.as) || !(row.IsActive || row.Tags?.includes(SpellTagActive))) return false
  const isSkill = role.skills.includes(spell)
  if (
    isSkill
      ? role.isFaceDown || (row.SpellType === SpellTypeHero && role.is('cannotUseSkills'))
      : !role.equip.cards.some(card => card.spell === spell)
  ) {
    return false
  }
  return (
    meets(role, row.StatReq) &&
    hasUsesLeft(role, spell, power.perTurn, power.perBattle) &&
    (!power.inCombo || role.combo !== null) &&
    (power.if?.(role, battle) ?? true) &&
    (power.as !== undefined || hasTargets(battle, role, spell)) &&
    choosableCards(role, spell).length >= needsCards(battle, spell)
  )
}

/** The roles behind the ids, if the spell may choose exactly these. */
export function targetsOf(battle: Battle, by: Role, spell: number, ids: readonly number[] = []): Role[] | undefined {
  const roles = [...new Set(ids)].flatMap(id => battle.role(id) ?? [])
  const isFine = roles.length === ids.length && roles.every(role => reaches(battle, by, spell, role))
  return isFine && isEnough(roles.length, roleFilter(battle, spell)) ? roles : undefined
}

/** The cards behind the ids, if the spell may choose exactly these. */
export function cardsOf(by: Role, spell: number, ids: readonly number[] = []): Card[] | undefined {
  const allowed = choosableCards(by, spell)
  const cards = [...new Set(ids)].flatMap(id => allowed.find(card => card.id === id) ?? [])
  return cards.length === ids.length && isEnough(cards.length, cardFilter(by.battle, spell)) ? cards : undefined
}
