import { existsSync, mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import type { Binary, Key, RootDatabase } from 'lmdb'
import { bringBack, copiedAt, copyDatabase } from './backup'
import { type Entries, isDamage, openDatabase } from './database'
import { encoded } from './encoded'
import { readDatabase, replaceDatabase } from './repair'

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
  private database: RootDatabase | undefined
  private isRenewed = false
  private copying: Promise<void> | undefined

  constructor(
    private readonly path: string,
    private readonly contents: Contents,
  ) {}

  /** What an earlier server has left. Accounts have numbers from `firstUser` on. */
  read(firstUser: number): Entries {
    bringBack(this.path)
    if (!existsSync(this.path)) return new Map()
    const { database, entries, isWhole } = readDatabase(this.path, firstUser)
    this.database = database
    // What is left of a damaged one does not replace the last good copy at once.
    if (isWhole && Date.now() - copiedAt(this.path) > backupIntervalMs) this.copy()
    return entries
  }

  /** Nothing for what is gone, and as long as there is no database. */
  encoded(key: Key): Binary | undefined {
    const value = this.contents.get(key)
    return this.database && value !== undefined ? encoded(this.database, key, value) : undefined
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
      if (!isDamage(reason) || this.isRenewed) throw reason
      this.renew()
    }
  }

  /** A file that is too damaged to be written is given up once for a new one. */
  private renew(): void {
    const entries = Array.from(this.contents.keys(), key => [key, this.contents.get(key)] as const)
    const kept = replaceDatabase(this.path, entries)
    this.isRenewed = true
    this.database = openDatabase(this.path)
    console.error(`The saved accounts are damaged and kept as ${kept}. All were written anew.`)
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
