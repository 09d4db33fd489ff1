import { EcaType } from '#common/GameEnum'
import type { EcaRow } from '#common/tables/rows'
import { row } from '#server/tables'

const sheets = { [EcaType.Event]: 'event', [EcaType.Condition]: 'condition', [EcaType.Action]: 'action' } as const

/** What the designers' table says of a part of a skill. */
export const partRow = (type: EcaType, optionId: number): EcaRow | undefined =>
  type === EcaType.None ? undefined : row('workshop', sheets[type], 'OptionType', optionId)
