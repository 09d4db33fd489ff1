import type { IncomingMessage } from 'node:http'
import type { WebSocket } from 'ws'
import { AESUtils } from '#network/AESUtils'
import { FrameReader, makeFrame } from '#network/frames'
import { ProtoBufId } from '#network/ProtoBufId'
import type { AnyMessageType, Init, Message, MessageType } from '#schema/messages'
import type { Account } from '#server/accounts/Account'
import { errors } from '#server/errors'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { Backpressure } from './Backpressure'
import { clientIpOf } from './clientIp'
import { publicUrlOf } from './forwarded'
import { RequestLimiter } from './limits'
import { isLocked } from './locked'
import { RequestQueue } from './RequestQueue'
import { isRequest, type Reply, type RequestName, replyType } from './router'
import { SimulatedLatency, slowness } from './SimulatedLatency'
import { isTransient } from './transient'
import { isValid } from './validation'

/** No request is larger, so nobody can make the server set more aside. */
const maxRequestBytes = 64 * 1024
/** Nobody is there who shows no sign of life for so long. */
const maxSilenceMs = 90_000
/** The browser is asked first: a page in the background shows no sign of life for a quarter of an hour. */
const askAfterMs = 60_000
/** Whoever logs in may have a form to fill in. */
const maxLoginMs = 15 * 60_000
/** As long as a code by text message is good. */
const maxUnknownMs = 5 * 60_000
const maxBytesBeforeLogin = 32 * 1024

ProtoBufId.Init()
const ids = new Map<unknown, number>([...ProtoBufId.ProtocolDict!].map(([id, type]) => [type, id]))

/** One connection. Its player is known once the login is done. */
export class Session {
  account: Account | null = null
  /** The hash of the one that this connection's device got. */
  token = ''
  player: Player | null = null
  /** Whether the player's data went out. */
  synced = false
  /** Ended on purpose, so nobody will come back to this place. */
  isLoggedOut = false

  private readonly aes = AESUtils.begin()
  private readonly latency = new SimulatedLatency()
  private readonly reader = new FrameReader(this.aes, (id, body) => this.onMessage(id, body), maxRequestBytes)
  private waiting: (() => void)[] | null = null
  private readonly receipts = new Backpressure(sign => this.socket.ping(sign))
  /** What waits until the other end has answered, by the sign that it answers with. */
  private readonly expected = new Map<string, () => void>()
  /** One answer after the other, and whoever does not read them gets no more. */
  private readonly requests = new RequestQueue(() => !this.isOver && !this.waiting && !this.receipts.isLate)
  /** What a client asked for before it hung up is still done, but nothing after the server did. */
  private isOver = false
  private readonly openedAt = performance.now()
  private heardAt = this.openedAt
  private isDoubted = false
  /** Before the login. */
  readonly limiter = new RequestLimiter()
  /** Once the connection is closed, its address is gone. */
  readonly clientIp: string

  constructor(
    readonly server: GameServer,
    private readonly socket: WebSocket,
    private readonly request: IncomingMessage,
  ) {
    this.clientIp = clientIpOf(request)
    socket.on('message', (data, isBinary) => this.onData(data as Buffer, isBinary))
    socket.on('pong', sign => {
      this.hear()
      this.receipts.confirm(sign.toString())
      this.requests.wake()
      const run = this.expected.get(sign.toString())
      this.expected.delete(sign.toString())
      if (run) server.guard('what waited for a connection', run)
    })
    socket.on('error', () => socket.terminate())
    const { socket: tcp } = request
    const most = tcp.bytesRead + maxBytesBeforeLogin
    // A message counts before its end has come.
    const count = () => {
      if (this.player) tcp.off('data', count)
      else if (tcp.bytesRead > most) this.drop()
    }
    tcp.on('data', count)
    socket.on('close', () => {
      this.isOver = true
      server.left(this, this.isLoggedOut)
    })
  }

  /** Under which its player reaches the server's pages. */
  get publicUrl(): string {
    return publicUrlOf(this.request)
  }

  get isOpen(): boolean {
    return this.socket.readyState === this.socket.OPEN
  }

  /** What a handler tells goes out behind its own reply. */
  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>> = {} as Init<T>): void {
    this.afterReply(() => this.send(type, message))
  }

  /**
   * Runs once the other end has answered to everything told so far: a connection can be broken for a minute before
   * anybody notices.
   */
  whenThere(sign: string, run: () => void): void {
    this.expected.set(sign, run)
    this.afterReply(() => this.carry(() => this.socket.ping(sign)))
  }

  /** Ends the connection after everything told so far. */
  close(): void {
    this.afterReply(() => {
      this.isOver = true
      this.carry(() => this.socket.close())
    })
  }

  /** Ends the connection as if it had broken. */
  drop(): void {
    this.isOver = true
    this.socket.terminate()
  }

  /** Ends a connection at whose other end nobody seems to be. */
  endIfLost(): void {
    const now = performance.now()
    if (now - this.heardAt > askAfterMs && !this.isDoubted) {
      this.isDoubted = true
      this.socket.ping()
    }
    const isSilent = now - this.heardAt > (this.synced ? maxSilenceMs : maxLoginMs)
    const isUnknown = !this.account && now - this.openedAt > maxUnknownMs
    if (isSilent || isUnknown || this.receipts.isLost) this.drop()
  }

  private hear(): void {
    this.heardAt = performance.now()
    this.isDoubted = false
  }

  private afterReply(run: () => void): void {
    if (this.waiting) this.waiting.push(run)
    else run()
  }

  /** In order, and only once what happened is written down. */
  private carry(send: () => void): void {
    const milliseconds = slowness.get(this.server) ?? 0
    this.server.outbox.sendWhenSaved(this, () => this.latency.carry(milliseconds, send))
  }

  private send(type: unknown, message: object): void {
    if (!this.isOpen) return
    const known = type as AnyMessageType
    const body = known.encode(message)
    // What was handed over can hold more than the message, even whole players.
    this.server.log('->', this.player, known.typeName, () => known.decode(body))
    const frame = makeFrame(this.aes, ids.get(type)!, body)
    this.carry(() => {
      // What belongs together leaves together.
      const tcp = this.request.socket
      if (!tcp.writableCorked) {
        tcp.cork()
        process.nextTick(() => tcp.uncork())
      }
      this.socket.send(frame)
      this.receipts.count(frame.length)
    })
  }

  private onData(data: Buffer, isBinary: boolean): void {
    if (!isBinary) {
      this.drop()
      return
    }
    this.hear()
    try {
      this.reader.push(data)
    } catch (error) {
      // Whatever follows cannot be read either.
      this.server.log('--', this.player, 'unreadable data', String(error))
      this.drop()
    }
  }

  private onMessage(id: number, body: Uint8Array): void {
    if (!this.isOpen) return
    const type = ProtoBufId.GetProto(id)
    if (!type || !isRequest(type.typeName)) throw new RangeError(`message ${id} is no request`)
    const name = type.typeName
    const request = type.decode(body)
    this.server.log('<-', this.player, type.typeName, request)
    this.requests.put(body.length, () => this.guard(name, () => this.respond(name, request, body.length)))
  }

  private guard(name: RequestName, run: () => void): void {
    try {
      this.server.outbox.saveThenSend(run)
    } catch (error) {
      console.error(`the answer to ${name} failed:`, error)
      this.drop()
    }
  }

  private respond(name: RequestName, request: Message, bytes: number): void {
    if (this.player) this.server.resetIfNewDay(this.player)
    this.waiting = []
    const { limits, pace } = this.server
    const isTooMuch = (this.player ?? this).limiter.isTooMuch(name, bytes, limits[name], pace)
    const answer = isTooMuch ? errors.tooOften : this.answer(name, request)
    if (answer instanceof Promise) answer.then(late => this.guard(name, () => this.reply(name, late)))
    else this.reply(name, answer)
  }

  private reply(name: RequestName, answer: Reply): void {
    const told = this.waiting!
    this.waiting = null
    const reply = () => {
      const replied = replyType(name)
      if (!replied) return
      try {
        this.send(replied, typeof answer === 'number' ? { error_code: answer } : (answer ?? {}))
      } catch (error) {
        console.error(`the answer to ${name} cannot be sent:`, error)
        this.send(replied, { error_code: errors.serverFault })
      }
    }
    const all = this.server.noticesFirst.has(name) ? [...told, reply] : [reply, ...told]
    for (const tell of all) tell()
    this.requests.wake()
  }

  private answer(name: RequestName, request: Message): Reply | Promise<Reply> {
    // A fault in one feature is told to its player and leaves everybody else alone.
    const failed = (error: unknown) => {
      console.error(`${name} failed:`, error)
      return errors.serverFault
    }
    const save = () => {
      if (this.account && !isTransient(name)) this.server.store.save(this.account)
    }
    try {
      const answer = this.handle(name, request)
      return answer instanceof Promise ? answer.catch(failed).finally(save) : answer
    } catch (error) {
      return failed(error)
    } finally {
      save()
    }
  }

  private handle(name: RequestName, request: Message): Reply | Promise<Reply> {
    const { entry, requests } = this.server.handlers
    if (entry[name]) return entry[name](this, request as never)
    if (!this.player) return errors.notAuthenticated
    if (!requests[name]) return errors.notOpen
    if (!isValid(name, request)) return errors.badRequest
    if (isLocked(this.player, name)) return errors.levelTooLow
    if (this.server.store.isFull && !isTransient(name)) return errors.serverFault
    return requests[name](this.player, request as never)
  }
}
