import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'

interface Uses {
  max_used_times_in_game?: number
  used_times_in_game?: number
}

/** A skill in a list of skills, with the uses that are left in this battle; nothing for hidden ones. */
export function describeSpell(spellId: number, uses?: Uses | null, end = '<br/>'): string {
  const prompt = SpellDataMgr.getSpellPromptData(spellId)
  const row = SpellDataMgr.getSpellData(spellId)
  if (!prompt || !row || row.IsHide) return ''
  const { max_used_times_in_game: most = 0, used_times_in_game: used = 0 } = uses ?? {}
  const left = most ? StringUtils.Format(words_ch.spell_remainCount, Number(most) - Number(used)) : ''
  return `${StringUtils.Format(words_ch.spell_desc, prompt.Name, prompt.Desc ?? '')}${left}${end}`
}
