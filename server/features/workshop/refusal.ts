import { needsEvent } from '#common/designedSkills/designedSpell'
import { flawOf } from '#common/designedSkills/skillFlaw'
import { nextAction } from '#common/designedSkills/skillSentence'
import { EcaType } from '#common/GameEnum'
import { isName } from '#common/texts/isName'
import { client, type gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import { row } from '#server/tables'
import { rules } from './activity'
import { partRow } from './partRow'

const maxMainStats = 2

function overspends({ atk, hp, strength, intellect, speed }: gamedef.WorkshopHeroBaseData): boolean {
  const {
    TotalPoint,
    AttriMaxPoint,
    AtkPointRequest,
    HpPointRequest,
    StrengthPointRequest,
    IntellectPointRequest,
    SpeedPointRequest,
  } = rules()
  const stats = strength * StrengthPointRequest + intellect * IntellectPointRequest + speed * SpeedPointRequest
  return stats > AttriMaxPoint || atk * AtkPointRequest + hp * HpPointRequest + stats > TotalPoint
}

const allows = (parameter: number, value: number, next: number): boolean => {
  if (parameter === nextAction) return value > 0 && value === next
  const {
    SpecifyValues = [],
    ValueRangeMin = 0,
    ValueRangeMax = 0,
  } = row('workshop', 'parameter', 'Id', parameter) ?? {}
  const isInRange = value >= ValueRangeMin && value <= ValueRangeMax
  return value > 0 && (isInRange || SpecifyValues.some(({ Value }) => Value === value))
}

/** Whether the part exists and every value of it is one that designers are offered. */
function isPart(part: client.WorkShopECAItemData | null, type: EcaType, next = 0): boolean {
  const found = part?.ecaType === type && partRow(type, part.optionId)
  if (!found) return false
  const { Params = [] } = found
  return (
    Params.length === part.params.length &&
    Params.every((id, i) => part.params[i]!.id === id && allows(id, part.params[i]!.value, next))
  )
}

/** The sentence of a skill; nothing when a client has sent something else. */
function sentenceIn(bytes: Uint8Array): client.WorkShopECAData | null {
  try {
    return client.WorkShopECAData.decode(bytes)
  } catch {
    return null
  }
}

function isSkill({ name, client_spell_type, intro, eca_data }: gamedef.UserWorkshopHeroDesignInfo.Spell): boolean {
  const { HeroSpellNameMaxLength, HeroSpellIntroMaxLength, HeroSpellTypes } = rules()
  if (!isName(name, HeroSpellNameMaxLength) || [...intro].length > HeroSpellIntroMaxLength) return false
  if (!HeroSpellTypes.includes(client_spell_type)) return false
  const sentence = sentenceIn(eca_data)
  if (!sentence) return false
  const { event, condition, action, child_action } = sentence
  const leadsOn = action?.params.some(({ id }) => id === nextAction) ?? false
  const endsThere = !child_action?.params.some(({ id }) => id === nextAction)
  return (
    (needsEvent(client_spell_type) ? isPart(event, EcaType.Event) : !event) &&
    isPart(condition, EcaType.Condition) &&
    isPart(action, EcaType.Action, child_action?.optionId) &&
    (leadsOn ? endsThere && isPart(child_action, EcaType.Action) : !child_action)
  )
}

/** Why a design cannot be submitted; nothing when it can. */
export function refusalOf({ hero_base_data, spells }: gamedef.UserWorkshopHeroDesignInfo): number | undefined {
  if (!hero_base_data) return errors.badRequest
  const { atk, hp, strength, intellect, speed, main_stats } = hero_base_data
  if (!atk || !hp || !(strength + intellect + speed) || main_stats > maxMainStats || overspends(hero_base_data)) {
    return errors.tooManyPoints
  }
  if (!spells.length || spells.length > rules().HeroSpellCount || !spells.every(isSkill)) return errors.badSkill
  return spells
    .map(({ client_spell_type, eca_data }) => flawOf(client_spell_type, client.WorkShopECAData.decode(eca_data)))
    .find(flaw => flaw !== undefined)
}
