import { RateLimiter } from '#server/RateLimiter'

/** The rate limit of a request: how much it may ask of the server. */
export interface Limit {
  /** So many at once, and then one each so many seconds. */
  atOnce?: number
  seconds?: number
  /** Of the largest one. */
  bytes?: number
}

/** Far more than anybody taps. */
const usual = { atOnce: 100, seconds: 0.05, bytes: 4096 }

/** Counts what one player, or one connection before its login, asks for. */
export class RequestLimiter {
  private readonly limiters = new Map<string, RateLimiter>()

  /** Whether one more is too much. `pace` makes the seconds shorter for tests. */
  isTooMuch(name: string, bytes: number, limit: Limit | undefined, pace: number): boolean {
    const { atOnce, seconds, bytes: most } = { ...usual, ...limit }
    let limiter = this.limiters.get(name)
    if (!limiter) this.limiters.set(name, (limiter = new RateLimiter(atOnce, 1 / (seconds * pace))))
    return bytes > most || !limiter.take()
  }
}
