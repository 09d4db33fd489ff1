import { PhaseType } from '#common/GameEnum'
import { cmsg, logicmsg, type MessageType } from '#schema/messages'
import type { Game } from '#server/battle/Game'
import { faceUp } from '#server/battle/rules/faceUp'
import { unmask } from '#server/battle/rules/figures'
import type { Ask, Choice, Steps } from '#server/battle/state/asks'
import type { Battle, Listener } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { AnswerTimers, type Clock } from './AnswerTimers'
import { Attendance } from './Attendance'
import { Audience, type Guest } from './Audience'
import { Countdown } from './Countdown'
import { QuestionNumbers } from './QuestionNumbers'
import { replay } from './replay'
import { resultsOf } from './results'
import { Standstill } from './Standstill'
import { withTimeLeft } from './withTimeLeft'

const { PLAYER_STATE_NORMAL, PLAYER_STATE_DISCONNECTED, PLAYER_STATE_ESCAPE, PLAYER_STATE_AFK } = logicmsg.PlayerState

function* run(happening: () => Steps | undefined): Steps {
  yield* happening() ?? []
}

/** Brings people, computers and time together around a battle. */
export class Table {
  readonly escaped = new Map<number, number>()
  /** Seats without an entry belong to computers. */
  private readonly people: ReadonlyMap<Role, Attendance>
  private readonly audience: Audience
  private readonly timers: AnswerTimers
  /** For how many seconds the present question was put off. */
  private delay = 0
  private asked: Ask | null = null
  private readonly numbers: QuestionNumbers
  /** Nobody gains time by going away or by impossible answers. */
  private readonly countdown: Countdown
  private readonly standstill: Standstill

  /** A table `rests` without its player if nobody else waits there. */
  constructor(
    private readonly game: Game,
    private readonly guests: ReadonlyMap<Role, Guest>,
    clock: Clock,
    private readonly over: (results: cmsg.CNotifyGameOver.Result[]) => void,
    private readonly rests = false,
  ) {
    game.isPaced = true
    this.people = new Map([...guests.keys()].map(role => [role, new Attendance()]))
    this.audience = new Audience(guests, role => !!this.people.get(role)?.isAbsent)
    this.numbers = new QuestionNumbers(game)
    this.countdown = new Countdown(clock)
    this.timers = new AnswerTimers(game, clock, {
      isPresent: role => !!this.people.get(role)?.isPlaying,
      secondsLeft: () => this.countdown.left,
      isSeen: () =>
        this.audience.isWatching || [...this.people].some(([role, { hasLeft }]) => !role.isDead || !hasLeft),
      isLost: role => !!this.people.get(role)?.isLost,
      late: role => this.decideLate(role),
      decide: (role, idea) => this.step(() => this.game.decide(role, idea)),
    })
    this.standstill = new Standstill(game.battle, clock, this.timers, this.countdown, (role, is_pause) =>
      this.hear(role, logicmsg.CNotifyPauseOrContinueGame, { is_pause }),
    )
  }

  get battle(): Battle {
    return this.game.battle
  }

  /** Passes on what the battle tells a seat. */
  readonly hear: Listener = (role, type, told) => {
    const message = this.numbers.addTo(type, told)
    if (type === logicmsg.CNotifyTurn) for (const person of this.people.values()) person.isAwake = false
    this.audience.hear(role, type, message)
  }

  start(): void {
    this.step(() => this.game.start())
  }

  roleOf(guest: Guest): Role | undefined {
    return [...this.guests].find(([, each]) => each === guest)?.[0]
  }

  /** Nobody but the asked may know of the question. */
  get asksInSecret(): boolean {
    return this.game.ask?.isSecret ?? false
  }

  /**
   * A choice of a player. If it is not possible, the question is shown again; one that comes too late is no matter.
   * Without the number of a question the present one is meant.
   */
  answer(role: Role, choice: Choice | null, question = 0): boolean {
    this.people.get(role)?.act()
    const isLate = question > 0 && question !== this.numbers.present
    if (isLate || !this.game.waiting.includes(role)) return true
    const isFine = this.step(() => this.game.answer(role, choice))
    if (!isFine) this.askAgain(role)
    this.rouse(role)
    return isFine
  }

  /** Shows the seat the question that waits for it, if one does. */
  askAgain(role: Role): void {
    if (!this.game.waiting.includes(role)) return
    this.battle.aside(
      (...told) => this.hear(role, ...this.timed(...told)),
      () => this.game.repeat([role]),
    )
  }

  /** The seat lets its friends know what it is about to answer, or what they should. */
  lean(role: Role, choice: Choice): void {
    this.game.ask?.lean?.(role, choice)
  }

  advise(role: Role, other_id: number, hero: number): void {
    const other = this.battle.role(other_id)
    if (other) this.game.ask?.advise?.(role, other, hero)
  }

  /** Changes something that no question asked for, and goes on from there. */
  change(act: (battle: Battle) => void): void {
    if (this.standstill.why === 'end') return
    act(this.battle)
    this.goOn()
  }

  /** Goes on without any waiting until the seat is free to play, and lets something happen there. */
  stage(role: Role, happening: () => Steps | undefined): void {
    const { game, battle } = this
    this.rouse(role)
    const isFree = () => battle.turn === role && battle.phase === PhaseType.PhaseTypePlay && game.waiting.includes(role)
    for (game.raise(); !game.winners && !isFree(); game.raise()) {
      const [next] = game.waiting
      // Whatever the others did, the player would have to watch it first.
      if (!game.answer(next!, null)) game.answer(next!, game.ask!.idea(next!))
    }
    this.audience.forgetPlayback()
    if (this.standstill.why !== 'end') game.interject(run(happening))
    this.goOn()
  }

  /** The time of whoever reads a lesson stands still, where only computers wait for him. */
  read(role: Role, isReading: boolean): void {
    if (!isReading) this.standstill.stopReading()
    if (!isReading || this.standstill.why || !this.isAmongComputers(role)) return
    const { ask, waiting } = this.game
    if (waiting.includes(role) && !ask?.lacks?.(role)) this.standstill.read(role)
  }

  /** Who lets the computer play may look on. */
  private isAmongComputers(role: Role): boolean {
    return [...this.people].every(([each, { isAbsent, isPlaying }]) => each === role || (isAbsent && !isPlaying))
  }

  state(role: Role): logicmsg.PlayerState {
    return this.people.get(role)?.state ?? PLAYER_STATE_NORMAL
  }

  setState(role: Role, state: logicmsg.PlayerState): void {
    const person = this.people.get(role)
    if (!person || person.state === state || this.standstill.why === 'end') return
    person.told = state
    this.battle.tell(logicmsg.CNotifyPlayerState, { role_id: role.id, state })
    this.standstill.stopReading()
    const isMissed = state === PLAYER_STATE_DISCONNECTED || state === PLAYER_STATE_AFK
    const giveUp = () => (person.isAbsent ? this.leave(role) : this.wake(role))
    if (this.rests && isMissed && !role.isDead) this.standstill.rest(giveUp)
    else if (this.standstill.why === 'absence') this.wake(role)
    else this.timers.renew(role)
  }

  /** The player's connection broke. The seat waits for a while, unless the computer plays there already. */
  away(role: Role): void {
    const person = this.people.get(role)!
    person.isAbsent = true
    if (person.isPlaying) this.setState(role, PLAYER_STATE_DISCONNECTED)
  }

  /** He did not come back in time. Where nobody waited for him he has not run away, also if the computer plays on. */
  giveUpOn(role: Role): void {
    if (!this.rests || role.isDead) this.leave(role)
  }

  /** Whether nothing has happened for so many seconds because the battle waits for its player. */
  hasWaited(seconds = 0): boolean {
    return this.standstill.hasRested(seconds)
  }

  /** Whatever its player does, a battle that waits for him goes on. */
  private rouse(role: Role): void {
    if (this.standstill.why === 'absence') this.setState(role, PLAYER_STATE_NORMAL)
  }

  /** Whoever is back has all his time for what he was asked. */
  private wake(role: Role): void {
    this.standstill.stopResting(role)
    this.countdown.begin(this.asked?.seconds)
    this.askAgain(role)
    this.goOn()
  }

  /** The player is here again and sees everything as it is now. */
  back(role: Role): void {
    const person = this.people.get(role)!
    this.escaped.delete(role.user_id)
    person.comeBack()
    this.setState(role, PLAYER_STATE_NORMAL)
    person.isAbsent = false
    this.show(role, this.guests.get(role)!)
  }

  /** The player gives the seat up; the computer plays on. The fallen miss nothing and may go. */
  leave(role: Role): void {
    if (!role.isDead) this.escaped.set(role.user_id, this.battle.series.length)
    this.people.get(role)!.isAbsent = true
    this.setState(role, PLAYER_STATE_ESCAPE)
  }

  hasLeft(role: Role): boolean {
    return !!this.people.get(role)?.hasLeft
  }

  surrender(role: Role): void {
    this.step(() => this.game.surrender(role))
    this.rouse(role)
  }

  /** Somebody watches the battle from behind a seat. */
  watch(guest: Guest, role: Role): void {
    this.audience.watch(guest, role)
    this.show(role, guest)
  }

  unwatch(guest: Guest): void {
    this.audience.unwatch(guest)
  }

  announce(results: readonly cmsg.CNotifyGameOver.Result[]): void {
    this.battle.tell(cmsg.CNotifyGameOver, { mode_id: this.battle.mode.conf.ModeId, results })
  }

  /** Ends everything without a result. */
  close(): void {
    this.standstill.end()
  }

  /** Everything as the seat sees it now. */
  private show(role: Role, guest: Guest): void {
    replay(this.game, role, (...told) => guest.show(...this.timed(...told)))
    for (const [{ id }, { told }] of this.people)
      if (told !== null) guest.show(logicmsg.CNotifyPlayerState, { role_id: id, state: told })
  }

  private timed(type: MessageType, message: object): [MessageType, object] {
    return [type, withTimeLeft(this.numbers.addTo(type, message), this.countdown.shown)]
  }

  /** A fault is told, but leaves nobody behind at a table that stands still. */
  private step<T>(act: () => T): T {
    try {
      return act()
    } finally {
      this.goOn()
    }
  }

  private goOn(): void {
    const { why } = this.standstill
    if (why === 'end') return
    if (this.game.winners) {
      this.close()
      this.finish(this.game.winners)
    } else if (why === 'playback' || why === 'absence') return
    else if (this.game.isAboutToAsk) this.askLater()
    else if (this.game.ask !== this.asked) {
      this.asked = this.game.ask
      this.standstill.stopReading()
      this.countdown.begin(this.asked?.seconds)
      this.timers.begin(this.delay)
    } else this.timers.update()
  }

  /** A question comes when everybody who is there has seen what led to it. */
  private askLater(): void {
    this.standstill.stopReading()
    const seconds = this.battle.isOpen ? this.audience.secondsLeft : 0
    const raise = () => {
      this.delay = seconds
      this.audience.forgetPlayback()
      this.step(() => this.game.raise())
    }
    if (seconds > 0) this.standstill.awaitPlayback(seconds, raise)
    else raise()
  }

  /** The time is up. What need not be answered was let pass; anything else the computer decides. */
  private decideLate(role: Role): void {
    const person = this.people.get(role)!
    const { asked, battle, rests } = this
    if (person.isCutOff) person.isLost = true
    const mayPass = asked?.read(role, null) !== undefined
    const isNew = rests && person.waitedFor !== asked
    const isOwnTurn = battle.turn === role && battle.phase === PhaseType.PhaseTypePlay
    // Time to choose a hero runs out for many who are there.
    if (battle.isOpen && (isNew || (mayPass ? isOwnTurn && !person.isAwake : person.missAnswer()))) {
      person.waitedFor = asked
      // He reads that the battle waits for him, or that the computer plays.
      if (rests) this.hear(role, logicmsg.CNotifyPauseOrContinueGame, { is_pause: true })
      this.setState(role, PLAYER_STATE_AFK)
      if (this.standstill.why === 'absence') return
    }
    const hasPassed = mayPass && person.state === PLAYER_STATE_NORMAL
    this.step(() => this.game.decide(role, hasPassed ? null : undefined))
  }

  private finish(winners: readonly Role[]): void {
    for (const role of this.battle.roles) {
      faceUp(this.battle, role)
      if (role.figure) unmask(this.battle, role)
    }
    this.over(resultsOf(this.battle, winners, this.escaped))
  }
}
