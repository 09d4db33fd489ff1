import { RateLimiter } from '#server/RateLimiter'

/** Whoever asks for much lets the others have their turn after it. */
const turnMs = 1
/** Of requests that wait for their answers on one connection. */
const maxWaitingBytes = 256 * 1024
/** What each of them takes besides its body. */
const overheadBytes = 16
/** Until somebody who asks for too much at once may go on. */
const pauseMs = 50

/**
 * The request queue of one connection: they are answered one after the other. Some thousands at once are no fault, as
 * when a full mailbox is emptied.
 */
export class RequestQueue {
  private readonly waiting: { bytes: number; answer: () => void }[] = []
  private bytes = 0
  private isAwake = false
  private readonly limiter = new RateLimiter(2000, 500)

  constructor(private readonly mayAnswer: () => boolean) {}

  put(bytes: number, answer: () => void): void {
    this.bytes += bytes + overheadBytes
    if (this.bytes > maxWaitingBytes) throw new RangeError('too many unanswered requests')
    this.waiting.push({ bytes, answer })
    this.wake()
  }

  /** Goes on, before anything else happens on the connection. */
  wake(): void {
    if (this.isAwake) return
    this.isAwake = true
    queueMicrotask(() => this.work())
  }

  private work(): void {
    const end = performance.now() + turnMs
    while (this.waiting.length && this.mayAnswer()) {
      if (performance.now() > end) {
        setImmediate(() => this.work())
        return
      }
      if (!this.limiter.take()) {
        setTimeout(() => this.work(), pauseMs)
        return
      }
      const { bytes, answer } = this.waiting.shift()!
      this.bytes -= bytes + overheadBytes
      answer()
    }
    this.isAwake = false
  }
}
