import { BattleMgr } from '#battle/state/BattleMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

let pending: ReturnType<typeof setTimeout> | undefined

/**
 * Declines for the player after that many milliseconds. The server only hears who declines, not what: so there is one
 * such answer at most, and it is dropped as soon as he is asked something else.
 */
export function cancelLater(milliseconds: number): void {
  dropCancel()
  pending = setTimeout(() => WebSocketMgr.instance.ReqCancel(BattleMgr.selfRoleId), milliseconds)
}

export function dropCancel(): void {
  clearTimeout(pending)
}
