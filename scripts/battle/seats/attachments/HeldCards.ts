import { Component, sprite } from '#engine'

/** Between neighbours, and of the whole fan. */
const maxStepDegrees = 7
const maxFanDegrees = 44
const fanRadius = 150

/** What somebody holds, fanned out and seen from behind: shared cards, then his own. */
export class HeldCards extends Component {
  private counts = [0, 0]

  show(kind: 0 | 1, count: number): void {
    if (this.counts[kind] === count) return
    this.counts[kind] = count
    const [shared = 0, built = 0] = this.counts
    const all = shared + built
    const between = Math.min(maxStepDegrees, maxFanDegrees / Math.max(1, all - 1))
    this.node.destroyChildren()
    for (let i = 0; i < all; i++) {
      const angle = (i - (all - 1) / 2) * between
      const turn = (angle * Math.PI) / 180
      const place = { x: fanRadius * Math.sin(turn), y: fanRadius * Math.cos(turn) - fanRadius, angle: -angle }
      this.node.addChild(sprite('back', { picture: `card/card_0_${i < shared ? 1 : 2}`, w: 74, h: 101, ...place }).node)
    }
  }
}
