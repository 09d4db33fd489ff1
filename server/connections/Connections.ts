import type { Session } from './Session'

/** A school or a mobile operator shares an address, but nobody may use up what the server can open. */
const maxPerVisitor = 1000

/** All open connections, by where they come from. */
export class Connections {
  private readonly byIp = new Map<string, Set<Session>>()

  /** For one more. Where there are too many, the oldest that has not logged in gives way; false if all have. */
  makeRoom(clientIp: string): boolean {
    const own = this.byIp.get(clientIp)
    if (!own || own.size < maxPerVisitor) return true
    for (const session of own) {
      if (session.player) continue
      own.delete(session)
      session.drop()
      return true
    }
    return false
  }

  add(session: Session): void {
    const own = this.byIp.get(session.clientIp)
    if (own) own.add(session)
    else this.byIp.set(session.clientIp, new Set([session]))
  }

  delete(session: Session): void {
    const own = this.byIp.get(session.clientIp)
    own?.delete(session)
    if (!own?.size) this.byIp.delete(session.clientIp)
  }

  endLost(): void {
    for (const own of this.byIp.values()) for (const session of own) session.endIfLost()
  }
}
