// Runs before each file of the game's tests. They share the loaded game: what happened in one is unknown in the next.
import { BattleMgr } from '#battle/state/BattleMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { runningBattle } from '#core/runningBattle'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import { restoreFlags } from './firstFlags'
import { clearWorld } from './harness'

clearWorld()
GameCore.popupLayer = null
BattleMgr.clear()
// Tests of widgets put another one there.
runningBattle.current = BattleMgr
WebSocketMgr.instance.Close()
WebSocketMgr.instance.isCaching = false
GameCore.clearWhenLogout()
GameCore.myUserData.clear()
// Nobody is left who would read what became of his purchase while the line was lost.
GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
UserDataMgr.instance.updateByType(new cmsg.CNotifyUserData())
restoreFlags()
