/*
 * Handles the server's messages about the session and passes their contents to GameCore, the
 * player's data and the socket. After a lost line the steps form a chain: the account answer asks
 * for the login, the login answer asks for the server time, and the reconnect notice decides
 * between the running battle and the lobby. On a first login these handlers send neither of the
 * two requests. A refused account or login closes the socket and ends the chain.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { GameCore } from '#core/GameCore'
import { ownBattle } from '#core/player/OwnBattle'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { Notices } from './Notices'

const socket = WebSocketMgr.instance

function onAccountAuthResp(reply: cmsg.CRespAccountAuth): void {
  // Taken before the error check, so a refused account sets the time as well.
  GameCore.serverTimeStamp = reply.server_time
  if (reply.error_code) {
    socket.Close()
    return
  }
  GameCore.user_bind_acc = reply.login_name
  GameCore.account_test = reply.input_account
  GameCore.loginUser_Id = reply.user_id
  GameCore.loginType = reply.login_type
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.LoginType, reply.login_type)
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.GameToken, reply.token)
  LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Account, reply.input_account)
  if (socket.IsReconnect) socket.ReqLogin(reply.user_id)
}

function onLoginResp({ error_code, user }: cmsg.CRespLogin): void {
  if (error_code) {
    // Only codes that isLoginUnAdults accepts are kept here; after other errors LoginOutCode stays
    // as it was.
    if (GameCore.isLoginUnAdults(error_code)) GameCore.LoginOutCode = error_code
    socket.Close()
    return
  }
  GameCore.isLogin = true
  GameCore.LoginOutCode = 0
  if (socket.IsReconnect) {
    // The battle that brought it may have ended while the line was lost.
    if (user) GameCore.myUserData.reach(user.level)
    // Must come before the new baseInfo is set, so that the clearing cannot touch it.
    GameCore.myUserData.clear()
  }
  GameCore.myUserData.baseInfo = user
  if (socket.IsReconnect) socket.ReqServerTime()
}

function onReconnectInfo({ table_id, mode_id }: cmsg.CNotifyReconnectInfo): void {
  const { isFinishAll } = UserDataMgr.guideData
  // A battle is played back only for a player who has finished the guide, and only if both table
  // and mode are named.
  const replays = table_id > 0 && mode_id > 0 && isFinishAll
  // Worked out before clearReconnect, while the socket still tells whether the line was lost.
  // Table 0 after a lost line, outside the lobby, gives true; on a first login it is false.
  const goesToLobby = socket.IsReconnect && !replays && !GameCore.currentSceneIsLobby
  socket.clearReconnect()
  if (replays) GameCore.showLoading(true, false, '', false)
  else ownBattle.comeBack()
  // A table that is not played back is still answered, with false.
  if (table_id) socket.ReqReconnect(replays)
  if (goesToLobby) GameCore.gotoLobby()
  else GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
}

function onReconnectResp({ error_code, reconnect }: cmsg.CRespReconnect): void {
  // When a battle is to be played back the loading screen stays, until onReconnectFinish hides it
  // or the refusal below leads away.
  if (!reconnect) GameCore.hideLoading()
  if (!error_code || !reconnect) return
  // The battle ended while he was on his way back: nothing else leads him away from its table.
  socket.ReqReconnect(false)
  ownBattle.comeBack()
  if (!GameCore.currentSceneIsLobby) GameCore.gotoLobby()
}

/** What the server tells of the battle waits until its scene stands, however long no frame is drawn. */
function onNotifyTableStart(): void {
  GameCore.loadScene(TableDataMgr.instance.modeSceneName)
  socket.cacheTimeoutEnable = false
  socket.isCaching = true
}

function onReconnectStart(): void {
  // A battle taken up again starts like a new one, with the same scene and the same holding back
  // of messages; the flag tells the two apart until the recovery is finished.
  onNotifyTableStart()
  TableDataMgr.gameIsReconnect = true
}

function onReconnectFinish(): void {
  TableDataMgr.gameIsReconnect = false
  GameCore.hideLoading()
}

/** Login, clock, the first data, and the way back after a lost connection. */
export const sessionNotices: Notices = {
  [ProtoBufId.CMSG_CRESPACCOUNTAUTH]: onAccountAuthResp,
  [ProtoBufId.CMSG_CRESPLOGIN]: onLoginResp,
  [ProtoBufId.CMSG_CNOTIFYUSERDATA]: notice => UserDataMgr.instance.updateByType(notice),
  [ProtoBufId.CMSG_CRESPSERVERTIME]: ({ server_time }) => GameCore.initGameTime(server_time),
  [ProtoBufId.CMSG_CRESPHEARTBEAT]: ({ server_time }) => {
    GameCore.serverTimeStamp = server_time
  },
  [ProtoBufId.CMSG_CRESPLOGOUT]: ({ error_code }) => {
    // Kept before the socket closes, so that the code is already there for whatever the closing
    // sets off.
    GameCore.LoginOutCode = error_code
    socket.Close()
  },

  [ProtoBufId.CMSG_CNOTIFYRECONNECTINFO]: onReconnectInfo,
  [ProtoBufId.CMSG_CRESPRECONNECT]: onReconnectResp,
  [ProtoBufId.CMSG_CNOTIFYTABLESTART]: onNotifyTableStart,
  [ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERSTART]: onReconnectStart,
  [ProtoBufId.CMSG_CNOTIFYTABLEGAMEDATARECOVERFINISHED]: onReconnectFinish,
}
