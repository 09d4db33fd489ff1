import { existsSync, rmSync, writeFileSync } from 'node:fs'
import { type Key, open, type RootDatabase, type RootDatabaseOptions } from 'lmdb'

/** With what it serializes values. */
export type AccountsDatabase = RootDatabase & Pick<RootDatabaseOptions, 'encoder'>

/** Accounts by their number, and what players share by its name. */
export type Entries = Map<Key, unknown>

/** More than the database needs for its lock. */
const lockSize = 16 * 1024

export const lockOf = (path: string) => `${path}-lock`

/** The system ends whoever uses a lock for which the disk has no room. Written beforehand, it has some, or that is told. */
export function makeLock(path: string): void {
  const lock = lockOf(path)
  if (existsSync(lock)) return
  try {
    writeFileSync(lock, Buffer.alloc(lockSize))
  } catch (error) {
    rmSync(lock, { force: true })
    throw error
  }
}

export function openDatabase(path: string): AccountsDatabase {
  makeLock(path)
  // Without its own batches no promise is left that nobody holds: one that fails would end the process.
  return open({ path, eventTurnBatching: false })
}
