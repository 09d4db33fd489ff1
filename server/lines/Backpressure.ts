import { randomBytes } from 'node:crypto'

/** After so many bytes a client is asked whether it has read them. */
const portion = 64 * 1024
/** With so many unread ones it is late, */
const late = 8 * portion
/** and lost with so many, or when it stays late for so many milliseconds. */
const lost = 8 * 1024 * 1024
const patience = 15_000

/**
 * Detects backpressure: whether a client reads what it is told. The system keeps much for one that does not, so only an
 * answer proves it.
 */
export class Backpressure {
  private sent = 0
  private read = 0
  private open: { sign: string; sent: number } | null = null
  private lateSince = 0

  constructor(private readonly ask: (sign: string) => void) {}

  get isLate(): boolean {
    return this.lateSince > 0
  }

  get isLost(): boolean {
    return this.sent - this.read > lost || (this.isLate && performance.now() - this.lateSince > patience)
  }

  count(bytes: number): void {
    this.sent += bytes
    if (this.sent - this.read > late) this.lateSince ||= performance.now()
    if (this.open || this.sent - this.read < portion) return
    // Nobody can know it who has not read up to here.
    this.open = { sign: randomBytes(8).toString('hex'), sent: this.sent }
    this.ask(this.open.sign)
  }

  confirm(sign: string): void {
    if (sign !== this.open?.sign) return
    this.read = this.open.sent
    this.open = null
    this.lateSince = 0
    this.count(0)
  }
}
