import type { Session } from './Session'

/** Of one visitor: a school or a mobile operator shares an address, but nobody may use up what the server can open. */
const most = 1000

/** All open connections, by where they come from. */
export class Lines {
  private readonly visitors = new Map<string, Set<Session>>()

  /** Whether the visitor may open one more. Where there are too many, the oldest that has not logged in gives way. */
  hasRoom(visitor: string): boolean {
    const own = this.visitors.get(visitor)
    if (!own || own.size < most) return true
    for (const line of own) {
      if (line.player) continue
      own.delete(line)
      line.drop()
      return true
    }
    return false
  }

  add(visitor: string, line: Session): void {
    const own = this.visitors.get(visitor)
    if (own) own.add(line)
    else this.visitors.set(visitor, new Set([line]))
  }

  delete(visitor: string, line: Session): void {
    const own = this.visitors.get(visitor)
    own?.delete(line)
    if (!own?.size) this.visitors.delete(visitor)
  }

  endLost(): void {
    for (const own of this.visitors.values()) for (const line of own) line.endIfLost()
  }
}
