import { type Node, Opacity, type Tween, tween } from '#engine'

const liftHeight = 16
/** Moves the item from one height below its place to another. */
type Lift = (from: number, to: number) => (share: number) => void

/** The place of one item in a list, and the item itself once it is needed. */
export class ListCell {
  /** Edges within the content, from its upper left corner. */
  left = 0
  top = 0
  right = 0
  bottom = 0
  visible = false
  /** How far below its place it still is while the list comes in. */
  private rise = 0
  private entry: Tween<object>[] = []

  constructor(
    public node: Node | null,
    /** Lies right below the one before, by its own size, instead of in a cell of the grid. */
    readonly stacked = false,
    private make: (() => Node | null) | null = null,
  ) {}

  /** The item, made now if it was not needed before. */
  fill(content: Node): Node | null {
    const { make } = this
    if (make) {
      this.make = null // also when it fails: once is enough
      this.node = make()
      if (this.node) content.addChild(this.node)
      this.settle()
    }
    return this.node
  }

  /** Puts the item where its cell is. */
  settle(): void {
    const { node, left, top, right, bottom } = this
    if (!node) return
    node.x = left + (right - left) * node.anchorX
    node.y = -top - (bottom - top) * (1 - node.anchorY) - this.rise
  }

  /** Rises the last bit of its way, after the ones before it. */
  appear(delay: number): void {
    this.comeIn(liftHeight, (node, opacity, lift) => [
      tween(opacity).wait(delay).to(0.2, { value: 255 }),
      tween(node).wait(delay).run(0.24, lift(liftHeight, 0), 'sineOut'),
    ])
  }

  /** Comes up from below; its place may change meanwhile. */
  enter(seconds: number, fadeSeconds: number): void {
    this.comeIn(800, (node, opacity, lift) => [
      tween(opacity).to(fadeSeconds, { value: 255 }),
      tween(node).run(seconds, lift(800, -2)).run(0.2, lift(-2, 0)),
    ])
  }

  /** The item is wanted elsewhere: nothing of this list moves it any more. */
  leave(): void {
    if (!this.node || !this.entry.some(({ running }) => running)) return
    for (const motion of this.entry) motion.stop()
    this.node.need(Opacity).value = 255
  }

  private comeIn(rise: number, motions: (node: Node, opacity: Opacity, lift: Lift) => Tween<object>[]): void {
    const { node } = this
    if (!node) return
    this.leave()
    const lift: Lift = (from, to) => share => {
      this.rise = from + (to - from) * share
      this.settle()
    }
    lift(rise, rise)(0)
    const opacity = node.get(Opacity) ?? node.add(Opacity)
    opacity.value = 0
    this.entry = motions(node, opacity, lift)
    for (const motion of this.entry) motion.start()
  }
}
