import { asBinary, type Binary, type Key, type RootDatabase, type RootDatabaseOptions } from 'lmdb'
import type { Account } from './Account'

type Encoding = Pick<RootDatabaseOptions, 'encoder'>

/** By the list that they hold. */
const known = new WeakMap<object, Buffer>()

/**
 * Serializes something as the database itself would. Half of the work for an account would go into battles, whose lists
 * are replaced when one ends, and never changed: they follow behind the rest, in the bytes that they had before.
 */
export function encoded({ encoder }: RootDatabase & Encoding, key: Key, value: unknown): Binary {
  const bytesOf = (list: object): Buffer => {
    const bytes = known.get(list) ?? Buffer.from(encoder.encode(list))
    known.set(list, bytes)
    return bytes
  }
  if (typeof key !== 'number') return asBinary(Buffer.from(encoder.encode(value)))
  const { state: all, ...others } = value as Account
  const { records = [], recordDetails = {}, ...state } = all
  // Each 0 takes one byte.
  const rest = encoder.encode({ ...others, state: { ...state, records: 0, recordDetails: 0 } }).subarray(0, -2)
  return asBinary(Buffer.concat([rest, bytesOf(records), bytesOf(recordDetails)]))
}
