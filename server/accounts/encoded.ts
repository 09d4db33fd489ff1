import { asBinary, type Binary, type RootDatabase, type RootDatabaseOptions } from 'lmdb'
import type { Account } from './Account'

type Encoding = Pick<RootDatabaseOptions, 'encoder'>

/** By the list that they hold. */
const known = new WeakMap<object, Buffer>()

/**
 * Serializes an account as the database itself would. Half of the work would go into battles, whose lists are replaced
 * when one ends, and never changed: they follow behind the rest, in the bytes that they had before.
 */
export function encoded({ encoder }: RootDatabase & Encoding, account: Account): Binary {
  const bytesOf = (list: object): Buffer => {
    const bytes = known.get(list) ?? Buffer.from(encoder.encode(list))
    known.set(list, bytes)
    return bytes
  }
  const { state: all, ...others } = account
  const { records = [], recordDetails = {}, ...state } = all
  // Each 0 takes one byte.
  const rest = encoder.encode({ ...others, state: { ...state, records: 0, recordDetails: 0 } }).subarray(0, -2)
  return asBinary(Buffer.concat([rest, bytesOf(records), bytesOf(recordDetails)]))
}
