import type { Clock } from './AnswerTimers'

/** Nobody keeps a battle open for ever. */
const maxReadingSeconds = 120

/** The time that is left for a question. */
export class Countdown {
  private seconds = 0
  private since = 0
  private stoppedAt: number | null = null
  private patience = maxReadingSeconds

  constructor(private readonly clock: Clock) {}

  begin(seconds = 0): void {
    this.seconds = seconds
    this.since = this.clock.now
    this.stoppedAt = null
    this.patience = maxReadingSeconds
  }

  /** Less than nothing once the time is over: whoever asks again gets no more of it. */
  get left(): number {
    const now = this.stoppedAt ?? this.clock.now
    // The clock may have been set back.
    return this.seconds - Math.max(0, now - this.since)
  }

  /** As a question shows it. */
  get shown(): number {
    return Math.max(1, this.left)
  }

  /** Answers with how many seconds it may stand still. */
  stop(): number {
    this.stoppedAt ??= this.clock.now
    return this.patience
  }

  /** Answers with how many seconds it stood still. */
  goOn(): number {
    if (this.stoppedAt === null) return 0
    const stood = Math.max(0, this.clock.now - this.stoppedAt)
    this.since += stood
    this.patience = Math.max(0, this.patience - stood)
    this.stoppedAt = null
    return stood
  }
}
