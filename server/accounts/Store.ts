import { existsSync, mkdirSync } from 'node:fs'
import { dirname } from 'node:path'
import { setImmediate as nextTurn } from 'node:timers/promises'
import type { Binary, RootDatabase } from 'lmdb'
import { gamedef } from '#schema/messages'
import type { Feature } from '#server/Feature'
import type { Account, PlayerState, Seen, World } from './Account'
import { bringBack, copiedAt, copyDatabase, isDamage, openDatabase, readDatabase, replaceDatabase } from './database'
import { encoded } from './encoded'
import { readOldFile } from './oldFile'
import { Reserve } from './Reserve'
import { SharedParts } from './SharedParts'

const firstUser = 100_001
const saveDelay = 3000
/** For how many milliseconds a save may hold the game up, and when it goes on with the rest. */
const slice = 10
const pause = 30
const lastUser = 'lastUser'
/** Milliseconds between two backups of the database. */
const copyEvery = 3_600_000

/** All accounts, in memory and in a database that a restart reads again. */
export class Store {
  private readonly byId = new Map<number, Account>()
  private readonly byLogin = new Map<string, Account>()
  private lastUser = firstUser - 1
  /** Accounts by their number, and the parts of the world by their name. */
  private database: RootDatabase | undefined
  private timer: NodeJS.Timeout | undefined
  private readonly reserve: Reserve | undefined
  /** Nothing more can be kept: players may look around, and change nothing. */
  isFull = false
  /** What was to be kept last is not written, not even with the reserve: only now and then it is worth a try. */
  isStuck = false
  private isRenewed = false
  private copying: Promise<void> | undefined
  private copyTimer: NodeJS.Timeout | undefined
  /** What is not written yet, and what of it must be before anybody hears of it. */
  private readonly waiting = new Set<Account>()
  private readonly urgent = new Set<Account>()
  /** The write that is on its way, and the one that takes along whatever comes until it is done. */
  private writing: Promise<void> | undefined
  private following: Promise<void> | undefined
  private readonly due = new Set<Account>()
  /** What is due and has not changed since it was encoded. */
  private readonly ready = new Map<Account, Binary>()
  private readonly shared = new SharedParts()

  /** Without a file nothing outlives the process. */
  constructor(
    private file?: string,
    private readonly features: readonly Feature[] = [],
  ) {
    if (file) bringBack(file)
    const isWhole = !!file && existsSync(file) && this.read(file)
    if (file && !this.database) this.takeOver(file.replace(/\.\w+$/, '.json'))
    for (const feature of features) {
      for (const [name, value] of Object.entries(feature.world?.() ?? {})) {
        this.shared.add(name, value)
      }
    }
    if (!file) return
    this.reserve = new Reserve(`${file}.reserve`)
    const lack = this.reserve.fill()
    if (lack) this.ranFull(lack)
    this.copyTimer = setInterval(() => this.writeWhole(), copyEvery).unref()
    if (isWhole && Date.now() - copiedAt(file) > copyEvery) this.copy()
  }

  /** Whether the database was whole. */
  private read(file: string): boolean {
    const { database, entries, isWhole } = readDatabase(file, firstUser)
    this.database = database
    const isFromOlder = typeof entries.get(lastUser) === 'number'
    for (const [key, value] of entries) {
      if (typeof key === 'number') this.enter(value as Account)
      else if (key === lastUser) this.lastUser = Math.max(this.lastUser, Number(value))
      else this.shared.read(String(key), value as object, isFromOlder)
    }
    return isWhole
  }

  /** As text, because older servers write a number: their file has no newer entries of what players share. */
  private get lastEntry() {
    return [lastUser, String(this.lastUser)] as const
  }

  /** Neither the copy nor an older server, should this one be killed, lacks more than the last hour of the guilds. */
  private writeWhole(): void {
    if (this.isFull) return
    this.shared.touchAll()
    this.write([])?.then(() => this.copy())
  }

  private copy(): void {
    if (!this.file || !this.database || this.isFull) return
    this.copying = copyDatabase(this.database, this.file).catch(error => {
      console.error('The accounts cannot be copied:', error)
    })
  }

  private takeOver(oldFile: string): void {
    try {
      const saved = readOldFile(oldFile)
      if (!saved) return
      for (const account of saved.accounts) this.enter(account)
      this.lastUser = Math.max(this.lastUser, saved.lastUser ?? 0)
      if (saved.guilds) this.shared.read('guilds', saved.guilds)
      this.save()
    } catch (error) {
      console.error(`The accounts in ${oldFile} cannot be read:`, error)
    }
  }

  /** What players share, to look at. Whoever changes something in it does so in what `touch` returns. */
  get world(): Seen<World> {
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
    this.keep(account)
    return account
  }

  addLogin(account: Account, login: string): void {
    account.logins.push(login)
    this.byLogin.set(login, account)
    this.keep(account)
  }

  remove(account: Account): void {
    this.byId.delete(account.user_id)
    for (const login of account.logins) this.byLogin.delete(login)
    this.keep(account)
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
    this.ready.delete(account)
    if (!this.file) return
    this.waiting.add(account)
    this.timer ??= setTimeout(() => this.saveSome(), saveDelay)
  }

  /** Like `changed`, for what must not be lost when the process is killed: all that somebody was told. */
  keep(account: Account): void {
    this.changed(account)
    if (this.file) this.urgent.add(account)
  }

  /**
   * Writes down what was to be kept, and answers when that is done. Nobody hears of it before. However much a player
   * asks for at once, a large account is written once for all of it.
   */
  settle(): Promise<void> | undefined {
    if (!this.urgent.size || this.isStuck) return undefined
    for (const account of this.urgent) this.due.add(account)
    this.urgent.clear()
    this.following ??= this.writing?.then(() => {
      this.following = undefined
      return this.writeDue()
    })
    return this.following ?? this.writeDue()
  }

  private writeDue(): Promise<void> | undefined {
    const writing = this.writePrepared(this.due.values())?.then(() => {
      if (this.writing === writing) this.writing = undefined
    })
    this.writing = writing
    return writing
  }

  /**
   * Writes all that is due at once, but encodes it before, with breaks: while hundreds have changed something, the others
   * play on.
   */
  private writePrepared(accounts: IterableIterator<Account>): Promise<void> | undefined {
    const end = performance.now() + slice
    try {
      for (const account of accounts) {
        if (this.database) this.ready.set(account, encoded(this.database, account))
        if (performance.now() > end) return nextTurn().then(() => this.writePrepared(accounts))
      }
    } catch {
      // Why it cannot be encoded is told where it is written.
    }
    const writing = this.write([...this.due])
    this.due.clear()
    this.ready.clear()
    return writing
  }

  /** Saves for the last time: another server may use the file from now on. */
  async close(): Promise<void> {
    await Promise.all([this.save(), this.writing, this.following])
    clearTimeout(this.timer)
    clearInterval(this.copyTimer)
    this.file = undefined
    await this.copying
    // After a write that failed it would wait for ever.
    if (!this.isFull) await this.database?.close()
  }

  private save(): Promise<void> | undefined {
    this.shared.touchAll()
    this.ready.clear()
    return this.write([...this.byId.values(), ...this.waiting])
  }

  private saveSome(): void {
    this.timer = undefined
    if (this.isFull && !this.isStuck && !this.reserve?.fill()) {
      this.isFull = false
      console.error('There is room for the accounts again.')
    }
    // What is due follows in a moment, and as a whole.
    if (!this.due.size) this.write(this.waiting, slice)
    if (this.isFull) this.timer ??= setTimeout(() => this.saveSome(), saveDelay)
    else if (this.waiting.size) this.timer ??= setTimeout(() => this.saveSome(), pause)
  }

  /** All of them in one transaction, or as many as the time allows. */
  private write(accounts: Iterable<Account>, time = Infinity): Promise<void> | undefined {
    if (!this.file) return undefined
    const end = performance.now() + time
    const written: Account[] = []
    const writes: Promise<unknown>[] = []
    let used = this.database
    const failed = (error: unknown) =>
      this.tryAgain(error, written, used).catch(reason => console.error('The accounts cannot be saved:', reason))
    try {
      mkdirSync(dirname(this.file), { recursive: true })
      const database = (used = this.database ??= openDatabase(this.file))
      const all = database.batch(() => {
        writes.push(database.put(...this.lastEntry))
        writes.push(...this.shared.write(database))
        for (const account of accounts) {
          const { user_id } = account
          // Who cancelled his account may still have a battle that ends.
          const bytes = () => this.ready.get(account) ?? encoded(database, account)
          writes.push(this.byId.has(user_id) ? database.put(user_id, bytes()) : database.remove(user_id))
          written.push(account)
          if (performance.now() > end) break
        }
      })
      for (const account of written) this.waiting.delete(account)
      return Promise.all([all, ...writes]).then(() => {
        this.isStuck = false
      }, failed)
    } catch (error) {
      return failed(error)
    }
  }

  /** What players already know is still written, with the room that was kept for it, and the rest once there is more. */
  private async tryAgain(error: unknown, accounts: readonly Account[], database?: RootDatabase): Promise<void> {
    for (const account of accounts) this.waiting.add(account)
    this.shared.touchAll()
    // The database tells the reason in a promise of its own.
    const reason = (await (error as { commitError?: Promise<never> }).commitError?.catch(why => why)) ?? error
    if (isDamage(reason) && this.renew(database)) return
    const hasRoom = this.reserve?.giveUp()
    this.ranFull(reason)
    this.isStuck = !hasRoom
    if (!hasRoom) return
    await this.write(accounts)
  }

  /** All accounts are in memory: a file that is too damaged to be written is given up once for a new one. */
  private renew(damaged: RootDatabase | undefined): boolean {
    if (this.database !== damaged) return true
    if (!this.file || this.isRenewed) return false
    const entries = [this.lastEntry, ...Object.entries(this.shared.all), ...this.byId]
    try {
      const kept = replaceDatabase(this.file, entries)
      this.isRenewed = true
      this.database = openDatabase(this.file)
      console.error(`The saved accounts are damaged and kept as ${kept}. All were written anew.`)
      return true
    } catch (error) {
      console.error('The saved accounts are damaged, and cannot be written anew:', error)
      return false
    }
  }

  private ranFull(reason: unknown): void {
    if (this.file) this.timer ??= setTimeout(() => this.saveSome(), saveDelay)
    if (this.isFull) return
    this.isFull = true
    console.error(`Nothing can be saved in ${this.file}. Until there is room, players can only look around:`, reason)
  }
}
