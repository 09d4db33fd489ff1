import { spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { existsSync, renameSync, rmSync, statSync } from 'node:fs'
import { join } from 'node:path'
import type { RootDatabase } from 'lmdb'
import { lockOf, makeLock } from './database'

const program = join(import.meta.dirname, 'salvage.mjs')
/** Who ends with another signal was ended from outside, as when the system lacks memory. */
const crashes: readonly (NodeJS.Signals | null)[] = ['SIGABRT', 'SIGBUS', 'SIGSEGV']

const copyOf = (file: string) => file.replace(/(\.\w+)?$/, '.copy$1')

/** When the copy was made, in milliseconds since 1970. */
export const copiedAt = (file: string): number => statSync(copyOf(file), { throwIfNoEntry: false })?.mtimeMs ?? 0

export function removeDatabase(file: string): void {
  for (const each of [file, lockOf(file)]) rmSync(each, { force: true })
}

/** Reads a whole database, and writes what is sound into the next one. Answers whether that was everything. */
function salvage(file: string, ...next: string[]): boolean {
  for (const each of [file, ...next]) makeLock(each)
  const { status, signal, stderr } = spawnSync(process.execPath, [program, file, ...next])
  const isDamaged = status === 2 || crashes.includes(signal)
  if (next.length && status !== 0 && !isDamaged) throw new Error(`What is left of ${file} cannot be written: ${stderr}`)
  return !isDamaged
}

/** Sets a damaged file aside when another one is ready: whoever is stopped before has lost nothing. */
export function replaceDatabase(file: string, next: string, source: string): void {
  const kept = `${file}.${Date.now()}.broken`
  const isThere = existsSync(file)
  if (isThere) renameSync(file, kept)
  renameSync(next, file)
  // Whoever still holds the old file holds its lock.
  for (const each of [file, next, copyOf(file)]) rmSync(lockOf(each), { force: true })
  console.error(isThere ? `The saved accounts are damaged and kept as ${kept}.` : `${file} is gone.`, source)
}

/** Brings the copy back where the accounts are gone or damaged, with whatever these still have. Answers whether it did. */
export function restore(file: string): boolean {
  const copied = copiedAt(file)
  if (existsSync(file) ? salvage(file) : !copied) return false
  const next = `${file}.next`
  removeDatabase(next)
  for (const each of [copyOf(file), file]) if (existsSync(each)) salvage(each, next)
  const source = `What is missing comes from the copy of ${new Date(copied).toLocaleString()}.`
  replaceDatabase(file, next, copied ? source : 'What is missing is lost: there is no copy.')
  return true
}

/** Makes the copy anew, unless the database is damaged. */
export async function copyDatabase(database: RootDatabase, file: string): Promise<void> {
  const next = `${copyOf(file)}.next`
  try {
    removeDatabase(next)
    await database.backup(next, true)
    const [status] = await once(spawn(process.execPath, [program, next], { stdio: 'ignore' }), 'exit')
    if (status === 0) renameSync(next, copyOf(file))
    else console.error(`A new copy of the accounts in ${file} cannot be read. The last one is kept.`)
  } finally {
    removeDatabase(next)
  }
}
