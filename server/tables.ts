import { readdirSync, readFileSync } from 'node:fs'
import { parse } from 'node:path'
import { fillZeros } from '#common/tables/fillZeros'
import type { TableName, Tables } from '#common/tables/rows'

type Sheet<N extends TableName> = Exclude<keyof Tables[N], 'Tool' | 'Version' | 'DoNotUseThis'> & string
type Row<N extends TableName, S extends Sheet<N>> = Tables[N][S] extends readonly (infer R)[] ? R : never

const folder = new URL('../assets/config/', import.meta.url)

function read<N extends TableName>(name: N): Partial<Tables[N]> {
  return fillZeros(name, JSON.parse(readFileSync(new URL(`${name}.json`, folder), 'utf8')) as Tables[N])
}

/** All are read at the start: whoever updates the server replaces the files while it still runs. */
const tables = Object.fromEntries(
  readdirSync(folder)
    .filter(file => file.endsWith('.json'))
    .map(file => [parse(file).name, read(parse(file).name as TableName)]),
) as { [N in TableName]: Partial<Tables[N]> }

/** A whole configuration table, which the client reads as well. */
export const table = <N extends TableName>(name: N): Partial<Tables[N]> => tables[name]

export function rows<N extends TableName, S extends Sheet<N>>(name: N, sheet: S): readonly Row<N, S>[] {
  return (table(name)[sheet] ?? []) as Row<N, S>[]
}

/** The rows of a sheet by the values of a column. Every player's tasks look here each second. */
const indexes = new WeakMap<readonly unknown[], Partial<Record<string, Map<unknown, unknown>>>>()

/** The row of a sheet with this value in its key column. */
export function row<N extends TableName, S extends Sheet<N>, K extends keyof Row<N, S> & string>(
  name: N,
  sheet: S,
  key: K,
  value: Row<N, S>[K],
): Row<N, S> | undefined {
  const all = rows(name, sheet)
  let columns = indexes.get(all)
  if (!columns) indexes.set(all, (columns = {}))
  const index = (columns[key] ??= new Map(all.map(each => [each[key], each])))
  return index.get(value) as Row<N, S> | undefined
}
