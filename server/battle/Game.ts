import { MoveCardType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { fall } from './rules/dying'
import { move } from './rules/moves'
import { type Ask, type Choice, Decided, type Steps } from './state/asks'
import type { Battle } from './state/Battle'
import type { Role } from './state/Role'

/** Nothing, or as many cards as it takes. */
const anything = ({ hand }: Role): (Choice | null)[] => [
  null,
  ...hand.cards.map((_, i) => ({ numbers: hand.cards.slice(0, i + 1).map(({ id }) => id) })),
]

/** Runs a battle: goes on with every answer and stands still at every question. */
export class Game {
  ask: Ask | null = null
  /** Who has won, once the battle is over. */
  winners: readonly Role[] | null = null
  /** Questions wait for `raise`, so that whoever is asked has seen what led to them. */
  isPaced = false
  private coming: Ask | null = null
  private readonly answers = new Map<Role, unknown>()
  private steps: Steps
  /** What waits until something in between is through. */
  private readonly held: { steps: Steps; ask: Ask | null; answers: readonly [Role, unknown][] }[] = []

  constructor(readonly battle: Battle) {
    this.steps = battle.mode.play(battle)
  }

  start(): void {
    this.go()
  }

  /** Whose answer is still missing. */
  get waiting(): Role[] {
    return this.ask?.roles.filter(role => !this.answers.has(role)) ?? []
  }

  get isAboutToAsk(): boolean {
    return !!this.coming
  }

  /** Asks what is to be asked next, if that still waits. */
  raise(): void {
    const ask = this.coming
    if (!ask) return
    this.coming = null
    this.ask = ask
    ask.tell()
    this.passFallen()
  }

  /** Shows the question again, as it stands: who has answered is not asked any more. */
  repeat(to?: readonly Role[]): void {
    if (!this.ask) return
    this.ask.tell(to)
    if (this.answers.size) this.removeTime(this.ask, [...this.answers.keys()], to)
  }

  /** Lets something happen in between; afterwards the present question stands again. */
  interject(steps: Steps): void {
    if (this.winners) return
    this.held.push({ steps: this.steps, ask: this.ask ?? this.coming, answers: [...this.answers] })
    this.stopAsking()
    this.answers.clear()
    this.steps = steps
    this.go()
  }

  /** Takes an answer; one that is not asked for or not possible changes nothing. */
  answer(role: Role, choice: Choice | null): boolean {
    const { ask } = this
    if (!ask || !this.waiting.includes(role)) return false
    const value = ask.read(role, choice)
    if (value === undefined) return false
    if (ask.asksOn?.(role, value)) {
      ask.answered?.(role, value)
      return true
    }
    this.answers.set(role, value)
    ask.answered?.(role, value)
    if (this.waiting.length && !ask.settles?.(value)) this.removeTime(ask, [role])
    else this.go()
    return true
  }

  /**
   * The computer answers: what it has thought of, as it likes best now, or anything that is allowed if it fails to think.
   * While it thought, others may have given up, and their cards are gone.
   */
  decide(role: Role, idea?: Choice | null): void {
    if (!this.waiting.includes(role) || (idea !== undefined && this.answer(role, idea))) return
    if (this.answer(role, this.ideaOf(role)) || anything(role).some(choice => this.answer(role, choice))) return
    this.breakOff()
    throw new Error('there is no answer')
  }

  /** Nothing can go on. Whoever was losing does not get away with a draw. */
  private breakOff(): void {
    const { battle } = this
    const life = (role: Role) =>
      battle.friends(role).reduce((sum, each) => sum + (each.isDead ? 0 : Math.max(0, each.hp) / each.maxHp), 0)
    const best = Math.max(...battle.roles.map(life))
    const leading = battle.roles.filter(role => life(role) === best)
    this.winners = battle.mode.winners(battle) ?? (leading.length < battle.roles.length ? leading : [])
  }

  /** What the computer would answer now. */
  ideaOf(role: Role): Choice | null {
    try {
      return this.ask!.idea(role)
    } catch (error) {
      console.error('the idea of a computer failed:', error)
      return null
    }
  }

  /** The role is out at once; the battle ends if nobody is left to fight against. */
  surrender(role: Role): void {
    const { battle } = this
    if (this.winners || role.isDead) return
    battle.tell(logicmsg.CNotifySurrender, { role_id: role.id })
    role.hp = 0
    // No blow took them.
    battle.tag(role, logicmsg.RoleTag.ROLE_TAG_HP, { iValue: 0 })
    fall(battle, role)
    move(
      battle,
      [...role.hand.cards, ...role.equip.cards, ...role.judge.cards],
      battle.discard,
      MoveCardType.MoveCardTypeDiscard,
    )
    this.winners = battle.mode.winners(battle) ?? null
    if (this.winners) {
      battle.mode.givenUp?.(battle, this.winners)
      this.stopAsking()
    } else if (this.waiting.includes(role)) this.pass(role)
    // Somebody waits to take the seat; until then nobody is there to fight against.
    const relief = battle.friends(role).length ? undefined : battle.mode.relieve?.(battle)
    if (relief) this.interject(relief)
  }

  private go(): void {
    const { answers } = this
    try {
      this.stopAsking()
      const next = this.steps.next(new Map(answers))
      answers.clear()
      if (next.done) this.resume()
      else {
        this.coming = next.value
        if (!this.isPaced) this.raise()
      }
    } catch (error) {
      if (error instanceof Decided) this.winners = error.winners
      else {
        this.breakOff()
        throw error
      }
    }
  }

  private resume(): void {
    const before = this.held.pop()
    if (!before) {
      this.winners = []
      return
    }
    this.steps = before.steps
    this.ask = before.ask
    for (const [role, answer] of before.answers) this.answers.set(role, answer)
    this.repeat()
    this.passFallen()
  }

  /** Nobody waits for a role that was given up, whatever was about to be asked of it. */
  private passFallen(): void {
    const { ask } = this
    for (const role of this.waiting) if (role.isDead && this.ask === ask) this.pass(role)
  }

  /** Declines, or chooses anything if something must be chosen. */
  private pass(role: Role): void {
    if (!this.answer(role, null)) this.decide(role)
  }

  private stopAsking(): void {
    if (this.ask) this.removeTime(this.ask)
    this.ask = null
    this.coming = null
  }

  private removeTime({ roles: asked, isSecret }: Ask, roles = asked, to: readonly Role[] = this.battle.roles): void {
    const hearers = isSecret ? to.filter(role => asked.includes(role)) : to
    this.battle.tell(logicmsg.CNotifyRemoveTimeBar, { role_id: roles.map(({ id }) => id) }, hearers)
  }
}
