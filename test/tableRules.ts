import { expect, test } from 'vitest'
import type { TableName, Tables } from '#common/tables/rows'
import { shippedTable } from './tables'

type Sheet<N extends TableName> = Exclude<keyof Tables[N], 'Tool' | 'Version' | 'DoNotUseThis'> & string
type Row<N extends TableName, S extends Sheet<N>> = Tables[N][S] extends readonly (infer R)[] ? R : never

const keys = /^(Id|id|.*Id|.*ID|Level|Rank|RuleType|ErrorCode)$/

/** The rows of a sheet, each with the place that a message names: "heroes/HeroCardConf Id 4". */
export function rows<N extends TableName, S extends Sheet<N>>(name: N, sheet: S): [where: string, row: Row<N, S>][] {
  const list = (shippedTable(name)[sheet] ?? []) as Row<N, S>[]
  return list.map((row, i) => {
    const key = Object.entries(row as object).find(([column, value]) => keys.test(column) && typeof value === 'number')
    return [`${name}/${sheet} ${key ? key.join(' ') : `row ${i}`}`, row]
  })
}

/** A rule that all tables keep. It yields a line for each place that breaks it, and the test shows them all. */
export function rule(name: string, broken: () => Iterable<string>): void {
  test(name, () => expect([...broken()].join('\n')).toBe(''))
}
