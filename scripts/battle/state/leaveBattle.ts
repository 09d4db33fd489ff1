import { TableDataMgr } from '#core/TableDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { messageHold } from './messageHold'

/** For those who play and for those who watch. The server's answer leads into the lobby. */
export function leaveBattle(): void {
  messageHold.leave()
  if (TableDataMgr.isSpectator) WebSocketMgr.instance.ReqLeaveLookon()
  else WebSocketMgr.instance.ReqLeaveTable()
}
