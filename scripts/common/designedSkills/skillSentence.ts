import type { EcaParameterRow, EcaRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { client } from '#schema/messages'

/** Its value is the option of the action that follows. */
export const nextAction = 23
/** The condition of a skill that costs nothing. */
export const noCondition = 20501

/** What stands for a chosen value. */
export function valueLabel({ id, value }: client.WorkShopParamValue, parameter: EcaParameterRow | undefined): string {
  if (value && id === nextAction) return words_ch.herodesign_parameter_action_label
  return parameter?.SpecifyValues?.find(each => each.Value === value)?.Label ?? String(value)
}

/** The sentence of one part of a skill. `wrap` may make more of the words that were chosen, or are still to be. */
export function partSentence(
  { Desc, Params = [] }: EcaRow,
  { params }: client.WorkShopECAItemData,
  parameterOf: (id: number) => EcaParameterRow | undefined,
  wrap = (_id: number, label: string) => label,
): string {
  const labels = Params.map(id => {
    const parameter = parameterOf(id)
    const chosen = params.find(param => param.id === id && param.value)
    return wrap(id, chosen ? valueLabel(chosen, parameter) : (parameter?.ValueDefaultLabel ?? ''))
  })
  return StringUtils.Format(Desc, ...labels)
}
