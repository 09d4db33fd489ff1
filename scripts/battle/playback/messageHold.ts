import { WebSocketMgr } from '#network/WebSocketMgr'

const holders = new Set<object>()
/** In milliseconds: nobody may fall farther behind the server. */
export const late = 8000

/**
 * The server's messages wait while the battle shows what earlier ones did. Everything that they must not overtake takes
 * hold of them for its time; whoever lets go last delivers them.
 */
export const messageHold = {
  /** The answer lets go, once. A hold that is forgotten ends by itself after three seconds. */
  take(): () => void {
    const socket = WebSocketMgr.instance
    if (socket.lag > late) return () => {}
    return messageHold.insist()
  },

  /** Also when the player is behind. */
  insist(): () => void {
    const socket = WebSocketMgr.instance
    // Somebody else delivered them meanwhile: what held them until then counts no more.
    if (!socket.isCaching) holders.clear()
    const holder = {}
    holders.add(holder)
    socket.isCaching = true
    const { holdNumber } = socket
    return () => {
      const isLast = holders.delete(holder) && holders.size === 0
      if (isLast && holdNumber === socket.holdNumber) socket.isCaching = false
    }
  },

  /** For what may take longer: only the answer ends it. */
  takeUntimed(): () => void {
    const socket = WebSocketMgr.instance
    socket.cacheTimeoutEnable = false
    const release = messageHold.insist()
    socket.cacheTimeoutEnable = true
    return release
  },

  /** The last window of the battle closes: the messages go out, whatever still plays. */
  letGo(): void {
    holders.clear()
    WebSocketMgr.instance.isCaching = false
  },

  /** The battle is over: what still plays must not release the messages that wait for the next scene. */
  forget(): void {
    holders.clear()
  },
}
