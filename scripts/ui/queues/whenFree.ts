import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** Lives as long as the login, over battles and lost lines. */
const waiting: { show: () => void; mayShow: () => boolean }[] = []
GameCore.clearsAtLogout({
  clear() {
    if (!WebSocketMgr.instance.IsReconnect) waiting.length = 0
  },
})

/** Between two scenes there is nothing on which a window could open. */
const hasScene = () => !!GameCore.popupLayer
const isFree = () => !GameCore.isInGame && !WinMgr.isUrgent && !WinMgr.isAsking && hasScene()
const anywhere = () => true

function showOnce(mayShow: () => boolean, show: () => void): void {
  if (mayShow()) show()
  else waiting.push({ show, mayShow })
}

/** What cannot wait for anything else. */
export function onceSceneStands(show: () => void): void {
  showOnce(hasScene, show)
}

/** What comes by itself must not cover a question: it waits until the player is free. */
export function whenFree(show: () => void, isPlace = anywhere): void {
  showOnce(() => isFree() && isPlace(), show)
}

export function showWaiting(): void {
  for (const each of [...waiting]) {
    if (!each.mayShow()) continue
    waiting.splice(waiting.indexOf(each), 1)
    each.show()
  }
}
