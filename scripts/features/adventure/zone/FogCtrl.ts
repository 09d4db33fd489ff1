import { Component, type Node, type Point, type Tween, tween, view } from '#engine'

/** The clear circle that a zone begins with. */
const minRadius = 100
const clearingSeconds = 0.3
/** The picture of the rim, for a clear circle of this radius. */
const rim = { half: 840, range: 500 }

/** Between pixels a seam would show where the picture of the rim ends. */
const onPixel = (length: number) => Math.round(length * view.pixels) / view.pixels

/** The fog over a zone, with a clear circle round the place where the party has come in. It never closes again. */
export class FogCtrl extends Component {
  rim!: Node
  right!: Node
  left!: Node
  above!: Node
  below!: Node
  private target = minRadius
  private growing: Tween<object> | null = null
  private _shown = minRadius

  /** In the world. */
  set fogPos({ x, y }: Point) {
    const [left, top] = [view.width / 2, view.height / 2]
    const place = this.node.parent!.toLocal(onPixel(x + left) - left, onPixel(y + top) - top)
    Object.assign(this.node, { x: place.x, y: place.y })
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
      .to(clearingSeconds, { shownRange: range }, 'sineOut')
      .start()
  }

  get shownRange(): number {
    return this._shown
  }
  set shownRange(range: number) {
    this._shown = range
    const half = onPixel((rim.half * range) / rim.range)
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
    this.target = minRadius
    this.shownRange = minRadius
  }

  override onDestroy(): void {
    this.growing?.stop()
  }
}

/** The agreed name. */
export { FogCtrl as fogCtrl }
