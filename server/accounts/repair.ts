import { spawnSync } from 'node:child_process'
import {
  closeSync,
  existsSync,
  fsyncSync,
  openSync,
  readSync,
  renameSync,
  rmSync,
  statSync,
  truncateSync,
} from 'node:fs'
import { resolve } from 'node:path'
import type { Key, RootDatabase } from 'lmdb'
import { copyOf } from './backup'
import { type Entries, isDamage, isSound, lockOf, openDatabase } from './database'

/** A damaged database may have lost so many of the last ones. */
const maxNewerAccounts = 1000

/** What the first bytes of a database tell of its pages, and where. Its newest state has one of three such headers. */
const [magic, pageSize, lastPage, headerSize] = [24, 48, 144, 152]
const magicNumber = 0xbeefc0de

/**
 * Whoever reads a page that was cut off the file is ended by the system, without a word. Zeros in its place can be read,
 * and are found to be no page.
 */
function fillUp(file: string): void {
  const handle = openSync(file, 'r')
  const header = Buffer.alloc(headerSize)
  const lengthAt = (place: number) => {
    const isHeader =
      readSync(handle, header, 0, headerSize, place) === headerSize && header.readUInt32LE(magic) === magicNumber
    return isHeader ? (Number(header.readBigUInt64LE(lastPage)) + 1) * header.readUInt32LE(pageSize) : 0
  }
  const first = lengthAt(0)
  const page = header.readUInt32LE(pageSize)
  const length = Math.max(first, lengthAt(page), lengthAt(1.5 * page))
  closeSync(handle)
  if (length > statSync(file).size) truncateSync(file, length)
}

const reader = `
const { open } = require('lmdb')
for (const _ of open({ path: process.argv[1], readOnly: true, noLock: true }).getRange());
`

/** Who ends with another signal was ended from outside, as when the system lacks memory. */
const crashes: readonly (NodeJS.Signals | null)[] = ['SIGABRT', 'SIGBUS', 'SIGSEGV']

/**
 * The system also ends whoever meets a page where another one belongs, as in a file that was copied while a server wrote
 * it. Another process tries that first.
 */
const endsItsReader = (file: string): boolean =>
  crashes.includes(spawnSync(process.execPath, ['-e', reader, resolve(file)], { cwd: import.meta.dirname }).signal)

/** What a damaged database still has, asked for one by one. */
function remains(database: RootDatabase, copy: Entries, firstUser: number): Entries {
  const keys = new Set<Key>()
  try {
    for (const key of database.getKeys()) keys.add(key)
    // Whoever is not named any more has cancelled his account since the copy.
    for (const key of copy.keys()) if (!keys.has(key)) copy.delete(key)
  } catch {
    // The others may be found by their numbers.
    for (const key of copy.keys()) keys.add(key)
  }
  const last = Math.max(firstUser, ...[...keys].filter(key => typeof key === 'number'))
  for (let id = firstUser; id < last + maxNewerAccounts; id++) keys.add(id)
  const found: Entries = new Map()
  for (const key of keys) {
    try {
      const value = database.get(key)
      if (isSound(key, value)) found.set(key, value)
    } catch {
      // It is lost, unless the copy has it.
    }
  }
  return found
}

/** Everything in a database; nothing when a part of it cannot be read. */
function contents(database: RootDatabase): Entries | undefined {
  try {
    const entries: Entries = new Map()
    for (const { key, value } of database.getRange()) {
      if (!isSound(key, value)) return undefined
      entries.set(key, value)
    }
    return entries
  } catch {
    return undefined
  }
}

/** A file that is no database at all is none; whatever else keeps it from being opened is for the operator to mend. */
function opened(file: string): RootDatabase | undefined {
  try {
    fillUp(file)
    // An empty file would become a new database without anybody in it.
    return statSync(file).size && !endsItsReader(file) ? openDatabase(file) : undefined
  } catch (error) {
    if (isDamage(error)) return undefined
    throw new Error(`The accounts in ${file} cannot be opened: ${(error as Error).message}`)
  }
}

/**
 * Writes everything into a new file, and only then sets the damaged one aside: whoever is stopped in between, or has no
 * room, has lost nothing. Answers with where the damaged one is.
 */
export function replaceDatabase(file: string, entries: Iterable<readonly [Key, unknown]>): string {
  const next = `${file}.next`
  try {
    for (const each of [next, lockOf(next)]) rmSync(each, { force: true })
    const database = openDatabase(next)
    try {
      database.transactionSync(() => {
        for (const [key, value] of entries) database.putSync(key, value)
      })
    } finally {
      database.close()
    }
    const handle = openSync(next, 'r+')
    fsyncSync(handle)
    closeSync(handle)
    const kept = `${file}.${Date.now()}.broken`
    renameSync(file, kept)
    renameSync(next, file)
    // Whoever still holds the old file holds its lock.
    rmSync(lockOf(file), { force: true })
    return kept
  } finally {
    for (const each of [next, lockOf(next)]) rmSync(each, { force: true })
  }
}

function replaced(file: string, entries: Entries): string {
  try {
    return replaceDatabase(file, entries)
  } catch (error) {
    const why = (error as Error).message
    throw new Error(`The accounts in ${file} are damaged, and what is left of them cannot be written: ${why}`)
  }
}

interface Found {
  database: RootDatabase
  entries: Entries
  isWhole: boolean
}

/** Opens a database and reads it. In place of a damaged one comes what it and its copy still have. */
export function readDatabase(file: string, firstUser: number): Found {
  const database = opened(file)
  const whole = database && contents(database)
  if (whole) return { database, entries: whole, isWhole: true }
  const copy = copyOf(file)
  const old = existsSync(copy) ? opened(copy) : undefined
  const saved: Entries = (old && contents(old)) ?? new Map()
  const left: Entries = database ? remains(database, saved, firstUser) : new Map()
  old?.close()
  database?.close()
  const entries: Entries = new Map([...saved, ...left])
  const kept = replaced(file, entries)
  const fromCopy = [...saved.keys()].filter(key => !left.has(key)).length
  console.error(
    `The saved accounts are damaged and kept as ${kept}. ${left.size} entries could be read, ${fromCopy} more come from`,
    saved.size ? `the copy of ${statSync(copy).mtime.toLocaleString()}.` : 'nowhere: there is no copy.',
  )
  return { database: openDatabase(file), entries, isWhole: false }
}
