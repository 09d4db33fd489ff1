/** A pseudo-random number generator: dice that fall the same way again for the same seed. */
export class Random {
  constructor(private seed: number) {}

  /** From 0 up to, but not, 1. */
  next(): number {
    this.seed = (this.seed + 0x6d2b79f5) | 0
    let mixed = Math.imul(this.seed ^ (this.seed >>> 15), 1 | this.seed)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }

  /** A whole number, both ends included. */
  between(min: number, max: number): number {
    return min + Math.floor(this.next() * (max - min + 1))
  }

  /** A number of the tables: exact, or between two as in "1~3". */
  within(count: string | number | undefined, otherwise: number): number {
    const [min = otherwise, max = min] = String(count ?? otherwise)
      .split('~')
      .map(Number)
    return this.between(min, max)
  }

  happens(percent: number): boolean {
    return this.next() * 100 < percent
  }

  /** The list must have an entry. */
  anyOf<T>(all: readonly T[]): T {
    return all[Math.floor(this.next() * all.length)]!
  }

  /** So many of the list, or all of it, in a new order. */
  some<T>(all: readonly T[], count = all.length): T[] {
    const left = [...all]
    const taken: T[] = []
    while (taken.length < count && left.length) taken.push(left.splice(Math.floor(this.next() * left.length), 1)[0]!)
    return taken
  }
}
