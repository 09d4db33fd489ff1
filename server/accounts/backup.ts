import { copyFileSync, existsSync, renameSync, rmSync, statSync } from 'node:fs'
import { setTimeout as sleep } from 'node:timers/promises'
import type { RootDatabase } from 'lmdb'
import { isSound, lockOf, openDatabase } from './database'

/** A look through a whole database may hold the game up for so long, and then pauses. */
const readSliceMs = 10
const readPauseMs = 30

export const copyOf = (file: string) => file.replace(/(\.\w+)?$/, '.copy$1')

/** Restores the backup of accounts whose file is gone, before that copy is made anew without them. */
export function bringBack(file: string): void {
  const copy = copyOf(file)
  if (existsSync(file) || !existsSync(copy)) return
  const next = `${file}.next`
  copyFileSync(copy, next)
  renameSync(next, file)
  console.error(
    `${file} is gone. Its accounts are those of the copy of ${statSync(copy).mtime.toLocaleString()}.`,
    'Whoever wants to begin anew removes both.',
  )
}

async function isWhole(file: string): Promise<boolean> {
  const database = openDatabase(file)
  try {
    let end = performance.now() + readSliceMs
    for (const { key, value } of database.getRange()) {
      if (!isSound(key, value)) return false
      if (performance.now() < end) continue
      await sleep(readPauseMs)
      end = performance.now() + readSliceMs
    }
    return true
  } catch {
    return false
  } finally {
    await database.close()
  }
}

/** Makes the backup beside the database, in place of an older one, unless the database is damaged. */
export async function copyDatabase(database: RootDatabase, file: string): Promise<void> {
  const next = `${copyOf(file)}.next`
  try {
    rmSync(next, { force: true })
    await database.backup(next, true)
    if (await isWhole(next)) renameSync(next, copyOf(file))
    else console.error(`The saved accounts in ${file} are damaged. The last copy of them is kept.`)
  } finally {
    for (const each of [next, lockOf(next)]) rmSync(each, { force: true })
  }
}

/** When the copy was made, in milliseconds since 1970. */
export const copiedAt = (file: string): number => statSync(copyOf(file), { throwIfNoEntry: false })?.mtimeMs ?? 0
