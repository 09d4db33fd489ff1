import { claimStateOf } from './claimState'

const isDone = (questId: number) => claimStateOf(questId) === 'claimable'

/** The order of a list of tasks. While the player looks at it, little moves, so that no tap hits the wrong one. */
export class TaskOrder {
  private order: readonly number[] = []
  private done: readonly number[] = []
  private readonly shown = new Set<number>()

  /** The list is made anew. */
  begin(questIds: readonly number[]): readonly number[] {
    this.shown.clear()
    return this.keep(questIds)
  }

  /** What was just done goes to the top, what comes back goes to the end, and what is new waits for the next list. */
  follow(questIds: readonly number[]): readonly number[] {
    const known = questIds.filter(id => this.shown.has(id))
    // A new week has other tasks.
    if (known.length === 0) return this.keep(questIds)
    const order = [...this.order.filter(id => known.includes(id)), ...known.filter(id => !this.order.includes(id))]
    const justDone = order.filter(id => isDone(id) && !this.done.includes(id))
    return this.keep([...justDone, ...order.filter(id => !justDone.includes(id))])
  }

  private keep(questIds: readonly number[]): readonly number[] {
    this.order = questIds
    this.done = questIds.filter(isDone)
    for (const id of questIds) this.shown.add(id)
    return questIds
  }
}
