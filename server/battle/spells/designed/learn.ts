/*
 * Makes a designed skill usable under its spell id by entering it in tables that battles share.
 * The rule is first reduced to one message with targets and price. The spell row, the filters and
 * the price that the power checks are all taken from that message, so what players see and what
 * battles check agree.
 */
import { cardFilterOf, roleFilterOf, spellRowOf } from '#common/designedSkills/designedSpell'
import { gamedef } from '#schema/messages'
import { spells } from '#server/battle/spells/book'
import { conf } from '#server/battle/state/conf'
import { table } from '#server/tables'
import { costOf } from './costs'
import { type DesignedSkill, effectOfRule, powerOf } from './power'

/** From now on battles know the skill. Returns what players have to know of it. */
export function learn(
  spell_id: number,
  name: string,
  desc: string,
  skill: DesignedSkill,
): gamedef.WorkshopHeroInfo.Spell {
  const { picks, turns } = effectOfRule(skill.rule) ?? {}
  const price = skill.rule.condition ? costOf(skill.rule.condition).price : {}
  const spell = new gamedef.WorkshopHeroInfo.Spell({
    spell_id,
    name,
    desc,
    client_spell_type: skill.type,
    target_count: picks?.most ?? 0,
    not_self: picks?.notSelf ?? false,
    like_spell: picks?.like ?? 0,
    price: turns ? { ...price, turns_card: true, card_types: [...turns] } : price,
  })
  conf.spells.set(spell_id, spellRowOf(spell))
  const { RoleFilter = {}, CardFilter = {} } = table('spell_filter')
  const [roles, cards] = [roleFilterOf(spell, RoleFilter), cardFilterOf(spell)]
  if (roles) RoleFilter[spell_id] = roles
  if (cards) CardFilter[spell_id] = cards
  // The message's price already includes a turned card, so the power counts that card when it
  // judges who can pay.
  spells[spell_id] = powerOf(skill, spell.price!)
  return spell
}
