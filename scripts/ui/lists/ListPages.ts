/** Asks the owner of a list for its items page by page. */
export class ListPages {
  index = 0
  private count = 1
  private ask: (() => void) | null = null
  /** How many items there were when the last page was asked for. */
  private before = 0

  start(count: number, ask: () => void): void {
    this.index = 0
    this.count = count
    this.ask = ask
    this.before = 0
    ask()
  }

  stop(): void {
    this.index = 0
    this.ask = null
  }

  next(items: number): void {
    this.index++
    if (this.index >= this.count) return
    this.before = items
    this.ask?.()
  }

  /** The last page that was asked for has come, and it is not the last of all. */
  hasMore(items: number): boolean {
    return this.ask !== null && this.index + 1 < this.count && items > this.before
  }
}
