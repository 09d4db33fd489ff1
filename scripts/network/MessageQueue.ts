import type { Message } from '#schema/messages'
import { clientState } from './clientState'
import type { Question } from './PendingRequests'
import { ProtoBufId } from './ProtoBufId'

/** One decoded message. */
export interface ProtoVO {
  protoID: number
  protoName: string
  protoData: Message
  answers?: Question
}

const maxHoldMs = 3000
/** A scene that still loads prolongs the hold, but one that failed to load must not keep it for ever. */
const maxProlongations = 20
const maxHeldMessages = 20_000

const passesHold = new Set<number>([
  ProtoBufId.CMSG_CNOTIFYUPDATEUSERBASEINFO,
  ProtoBufId.CMSG_CNOTIFYUPDATEEXP,
  ProtoBufId.CMSG_CRESPHEARTBEAT,
  ProtoBufId.LOGICMSG_CNOTIFYPREVIEWSPELL,
  ProtoBufId.CMSG_CNOTIFYUSERPERSONALGAMEREWARD,
  // Otherwise the end of the line would come first, and two devices would log each other out for ever.
  ProtoBufId.CMSG_CRESPLOGOUT,
])

/**
 * Message queue that can be paused: it buffers what the server sends while the battle still plays the animations of
 * earlier messages, and delivers it in order afterwards.
 */
export class MessageQueue {
  private messages: (ProtoVO & { since: number })[] = []
  private holding = false
  /** The number of the last hold: whoever took part in an earlier one must not end it. */
  holdNumber = 0
  /** Whether holds switched on from now on end by themselves. */
  cacheTimeoutEnable = true
  private holdTimer: ReturnType<typeof setTimeout> | undefined
  private isDelivering = false
  /** For how many milliseconds the message that is being handled was held back. */
  delay = 0

  /** Asked before each message that a hold can keep back: whoever holds then keeps this one back as well. */
  gate: ((message: Message) => void) | null = null

  constructor(private readonly handle: (message: ProtoVO) => void) {}

  /** Hands the message on, now or after the hold. False if too many wait already. */
  add(message: ProtoVO): boolean {
    const isHeldBack = !passesHold.has(message.protoID) && this.isKeptBack(message.protoData)
    if (isHeldBack) return this.messages.push({ ...message, since: performance.now() }) <= maxHeldMessages
    this.handle(message)
    return true
  }

  private isKeptBack(message: Message): boolean {
    if (!this.holding) this.gate?.(message)
    return this.holding
  }

  get isCaching(): boolean {
    return this.holding
  }

  set isCaching(on: boolean) {
    if (on === this.holding) return
    this.holding = on
    clearTimeout(this.holdTimer)
    if (on) {
      this.holdNumber++
      if (this.cacheTimeoutEnable) this.limitHold(maxProlongations)
      return
    }
    if (!this.isDelivering) this.deliver()
  }

  /** A hold that a message takes and ends at once lets none overtake it: they come when it is done. */
  private deliver(): void {
    this.isDelivering = true
    try {
      while (this.messages.length && !this.isKeptBack(this.messages[0]!.protoData)) {
        const message = this.messages.shift()!
        this.delay = performance.now() - message.since
        this.handle(message)
      }
    } finally {
      this.isDelivering = false
      this.delay = 0
    }
  }

  private limitHold(prolonged: number): void {
    this.holdTimer = setTimeout(() => {
      if (prolonged && clientState.isLoadingScene()) this.limitHold(prolonged - 1)
      else this.isCaching = false
    }, maxHoldMs)
  }

  /** Messages wait, and what they tell is not known yet. */
  get isBehind(): boolean {
    return this.messages.length > 0
  }

  /** For how many milliseconds the next message of the hold has been waiting. */
  get lag(): number {
    const next = this.messages[0]
    return next ? performance.now() - next.since : 0
  }

  /** Forgets the messages that wait; a hold goes on. */
  clear(): void {
    this.messages = []
  }

  /** Ends the hold, too, without delivering anything. */
  reset(): void {
    clearTimeout(this.holdTimer)
    this.holding = false
    this.clear()
  }
}
