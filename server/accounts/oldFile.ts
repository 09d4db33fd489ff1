import { existsSync, readFileSync } from 'node:fs'
import type { Key } from 'lmdb'
import type { Account } from './Account'
import type { Entries } from './database'

interface Saved {
  saves?: number
  accounts: Account[]
  guilds?: object
  lastUser?: number
}

/** A line of the file beside: what could not wait for the next save. */
interface Since {
  saves: number
  account?: Account
  guilds?: object
}

const revive = (_key: string, value: { bigint?: string } | null) =>
  typeof value?.bigint === 'string' ? BigInt(value.bigint) : value

/** For the migration of accounts that were kept in one JSON file, before there was a database. */
export function readOldFile(file: string): Entries | undefined {
  const since = `${file}.since`
  if (!existsSync(file) && !existsSync(since)) return undefined
  const saved: Saved = existsSync(file) ? JSON.parse(readFileSync(file, 'utf8'), revive) : { accounts: [] }
  for (const line of existsSync(since) ? readFileSync(since, 'utf8').split('\n') : []) {
    try {
      const { saves, account, guilds } = JSON.parse(line, revive) as Since
      if (saves !== (saved.saves ?? 0)) continue
      if (account) saved.accounts.push(account)
      if (guilds) saved.guilds = guilds
    } catch {
      // A line may be cut off.
    }
  }
  const { accounts, guilds = {}, lastUser = 0 } = saved
  return new Map<Key, unknown>([
    ...accounts.map(each => [each.user_id, each] as const),
    ['guilds', guilds],
    ['lastUser', lastUser],
  ])
}
