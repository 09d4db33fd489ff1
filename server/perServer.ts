import type { GameServer } from './GameServer'

/** Something that every server has its own of, and that no save keeps. */
export function perServer<T>(make: (server: GameServer) => T): (server: GameServer) => T {
  const all = new WeakMap<GameServer, T>()
  return server => {
    let own = all.get(server)
    if (!own) all.set(server, (own = make(server)))
    return own
  }
}
