import { needsEvent } from '#common/designedSkills/designedSpell'
import { flawOf } from '#common/designedSkills/skillFlaw'
import { EcaType } from '#common/GameEnum'
import { isName } from '#common/texts/isName'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { isRuleComplete, type LocalSpellDesign, partsOf } from './LocalHeroDesign'

/** Why the skill cannot be called so. An empty name is only missing, and the box lets none become too long. */
export const nameFlaw = (name: string): string =>
  name && !isName(name, Number.POSITIVE_INFINITY) ? words_ch.workshop_name_refused : ''

/** Why the sentence could not do what it says, whatever is still to be chosen. */
export function ruleFlaw({ client_spell_type, ecaData }: LocalSpellDesign): string {
  const flaw = flawOf(client_spell_type, ecaData)
  return flaw ? GameCore.getErrorMsg(flaw) : ''
}

/** What keeps the skill from being submitted; nothing when it is complete. */
export function lackOf(spell: LocalSpellDesign): string {
  const { name, client_spell_type, ecaData } = spell
  if (nameFlaw(name)) return words_ch.workshop_skill_name + nameFlaw(name)
  const flaw = ruleFlaw(spell)
  if (flaw || (name && isRuleComplete(spell))) return flaw
  const missing = [
    !name && words_ch.workshop_skill_name,
    needsEvent(client_spell_type) && !ecaData.event && word(`eca_${EcaType.Event}`),
    !ecaData.condition && word(`eca_${EcaType.Condition}`),
    !ecaData.action && word(`eca_${EcaType.Action}`),
    partsOf(ecaData).some(({ params }) => params.some(({ value }) => !value)) && words_ch.workshop_open_words,
  ]
  return StringUtils.Format(words_ch.workshop_lacks, missing.filter(each => !!each).join('、'))
}
