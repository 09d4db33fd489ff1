import type { Node, Touch } from '#engine'

const stopTouch = (touch: Touch) => touch.stop()

/** As long as it `ignores` them, touches reach neither the node nor anything in it. */
export function ignoreTouches(node: Node, ignores: boolean): void {
  for (const type of ['capture:touch-start', 'capture:touch-end']) {
    if (ignores) node.on(type, stopTouch)
    else node.off(type, stopTouch)
  }
}
