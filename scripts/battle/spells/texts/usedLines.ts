/*
 * Turns a notice about a used card or spell into one line of text, filled with the user's name,
 * the targets and the card or skill. The sentence comes from `Used` in the prompt row, narrowed to
 * one part by `ownPart` or `effectPart` where it has several. General sentences from `words_ch`
 * step in for a card without targets and for a spell without `Used`.
 */
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'
import { effectPart, ownPart } from './promptParts'

// What the record says about cards and spells that were used. Nothing: the battle has a line of its own.

/** Nobody reads more. */
const maxNames = 3

function namesOf(targets: readonly logicmsg.TargetData[]): string {
  // Only numbers are compared, not who is meant. With five alive, four targets become "everybody
  // else"; with four alive, three targets are still named, because three is not above `maxNames`.
  const isEverybody =
    targets.length > maxNames && targets.length >= BattleMgr.roles.filter(role => !role.isDead).length - 1
  return isEverybody ? words_ch.everybody_else : BattleMgr.getRolesName2(targets)
}

export function cardUsedLine(spell: Spell, notice: logicmsg.CNotifyUseCard): string {
  const { src_role_id, cards, targets, from_spell_id } = notice
  const { promptData: prompt, spellName } = spell
  const used = prompt && ownPart(prompt.Used, prompt)
  const user = BattleMgr.getRoleById(src_role_id)
  const card = cards[0]
  if (!used || !user || !card) return ''
  const cardText = CardDataMgr.getCardRichText(
    { ...card, tmplId: card.template_id },
    from_spell_id ? spellName : undefined,
  )
  // Comes after the check of `used`: a card whose row has no `Used` gets no line, even without
  // targets.
  if (!targets.length) return StringUtils.Format(words_ch.recordUseCard, user.heroNameDesc, cardText)
  return StringUtils.Format(used, user.heroNameDesc, namesOf(targets), cardText)
}

export function spellUsedLine(spell: Spell, notice: logicmsg.CNotifyUseSpell): string {
  const { src_role_id, targets, effect_index } = notice
  const { promptData: prompt, spellName } = spell
  if (!prompt || prompt.disableRecord) return ''
  const user = BattleMgr.getRoleById(src_role_id)
  if (!user) return prompt.Used ?? ''
  const names = namesOf(targets)
  if (prompt.Used) {
    const text = prompt.UsedSplit ? effectPart(prompt.Used, effect_index) : ownPart(prompt.Used, prompt)
    return StringUtils.Format(text, user.heroNameDesc, names)
  }
  // The first target alone decides: a skill aimed at nobody, or first at its user, is told without
  // names.
  if (!targets[0] || targets[0].target_id === src_role_id) {
    return StringUtils.Format(words_ch.recordUseSpell, user.heroNameDesc, spellName)
  }
  return StringUtils.Format(words_ch.recordUseSpellTarget, user.heroNameDesc, names, spellName)
}
