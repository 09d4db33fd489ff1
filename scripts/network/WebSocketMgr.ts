import { TableJoinErrCode } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { LastingEvents } from '#engine'
import type { AnyMessageType, Init, Message } from '#schema/messages'
import settings from '#settings'
import { askBeside } from './askBeside'
import { clientState } from './clientState'
import { MessageQueue, type ProtoVO } from './MessageQueue'
import { PendingRequests, type Question } from './PendingRequests'
import { type MessageId, type MessageOf, ProtoBufId } from './ProtoBufId'
import { ProtoDataEvent } from './ProtoDataEvent'
import { ProtoSocketClient } from './ProtoSocketClient'
import { redacted } from './redacted'
import { Silence } from './Silence'
import { waitAwake } from './waitAwake'

/** 'asked': something went out that is asked only once; 'silence': `isSilent` has changed */
type SocketEvent = 'open' | 'close' | 'error' | 'asked' | 'silence'
type Key = MessageId | SocketEvent
type Handler<K extends Key> = (told: K extends MessageId ? MessageOf<K> : unknown) => void

const retryDelayMs = 800
const maxRetries = 3
const onlineCheckMs = 200
/** For any answer to a login. */
const loginAnswerTimeoutMs = 15_000
/** For an answer to the heart beats of who is in the game. */
const beatTimeoutMs = 45_000
const maxWarnings = 50

/** The account lacks a binding, for which a window opens. */
const notBound = 3025

/** Their handlers hear of them only when they carry no error. */
const issuedpbIds = new Set<number>([ProtoBufId.CMSG_CRESPSETSHOWDECK, ProtoBufId.LOGICMSG_CRESPSELECTHERORECOMMEND])

const isOffline = () => globalThis.navigator?.onLine === false

/** The client's one connection to the game server. Its other methods are what each feature asks: `features/requests.ts`. */
export class WebSocketMgr {
  /** Errors that windows answer with something better than a prompt line. */
  static readonly isnotErrorIds = new Set<number>([
    TableJoinErrCode.joinErrCode,
    TableJoinErrCode.joinErrCode2,
    TableJoinErrCode.passwordErrCode,
    TableJoinErrCode.passwordErrCode2,
    notBound,
  ])
  static readonly instance = new WebSocketMgr()

  Host = settings.serverHost
  Port = settings.serverPort

  private readonly events = new LastingEvents()
  private readonly questions = new PendingRequests(({ number }) => this.events.emit(`ended ${number}`))
  /** What the server tells passes through it to the handlers. */
  readonly queue = new MessageQueue(message => this.notifyPbData(message))
  private client: ProtoSocketClient | null = null
  /** Called once, when the connection that is being opened stands. */
  onConnected: (() => void) | null = null
  private connectting = false

  private retryCnt = 0
  private delayConnectId: ReturnType<typeof setTimeout> | undefined
  private isReconnect = false
  private closeBySelf = false
  private needsReconnect = false
  /** Somebody was waiting for an answer when the connection ended, or playing: he has to hear of it. */
  private isMissed = false
  /** While an answer is awaited. */
  private stopWaiting: (() => void) | null = null
  private beats = false
  private readonly silence = new Silence({
    ask: () => this.beat(),
    told: () => this.events.emit('silence'),
    compare: () => this.compare(),
  })

  private warnings = 0

  constructor() {
    if (WebSocketMgr.instance) throw new Error('这是个单例')
  }

  // Handlers

  /** Handlers of one message run in the order of registration; registering the same one again changes nothing. */
  on<K extends Key>(key: K, handler: Handler<K>, target?: unknown): void {
    this.events.on(String(key), handler, target)
  }

  off<K extends Key>(key: K, handler: Handler<K>, target?: unknown): void {
    this.events.off(String(key), handler, target)
  }

  /** The answer to what was asked last. Those to earlier questions of its kind may still be on their way. */
  hearAnswer<Id extends MessageId>(id: Id, handler: Handler<Id>, target: object): void {
    const { question } = this
    if (question?.isOpen) this.events.once(`${id} to ${question.number}`, handler, target)
  }

  /** Once what was asked last is answered and that was handled, or when no answer will come any more. */
  whenAnswered(then: () => void, target?: object): void {
    const { question } = this
    if (question?.isOpen) this.events.once(`ended ${question.number}`, then, target)
    else then()
  }

  isAsking(id: MessageId): boolean {
    return this.questions.isAsking(id)
  }

  removeAll(target: unknown): void {
    this.events.offAll(target)
  }

  // Connection

  get IsConnected(): boolean {
    return this.client?.Connected ?? false
  }

  get Closed(): boolean {
    return this.client?.Closed ?? true
  }

  get Connectting(): boolean {
    return this.connectting
  }

  get IsReconnect(): boolean {
    return this.isReconnect
  }

  clearReconnect(): void {
    this.isReconnect = false
  }

  /** The connection was lost in the background, where nobody decides yet what follows. */
  get needTryReconnect(): boolean {
    return this.needsReconnect
  }

  Connect(isRetry = false, onConnected?: () => void): void {
    if (isRetry) this.retryCnt++
    else {
      clearTimeout(this.delayConnectId)
      this.retryCnt = 0
      this.closeBySelf = false
    }
    this.client?.destroySelf()
    if (!ProtoBufId.ProtocolDict) ProtoBufId.Init()
    console.log('start connect socket')
    const client = new ProtoSocketClient(this.Host, this.Port)
    client.on(ProtoDataEvent.ON_DATA, this.onData, this)
    client.on('open', this.onOpen, this)
    client.on('close', this.onClose, this)
    client.on('error', this.onError, this)
    this.client = client
    this.onConnected = onConnected ?? null
    this.connectting = true
    this.warnings = 0
    this.beats = false
    this.questions.clear()
    this.hear()
    this.awaitAnswer(loginAnswerTimeoutMs)
    client.Connect()
  }

  /** Unless `lost` is set, the end of the connection counts as wanted and leads to the login. */
  Close(lost = false): void {
    this.isReconnect = false
    this.connectting = false
    clearTimeout(this.delayConnectId)
    if (!lost) this.closeBySelf = true
    this.client?.Close(true)
    this.questions.clear()
    console.log('websocket closed by client')
    this.queue.reset()
  }

  /** Decides between one more connection and the login scene. */
  handleReconnect(): void {
    this.needsReconnect = false
    if (this.closeBySelf || !clientState.isLogin() || !clientState.tutorialFinished()) {
      // A reconnection that fails counts as closed by the client too.
      const isNews = !this.closeBySelf && this.isMissed
      this.giveUp(this.isReconnect ? words_ch.reconnect_fail : isNews ? words_ch.socket_error : '')
      return
    }
    console.log('try reconnect')
    if (clientState.stoppedAsMinor()) {
      this.giveUp('')
      return
    }
    if (!this.retry()) {
      this.giveUp(words_ch.reconnect_fail)
      return
    }
    this.isReconnect = true
    clientState.showReconnecting()
  }

  /** The login scene comes; it says why when the player was not asked. */
  private giveUp(why: string): void {
    this.isReconnect = false
    clientState.logout()
    if (why) clientState.prompt(why)
  }

  private retry(): boolean {
    clearTimeout(this.delayConnectId)
    if (this.retryCnt >= maxRetries) return false
    this.Close()
    this.connectAfter(retryDelayMs * (this.retryCnt + 1))
    return true
  }

  /** While the device itself has no network, the attempt waits for one. */
  private connectAfter(milliseconds: number): void {
    this.delayConnectId = setTimeout(() => {
      if (isOffline()) this.connectAfter(onlineCheckMs)
      else this.Connect(true)
    }, milliseconds)
  }

  private onOpen(event: unknown): void {
    this.closeBySelf = false
    this.connectting = false
    this.hear()
    const connected = this.onConnected
    this.onConnected = null
    connected?.()
    if (this.isReconnect) clientState.reLogin()
    else this.events.emit('open', event)
  }

  private onError(event: unknown): void {
    this.connectting = false
    this.onConnected = null
    this.events.emit('error', event)
    console.log(words_ch.socket_error, JSON.stringify(event))
  }

  private onClose(event: unknown): void {
    this.connectting = false
    this.isMissed = !!this.stopWaiting || clientState.isLogin()
    this.hear()
    this.questions.clear()
    this.events.emit('close', event)
    this.queue.clear()
    this.needsReconnect = true
    if (!clientState.isHidden()) this.handleReconnect()
  }

  // Lines can stand for minutes although nobody is at their other end any more

  /** Also sent whenever somebody comes back to the page, so their number tells nothing. */
  ReqHeartBeat(): void {
    if (!this.beats) this.hear()
    this.beats = true
    this.beat()
  }

  private beat(): void {
    this.SendData(ProtoBufId.CMSG_CREQHEARTBEAT, { client_time: 0 })
  }

  /** The server has left something unanswered for so long that the player should know. */
  get isSilent(): boolean {
    return this.silence.isLong
  }

  /** The device has lost its network, or has one again: the line may be dead. */
  doubt(): void {
    if (this.beats && this.IsConnected) this.silence.doubt()
  }

  private awaitAnswer(limit: number): void {
    this.stopWaiting ??= waitAwake(limit, () => {
      if (!this.beats || !isOffline()) {
        this.onSilence()
        return
      }
      // Nothing can take the line's place yet, and it may go on when the network is back.
      this.stopWaiting = null
      this.awaitAnswer(limit)
    })
    if (this.beats) this.silence.begin()
  }

  private hear(): void {
    this.stopWaiting?.()
    this.stopWaiting = null
    this.silence.end()
  }

  /**
   * A slow line answers before a second one, which is asked later. Only where that one is first a new connection helps,
   * and then it is none of the few attempts that may fail.
   */
  private compare(): () => void {
    if (!clientState.isLogin() || !clientState.tutorialFinished()) return () => {}
    return askBeside(this.Host, this.Port, () => {
      this.retryCnt = 0
      this.onSilence()
    })
  }

  private onSilence(): void {
    console.warn('the server is silent')
    this.client?.destroySelf()
    this.onClose({ type: 'silent' })
  }

  // Messages

  SendData<Id extends MessageId>(id: Id, message?: Init<MessageOf<Id>>): void {
    const { IsConnected: isHeard } = this
    if (isHeard) this.questions.ask(id, message)
    const type = ProtoBufId.GetProto(id)
    this.log('send', id, type?.typeName, message)
    const body = message && type?.encode(message)
    if (isHeard && this.question) this.awaitAnswer(this.beats ? beatTimeoutMs : loginAnswerTimeoutMs)
    if (this.client) this.client.Send(id, body)
    else console.log('socket 连接不存在或已断开')
  }

  SendOnce<Id extends MessageId>(id: Id, message?: Init<MessageOf<Id>>, rests = true): void {
    if (this.IsConnected && this.questions.isRepeated(id, message)) return
    this.SendData(id, message)
    if (rests && this.IsConnected) this.events.emit('asked')
  }

  /** What was asked last. */
  get question(): Question | null {
    return this.questions.last
  }

  private onData({ ProtoID: id, ProtoData: body }: ProtoDataEvent): void {
    this.hear()
    const answers = this.questions.arrived(id)
    // In a battle the server asks, too: a question that a dead line keeps back may leave only 15 seconds.
    if (this.beats && (this.questions.areOpen || clientState.isInBattle())) this.awaitAnswer(beatTimeoutMs)
    const type = ProtoBufId.GetProto(id)
    if (!type) {
      this.warn('协议包名未找到~~~', id)
      this.warn('未知协议id:', id)
      return
    }
    const protoData = this.decode(type, body)
    if (!protoData) {
      if (answers) this.questions.end(answers)
      return
    }
    if (!this.queue.add({ protoID: id, protoName: type.typeName, protoData, answers })) this.Close(true)
  }

  private decode(type: AnyMessageType, body: Uint8Array): Message | null {
    try {
      return type.decode(body)
    } catch (error) {
      this.warn(type.typeName, error)
      return null
    }
  }

  private notifyPbData({ protoID, protoName, protoData, answers }: ProtoVO): void {
    this.log('receive', protoID, protoName, protoData)
    const code = 'error_code' in protoData ? Number(protoData.error_code) : 0
    if (code && !WebSocketMgr.isnotErrorIds.has(code)) clientState.showError(code)
    if (!code || !issuedpbIds.has(protoID)) this.events.emit(String(protoID), protoData)
    if (!answers) return
    this.events.emit(`${protoID} to ${answers.number}`, protoData)
    this.questions.end(answers)
  }

  private log(way: string, id: number, name: string | undefined, message: unknown): void {
    if (settings.logTraffic) console.debug(way, id, name, redacted(message))
  }

  /** A server that sends nonsense without end shall not fill the console. */
  private warn(...told: unknown[]): void {
    if (this.warnings++ < maxWarnings) console.warn(...told)
  }

  /** Messages wait while the battle shows what the earlier ones did. */
  get isCaching(): boolean {
    return this.queue.isCaching
  }

  set isCaching(on: boolean) {
    this.queue.isCaching = on
  }

  set cacheTimeoutEnable(on: boolean) {
    this.queue.cacheTimeoutEnable = on
  }
}
