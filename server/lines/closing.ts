import type { GameServer } from '#server/GameServer'
import type { RequestName } from './router'

/** Graceful shutdown: servers that wait for their last battles, and begin no others. */
export const closing = new WeakSet<GameServer>()

const beginnings: readonly RequestName[] = [
  'CReqStartMatch',
  'CReqTableStart',
  'CReqBeginnerChallengeStart',
  'CReqOGExpelStartBattle',
]

/** Whether this would begin a battle that the server's end interrupts. */
export const isTooLate = (server: GameServer, name: RequestName) => closing.has(server) && beginnings.includes(name)
