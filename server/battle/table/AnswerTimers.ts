import type { Game } from '#server/battle/Game'
import type { Ask, Choice } from '#server/battle/state/asks'
import type { Role } from '#server/battle/state/Role'
import { Random } from '#server/Random'

export interface Clock {
  /** Seconds since 1970. */
  readonly now: number
  /** Runs something later and answers with how to call it off. */
  later(milliseconds: number, run: () => void): () => void
}

/** An answer may be on its way when the time is up. */
const graceSeconds = 1.5
/** Chance would choose a hero in place of the one he looks at: before the battle slow connections have more time. */
const pickGraceSeconds = 5
/** For who may come back any moment. */
const lostGraceSeconds = 4
/** Of computers, about their own move. */
const thinkingMs = [250, 700] as const
/** So long takes any other answer, and that of people who have none: it tells nothing about what they hold. */
const momentMs = [150, 350] as const
/** However long they have thought already. */
const minDelayMs = 20
/** Before the battle, once the people have chosen. */
const pickingMs = [300, 900] as const
const musingMs = [800, 2500] as const

interface Host {
  /** Whether somebody is there to answer himself. */
  isPresent(role: Role): boolean
  secondsLeft(): number
  /** Whether anybody looks on, or may come back. */
  isSeen(): boolean
  /** He is offline, and has let a question pass already. */
  isLost(role: Role): boolean
  /** Somebody who is there has let his time run out. */
  late(role: Role): void
  /** Lets a computer answer; it may have thought already. */
  decide(role: Role, idea?: Choice | null): void
}

/** Gives everybody who is asked his time: people until it is up, computers as long as they seem to think. */
export class AnswerTimers {
  private readonly timers = new Map<Role, () => void>()
  /** It has nothing to do with the chance of the battle. */
  private readonly pace = new Random(1)
  /** What an answer to the present question takes that needs no thought. */
  private moment = 0
  /** How long everybody could think already while the table still showed what led to the question. */
  private thought = 0

  constructor(
    private readonly game: Game,
    private readonly clock: Clock,
    private readonly host: Host,
  ) {}

  /** There is a new question, which was put off for so many seconds. */
  begin(seconds: number): void {
    this.stop()
    this.thought = seconds * 1000
    this.moment = this.afterThought(this.pace.between(...momentMs))
    this.muse()
    this.update()
  }

  /** Somebody has answered, has come or has gone. */
  update(): void {
    const { ask, waiting } = this.game
    if (!ask) return
    for (const role of this.timers.keys()) if (!waiting.includes(role)) this.drop(role)
    const isLate = (role: Role) => !this.timers.has(role)
    const people = waiting.filter(role => this.host.isPresent(role))
    for (const role of people.filter(isLate)) this.waitFor(ask, role)
    // Before the battle computers choose when every person has.
    if (people.length && !this.game.battle.isOpen) return
    for (const role of waiting.filter(isLate)) this.letThink(ask, role)
  }

  /** Somebody else answers for the seat from now on. */
  renew(role: Role): void {
    this.drop(role)
    this.update()
  }

  /** The seat is left in peace for so many seconds, unless it answers before. */
  pause(role: Role, seconds: number, then: () => void): void {
    this.drop(role)
    this.timers.set(role, this.clock.later(seconds * 1000, then))
  }

  stop(): void {
    for (const role of this.timers.keys()) this.drop(role)
  }

  private drop(role: Role): void {
    this.timers.get(role)?.()
    this.timers.delete(role)
  }

  /** Until the time is up, or for a moment if there is nothing to choose. */
  private waitFor(ask: Ask, role: Role): void {
    if (ask.lacks?.(role)) {
      this.after(ask, role, this.moment)
      return
    }
    const left = Math.max(0, this.host.secondsLeft() + (this.game.battle.isOpen ? graceSeconds : pickGraceSeconds))
    const seconds = this.host.isLost(role) ? Math.min(left, lostGraceSeconds) : left
    this.timers.set(
      role,
      this.clock.later(seconds * 1000, () => this.host.late(role)),
    )
  }

  private letThink(ask: Ask, role: Role): void {
    const { battle } = this.game
    if (!battle.isOpen) this.after(ask, role, this.pace.between(...pickingMs))
    else if (battle.turn !== role || ask.lacks) this.after(ask, role, this.moment)
    else {
      const idea = this.game.ideaOf(role)
      const delay = idea ? this.afterThought(this.pace.between(...thinkingMs)) : this.moment
      this.after(ask, role, delay, idea)
    }
  }

  private afterThought(milliseconds: number): number {
    return Math.max(minDelayMs, milliseconds - this.thought)
  }

  private after(ask: Ask, role: Role, delay: number, idea?: Choice | null): void {
    const decide = () => {
      if (this.game.ask === ask) this.host.decide(role, idea)
    }
    this.timers.set(role, this.clock.later(this.host.isSeen() ? delay : minDelayMs, decide))
  }

  /** Computers let their teammates see what they think of. */
  private muse(): void {
    const { ask, waiting } = this.game
    if (!ask?.muse) return
    for (const role of waiting.filter(each => !this.host.isPresent(each))) {
      this.clock.later(this.pace.between(...musingMs), () => this.game.ask === ask && ask.muse!(role))
    }
  }
}
