/** Asks the owner of a list for its items page by page. */
export class ListPages {
  index = 0
  private count = 1
  private ask: (() => void) | null = null
  /** How many items there were when the last page was asked for. */
  private before = 0

  start(count: number, items: number, ask: () => void): void {
    this.index = 0
    this.count = count
    this.ask = ask
    this.before = items
    ask()
  }

  stop(): void {
    this.index = 0
    this.ask = null
  }

  /** Each page waits until the one before it has come. */
  next(items: number): void {
    if (!this.ask || this.index + 1 >= this.count || items <= this.before) return
    this.index++
    this.before = items
    this.ask()
  }
}
