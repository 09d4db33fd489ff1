import { WebSocketMgr } from '#network/WebSocketMgr'

/** Sends now, or as soon as a connection has opened. Whoever taps again meanwhile does not begin it anew. */
export function whenConnected(send: () => void): void {
  const socket = WebSocketMgr.instance
  if (socket.IsConnected) send()
  else if (socket.Connectting) socket.onConnected = send
  else socket.Connect(false, send)
}
