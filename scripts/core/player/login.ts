import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { PoolMgr } from '#core/assets/PoolMgr'
import { CoreState } from '#core/CoreState'
import { channelOf } from '#core/host/channels'
import { hideLoading } from '#core/scenes/sceneCalls'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'

/** Stores and pools of the logged-in player; each is emptied when the login ends. */
interface SessionStore {
  clear(): void
  /** Somebody else logged in: what a reconnection keeps must go too. */
  forgetPlayer?(): void
}

const sessionStores: SessionStore[] = []

/** The store is emptied whenever the login ends, in the order of registration. */
export function clearsAtLogout(store: SessionStore): void {
  sessionStores.push(store)
}

export function forgetPlayer(): void {
  CoreState.oldLadder = null
  CoreState.arrivals.length = 0
  for (const store of sessionStores) store.forgetPlayer?.()
}

export function initGameTime(serverTime: number): void {
  CoreState.clock.start(serverTime)
}

export function stopGameTick(): void {
  CoreState.clock.stop()
}

export function clearWhenLogout(): void {
  CoreState.lastMatchModeId = 0
  // The match window does not open by itself any more: it must not begin a match when somebody opens it.
  CoreState.autoMatch = false
  CoreState.isLogin = false
  CoreState.isInGame = false
  CoreState.clock.loginTs = 0
  stopGameTick()
  for (const store of sessionStores) store.clear()
  PoolMgr.instance.clearAll()
  CoreState.user_bind_acc = ''
}

export function onLogout(): void {
  CoreState.myUserData.clear()
  hideLoading()
  clearWhenLogout()
  // The lobby may be on its way to somebody who still sees the login.
  if ((CoreState.targetSceneName || CoreState.currentSceneName) === 'loginscene') return
  CoreState.loadScene('loginscene')
}

export function reLogin(): void {
  clearWhenLogout()
  if (CoreState.isDebug) WebSocketMgr.instance.ReqAccountAuth(CoreState.account_test)
  else {
    const account = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)
    const token = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)
    WebSocketMgr.instance.ReqAccountAuth(account, CoreState.loginType, token, '', '', 0, '', '', true)
  }
}

export function clearAccountInfo(): void {
  LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
  CoreState.LoginOutCode = 0
  WebSocketMgr.instance.Close()
}

export function getAccountLoginType(): gamedef.AccountLoginType {
  return channelOf(CoreState.platform).login
}

export function isLoginUnAdults(code: number): boolean {
  return CoreState.isPlatformAntiAddiction || CoreState.NotAdault.includes(code)
}

export function clearLastModeData(): void {
  CoreState.lastMatchModeId = 0
  CoreState.lastGameIsWin = false
}
