import { PhaseType } from '#common/GameEnum'
import { daySeconds } from '#common/time/seconds'
import { cmsg, logicmsg, type MessageType } from '#schema/messages'
import type { Game } from '#server/battle/Game'
import { unmask } from '#server/battle/modes/figures'
import type { Ask, Choice, Steps } from '#server/battle/rules/asks'
import { faceUp } from '#server/battle/rules/faceUp'
import type { Battle, Listener } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import { Countdown } from './Countdown'
import { replay } from './replay'
import { resultsOf } from './results'
import { Showing } from './Showing'
import { type Clock, Waits } from './Waits'
import { withTimeLeft } from './withTimeLeft'

const { PLAYER_STATE_NORMAL, PLAYER_STATE_DISCONNECTED, PLAYER_STATE_ESCAPE, PLAYER_STATE_AFK } = logicmsg.PlayerState

/** Somebody at the table who hears and answers. */
export interface Guest {
  show(type: MessageType, message: object): void
}

function* run(happening: () => Steps | undefined): Steps {
  yield* happening() ?? []
}

const asking = new Set<MessageType>([
  logicmsg.CNotifyPhaseWait,
  logicmsg.CNotifyTriggerSpell,
  logicmsg.CAskCancelCardEffect,
  logicmsg.CAskDyingHelp,
  logicmsg.CAskChooseUseCard,
  logicmsg.CAskChooseCard,
  logicmsg.CAskOperate,
  logicmsg.CAskSelectHero,
  logicmsg.CAskBanHero,
])

/** Necessary ones in a row, where people wait; then the computer takes over. */
const maxMissedAnswers = 2
/** A battle waits for its only player for so long. Many newcomers never come back. */
const maxRestMs = 2 * daySeconds * 1000

/** Brings people, computers and time together around a battle. */
export class Table {
  readonly escaped = new Map<number, number>()
  /** Seats whose players are not here to listen. */
  private readonly absent = new Set<Role>()
  private readonly states = new Map<Role, logicmsg.PlayerState>()
  private readonly missed = new Map<Role, number>()
  /** Whose line is cut, and for whom everybody has waited in vain. */
  private readonly lost = new Set<Role>()
  /** Who has done something since the present turn began. */
  private readonly awake = new Set<Role>()
  private readonly watchers = new Map<Guest, Role>()
  private readonly waits: Waits
  /** What is still seen by people at the table, and from behind the seats of computers. */
  private readonly showings: Map<Role, Showing>
  private pause: (() => void) | null = null
  /** For how many seconds the present question was put off. */
  private rested = 0
  private asked: Ask | null = null
  /** An answer names its question: it may come when the server has answered that and asks something else. */
  private readonly numbers = new WeakMap<Ask, number>()
  private questions = 0
  /** Nobody gains time by going away or by impossible answers. */
  private readonly countdown: Countdown
  /** Who reads a lesson while his time stands still. */
  private reader: Role | null = null
  private isOver = false
  /** Nothing happens until the only player is back; this stops the wait for him. */
  private resting: (() => void) | null = null
  private restsSince = 0
  /** For whose answer the battle has waited: whoever then lets the time run out again means it. */
  private waitedFor: Ask | null = null

  /** A table `rests` without its player if nobody else waits there. */
  constructor(
    private readonly game: Game,
    private readonly guests: ReadonlyMap<Role, Guest>,
    private readonly clock: Clock,
    private readonly over: (results: cmsg.CNotifyGameOver.Result[]) => void,
    private readonly rests = false,
  ) {
    game.isPaced = true
    this.showings = new Map([...guests.keys()].map(role => [role, new Showing(role)]))
    this.countdown = new Countdown(clock)
    this.waits = new Waits(game, clock, {
      isPresent: role => this.guests.has(role) && this.isPlaying(role),
      secondsLeft: () => this.countdown.left,
      isSeen: () => this.watchers.size > 0 || [...guests.keys()].some(role => !role.isDead || !this.hasLeft(role)),
      isLost: role => this.lost.has(role),
      late: role => this.decideLate(role),
      decide: (role, idea) => this.step(() => this.game.decide(role, idea)),
    })
  }

  get battle(): Battle {
    return this.game.battle
  }

  /** Passes on what the battle tells a seat. */
  readonly hear: Listener = (role, type, told) => {
    const message = this.numbered(type, told)
    if (type === logicmsg.CNotifyTurn) this.awake.clear()
    if (!this.absent.has(role)) this.guests.get(role)?.show(type, message)
    this.showings.get(role)?.hear(type, message)
    for (const [guest, watched] of this.watchers) if (watched === role) guest.show(type, message)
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
    this.missed.delete(role)
    this.awake.add(role)
    const isLate = question > 0 && question !== this.question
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
    if (this.isOver) return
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
    this.forgetShown()
    if (!this.isOver) game.interject(run(happening))
    this.goOn()
  }

  /** The time of whoever reads a lesson stands still, where only computers wait for him. */
  read(role: Role, isReading: boolean): void {
    if (!isReading) this.stopReading()
    if (!isReading || this.reader || this.resting || !this.isAmongComputers(role)) return
    const { ask, waiting } = this.game
    if (!waiting.includes(role) || ask?.lacks?.(role)) return
    this.reader = role
    this.waits.pause(role, this.countdown.stop(), () => this.stopReading())
    this.hear(role, logicmsg.CNotifyPauseOrContinueGame, { is_pause: true })
  }

  private stopReading(): void {
    const { reader } = this
    if (!reader) return
    this.reader = null
    this.battle.waited += this.countdown.goOn()
    this.waits.renew(reader)
    this.hear(reader, logicmsg.CNotifyPauseOrContinueGame, { is_pause: false })
  }

  private isAmongComputers(role: Role): boolean {
    return [...this.guests.keys()].every(each => each === role || !this.isPlaying(each))
  }

  state(role: Role): logicmsg.PlayerState {
    return this.states.get(role) ?? PLAYER_STATE_NORMAL
  }

  setState(role: Role, state: logicmsg.PlayerState): void {
    if (this.state(role) === state || this.isOver) return
    this.states.set(role, state)
    this.battle.tell(logicmsg.CNotifyPlayerState, { role_id: role.id, state })
    this.stopReading()
    const isMissed = state === PLAYER_STATE_DISCONNECTED || state === PLAYER_STATE_AFK
    if (this.rests && isMissed && !role.isDead) this.rest(role)
    else if (this.resting) this.wake(role)
    else this.waits.renew(role)
  }

  /** The player's line broke. The seat waits for a while, unless the computer plays there already. */
  away(role: Role): void {
    this.absent.add(role)
    if (this.isPlaying(role)) this.setState(role, PLAYER_STATE_DISCONNECTED)
  }

  /** He did not come back in time. Where nobody waited for him he has not run away, also if the computer plays on. */
  giveUpOn(role: Role): void {
    if (!this.rests || role.isDead) this.leave(role)
  }

  /** Whether nothing has happened for so many seconds because the battle waits for its player. */
  hasWaited(seconds = 0): boolean {
    return this.resting !== null && this.clock.now >= this.restsSince + seconds
  }

  /** Whatever its player does, a battle that waits for him goes on. */
  private rouse(role: Role): void {
    if (this.resting) this.setState(role, PLAYER_STATE_NORMAL)
  }

  private rest(role: Role): void {
    this.pause?.()
    this.pause = null
    this.waits.stop()
    if (this.resting) this.resting()
    else this.restsSince = this.clock.now
    const giveUp = () => (this.absent.has(role) ? this.leave(role) : this.wake(role))
    this.resting = this.clock.later(maxRestMs, giveUp)
  }

  /** Whoever is back has all his time for what he was asked. */
  private wake(role: Role): void {
    this.battle.waited += Math.max(0, this.clock.now - this.restsSince)
    this.resting?.()
    this.resting = null
    this.hear(role, logicmsg.CNotifyPauseOrContinueGame, { is_pause: false })
    this.countdown.begin(this.asked?.seconds)
    this.askAgain(role)
    this.goOn()
  }

  /** The player is here again and sees everything as it is now. */
  back(role: Role): void {
    this.escaped.delete(role.user_id)
    this.lost.delete(role)
    this.setState(role, PLAYER_STATE_NORMAL)
    this.missed.delete(role)
    this.absent.delete(role)
    this.show(role, this.guests.get(role)!)
  }

  /** The player gives the seat up; the computer plays on. The fallen miss nothing and may go. */
  leave(role: Role): void {
    if (!role.isDead) this.escaped.set(role.user_id, this.battle.series.length)
    this.absent.add(role)
    this.setState(role, PLAYER_STATE_ESCAPE)
  }

  hasLeft(role: Role): boolean {
    return this.state(role) === PLAYER_STATE_ESCAPE
  }

  surrender(role: Role): void {
    this.step(() => this.game.surrender(role))
    this.rouse(role)
  }

  /** Somebody watches the battle from behind a seat. */
  watch(guest: Guest, role: Role): void {
    this.unwatch(guest)
    this.watchers.set(guest, role)
    if (!this.showings.has(role)) this.showings.set(role, new Showing(role))
    this.show(role, guest)
  }

  unwatch(guest: Guest): void {
    const role = this.watchers.get(guest)
    this.watchers.delete(guest)
    if (role && !this.guests.has(role) && ![...this.watchers.values()].includes(role)) this.showings.delete(role)
  }

  announce(results: readonly cmsg.CNotifyGameOver.Result[]): void {
    this.battle.tell(cmsg.CNotifyGameOver, { mode_id: this.battle.mode.conf.ModeId, results })
  }

  /** Ends everything without a result. */
  close(): void {
    this.isOver = true
    this.pause?.()
    this.resting?.()
    this.waits.stop()
  }

  /** Everything as the seat sees it now. */
  private show(role: Role, guest: Guest): void {
    replay(this.game, role, (...told) => guest.show(...this.timed(...told)))
    for (const [{ id }, state] of this.states) guest.show(logicmsg.CNotifyPlayerState, { role_id: id, state })
  }

  private timed(type: MessageType, message: object): [MessageType, object] {
    return [type, withTimeLeft(this.numbered(type, message), this.countdown.shown)]
  }

  private numbered(type: MessageType, message: object): object {
    return asking.has(type) ? { ...message, question: this.question } : message
  }

  private get question(): number {
    const { ask } = this.game
    if (ask && !this.numbers.has(ask)) this.numbers.set(ask, ++this.questions)
    return (ask && this.numbers.get(ask)) ?? 0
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
    if (this.isOver) return
    if (this.game.winners) {
      this.close()
      this.finish(this.game.winners)
    } else if (this.resting) return
    else if (this.game.isAboutToAsk) this.askLater()
    else if (this.game.ask !== this.asked) {
      this.asked = this.game.ask
      this.stopReading()
      this.countdown.begin(this.asked?.seconds)
      this.waits.begin(this.rested)
    } else this.waits.update()
  }

  /** A question comes when everybody who is there has seen what led to it. */
  private askLater(): void {
    if (this.pause) return
    this.stopReading()
    this.waits.stop()
    const left = [...this.showings].map(([role, { seconds }]) => (this.absent.has(role) ? 0 : seconds))
    const seconds = this.battle.isOpen ? Math.max(0, ...left) : 0
    const raise = () => {
      this.pause = null
      this.rested = seconds
      this.forgetShown()
      this.step(() => this.game.raise())
    }
    if (seconds > 0) this.pause = this.clock.later(seconds * 1000, raise)
    else raise()
  }

  private forgetShown(): void {
    for (const showing of this.showings.values()) showing.rest()
  }

  private isPlaying(role: Role): boolean {
    const state = this.state(role)
    return state === PLAYER_STATE_NORMAL || state === PLAYER_STATE_DISCONNECTED
  }

  /** The time is up. What need not be answered was let pass; anything else the computer decides. */
  private decideLate(role: Role): void {
    if (this.state(role) === PLAYER_STATE_DISCONNECTED) this.lost.add(role)
    const mayPass = this.asked?.read(role, null) !== undefined
    const isNew = this.rests && this.waitedFor !== this.asked
    // Time to choose a hero runs out for many who are there.
    if (this.battle.isOpen && (isNew || (mayPass ? this.hasSleptThroughTurn(role) : this.hasMissedAgain(role)))) {
      this.waitedFor = this.asked
      // He reads that the battle waits for him, or that the computer plays.
      if (this.rests) this.hear(role, logicmsg.CNotifyPauseOrContinueGame, { is_pause: true })
      this.setState(role, PLAYER_STATE_AFK)
      if (this.resting) return
    }
    const hasPassed = mayPass && this.state(role) === PLAYER_STATE_NORMAL
    this.step(() => this.game.decide(role, hasPassed ? null : undefined))
  }

  private hasSleptThroughTurn(role: Role): boolean {
    const { turn, phase } = this.battle
    return turn === role && phase === PhaseType.PhaseTypePlay && !this.awake.has(role)
  }

  private hasMissedAgain(role: Role): boolean {
    const count = (this.missed.get(role) ?? 0) + 1
    this.missed.set(role, count % maxMissedAnswers)
    return count === maxMissedAnswers
  }

  private finish(winners: readonly Role[]): void {
    for (const role of this.battle.roles) {
      faceUp(this.battle, role)
      if (role.figure) unmask(this.battle, role)
    }
    this.over(resultsOf(this.battle, winners, this.escaped))
  }
}
