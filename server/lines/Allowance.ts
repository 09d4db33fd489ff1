/** So many at once, and so many more each second. */
export class Allowance {
  private left: number
  private at = performance.now()

  constructor(
    private readonly burst: number,
    private readonly steady: number,
  ) {
    this.left = burst
  }

  take(): boolean {
    const now = performance.now()
    this.left = Math.min(this.burst, this.left + ((now - this.at) / 1000) * this.steady)
    this.at = now
    if (this.left < 1) return false
    this.left--
    return true
  }
}
