import { BattleMgr } from '#battle/state/BattleMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

let pending: ReturnType<typeof setTimeout> | undefined

/** In milliseconds */
const again = 100

/**
 * Declines what the player is asked. The server only hears who declines, not what: while messages are held back, it may
 * have asked him something else already. So the answer waits for them, and any new ask drops it.
 */
export function decline(): void {
  const { isBehind, isCaching } = WebSocketMgr.instance
  if (isBehind || isCaching) cancelLater(again)
  else BattleMgr.answers?.cancel()
}

/** Declines for the player after that many milliseconds, unless he is asked something else before. */
export function cancelLater(milliseconds: number): void {
  dropCancel()
  pending = setTimeout(decline, milliseconds)
}

export function dropCancel(): void {
  clearTimeout(pending)
}
