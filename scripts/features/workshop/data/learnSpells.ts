/*
 * Turns skills designed by players into the rows that `SpellDataMgr` holds, stored under the
 * skill's id. Each skill gets a spell row and a prompt row, and its filters for roles and cards
 * where it has them.
 */
import { cardFilterOf, needsEvent, roleFilterOf, spellRowOf } from '#common/designedSkills/designedSpell'
import type { SpellPromptRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { escapeText } from '#engine'
import type { gamedef } from '#schema/messages'

function promptOf(spell: gamedef.WorkshopHeroInfo.Spell): SpellPromptRow {
  const { spell_id, name, desc, client_spell_type, target_count, price } = spell
  // Players choose the name and it is set into rich text, so it is escaped before the colour tags
  // go around it.
  const called = escapeText(name)
  const shown = `<color=#37dbd9>【${called}】</color>`
  const isActive = !needsEvent(client_spell_type)
  const selectRole = target_count ? StringUtils.Format(words_ch.workshop_choose_targets, target_count) : ''
  // Turned cards go before a number of cards when the price has both.
  const selectCard = price?.turns_card
    ? words_ch.workshop_choose_turned
    : price?.cards
      ? StringUtils.Format(words_ch.workshop_choose_cards, price.cards)
      : ''
  // The first place is filled with '{0}' itself, so it survives this call and a later one can put
  // in the target.
  const on = target_count ? StringUtils.Format(words_ch.workshop_used_on, '{0}', shown) : ''
  const used = on || StringUtils.Format(words_ch.workshop_used, shown)
  // A text for cards goes before one for roles in `Selecting`. Spreading an empty string adds no
  // keys, so a skill without a choice lacks these fields altogether.
  return {
    SpellId: spell_id,
    Name: called,
    Desc: `${word(`herodesign_spelltype_${client_spell_type}`) ?? ''}：${desc}`,
    Trigger: StringUtils.Format(words_ch.workshop_trigger, shown),
    Finish: used,
    FinishAfterDuel: used,
    askOperate: StringUtils.Format(words_ch.workshop_choose_cards, '{1}'),
    OperateWeight: isActive ? 60 : 0,
    ...((selectRole || selectCard) && { Selecting: selectCard || selectRole }),
    ...(selectRole && { selectRole, NoTargets: words_ch.workshop_no_targets, verifyTargets: 1 }),
  }
}

/** Skills that players have designed; battles and windows read them like those of the table. */
export function learnSpells(spells: readonly gamedef.WorkshopHeroInfo.Spell[]): void {
  for (const spell of spells) {
    SpellDataMgr.spellMap.set(spell.spell_id, spellRowOf(spell))
    SpellDataMgr.PromptMap.set(spell.spell_id, promptOf(spell))
    // A filter is written only when the skill has one. The rows above replace any that already
    // stand under the same id.
    const [roles, cards] = [roleFilterOf(spell, SpellDataMgr.roleFilters), cardFilterOf(spell)]
    if (roles) SpellDataMgr.roleFilters[spell.spell_id] = roles
    if (cards) SpellDataMgr.cardFilters[spell.spell_id] = cards
  }
}
