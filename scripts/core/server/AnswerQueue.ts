import { GameCore } from '#core/GameCore'

/** For answers that do not say what they answer: they come in the order of the questions, and none after a lost line. */
export class AnswerQueue<T> {
  private readonly open: T[] = []

  constructor(owner: object) {
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, () => this.open.splice(0), owner)
  }

  get isEmpty(): boolean {
    return this.open.length === 0
  }

  asked(what: T): void {
    this.open.push(what)
  }

  /** What the answer that has come belongs to; nothing if somebody else asked. */
  answered(): T | undefined {
    return this.open.shift()
  }
}
