import { WebSocketMgr } from '#network/WebSocketMgr'

const heard = () => performance.now() - WebSocketMgr.instance.queue.delay

/** The time for answers, in milliseconds. It stands still while the server waits for a player who reads a lesson. */
export class AnswerClock {
  private stood = 0
  private stoppedAt = Number.POSITIVE_INFINITY
  private readonly questions = new WeakMap<object, number>()

  get isStopped(): boolean {
    return this.stoppedAt < Number.POSITIVE_INFINITY
  }

  get now(): number {
    return this.at(performance.now())
  }

  /** When the message came that is being handled: it may have waited for an animation. */
  get heard(): number {
    return this.at(heard())
  }

  private at(time: number): number {
    return Math.min(time, this.stoppedAt) - this.stood
  }

  /** A question came: the window that it opens may take a while to load. */
  begin(question: object): void {
    this.questions.set(question, this.heard)
  }

  /** In whole seconds. */
  left(question: object, seconds: number): number {
    const since = this.questions.get(question) ?? this.now
    return Math.max(0, seconds - Math.floor((this.now - since) / 1000))
  }

  stop(): void {
    if (!this.isStopped) this.stoppedAt = heard()
  }

  goOn(): void {
    if (!this.isStopped) return
    this.stood += heard() - this.stoppedAt
    this.stoppedAt = Number.POSITIVE_INFINITY
  }
}
