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
const isFree = () => !GameCore.isInGame && !WinMgr.isUrgent && hasScene()
const anywhere = () => true
const draws: readonly string[] = [WinMgr.RECRUIT, WinMgr.HeroSpiritRECRUIT]
/** They come with a draw, and lie over where it began. */
const celebrations: readonly string[] = [
  WinMgr.GET_DRAWITEM,
  WinMgr.GET_GOLD_ITEM_DRAWITEM,
  WinMgr.HeroSpiritDrawWin,
  WinMgr.NEWGET,
  WinMgr.GET_ITEM,
  WinMgr.vipUpgradeWin,
]

function isAtDraws(): boolean {
  let top = WinMgr.lastPopupWindow
  while (top && celebrations.includes(top.prefabName)) top = WinMgr.below(top)
  return top ? draws.includes(top.prefabName) : GameCore.currentSceneIsLobby
}

function showOnce(mayShow: () => boolean, show: () => void): void {
  if (mayShow()) show()
  else waiting.push({ show, mayShow })
}

/** What cannot wait for anything else. */
export function onceSceneStands(show: () => void): void {
  showOnce(hasScene, show)
}

/** What comes by itself must not cover a question that runs out: it waits until the player is free. */
export function whenFree(show: () => void, isPlace = anywhere): void {
  showOnce(() => isFree() && isPlace(), show)
}

/** Nor does a draw interrupt who has gone on to something else: he sees it where he draws, or back in the lobby. */
export function whenBackAtDraws(show: () => void): void {
  whenFree(show, isAtDraws)
}

export function showWaiting(): void {
  for (const each of [...waiting]) {
    if (!each.mayShow()) continue
    waiting.splice(waiting.indexOf(each), 1)
    each.show()
  }
}
