import { randomBytes } from 'node:crypto'

/** After so many a client is asked whether it has read them. */
const confirmEveryBytes = 64 * 1024
/** With so many unread ones it is late, or lost; it is lost, too, when it stays late. */
const lateBytes = 8 * confirmEveryBytes
const lostBytes = 8 * 1024 * 1024
const maxLateMs = 15_000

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
    return this.sent - this.read > lostBytes || (this.isLate && performance.now() - this.lateSince > maxLateMs)
  }

  count(bytes: number): void {
    this.sent += bytes
    if (this.sent - this.read > lateBytes) this.lateSince ||= performance.now()
    if (this.open || this.sent - this.read < confirmEveryBytes) return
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
