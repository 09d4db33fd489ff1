import { GameCore } from '#core/GameCore'
import type { ServerStatus } from '#core/server/serverStatus'

const ask = (retry: number) => GameCore.res.loadRemote<ServerStatus>(GameCore.gameInfoUrl, { retry })
let early: Promise<ServerStatus | null> | null = null

/** The launch asks, so that the answer comes while the login is set up. */
export function askStatusEarly(): void {
  early = ask(0)
}

/** Null when two tries failed. Each login after the first one asks anew. */
export function askStatus(): Promise<ServerStatus | null> {
  const asked = early
  early = null
  return asked ? asked.then(status => status ?? ask(0)) : ask(1)
}
