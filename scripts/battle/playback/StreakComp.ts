/*
 * Moves a node from one point to another within a given time, either straight or along a cubic
 * Bézier curve with two random control points. `startTween` chooses a function from the share of
 * the flight to a position, and the tween feeds it eased shares from 0 to 1.
 */
import { Component, type Node, type Point, tween } from '#engine'

const maxBend = 30

/** Flies its node through the parent's space. */
export class StreakComp extends Component {
  /** With `turnHead` the child "head" looks to the target. */
  startTween(
    from: Point,
    to: Point,
    seconds: number,
    delay = 0,
    done: ((flying: Node) => void) | null = null,
    turnHead = false,
    curved = true,
    mirrored = false,
  ): void {
    const { node } = this
    const way = curved ? this.curve(from, to, mirrored) : straight(from, to)
    // The node stands at its start even while the delay runs.
    Object.assign(node, from)
    if (turnHead) this.turnHead(from, to)
    tween(node)
      .wait(delay)
      .run(seconds, share => Object.assign(node, way(share)), 'smooth')
      .call(() => done?.(node))
      .start()
  }

  /** In [0, 1). */
  streakRandom(): number {
    return Math.random()
  }

  private curve(from: Point, to: Point, mirrored: boolean): (share: number) => Point {
    // At most 30 to the right or upwards; negative distances pass uncapped. Mirroring flips only
    // the horizontal bend.
    const dx = Math.min(to.x - from.x, maxBend) * (mirrored ? -1 : 1)
    const dy = Math.min(to.y - from.y, maxBend)
    // Each call draws anew for x and y, so the two control points differ.
    const bend = () => ({ x: from.x + this.streakRandom() * dx, y: from.y + this.streakRandom() * dy })
    const first = bend()
    const second = bend()
    const between = (share: number, axis: 'x' | 'y') => {
      const rest = 1 - share
      return (
        rest ** 3 * from[axis] +
        3 * rest ** 2 * share * first[axis] +
        3 * rest * share ** 2 * second[axis] +
        share ** 3 * to[axis]
      )
    }
    return share => ({ x: between(share, 'x'), y: between(share, 'y') })
  }

  private turnHead(from: Point, to: Point): void {
    const head = this.node.find('head')
    if (!head) return
    // `atan2` gives 0 for rightwards, the head looks up at 0: a target straight above gives 90 -
    // 90 = 0.
    head.angle = (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI - 90
    head.active = true
  }
}

function straight(from: Point, to: Point): (share: number) => Point {
  return share => ({ x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share })
}
