import { asBinary, type Binary, type Key } from 'lmdb'
import type { AccountsDatabase } from './database'
import { SharedParts } from './SharedParts'

/** An account, one of many things under their numbers, or a list. All others are made up of such records. */
const isRecord = (key: Key, value: unknown): boolean =>
  /(^|\/)\d+$/.test(String(key)) || Array.isArray(value) || !(value instanceof Object)

/** What the file has of a part that players share, with all that is written beside it. */
function lastState(database: AccountsDatabase, part: string): SharedParts {
  const last = new SharedParts(() => {})
  // The zero comes right behind the slash.
  for (const { key, value } of database.getRange({ start: part, end: `${part}0` })) last.read(String(key), value)
  return last
}

/** Encodes each record by itself: a fault in one keeps back nobody else's. */
export class RecordEncoder {
  /** What the log has named, until it can be encoded again. */
  private readonly faulty = new Set<Key>()

  isFaulty(key: Key): boolean {
    return this.faulty.has(key)
  }

  /** Nothing for a record that has to stay in the database as it is. */
  encoded(database: AccountsDatabase, key: Key, value: unknown): Binary | undefined {
    const bytes = this.attempt(database, key, value)
    if (bytes || isRecord(key, value)) return bytes
    const last = lastState(database, String(key).split('/')[0]!)
    return this.attempt(database, key, this.mended(database, String(key), value as object, last))
  }

  private attempt({ encoder }: AccountsDatabase, key: Key, value: unknown): Binary | undefined {
    try {
      const bytes = asBinary(Buffer.from(encoder.encode(value)))
      this.faulty.delete(key)
      return bytes
    } catch (error) {
      if (!isRecord(key, value) || this.faulty.has(key)) return undefined
      this.faulty.add(key)
      const name = typeof key === 'number' ? `account ${key}` : String(key)
      console.error(`What has changed in ${name} cannot be saved. The file keeps its last good state:`, error)
      return undefined
    }
  }

  /** With the last good state of each record that cannot be encoded. */
  private mended(database: AccountsDatabase, key: string, value: object, last: SharedParts): object {
    const entries = Object.entries(value).map(([name, each]) => {
      const place = `${key}/${name}`
      if (this.attempt(database, place, each)) return [name, each]
      return [name, isRecord(place, each) ? last.at(place) : this.mended(database, place, each, last)]
    })
    return Object.fromEntries(entries.filter(([, each]) => each !== undefined))
  }
}
