import type { Node, Touch } from '#engine'

/** A tap on something that lies on a seat does not reach the seat. */
export function onTap(button: Node, tapped: () => void): void {
  button.on('capture:touch-end', (touch: Touch) => {
    touch.stop()
    tapped()
  })
}
