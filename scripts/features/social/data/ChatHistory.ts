import type { gamedef } from '#schema/messages'

/** The lines of a channel or a conversation, and how many of them each reader has taken. */
export class ChatHistory {
  readonly lines: gamedef.ChatMessage[] = []
  /** Lines that there is no room for any more */
  private gone = 0
  private readonly taken = new WeakMap<object, number>()

  constructor(private readonly longest = Number.POSITIVE_INFINITY) {}

  add(line: gamedef.ChatMessage): void {
    this.lines.push(line)
    if (this.lines.length <= this.longest) return
    this.lines.shift()
    this.gone++
  }

  all(reader: object = this): gamedef.ChatMessage[] {
    this.taken.set(reader, this.gone + this.lines.length)
    return this.lines
  }

  /** What came since the reader's last hand-out. */
  fresh(reader: object = this): gamedef.ChatMessage[] {
    const known = (this.taken.get(reader) ?? 0) - this.gone
    return this.all(reader).slice(Math.max(0, known))
  }

  clear(): void {
    this.gone += this.lines.length
    this.lines.length = 0
  }
}
