// Tables travel by columns: what stands below each other is alike, so it compresses a fifth better than rows.

type Row = Record<string, unknown>
/** Its name, the rows that have it (all when null), and its values; numbers that rise are told by their steps. */
type Column = [name: string, rows: number[] | null, values: unknown[], isStepped: boolean]

interface Packed {
  lists: Record<string, [count: number, columns: Column[]]>
  /** What is no list of rows. */
  rest: Row
}

const steps = (numbers: readonly number[]) => numbers.map((each, i) => each - (numbers[i - 1] ?? 0))

function sums(numbers: readonly number[]): number[] {
  let sum = 0
  return numbers.map(each => (sum += each))
}

const isRow = (value: unknown): value is Row => typeof value === 'object' && value !== null && !Array.isArray(value)

function packColumn(name: string, rows: readonly Row[]): Column {
  const having = rows.flatMap((row, i) => (name in row ? [i] : []))
  const values = having.map(i => rows[i]![name])
  const isStepped = name.endsWith('Id') && values.every(Number.isInteger)
  const where = having.length === rows.length ? null : steps(having)
  return [name, where, isStepped ? steps(values as number[]) : values, isStepped]
}

/** One text: of more, the minifiers of the page and of its workers would make different files, which load twice. */
export function packTable(table: Row): string {
  const all: Packed = { lists: {}, rest: {} }
  for (const [name, rows] of Object.entries(table)) {
    if (Array.isArray(rows) && rows.length && rows.every(isRow)) {
      const columns = new Set(rows.flatMap(Object.keys))
      all.lists[name] = [rows.length, [...columns].map(column => packColumn(column, rows))]
    } else all.rest[name] = rows
  }
  return JSON.stringify(all)
}

/** While developing tables come as they are. */
export function unpackTable(table: unknown): unknown {
  if (typeof table !== 'string') return table
  const { lists, rest } = JSON.parse(table) as Packed
  const all = Object.entries(lists).map(([name, [count, columns]]) => {
    const rows = Array.from({ length: count }, (): Row => ({}))
    for (const [column, where, values, isStepped] of columns) {
      const places = where && sums(where)
      for (const [i, value] of (isStepped ? sums(values as number[]) : values).entries())
        rows[places ? places[i]! : i]![column] = value
    }
    return [name, rows]
  })
  return { ...rest, ...Object.fromEntries(all) }
}
