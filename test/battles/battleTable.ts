import { onTestFinished, vi } from 'vitest'
import type { BattleTable } from '#battle/notices/BattleTable'
import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import { loop, Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'

type Call = [name: string, ...args: unknown[]]
type Use = Parameters<BattleTable['playSpellAnimate']>

/** Stands in for the views of a running battle and remembers what they were told, in order. */
export class ShownTable {
  readonly calls: Call[] = []
  readonly prompts: string[] = []
  readonly uses: Use[] = []
  readonly node = new Node()
  readonly cardMove = new Node()
  readonly seatNodes = [new Node()]
  readonly spirit = null
  readonly gameInfo = this.view()
  readonly battleInfo = this.view()
  readonly animate = this.view()
  readonly operateArea = this.view({ cardComps: [] })
  readonly stackCardArea = this.view({ getCardById: () => null, getCardByTmplId: () => null })

  constructor() {
    BattleMgr.cardMoveNode = this.cardMove
    messageHold.forget()
    WebSocketMgr.instance.isCaching = false
    vi.useFakeTimers()
    onTestFinished(() => {
      vi.useRealTimers()
    })
  }

  /** For what expects the real one. */
  get table(): BattleTable {
    return this as unknown as BattleTable
  }

  named(name: string): unknown[][] {
    // With the calls ['a', 1], ['b'] and ['a', 2], asking for 'a' gives [[1], [2]].
    return this.calls.filter(([called]) => called === name).map(([, ...args]) => args)
  }

  private view(own: object = {}): object {
    return new Proxy(own as Record<string, unknown>, {
      // A member given in `own` wins unless it is null or undefined. Reading another one yields a
      // recorder, so `show(1)` appends ['show', 1] and returns undefined.
      get: (target, name: string) => target[name] ?? ((...args: unknown[]) => void this.calls.push([name, ...args])),
    })
  }

  after(seconds: number, fn: () => void) {
    return loop.after(seconds, fn)
  }
  prompt(text: string): void {
    this.prompts.push(text)
  }
  clearPrompts(): void {
    this.prompts.length = 0
  }
  playSpellAnimate(...use: Use): void {
    this.uses.push(use)
  }
  setActioning(roleId: number): void {
    this.calls.push(['setActioning', roleId])
  }
  updateTeamView(): void {}
  playDirectLine(...line: unknown[]): void {
    this.calls.push(['playDirectLine', ...line])
  }
  playHurt(...hurt: unknown[]): void {
    this.calls.push(['playHurt', ...hurt])
  }
  addSpiritSpell(): void {}
  handleTurnBegin(): void {}
  handleRolePhaseBegin(): void {}
  handleRevenge(): void {}
  handleSetHeroFinish(): void {}
}
