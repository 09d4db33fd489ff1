import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'

const holders = new Set<object>()
/** Nobody may fall farther behind the server. */
const maxLagMs = 8000
/** Until the battle of whoever leaves is gone. */
const leavingMs = 3000

/** Only the answer ends the hold. */
let isUntimed = false
let skipsUntil = 0
let catchesUp = false

/** The table that goes has no say about the messages that wait for the next scene. */
function letThrough(): void {
  const isGoing = GameCore.isInGame && !GameCore.popupLayer
  if (!isGoing) WebSocketMgr.instance.isCaching = false
}

function deliver(): void {
  holders.clear()
  letThrough()
}

function skip(until: number): void {
  skipsUntil = until
  if (!isUntimed) deliver()
}

/**
 * The server's messages wait while the battle shows what earlier ones did. Everything that they must not overtake takes
 * hold of them for its time; whoever lets go last delivers them.
 */
export const messageHold = {
  /**
   * Nobody looks at what happens, or it was too long ago: then all of it is true at once, nothing is shown and nothing
   * waits.
   */
  get isSkipped(): boolean {
    const { isBehind, lag } = WebSocketMgr.instance.queue
    catchesUp = lag > maxLagMs || (catchesUp && isBehind)
    return catchesUp || performance.now() < skipsUntil
  },

  /** The answer lets go, once. A hold that is forgotten ends by itself after three seconds. */
  take(): () => void {
    return messageHold.isSkipped ? () => {} : messageHold.insist()
  },

  /** As `take`, but also holds messages when the player is behind. */
  insist(): () => void {
    const { queue } = WebSocketMgr.instance
    // Somebody else delivered them meanwhile: what held them until then counts no more.
    if (!queue.isCaching) holders.clear()
    const holder = {}
    holders.add(holder)
    queue.isCaching = true
    const { holdNumber } = queue
    return () => {
      const isLast = holders.delete(holder) && holders.size === 0
      if (isLast && holdNumber === queue.holdNumber) letThrough()
    }
  },

  /** For what may take longer: only the answer ends it. */
  takeUntimed(): () => void {
    const { queue } = WebSocketMgr.instance
    queue.cacheTimeoutEnable = false
    const release = messageHold.insist()
    queue.cacheTimeoutEnable = true
    isUntimed = true
    return () => {
      isUntimed = false
      release()
    }
  },

  /** The page is hidden: no frame is drawn, and what would be shown never ends. */
  lookAway(): void {
    skip(Number.POSITIVE_INFINITY)
  },

  /** What still waits is old by now. */
  lookAgain(): void {
    skipsUntil = 0
    catchesUp = true
  },

  /** Whoever leaves does not watch the rest before he gets his answer. */
  leave(): void {
    skip(performance.now() + leavingMs)
  },

  /** The last window of the battle closes: the messages go out, whatever still plays. */
  letGo(): void {
    isUntimed = false
    deliver()
  },

  /** The battle is over: what still plays must not release the messages that wait for the next scene. */
  forget(): void {
    holders.clear()
    isUntimed = false
    skipsUntil = 0
    catchesUp = false
  },
}
