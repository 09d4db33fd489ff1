import { type Node, Opacity, stopTweens, tween } from '#engine'

const LIFT = 16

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

  constructor(
    public node: Node | null,
    /** Lies right below the one before, by its own size, instead of in a cell of the grid. */
    readonly stacked = false,
    private make: (() => Node | null) | null = null,
  ) {}

  /** The item, made now if it was not needed before. */
  fill(content: Node): Node | null {
    if (this.make) {
      this.node = this.make()
      this.make = null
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
    const { node } = this
    if (!node) return
    const opacity = node.get(Opacity) ?? node.add(Opacity)
    const lift = (share: number) => {
      this.rise = LIFT * (1 - share)
      this.settle()
    }
    opacity.value = 0
    lift(0)
    tween(opacity).wait(delay).to(0.2, { value: 255 }).start()
    tween(node).wait(delay).run(0.24, lift, 'sineOut').start()
  }

  /** Comes up from below; its place may change meanwhile. */
  enter(seconds: number, fadeSeconds: number): void {
    const { node } = this
    if (!node) return
    const opacity = node.get(Opacity) ?? node.add(Opacity)
    for (const target of [node, opacity]) stopTweens(target)
    opacity.value = 0
    tween(opacity).to(fadeSeconds, { value: 255 }).start()
    const from = (start: number, end: number) => (share: number) => {
      this.rise = start + (end - start) * share
      this.settle()
    }
    from(800, 800)(0)
    tween(node).run(seconds, from(800, -2)).run(0.2, from(-2, 0)).start()
  }
}
