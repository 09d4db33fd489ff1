import type { GameServer } from '#server/GameServer'

/** Graceful shutdown: servers that wait for their last battles, and begin no others. */
export const closing = new WeakSet<GameServer>()
