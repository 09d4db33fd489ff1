import { daySeconds } from '#common/time/seconds'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import type { AnswerTimers, Clock } from './AnswerTimers'
import type { Countdown } from './Countdown'

/** A battle waits for its only player for so long. Many newcomers never come back. */
const maxAbsenceMs = 2 * daySeconds * 1000

type Reason =
  /** Whoever is there has still to see what led to the next question. */
  | { why: 'playback'; callOff: () => void }
  /** The only player reads a lesson. The time for his answer stands still. */
  | { why: 'lesson'; reader: Role }
  /** The only player is away, maybe for days. */
  | { why: 'absence'; since: number; callOff: () => void }
  | { why: 'end' }

/** Why a battle stands still. There is one reason at a time; without any, it waits for answers to a question. */
export class Standstill {
  private reason: Reason | null = null

  constructor(
    private readonly battle: Battle,
    private readonly clock: Clock,
    private readonly timers: AnswerTimers,
    private readonly countdown: Countdown,
    /** Tells a player that his time stands still, or goes on. */
    private readonly tell: (role: Role, is_pause: boolean) => void,
  ) {}

  get why(): Reason['why'] | undefined {
    return this.reason?.why
  }

  awaitPlayback(seconds: number, then: () => void): void {
    const callOff = this.clock.later(seconds * 1000, () => {
      this.reason = null
      then()
    })
    this.stopFor({ why: 'playback', callOff })
  }

  read(reader: Role): void {
    this.reason = { why: 'lesson', reader }
    this.timers.pause(reader, this.countdown.stop(), () => this.stopReading())
    this.tell(reader, true)
  }

  stopReading(): void {
    if (this.reason?.why !== 'lesson') return
    const { reader } = this.reason
    this.reason = null
    this.battle.waited += this.countdown.goOn()
    this.timers.renew(reader)
    this.tell(reader, false)
  }

  /** Nothing happens until the only player is back, or is given up. */
  rest(giveUp: () => void): void {
    this.stopFor({ why: 'absence', since: this.clock.now, callOff: this.clock.later(maxAbsenceMs, giveUp) })
  }

  /** The player is back. */
  stopResting(role: Role): void {
    if (this.reason?.why !== 'absence') return
    const { since, callOff } = this.reason
    callOff()
    this.reason = null
    this.battle.waited += Math.max(0, this.clock.now - since)
    this.tell(role, false)
  }

  /** Whether the battle has waited for its only player for so many seconds. */
  hasRested(seconds: number): boolean {
    return this.reason?.why === 'absence' && this.clock.now >= this.reason.since + seconds
  }

  end(): void {
    this.stopFor({ why: 'end' })
  }

  private stopFor(reason: Reason): void {
    if (this.reason && 'callOff' in this.reason) this.reason.callOff()
    this.reason = reason
    this.timers.stop()
  }
}
