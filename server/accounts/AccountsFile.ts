import { existsSync, mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { asBinary, type Binary, type Key } from 'lmdb'
import { copiedAt, copyDatabase, removeDatabase, replaceDatabase, restore } from './backup'
import { type AccountsDatabase, type Entries, openDatabase } from './database'

export const backupIntervalMs = 3_600_000

/** All that the file has to hold, as it is now in memory. */
export interface Contents {
  keys(): Iterable<Key>
  get(key: Key): unknown
}

/**
 * The database in its file, and its backup beside it. What is written is there as a whole or not at all, and a damaged
 * file is mended with whatever is still known.
 */
export class AccountsFile {
  private database: AccountsDatabase | undefined
  private isRenewed = false
  private copying: Promise<void> | undefined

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

  /** Nothing for what is gone, and as long as there is no database. */
  encoded(key: Key): Binary | undefined {
    const value = this.contents.get(key)
    return this.database && value !== undefined ? asBinary(Buffer.from(this.database.encoder.encode(value))) : undefined
  }

  /** Writes all of these or none, as they are now. What was encoded since it changed brings its bytes along. */
  async write(changes: Iterable<readonly [Key, Binary | undefined]>): Promise<void> {
    try {
      mkdirSync(dirname(this.path), { recursive: true })
      const database = (this.database ??= openDatabase(this.path))
      const entries = Array.from(changes, ([key, bytes]) => [key, bytes ?? this.encoded(key)] as const)
      const writes: Promise<unknown>[] = []
      const all = database.batch(() => {
        for (const [key, bytes] of entries) writes.push(bytes ? database.put(key, bytes) : database.remove(key))
      })
      await Promise.all([all, ...writes])
    } catch (error) {
      // The database tells the reason in a promise of its own.
      const reason = (await (error as { commitError?: Promise<never> }).commitError?.catch(why => why)) ?? error
      // The database has numbers of its own for what is wrong inside its file; the system's are above 0.
      if (!(Number((reason as { code?: unknown }).code) < 0) || this.isRenewed) throw reason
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
        for (const key of this.contents.keys()) database.putSync(key, this.contents.get(key))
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
