// Runs before each file of the game's tests. They share the loaded game: what happened in one is unknown in the next.
import '#features/index'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import { clearWorld } from './harness'

clearWorld()
WebSocketMgr.instance.isCaching = false
Object.assign(GameCore, { isLoadingScene: false, targetSceneName: '', currentSceneName: '' })
GameCore.clearWhenLogout()
GameCore.myUserData.clear()
UserDataMgr.instance.updateByType(new cmsg.CNotifyUserData())
