/** A rate limiter, as a token bucket: so many at once, and so many more each second. */
export class RateLimiter {
  private left: number
  private at = performance.now()

  constructor(
    private readonly burst: number,
    private readonly steady: number,
  ) {
    this.left = burst
  }

  /** Whether nothing was taken lately. */
  get isWhole(): boolean {
    const now = performance.now()
    this.left = Math.min(this.burst, this.left + ((now - this.at) / 1000) * this.steady)
    this.at = now
    return this.left === this.burst
  }

  take(): boolean {
    if (!this.isWhole && this.left < 1) return false
    this.left--
    return true
  }
}

/** Fewer are kept, even those that nobody uses. */
const minToTidy = 1000

/** A limiter for each of them. */
export class RateLimiters {
  private readonly all = new Map<string, RateLimiter>()
  private most = minToTidy

  constructor(
    private readonly burst: number,
    private readonly steady: number,
  ) {}

  take(key: string): boolean {
    let own = this.all.get(key)
    if (!own) {
      if (this.all.size >= this.most) this.tidy()
      this.all.set(key, (own = new RateLimiter(this.burst, this.steady)))
    }
    return own.take()
  }

  private tidy(): void {
    for (const [key, each] of this.all) if (each.isWhole) this.all.delete(key)
    this.most = Math.max(minToTidy, 2 * this.all.size)
  }
}
