import { existsSync, mkdirSync } from 'node:fs'
import { constants } from 'node:os'
import { dirname } from 'node:path'
import type { Binary, Key } from 'lmdb'
import { copiedAt, copyDatabase, removeDatabase, replaceDatabase, restore } from './backup'
import { type AccountsDatabase, type Entries, openDatabase } from './database'
import { RecordEncoder } from './RecordEncoder'

export const backupIntervalMs = 3_600_000

/** All that the file has to hold, as it is now in memory. */
export interface Contents {
  keys(): Iterable<Key>
  get(key: Key): unknown
}

/**
 * The database has numbers of its own for what is wrong inside its file; the system's are above 0. Two of these say that
 * a file has no such place: damage can name free pages far behind its end.
 */
function isDamage(reason: unknown): boolean {
  const code = Number((reason as { code?: unknown }).code)
  return code < 0 || code === constants.errno.EFBIG || code === constants.errno.EINVAL
}

/**
 * The database in its file, and its backup beside it. What is written is there as a whole or not at all, and a damaged
 * file is mended with whatever is still known.
 */
export class AccountsFile {
  private database: AccountsDatabase | undefined
  private isRenewed = false
  private copying: Promise<void> | undefined
  private readonly encoder = new RecordEncoder()

  constructor(
    private readonly path: string,
    private readonly contents: Contents,
  ) {}

  /** What an earlier server has left. */
  read(): Entries {
    // What is left of a damaged one does not replace the last good copy at once.
    const isCopyDue = !restore(this.path) && Date.now() - copiedAt(this.path) > backupIntervalMs
    if (!existsSync(this.path)) return new Map()
    this.database = openDatabase(this.path)
    if (isCopyDue) this.copy()
    return new Map(this.database.getRange().map(({ key, value }) => [key, value]))
  }

  /** Whether the file has an older state because the present one cannot be encoded. */
  isBehind(key: Key): boolean {
    return this.encoder.isFaulty(key)
  }

  /** Nothing for what is gone or cannot be encoded, and as long as there is no database. */
  encoded(key: Key, database = this.database): Binary | undefined {
    const value = this.contents.get(key)
    return database && value !== undefined ? this.encoder.encoded(database, key, value) : undefined
  }

  /** Writes all of these or none, as they are now. What was encoded since it changed brings its bytes along. */
  async write(changes: Iterable<readonly [Key, Binary | undefined]>): Promise<void> {
    try {
      mkdirSync(dirname(this.path), { recursive: true })
      const database = (this.database ??= openDatabase(this.path))
      const entries = Array.from(changes, ([key, bytes]) => [key, bytes ?? this.encoded(key)] as const)
      const writes: Promise<unknown>[] = []
      const all = database.batch(() => {
        for (const [key, bytes] of entries) {
          if (bytes) writes.push(database.put(key, bytes))
          else if (this.contents.get(key) === undefined) writes.push(database.remove(key))
        }
      })
      await Promise.all([all, ...writes])
    } catch (error) {
      // The database tells the reason in a promise of its own.
      const reason = (await (error as { commitError?: Promise<never> }).commitError?.catch(why => why)) ?? error
      if (!isDamage(reason) || this.isRenewed) throw reason
      await this.renew()
    }
  }

  /** A file that is too damaged to be written is given up once for a new one. */
  private async renew(): Promise<void> {
    const next = `${this.path}.next`
    removeDatabase(next)
    const database = openDatabase(next)
    try {
      database.transactionSync(() => {
        for (const key of this.contents.keys()) {
          const bytes = this.encoded(key, database)
          if (bytes) database.putSync(key, bytes)
        }
      })
    } finally {
      await database.close()
    }
    replaceDatabase(this.path, next, 'All were written anew.')
    this.isRenewed = true
    this.database = openDatabase(this.path)
  }

  copy(): void {
    if (!this.database) return
    this.copying = copyDatabase(this.database, this.path).catch(error => {
      console.error('The accounts cannot be copied:', error)
    })
  }

  async close(): Promise<void> {
    await this.copying
    await this.database?.close()
  }
}
