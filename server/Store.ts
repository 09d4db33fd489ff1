import { appendFileSync, existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { gamedef } from '#schema/messages'
import type { Account, PlayerState, World } from './Account'
import type { Feature } from './Feature'

const FIRST_USER = 100_001
const SAVE_DELAY = 3000

interface Saved {
  /** How many times everything was saved. */
  saves: number
  accounts: Account[]
  world: World
  lastUser?: number
}

/** A line of the file beside the accounts: what may not wait for the next save. */
interface Since {
  saves: number
  account?: Account
  world?: World
}

/** All accounts, in memory and in a file that a restart reads again. */
export class Store {
  readonly world = {} as World
  private readonly byId = new Map<number, Account>()
  private readonly byLogin = new Map<string, Account>()
  private lastUser = FIRST_USER - 1
  private timer: NodeJS.Timeout | undefined
  /** Accounts as they stand in the file; only those that changed are written out anew. */
  private readonly texts = new Map<Account, string>()
  private readonly urgent = new Set<Account>()
  /** What players share, as it was written last. */
  private worldText = ''
  private saves = 0

  /** Without a file nothing outlives the process. */
  constructor(
    private file?: string,
    private readonly features: readonly Feature[] = [],
  ) {
    for (const feature of features) Object.assign(this.world, feature.world?.())
    if (!file) return
    if (existsSync(file)) this.read(file)
    if (existsSync(this.sinceFile)) this.readSince()
    this.seatMembers()
  }

  private read(file: string): void {
    try {
      const saved = JSON.parse(readFileSync(file, 'utf8'), revive) as Saved
      for (const account of saved.accounts) this.enter(account)
      // Older files know guilds only.
      Object.assign(this.world, saved.world ?? { guilds: (saved as { guilds?: object }).guilds })
      this.saves = saved.saves ?? 0
      this.lastUser = Math.max(this.lastUser, saved.lastUser ?? 0)
    } catch {
      const kept = `${file}.${Date.now()}.broken`
      renameSync(file, kept)
      console.error(`The saved accounts cannot be read and are kept as ${kept}`)
    }
  }

  private get sinceFile(): string {
    return `${this.file}.since`
  }

  private readSince(): void {
    for (const line of readFileSync(this.sinceFile, 'utf8').split('\n')) {
      try {
        const { saves, account, world } = JSON.parse(line, revive) as Since
        if (saves !== this.saves) continue
        if (account) this.enter(account)
        if (world) Object.assign(this.world, world)
      } catch {
        // A line may be cut off.
      }
    }
  }

  /** An account may be older than the guild that it joined or left. */
  private seatMembers(): void {
    const guilds = Object.values(this.world.guilds ?? {})
    for (const { user_id, state } of this.accounts) {
      state.guildId = guilds.find(({ members }) => user_id in members)?.info.guild_id ?? 0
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
    const state = this.newState()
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
    this.save()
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

  /** Saves a moment later, so that a burst of changes is written once. */
  changed(account: Account): void {
    this.texts.delete(account)
    if (this.file) this.timer ??= setTimeout(() => this.save(), SAVE_DELAY)
  }

  /** Like `changed`, for what must not be lost when the process is killed: goods and money. */
  keep(account: Account): void {
    this.changed(account)
    // Who cancelled his account may still have a battle that ends.
    if (this.file && this.byId.has(account.user_id)) this.urgent.add(account)
  }

  /** Writes down what was to be kept. Runs before anybody hears of it. */
  settle(): void {
    if (!this.urgent.size) return
    const parts = [...this.urgent].map(each => `"account":${this.textOf(each)}`)
    this.urgent.clear()
    const world = JSON.stringify(this.world, replace)
    if (world !== this.worldText) parts.push(`"world":${world}`)
    // The line before may have been cut off.
    const lines = parts.map(part => `\n{"saves":${this.saves},${part}}`)
    this.write(() => {
      appendFileSync(this.sinceFile, lines.join(''), { mode: 0o600 })
      this.worldText = world
    })
  }

  /** Saves for the last time: another server may use the file from now on. */
  close(): void {
    this.save()
    clearTimeout(this.timer)
    this.file = undefined
  }

  save(): void {
    clearTimeout(this.timer)
    this.timer = undefined
    const { file } = this
    if (!file) return
    const accounts = [...this.byId.values()].map(account => this.textOf(account))
    const world = JSON.stringify(this.world, replace)
    const counts = `"saves":${this.saves + 1},"lastUser":${this.lastUser}`
    const text = `{${counts},"world":${world},\n"accounts":[\n${accounts.join(',\n')}\n]}\n`
    this.write(() => {
      // Written beside and moved into place: a crash leaves the old file or the new one, never half of it.
      writeFileSync(`${file}.new`, text, { mode: 0o600 })
      renameSync(`${file}.new`, file)
      this.saves++
      this.worldText = world
      rmSync(this.sinceFile, { force: true })
    })
  }

  private textOf(account: Account): string {
    let text = this.texts.get(account)
    if (!text) this.texts.set(account, (text = JSON.stringify(account, replace)))
    return text
  }

  /** A full disk does not end the game: everything is saved once there is room. */
  private write(run: () => void): void {
    try {
      mkdirSync(dirname(this.file!), { recursive: true })
      run()
    } catch (error) {
      console.error('The accounts cannot be saved:', error)
      this.timer ??= setTimeout(() => this.save(), SAVE_DELAY)
    }
  }
}

const replace = (_key: string, value: unknown) => (typeof value === 'bigint' ? { bigint: String(value) } : value)
const revive = (_key: string, value: { bigint?: string } | null) =>
  typeof value?.bigint === 'string' ? BigInt(value.bigint) : value
