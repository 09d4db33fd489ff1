import { GameCore } from '#core/GameCore'
import type { Component, Timer, Touch } from '#engine'

/** In seconds */
const held = 0.3

/** On phones a finger that stays on the view, or on anything in it, tells more. */
export function onLongPress(view: Component, pressed: (touch: Touch) => void): void {
  if (!GameCore.isNative) return
  let timer: Timer | null = null
  const stop = () => timer?.stop()
  view.node.on('capture:touch-start', (touch: Touch) => {
    stop()
    timer = view.after(held, () => {
      if (!view.node.shown) return
      // Its release uses nothing.
      touch.useUp()
      pressed(touch)
    })
  })
  view.node.on('capture:touch-end', stop)
  view.node.on('touch-cancel', stop)
}
