import { nextAction } from '#common/designedSkills/skillSentence'
import { EcaType, HeroSpellType } from '#common/GameEnum'
import type { EcaRow } from '#common/tables/rows'
import { client } from '#schema/messages'
import type { DesignedSkill } from '#server/battle/spells/designed/power'
import type { Chance } from '#server/Chance'
import { row, rows } from '#server/tables'

/** Every value that designers are offered for a parameter. */
export function valuesOf(parameter: number): number[] {
  const { SpecifyValues = [], ValueRangeMin = 0, ValueRangeMax = -1 } = row('workshop', 'parameter', 'Id', parameter)!
  const range = Array.from({ length: ValueRangeMax - ValueRangeMin + 1 }, (_, i) => ValueRangeMin + i)
  return [...SpecifyValues.map(({ Value }) => Value), ...range].filter(value => value > 0)
}

function partOf(chance: Chance, ecaType: EcaType, { OptionType, Params = [] }: EcaRow, given: Values = {}) {
  const params = Params.map(id => ({ id, value: given[id] ?? chance.anyOf(valuesOf(id)) }))
  return new client.WorkShopECAItemData({ ecaType, optionId: OptionType, params })
}

type Values = Readonly<Record<number, number>>

const leadsOn = ({ Params = [] }: EcaRow) => Params.includes(nextAction)

/** Whatever a designer could write, about one action or any. */
export function randomSkill(chance: Chance, optionId?: number, values: Values = {}): DesignedSkill {
  const actions = rows('workshop', 'action')
  const action = actions.find(({ OptionType }) => OptionType === optionId) ?? chance.anyOf(actions)
  const next = leadsOn(action) ? chance.anyOf(actions.filter(each => !leadsOn(each))) : undefined
  const type = chance.between(HeroSpellType.Active, HeroSpellType.TriggerLimit)
  const isUsed = type === HeroSpellType.Active || type === HeroSpellType.ActiveLimit
  const rule = new client.WorkShopECAData({
    event: isUsed ? null : partOf(chance, EcaType.Event, chance.anyOf(rows('workshop', 'event'))),
    condition: partOf(chance, EcaType.Condition, chance.anyOf(rows('workshop', 'condition'))),
    action: partOf(chance, EcaType.Action, action, { ...values, [nextAction]: next?.OptionType ?? 0 }),
    child_action: next ? partOf(chance, EcaType.Action, next) : null,
  })
  return { type, rule }
}
