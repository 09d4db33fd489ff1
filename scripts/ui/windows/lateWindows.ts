import { GameCore } from '#core/GameCore'
import { assets, input, loop, type Node } from '#engine'

interface Request {
  key: string
  /** What the player tapped for it. */
  tapped: Node | null
  open(come: boolean): void
  isAnswered?: boolean
}

/** Nobody sees a sign that goes away at once. */
const secondsUntilSign = 0.4

let waiting: Request[] = []
/** Takes the sign away. */
let endSign: (() => void) | null = null

function showSign(): void {
  if (endSign) return
  const sign = loop.after(secondsUntilSign, () => {
    endSign = () => GameCore.hideLoading()
    GameCore.showLoading()
  })
  endSign = () => sign.stop()
}

function hideSign(): void {
  endSign?.()
  endSign = null
}

function openNext(): void {
  while (waiting[0]?.isAnswered) {
    const { key, open } = waiting.shift()!
    if (waiting.length === 0) hideSign()
    open(!assets.awaits(key))
  }
}

/** Windows whose file is still on its way: they open in the order in which they were asked for. */
export const lateWindows = {
  /** Impatient players tap again for the same window; each reward has one of its own. */
  ask(key: string, isTap: boolean, open: Request['open']): void {
    if (isTap && waiting.some(request => request.key === key)) return
    const request: Request = { key, tapped: isTap ? input.tapped : null, open }
    waiting.push(request)
    showSign()
    assets.load(key, () => {
      request.isAnswered = true
      openNext()
    })
  },

  /** The player has changed his mind: nothing that he tapped before comes any more. Answers whether anything was to. */
  giveUp(): boolean {
    const { tapped } = input
    const wanted = waiting.filter(request => !request.tapped || request.tapped === tapped)
    if (wanted.length === waiting.length) return false
    waiting = wanted
    if (waiting.length === 0) hideSign()
    openNext()
    return true
  },

  /** Nobody waits for them any more. */
  forget(): void {
    waiting = []
    hideSign()
  },
}
