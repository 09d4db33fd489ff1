import { WebSocketMgr } from '#network/WebSocketMgr'

/** Sends now, or as soon as a new connection has opened. */
export function whenConnected(send: () => void): void {
  if (WebSocketMgr.instance.IsConnected) send()
  else WebSocketMgr.instance.Connect(false, send)
}
