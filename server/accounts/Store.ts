import type { Key } from 'lmdb'
import { gamedef } from '#schema/messages'
import type { Feature } from '#server/Feature'
import type { Account, DeepReadonly, PlayerState, World } from './Account'
import { AccountsFile, backupIntervalMs } from './AccountsFile'
import { readOldFile } from './oldFile'
import { Reserve } from './Reserve'
import { SharedParts } from './SharedParts'
import { WriteQueue } from './WriteQueue'

const firstUser = 100_001
const lastUser = 'lastUser'

/** Registry of accounts and logins, and what players share: in memory, and in a file that a restart reads again. */
export class Store {
  private readonly byId = new Map<number, Account>()
  private readonly byLogin = new Map<string, Account>()
  private lastUser = firstUser - 1
  private readonly shared = new SharedParts(key => this.queue?.add(key))
  /** Without a file nothing outlives the process. */
  private readonly file: AccountsFile | undefined
  private queue: WriteQueue | undefined
  private copyTimer: NodeJS.Timeout | undefined

  constructor(
    path?: string,
    private readonly features: readonly Feature[] = [],
  ) {
    if (path) {
      this.file = new AccountsFile(path, { keys: () => this.keys(), get: key => this.get(key) })
      const entries = this.file.read()
      const reserve = new Reserve(path)
      reserve.fill()
      this.queue = new WriteQueue(this.file, reserve)
      if (entries.size) this.takeOver(entries)
      else this.migrate(path.replace(/\.\w+$/, '.json'))
      this.copyTimer = setInterval(() => this.copy(), backupIntervalMs).unref()
    }
    for (const feature of features) {
      for (const [name, value] of Object.entries(feature.world?.() ?? {})) this.shared.add(name, value)
    }
  }

  private takeOver(entries: ReadonlyMap<Key, unknown>): void {
    const isFromOlder = typeof entries.get(lastUser) === 'number'
    for (const [key, value] of entries) {
      if (typeof key === 'number') this.enter(value as Account)
      else if (key === lastUser) this.lastUser = Math.max(this.lastUser, Number(value))
      else this.shared.read(String(key), value, isFromOlder)
    }
    this.queue?.add(lastUser)
  }

  private migrate(oldFile: string): void {
    try {
      const entries = readOldFile(oldFile)
      if (!entries) return
      this.takeOver(entries)
      this.saveAll()
      this.flush()
    } catch (error) {
      console.error(`The accounts in ${oldFile} cannot be read:`, error)
    }
  }

  private keys(): Key[] {
    return [lastUser, ...Object.keys(this.shared.all), ...this.byId.keys()]
  }

  private get(key: Key): unknown {
    if (typeof key === 'number') return this.byId.get(key)
    // As text, because older servers write a number: their file has no newer entries of what players share.
    return key === lastUser ? String(this.lastUser) : this.shared.get(String(key))
  }

  /** Nothing more can be kept: players may look around, and change nothing. */
  get isFull(): boolean {
    return !!this.queue?.isFull
  }

  /** Whether the file really has what was saved of the account last. */
  isKept({ user_id }: Account): boolean {
    return !this.queue?.isStuck && !this.file?.isBehind(user_id)
  }

  /** Neither the copy nor an older server, should this one be killed, lacks more than the last hour of the guilds. */
  private async copy(): Promise<void> {
    if (this.isFull) return
    this.shared.touchAll()
    await this.flush()
    if (!this.isFull) this.file?.copy()
  }

  /** What players share, to look at. Whoever changes something in it does so in what `touch` returns. */
  get world(): DeepReadonly<World> {
    return this.shared.all as unknown as World
  }

  /** A part of the world to be changed at once, or something in it: with what is told next, this is written down. */
  touch<P extends keyof World>(part: P): World[P]
  touch<P extends keyof World, K extends keyof World[P]>(part: P, place: K): World[P][K]
  touch<P extends keyof World, K extends keyof World[P], L extends keyof World[P][K]>(
    part: P,
    place: K,
    entry: L,
  ): World[P][K][L]
  touch(part: string, ...place: (string | number)[]): unknown {
    return this.shared.touch(part as keyof World, ...place)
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
    const state = this.newState()
    state.user.user_id = user_id
    const account: Account = {
      user_id,
      logins: [login],
      password: '',
      tokens: [],
      lastSeen: 0,
      state,
    }
    this.enter(account)
    this.save(account)
    this.queue?.add(lastUser)
    return account
  }

  addLogin(account: Account, login: string): void {
    account.logins.push(login)
    this.byLogin.set(login, account)
    this.save(account)
  }

  remove(account: Account): void {
    this.byId.delete(account.user_id)
    for (const login of account.logins) this.byLogin.delete(login)
    this.save(account)
  }

  private newState(): PlayerState {
    const user = new gamedef.UserInfoForClient()
    const owned = { items: {}, heroes: {}, skins: {}, buildCards: {}, titles: {}, spirits: {} }
    return Object.assign({ user, lastNumber: 0, day: 0, ...owned }, ...this.features.map(each => each.state?.()))
  }

  private enter(account: Account): void {
    // The file may come from a server that knew fewer features.
    account.state = Object.assign(this.newState(), account.state)
    this.lastUser = Math.max(this.lastUser, account.user_id)
    this.byId.set(account.user_id, account)
    for (const login of account.logins) this.byLogin.set(login, account)
  }

  /** The account has changed: with what is told next, this is written down. */
  save({ user_id }: Account): void {
    this.queue?.add(user_id)
  }

  /** Also what changed without a word. */
  private saveAll(): void {
    this.shared.touchAll()
    for (const key of this.keys()) this.queue?.add(key)
  }

  /** Writes down what has changed, and answers when that is done. Nobody hears of it before. */
  flush(): Promise<void> | undefined {
    return this.queue?.flush()
  }

  /** Saves for the last time: another server may use the file from now on. */
  async close(): Promise<void> {
    clearInterval(this.copyTimer)
    this.saveAll()
    await this.queue?.close()
    const { isFull } = this
    this.queue = undefined
    // After a write that failed it would wait for ever.
    if (!isFull) await this.file?.close()
  }
}
