import { input, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { rest } from '#ui/controls/buttons/restUntilAnswered'

/**
 * Sends now, or as soon as a connection has opened. Whoever taps again meanwhile does not begin it anew. What was tapped
 * shows that it was heard.
 */
export function whenConnected(send: () => void, tapped: Node | null = input.tapped): void {
  const socket = WebSocketMgr.instance
  if (socket.IsConnected) {
    send()
    return
  }
  if (tapped) restUntilOpen(tapped)
  if (socket.Connectting) socket.onConnected = send
  else socket.Connect(false, send)
}

/** And until what was then sent is answered. */
function restUntilOpen(tapped: Node): void {
  const socket = WebSocketMgr.instance
  const end = rest(tapped)
  const wait = {}
  const go = () => {
    socket.removeAll(wait)
    socket.whenAnswered(end)
  }
  for (const event of ['open', 'close', 'error'] as const) socket.on(event, go, wait)
}
