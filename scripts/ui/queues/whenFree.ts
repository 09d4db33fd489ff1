import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** Lives as long as the login, over battles and lost lines. */
const waiting: (() => void)[] = []
GameCore.clearsAtLogout({
  clear() {
    if (!WebSocketMgr.instance.IsReconnect) waiting.length = 0
  },
})

const isFree = () => !GameCore.isInGame && !WinMgr.isUrgent

/** What comes by itself must not cover a question that runs out: it waits until the player is free. */
export function whenFree(show: () => void): void {
  if (isFree()) show()
  else waiting.push(show)
}

export function showWaiting(): void {
  while (waiting.length > 0 && isFree()) waiting.shift()!()
}
