import { WebSocketMgr } from '#network/WebSocketMgr'

let wanted = () => {}

/** Sends now, or as soon as a connection has opened. Whoever taps again meanwhile does not begin it anew. */
export function whenConnected(send: () => void): void {
  const socket = WebSocketMgr.instance
  wanted = send
  if (socket.IsConnected) send()
  else if (!socket.Connectting) socket.Connect(false, () => wanted())
}
