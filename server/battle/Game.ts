import { MoveCardType } from '#common/enums'
import { logicmsg } from '#schema/messages'
import { type Ask, type Choice, Decided, type Steps } from './rules/asks'
import { move } from './rules/moves'
import type { Battle } from './state/Battle'
import type { Role } from './state/Role'

/** Runs a battle: goes on with every answer and stands still at every question. */
export class Game {
  ask: Ask | null = null
  /** Who has won, once the battle is over. */
  winners: readonly Role[] | null = null
  private readonly answers = new Map<Role, unknown>()
  private readonly steps: Steps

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
    if (this.waiting.length && !ask.settles?.(value)) this.removeTime([role])
    else this.go()
    return true
  }

  /** The role is out at once; the battle ends if nobody is left to fight against. */
  surrender(role: Role): void {
    const { battle } = this
    if (this.winners || role.isDead) return
    battle.tell(logicmsg.CNotifySurrender, { role_id: role.id })
    role.isDead = true
    role.hp = 0
    role.changed()
    move(battle, [...role.hand.cards, ...role.equip.cards], battle.discard, MoveCardType.MoveCardTypeDiscard)
    battle.tell(logicmsg.CNotifyDead, { role_id: role.id })
    this.winners = battle.mode.winners(battle) ?? null
    if (this.winners) this.ask = null
    else if (this.waiting.includes(role)) this.answer(role, this.ask!.idea(role))
  }

  private go(): void {
    const { ask, answers } = this
    this.ask = null
    if (ask) this.removeTime(ask.roles)
    try {
      const next = this.steps.next(new Map(answers))
      answers.clear()
      if (next.done) this.winners = []
      else {
        this.ask = next.value
        next.value.tell()
      }
    } catch (error) {
      if (!(error instanceof Decided)) throw error
      this.winners = error.winners
    }
  }

  private removeTime(roles: readonly Role[]): void {
    this.battle.tell(logicmsg.CNotifyRemoveTimeBar, { role_id: roles.map(({ id }) => id) })
  }
}
