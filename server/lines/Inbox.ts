import { RateLimiter } from './RateLimiter'

/** Whoever asks for much lets the others have their turn after so many milliseconds. */
const turn = 1
/** So many bytes of requests may wait for their answers on one line. */
const most = 256 * 1024
/** What each of them takes besides its body. */
const frame = 16
/** Milliseconds until somebody who asks for too much at once may go on. */
const rest = 50

/**
 * The request queue of one connection: they are answered one after the other. Some thousands at once are no fault, as
 * when a full mailbox is emptied.
 */
export class Inbox {
  private readonly waiting: { bytes: number; answer: () => void }[] = []
  private bytes = 0
  private isAwake = false
  private readonly limiter = new RateLimiter(2000, 500)

  constructor(private readonly mayAnswer: () => boolean) {}

  put(bytes: number, answer: () => void): void {
    this.bytes += bytes + frame
    if (this.bytes > most) throw new RangeError('too many unanswered requests')
    this.waiting.push({ bytes, answer })
    this.wake()
  }

  /** Goes on, before anything else happens on the line. */
  wake(): void {
    if (this.isAwake) return
    this.isAwake = true
    queueMicrotask(() => this.work())
  }

  private work(): void {
    const end = performance.now() + turn
    while (this.waiting.length && this.mayAnswer()) {
      if (performance.now() > end) {
        setImmediate(() => this.work())
        return
      }
      if (!this.limiter.take()) {
        setTimeout(() => this.work(), rest)
        return
      }
      const { bytes, answer } = this.waiting.shift()!
      this.bytes -= bytes + frame
      answer()
    }
    this.isAwake = false
  }
}
