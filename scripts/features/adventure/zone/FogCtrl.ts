import { Component, type Node, type Point, type Tween, tween } from '#engine'

/** The clear circle that a zone begins with. */
const least = 100
const seconds = 0.3
/** The picture of the rim, for a clear circle of this radius. */
const rim = { half: 840, range: 500 }

/** The fog over a zone, with a clear circle round the place where the party has come in. It never closes again. */
export class FogCtrl extends Component {
  rim!: Node
  right!: Node
  left!: Node
  above!: Node
  below!: Node
  private target = least
  private growing: Tween<object> | null = null
  private _shown = least

  /** In the world. */
  set fogPos({ x, y }: Point) {
    const { node } = this
    const place = node.parent!.toLocal(x, y)
    // Between pixels a seam would show where the picture of the rim ends.
    node.x = Math.round(place.x)
    node.y = Math.round(place.y)
  }

  /** How far the party sees: only ever further. */
  get range(): number {
    return this.target
  }
  set range(range: number) {
    if (range < this.target) return
    this.target = range
    this.growing?.stop()
    this.growing = tween(this as { shownRange: number })
      .to(seconds, { shownRange: range }, 'sineOut')
      .start()
  }

  get shownRange(): number {
    return this._shown
  }
  set shownRange(range: number) {
    this._shown = range
    const half = Math.round((rim.half * range) / rim.range)
    const { right, left, above, below } = this
    this.rim.width = this.rim.height = right.height = left.height = half * 2
    this.rim.x = -half
    right.x = half
    left.x = -half - left.width
    this.rim.y = right.y = left.y = half
    above.x = below.x = -above.width / 2
    above.y = half + above.height
    below.y = -half
  }

  reset(): void {
    this.growing?.stop()
    this.target = least
    this.shownRange = least
  }

  override onDestroy(): void {
    this.growing?.stop()
  }
}
