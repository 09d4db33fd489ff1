/*
 * Builds random hero skills from the workshop tables. A skill is a type with a rule made of parts,
 * and each part pairs a table row with parameter values, the given ones first and random ones
 * otherwise. Chance comes from the Random passed in, so reordering the draws changes what a seed
 * produces.
 */
import { nextAction } from '#common/designedSkills/skillSentence'
import { EcaType, HeroSpellType } from '#common/GameEnum'
import type { EcaRow } from '#common/tables/rows'
import { client } from '#schema/messages'
import type { DesignedSkill } from '#server/battle/spells/designed/power'
import type { Random } from '#server/Random'
import { row, rows } from '#server/tables'

/** Every value that designers are offered for a parameter. */
export function valuesOf(parameter: number): number[] {
  const { SpecifyValues = [], ValueRangeMin = 0, ValueRangeMax = -1 } = row('workshop', 'parameter', 'Id', parameter)!
  // A missing range runs from 0 to -1 and has length 0; one from 2 to 4 gives 2, 3 and 4.
  const range = Array.from({ length: ValueRangeMax - ValueRangeMin + 1 }, (_, i) => ValueRangeMin + i)
  return [...SpecifyValues.map(({ Value }) => Value), ...range].filter(value => value > 0)
}

function partOf(random: Random, ecaType: EcaType, { OptionType, Params = [] }: EcaRow, given: Values = {}) {
  const params = Params.map(id => ({ id, value: given[id] ?? random.anyOf(valuesOf(id)) }))
  return new client.WorkShopECAItemData({ ecaType, optionId: OptionType, params })
}

type Values = Readonly<Record<number, number>>

const leadsOn = ({ Params = [] }: EcaRow) => Params.includes(nextAction)

/** Whatever a designer could write, about one action or any. */
export function randomSkill(random: Random, optionId?: number, values: Values = {}): DesignedSkill {
  const actions = rows('workshop', 'action')
  const action = actions.find(({ OptionType }) => OptionType === optionId) ?? random.anyOf(actions)
  // The follower is drawn from actions that do not lead on themselves, which ends the chain after
  // two.
  const next = leadsOn(action) ? random.anyOf(actions.filter(each => !leadsOn(each))) : undefined
  const type = random.between(HeroSpellType.Active, HeroSpellType.TriggerLimit)
  const isUsed = type === HeroSpellType.Active || type === HeroSpellType.ActiveLimit
  const rule = new client.WorkShopECAData({
    event: isUsed ? null : partOf(random, EcaType.Event, random.anyOf(rows('workshop', 'event'))),
    condition: partOf(random, EcaType.Condition, random.anyOf(rows('workshop', 'condition'))),
    action: partOf(random, EcaType.Action, action, { ...values, [nextAction]: next?.OptionType ?? 0 }),
    child_action: next ? partOf(random, EcaType.Action, next) : null,
  })
  return { type, rule }
}
