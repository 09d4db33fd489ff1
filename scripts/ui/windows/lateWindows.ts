import { GameCore } from '#core/GameCore'
import { assets, loop } from '#engine'

interface Request {
  key: string
  open(come: boolean): void
}

/** Nobody sees a sign that goes away at once. */
const secondsUntilSign = 0.4

let waiting: Request[] = []

function bring(key: string): void {
  let signed = false
  const sign = loop.after(secondsUntilSign, () => {
    signed = true
    GameCore.showLoading()
  })
  assets.load(key, () => {
    sign.stop()
    if (signed) GameCore.hideLoading()
    const requests = waiting
    waiting = []
    for (const { key, open } of requests) open(!assets.awaits(key))
  })
}

/** Windows whose bundle is still on its way: they open in the order in which they were asked for. */
export const lateWindows = {
  /** Impatient players tap again for the same window; each reward has one of its own. */
  ask(key: string, isTap: boolean, open: Request['open']): void {
    if (isTap && waiting.some(request => request.key === key)) return
    waiting.push({ key, open })
    if (waiting.length === 1) bring(key)
  },

  /** Nobody waits for them any more. */
  forget(): void {
    waiting = []
  },
}
