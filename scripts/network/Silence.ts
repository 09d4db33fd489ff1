import { waitAwake } from './waitAwake'

/** Without a word for so long the server is asked, and then its answer may be missing for as long. */
const doubtfulMs = 3000

interface Line {
  /** Asks for any answer. */
  ask(): void
  /** The player should know, or need not any more. */
  told(): void
  /** Finds out whether somebody else would be answered. Answers with how to stop. */
  compare(): () => void
}

/** The watchdog of the connection, which notices that nobody answers: lines can stand for minutes although nobody is at their other end any more. */
export class Silence {
  private isNoticed = false
  private stop: (() => void) | null = null

  constructor(private readonly line: Line) {}

  /** Whether it lasts so long that the player should know. */
  get isLong(): boolean {
    return this.isNoticed
  }

  /** An answer is awaited. */
  begin(): void {
    this.stop ??= waitAwake(doubtfulMs, () => this.doubt())
  }

  /** Something speaks against the line. */
  doubt(): void {
    if (this.isNoticed) return
    this.stop?.()
    this.stop = waitAwake(doubtfulMs, () => this.notice())
    this.line.ask()
  }

  end(): void {
    this.stop?.()
    this.stop = null
    if (!this.isNoticed) return
    this.isNoticed = false
    this.line.told()
  }

  private notice(): void {
    this.isNoticed = true
    this.stop = this.line.compare()
    this.line.told()
  }
}
