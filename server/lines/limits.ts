import { Allowance } from './Allowance'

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

/** What somebody has asked for lately. */
export class Asked {
  private readonly allowances = new Map<string, Allowance>()

  /** Whether one more is too much. `pace` makes the seconds shorter for tests. */
  isTooMuch(name: string, bytes: number, limit: Limit | undefined, pace: number): boolean {
    const { atOnce, seconds, bytes: most } = { ...usual, ...limit }
    let allowance = this.allowances.get(name)
    if (!allowance) this.allowances.set(name, (allowance = new Allowance(atOnce, 1 / (seconds * pace))))
    return bytes > most || !allowance.take()
  }
}
