import type { gamedef } from '#schema/messages'

/** The lines of a channel or a conversation, and how many of them the views have taken. */
export class ChatHistory {
  readonly lines: gamedef.ChatMessage[] = []
  private rendered = 0

  constructor(private readonly longest = Number.POSITIVE_INFINITY) {}

  add(line: gamedef.ChatMessage): void {
    this.lines.push(line)
    if (this.lines.length <= this.longest) return
    this.lines.shift()
    this.rendered = Math.max(0, this.rendered - 1)
  }

  all(): gamedef.ChatMessage[] {
    this.rendered = this.lines.length
    return this.lines
  }

  /** What came since the last hand-out. */
  fresh(): gamedef.ChatMessage[] {
    const lines = this.lines.slice(this.rendered)
    this.rendered = this.lines.length
    return lines
  }

  clear(): void {
    this.lines.length = 0
    this.rendered = 0
  }
}
