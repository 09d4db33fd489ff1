import { roleFilterOf, spellRowOf } from '#common/designedSpell'
import { HeroSpellType } from '#common/GameEnum'
import { gamedef } from '#schema/messages'
import { table } from '../../../tables'
import { conf } from '../../state/conf'
import { spells } from '../book'
import { type DesignedSkill, effectOfRule, powerOf } from './power'

const { Lock, LockLimit } = HeroSpellType

/** From now on battles know the skill. Returns what players have to know of it. */
export function learn(spell_id: number, name: string, desc: string, skill: DesignedSkill): gamedef.WorkshopSpell {
  const isForced = skill.type === Lock || skill.type === LockLimit
  const picks = isForced ? undefined : effectOfRule(skill.rule)?.picks
  const spell = new gamedef.WorkshopSpell({
    spell_id,
    name,
    desc,
    client_spell_type: skill.type,
    target_count: picks?.most ?? 0,
    not_self: picks?.notSelf ?? false,
  })
  conf.spells.set(spell_id, spellRowOf(spell))
  const filter = roleFilterOf(spell)
  const { RoleFilter = {} } = table('spell_filter')
  if (filter) RoleFilter[spell_id] = filter
  spells[spell_id] = powerOf(skill)
  return spell
}
