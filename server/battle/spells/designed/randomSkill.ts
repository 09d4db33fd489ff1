/*
 * Builds a skill from random rows of the workshop tables. The action is drawn first, since it
 * decides whether a second one must follow, and then the type, since it decides whether there is
 * an event. Each part gets random values for its parameters, with all draws made through the given
 * chance.
 */
import { EcaType, HeroSpellType } from '#common/enums'
import { NEXT_ACTION } from '#common/skillSentence'
import type { EcaRow } from '#common/tables'
import { client } from '#schema/messages'
import type { Chance } from '../../../Chance'
import { row, rows } from '../../../tables'
import type { DesignedSkill } from './power'

const valuesOf = (parameter: number): number[] => {
  const { SpecifyValues = [], ValueRangeMin = 0, ValueRangeMax = 0 } = row('workshop', 'parameter', 'Id', parameter)!
  // Both ends count: 2 to 4 gives three values. A maximum of 0 means that there is no range.
  const range = Array.from(
    { length: ValueRangeMax ? ValueRangeMax - ValueRangeMin + 1 : 0 },
    (_, i) => ValueRangeMin + i,
  )
  return [...SpecifyValues.map(({ Value }) => Value), ...range].filter(value => value > 0)
}

function partOf(chance: Chance, ecaType: EcaType, { OptionType, Params = [] }: EcaRow, next = 0) {
  // The parameter for the next action is not drawn but holds the option of the child, so both
  // parts of the rule agree.
  const params = Params.map(id => ({ id, value: id === NEXT_ACTION ? next : chance.anyOf(valuesOf(id)) }))
  return new client.WorkShopECAItemData({ ecaType, optionId: OptionType, params })
}

/** Whatever a designer could write. */
export function randomSkill(chance: Chance): DesignedSkill {
  const actions = rows('workshop', 'action')
  const action = chance.anyOf(actions)
  // The child must not lead on to another action, because a rule has room for only one.
  const child = action.Params?.includes(NEXT_ACTION)
    ? chance.anyOf(actions.filter(each => !each.Params?.includes(NEXT_ACTION)))
    : undefined
  const type = chance.between(HeroSpellType.Active, HeroSpellType.TriggerLimit)
  const isUsed = type === HeroSpellType.Active || type === HeroSpellType.ActiveLimit
  const rule = new client.WorkShopECAData({
    event: isUsed ? null : partOf(chance, EcaType.Event, chance.anyOf(rows('workshop', 'event'))),
    condition: partOf(chance, EcaType.Condition, chance.anyOf(rows('workshop', 'condition'))),
    action: partOf(chance, EcaType.Action, action, child?.OptionType),
    child_action: child ? partOf(chance, EcaType.Action, child) : null,
  })
  return { type, rule }
}
