import type { Session } from './Session'

/** A school or a mobile operator shares an address, but nobody may use up what the server can open. */
const maxLinesPerVisitor = 1000

/** All open connections, by where they come from. */
export class Lines {
  private readonly visitors = new Map<string, Set<Session>>()

  /** For one more. Where there are too many, the oldest that has not logged in gives way; false if all have. */
  makeRoom(visitor: string): boolean {
    const own = this.visitors.get(visitor)
    if (!own || own.size < maxLinesPerVisitor) return true
    for (const line of own) {
      if (line.player) continue
      own.delete(line)
      line.drop()
      return true
    }
    return false
  }

  add(line: Session): void {
    const own = this.visitors.get(line.visitor)
    if (own) own.add(line)
    else this.visitors.set(line.visitor, new Set([line]))
  }

  delete(line: Session): void {
    const own = this.visitors.get(line.visitor)
    own?.delete(line)
    if (!own?.size) this.visitors.delete(line.visitor)
  }

  endLost(): void {
    for (const own of this.visitors.values()) for (const line of own) line.endIfLost()
  }
}
