/*
 * Moves a light along a curve between two nodes, then hides it and reports back.
 */
import { type Node, type Skeleton, tween } from '#engine'
import { bentWay } from '#ui/motion/geometry'

const seconds = { flight: 0.3, rest: 0.1 }

/** A light goes from what was used to what it changes. */
export function flyTrail(trail: Skeleton, source: Node | null, target: Node, arrived: () => void): void {
  const { node } = trail
  const { parent } = node
  // Without a start the callback still runs, at once, so whoever waits for it goes on.
  if (!source || !parent) {
    arrived()
    return
  }
  // Both ends are converted to the space of the light's parent, in which its x and y are written.
  const way = bentWay(parent.pointFrom(source, 0, 0), parent.pointFrom(target, 0, 0))
  node.active = true
  trail.play('animation', { loop: true })
  tween(node)
    .run(seconds.flight, share => Object.assign(node, way(share)), 'smooth')
    .wait(seconds.rest)
    .call(() => {
      node.active = false
      arrived()
    })
    .start()
}
