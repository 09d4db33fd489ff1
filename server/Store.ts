import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { type Account, type Guild, PlayerState } from './Account'

const FIRST_USER = 100_001
const SAVE_DELAY = 3000

interface Saved {
  accounts: Account[]
  guilds: Record<number, Guild>
}

/** All accounts, in memory and in a file that a restart reads again. */
export class Store {
  guilds: Record<number, Guild> = {}
  private readonly byId = new Map<number, Account>()
  private readonly byLogin = new Map<string, Account>()
  private lastUser = FIRST_USER - 1
  private timer: NodeJS.Timeout | undefined
  /** Accounts as they stand in the file; only those that changed are written out anew. */
  private readonly texts = new Map<Account, string>()

  /** Without a file nothing outlives the process. */
  constructor(private readonly file?: string) {
    if (!file || !existsSync(file)) return
    try {
      const saved = JSON.parse(readFileSync(file, 'utf8'), revive) as Saved
      for (const account of saved.accounts) {
        // The file may come from a server that knew fewer features.
        account.state = Object.assign(new PlayerState(), account.state)
        this.enter(account)
      }
      this.guilds = saved.guilds ?? {}
    } catch {
      const kept = `${file}.${Date.now()}.broken`
      renameSync(file, kept)
      console.error(`The saved accounts cannot be read and are kept as ${kept}`)
    }
  }

  get accounts(): Iterable<Account> {
    return this.byId.values()
  }

  account(user_id: number): Account | undefined {
    return this.byId.get(user_id)
  }

  find(login: string): Account | undefined {
    return this.byLogin.get(login)
  }

  create(login: string): Account {
    const user_id = this.lastUser + 1
    const state = new PlayerState()
    state.user.user_id = user_id
    const account: Account = {
      user_id,
      logins: [login],
      password: '',
      tokens: [],
      isRealNameKnown: true,
      lastSeen: 0,
      state,
    }
    this.enter(account)
    this.changed(account)
    return account
  }

  addLogin(account: Account, login: string): void {
    account.logins.push(login)
    this.byLogin.set(login, account)
    this.changed(account)
  }

  remove(account: Account): void {
    this.byId.delete(account.user_id)
    for (const login of account.logins) this.byLogin.delete(login)
    this.changed(account)
  }

  private enter(account: Account): void {
    this.lastUser = Math.max(this.lastUser, account.user_id)
    this.byId.set(account.user_id, account)
    for (const login of account.logins) this.byLogin.set(login, account)
  }

  /** Saves a moment later, so that a burst of changes is written once. */
  changed(account: Account): void {
    this.texts.delete(account)
    if (this.file) this.timer ??= setTimeout(() => this.save(), SAVE_DELAY)
  }

  save(): void {
    clearTimeout(this.timer)
    this.timer = undefined
    if (!this.file) return
    const accounts = [...this.byId.values()].map(account => {
      let text = this.texts.get(account)
      if (!text) this.texts.set(account, (text = JSON.stringify(account, replace)))
      return text
    })
    const text = `{"guilds":${JSON.stringify(this.guilds)},\n"accounts":[\n${accounts.join(',\n')}\n]}\n`
    mkdirSync(dirname(this.file), { recursive: true })
    // Written beside and moved into place: a crash leaves the old file or the new one, never half of it.
    writeFileSync(`${this.file}.new`, text, { mode: 0o600 })
    renameSync(`${this.file}.new`, this.file)
  }
}

const replace = (_key: string, value: unknown) => (typeof value === 'bigint' ? { bigint: String(value) } : value)
const revive = (_key: string, value: { bigint?: string } | null) =>
  typeof value?.bigint === 'string' ? BigInt(value.bigint) : value
