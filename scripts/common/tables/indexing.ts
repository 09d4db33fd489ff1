/** Rows by key; a later row of the same key replaces an earlier one. A sheet may be missing. */
export function indexBy<R, K>(rows: readonly R[] | undefined, key: (row: R) => K): Map<K, R> {
  return new Map(rows?.map(row => [key(row), row]))
}

export function append<K, V>(lists: Map<K, V[]>, key: K, value: V): void {
  const list = lists.get(key)
  if (list) list.push(value)
  else lists.set(key, [value])
}

/** Rows that share a key, in file order. */
export function groupBy<R, K>(rows: readonly R[] | undefined, key: (row: R) => K): Map<K, R[]> {
  const groups = new Map<K, R[]>()
  for (const row of rows ?? []) append(groups, key(row), row)
  return groups
}

export function count<K>(counts: Map<K, number>, key: K): void {
  counts.set(key, (counts.get(key) ?? 0) + 1)
}
