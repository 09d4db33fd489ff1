/** The record takes the place of the one with the same key, which is handed back, or comes last. */
export function replaceOrAppend<T>(list: T[], record: T, key: (one: T) => unknown): T | undefined {
  const at = list.findIndex(one => key(one) === key(record))
  if (at < 0) {
    list.push(record)
    return undefined
  }
  const [old] = list.splice(at, 1, record)
  return old
}
