import { randomInt } from 'node:crypto'
import type { IncomingMessage } from 'node:http'
import { type WebSocket, WebSocketServer } from 'ws'
import { redacted } from '#network/redacted'
import { cmsg, type gameconf } from '#schema/messages'
import type { Account } from './accounts/Account'
import { PasswordTries } from './accounts/PasswordTries'
import type { Store } from './accounts/Store'
import { isNew } from './accounts/testAccounts'
import { Connections } from './connections/Connections'
import type { Limit } from './connections/limits'
import { Outbox } from './connections/Outbox'
import type { Handler, RequestName } from './connections/router'
import { Session } from './connections/Session'
import type { Played } from './contests/Contest'
import { hasJustBegun, today } from './dates'
import type { Command, Feature, ServerCommand } from './Feature'
import { Player } from './Player'
import { Random } from './Random'
import { RateLimiters } from './RateLimiter'

/** More than any client sends at once. */
const maxMessageBytes = 128 * 1024
/** The place of a player whose connection broke is kept for so long. */
const reconnectTimeoutMs = 60_000
/** Until it is written when somebody was here last: many may leave at once. */
const maxLastSeenDelayMs = 5000
/** Without a break, for what players need each second; and the break after it. */
const roundMs = 10
const roundPauseMs = 20
/** What is put off for longer would happen at once. */
const maxTimerMs = 2 ** 31 - 1
/** A clock may be set back so far before the new time is believed. */
const maxClockCorrectionSeconds = 3600

/** What tests set, to see the same again or not to wait. */
export interface Conditions {
  /** Milliseconds since 1970. */
  clock: () => number
  seed: number
  /** How long waits last: 1 as players know them. */
  pace: number
  /** A line for each message. */
  isVerbose: boolean
}

/** The game behind all connections. */
export class GameServer {
  readonly handlers: { entry: Record<string, Handler<Session>>; requests: Record<string, Handler<Player>> }
  readonly noticesFirst: ReadonlySet<string>
  readonly gains: NonNullable<Feature['gains']>
  readonly limits: Partial<Record<RequestName, Limit>>
  readonly commands: Record<string, Command>
  readonly serverCommands: Record<string, ServerCommand>
  readonly sockets = new WebSocketServer({ noServer: true, maxPayload: maxMessageBytes })
  readonly connections = new Connections()
  readonly passwords = new PasswordTries()
  /** Codes that stay the same: a class may come at once, and whoever guesses needs years. */
  readonly codes = new RateLimiters(300, 0.05)
  /** The same for one phone number: whoever has many addresses needs years, and one address cannot keep the owner out. */
  readonly codesOfPhone = new RateLimiters(1000, 0.5)
  /** Names without an account, of which one visitor is told so: he may mistype his own, but not look for those of others. */
  readonly unknownNames = new RateLimiters(50, 0.01)
  /** New accounts of one visitor: many people may share his address, but nobody fills the disk. */
  readonly newcomers = new RateLimiters(2000, 0.2)
  readonly random: Random
  readonly outbox = new Outbox(() => this.store.flush())
  /** Who has been here since the start. */
  private readonly players = new Map<number, Player>()
  /** Players whose connection broke a moment ago, and how to stop waiting for them. */
  private readonly awaited = new Map<Player, () => void>()
  private latest = 0
  private readonly timers = new Set<NodeJS.Timeout>()
  private readonly ticking: NodeJS.Timeout
  /** Who still has to be visited in this second. */
  private unvisited: Player[] = []

  constructor(
    readonly store: Store,
    private readonly features: readonly Feature[],
    private readonly conditions: Conditions,
  ) {
    this.random = new Random(conditions.seed)
    const together = <K extends keyof Feature>(key: K) => Object.assign({}, ...features.map(each => each[key]))
    this.handlers = { entry: together('entry'), requests: together('requests') }
    this.noticesFirst = new Set(features.flatMap(each => each.noticesFirst ?? []))
    this.gains = together('gains')
    this.limits = together('limits')
    this.commands = together('commands')
    this.serverCommands = together('serverCommands')
    this.sockets.on('connection', (socket: WebSocket, request: IncomingMessage) => {
      const session = new Session(this, socket, request)
      this.connections.add(session)
      socket.once('close', () => this.connections.delete(session))
    })
    for (const feature of features) this.guard('the start', () => feature.start?.(this))
    this.ticking = setInterval(() => {
      this.connections.endLost()
      for (const feature of features) this.guard('a tick', () => feature.tick?.(this))
      if (this.unvisited.length) return
      this.unvisited = this.online
      this.visitSome()
    }, 1000 * conditions.pace)
  }

  /** Goes round everybody, with breaks: nobody waits for a thousand others. */
  private visitSome(): void {
    const end = performance.now() + roundMs
    while (this.unvisited.length && performance.now() < end) {
      const player = this.unvisited.pop()!
      if (player.isOnline) this.outbox.saveThenSend(() => this.visit(player))
    }
    if (this.unvisited.length) this.later(roundPauseMs, () => this.visitSome())
  }

  visit(player: Player): void {
    this.resetIfNewDay(player)
    for (const { tickFor } of this.features) if (tickFor) this.guard(`a tick of ${player.id}`, () => tickFor(player))
  }

  get pace(): number {
    return this.conditions.pace
  }

  /** Whole seconds, as all times of the game. While a clock that was fast is corrected, time stands still. */
  get now(): number {
    const now = Math.floor(this.conditions.clock() / 1000)
    if (now > this.latest || now < this.latest - maxClockCorrectionSeconds) this.latest = now
    return this.latest
  }

  get online(): Player[] {
    return this.everybody.filter(player => player.isOnline)
  }

  /** Also those who have gone: something of theirs may still go on. */
  get everybody(): Player[] {
    return [...this.players.values()]
  }

  /** The player's connection broke a moment ago, and he may soon be back. */
  isAwaited(player: Player): boolean {
    return this.awaited.has(player)
  }

  player(user_id: number): Player | undefined {
    const account = this.store.account(user_id)
    return account && this.playerOf(account)
  }

  private playerOf(account: Account): Player {
    let player = this.players.get(account.user_id)
    if (!player) this.players.set(account.user_id, (player = new Player(this, account)))
    return player
  }

  enter(session: Session, account: Account): Player {
    const player = this.playerOf(account)
    if (session.player && session.player !== player) this.left(session, true)
    // Whoever comes back on another connection left the old one, as if it had broken.
    if (player.session) this.left(player.session, false)
    this.awaited.get(player)?.()
    this.awaited.delete(player)
    session.player = player
    session.synced = false
    player.session = session
    this.tell('preparing a player', feature => feature.prepare?.(player))
    this.resetIfNewDay(player)
    return player
  }

  /** Before anything else happens in it: what a player does at midnight belongs to the new day. */
  resetIfNewDay(player: Player): void {
    const before = player.state.day
    const day = today(this.now)
    if (day === before || hasJustBegun(before, this.now)) return
    player.state.day = day
    if (day < before) return
    for (const feature of this.features)
      this.guard(`the day of ${player.id}`, () => feature.dailyReset?.(player, before))
    if (before || isNew(player.account)) return
    for (const feature of this.features) this.guard(`the past of ${player.id}`, () => feature.fillTestAccount?.(player))
  }

  /** The player's whole data, in parts, and then what only notices carry. */
  sync(player: Player): void {
    const session = player.session!
    // What still changes while the data is gathered is in it.
    session.synced = false
    const parts = this.features.flatMap(feature => feature.data?.(player) ?? [])
    session.synced = true
    parts.forEach((part, i) => session.tell(cmsg.CNotifyUserData, { ...part, is_finished: i === parts.length - 1 }))
    this.tell('a greeting', feature => feature.greet?.(player))
  }

  /** Whoever did not log out may come back, and finds the old place. */
  left(session: Session, isLoggedOut: boolean): void {
    const { player } = session
    if (player?.session !== session) return
    player.session = null
    player.account.lastSeen = this.now
    // When a proxy ends, hundreds leave at once: whoever is still here does not wait until all of them are written.
    this.later(randomInt(maxLastSeenDelayMs), () => this.store.save(player.account))
    this.tell('a farewell', feature => feature.away?.(player))
    const leave = () => {
      this.awaited.delete(player)
      this.tell('a farewell', feature => feature.leave?.(player))
    }
    if (isLoggedOut) leave()
    else this.awaited.set(player, this.later(reconnectTimeoutMs, leave))
  }

  cancel(player: Player): void {
    this.tell('a cancelled account', feature => feature.cancel?.(player))
    this.store.remove(player.account)
    this.players.delete(player.id)
  }

  /** Tells every service that a player has not accepted his battle. */
  refused(player: Player): void {
    this.tell('a refusal', feature => feature.refused?.(player))
  }

  /** Tells every service of a battle's beginning. */
  began(player: Player): void {
    this.tell('the beginning of a battle', feature => feature.began?.(player))
  }

  /** Tells every service of a battle's end. */
  played(player: Player, battle: Played): void {
    // Who lost the connection is not visited, and a season may have ended since.
    this.resetIfNewDay(player)
    this.tell('the end of a battle', feature => feature.played?.(player, battle))
  }

  /** Tells every service that nothing in a battle of the player's is secret any more. */
  revealed(player: Player, battle: Played): void {
    this.tell('the record of a battle', feature => feature.revealed?.(player, battle))
  }

  /** Tells every service of something that is more than a thing. */
  credited(player: Player, type: gameconf.ItemType, count: number): void {
    this.tell('something that is more than a thing', feature => feature.credited?.(player, type, count))
  }

  /** Tells every service of a player's new level. */
  leveledUp(player: Player, before: number): void {
    this.tell('a new level', feature => feature.leveledUp?.(player, before))
  }

  /** Tells every service of what was paid. */
  spent(player: Player, item: number, count: number): void {
    this.tell('a payment', feature => feature.spent?.(player, item, count))
  }

  /** Tells every service that something of the player's is gone. */
  lost(player: Player): void {
    this.tell('a loss', feature => feature.lost?.(player))
  }

  /** Runs something a little later, unless the server has stopped by then. Answers with how to call it off. */
  later(milliseconds: number, run: () => void): () => void {
    const wait = Math.min(maxTimerMs, milliseconds * this.conditions.pace)
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      this.guard('something put off', run)
    }, wait)
    this.timers.add(timer)
    return () => {
      this.timers.delete(timer)
      clearTimeout(timer)
    }
  }

  /** The fault of one feature concerns no other. */
  private tell(what: string, run: (feature: Feature) => void): void {
    for (const feature of this.features) this.guard(what, () => run(feature))
  }

  /** A fault in one place stays there, and has no result. */
  guard<T>(what: string, run: () => T): T | undefined {
    let result: T | undefined
    this.outbox.saveThenSend(() => {
      try {
        result = run()
      } catch (error) {
        console.error(`${what} failed:`, error)
      }
    })
    return result
  }

  log(way: string, player: Player | null, what: string, more: unknown = ''): void {
    if (!this.conditions.isVerbose) return
    console.log(way, player?.id ?? '-', what, redacted(typeof more === 'function' ? more() : more))
  }

  async close(): Promise<void> {
    clearInterval(this.ticking)
    for (const { session } of this.online) this.left(session!, true)
    for (const timer of this.timers) clearTimeout(timer)
    for (const socket of this.sockets.clients) socket.terminate()
    this.sockets.close()
    await this.store.close()
  }
}
