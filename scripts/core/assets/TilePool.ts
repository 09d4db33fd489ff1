import type { Component, Node } from '#engine'

/** What a tile shows belongs to one owner at a time. */
export interface Tile extends Component {
  /** As a new one, whatever it showed. */
  clear(): void
}

/** An object pool: large tiles that lists hand back for reuse. */
export class TilePool {
  private readonly nodes: Node[] = []
  /** Components of a new node. */
  private parts = 0

  /** `tileOf` finds the tile on a node, `make` a new node. */
  constructor(
    private readonly make: () => Node | null,
    private readonly tileOf: (node: Node) => Tile | null,
  ) {}

  take(forceNew = false): Node | null {
    const node = (forceNew ? undefined : this.nodes.pop()) ?? this.make()
    this.parts = node?.components.length ?? 0
    return node
  }

  giveBack(node: Node): void {
    if (!node.alive || this.nodes.includes(node)) return
    const tile = this.tileOf(node)
    // A tile that its owner made into a button cannot be anybody else's.
    if (!tile || node.components.length !== this.parts) {
      node.destroy()
      return
    }
    node.detach()
    // The tile listens anew as soon as it shows something.
    node.dropListeners()
    // Lists hide what is out of view, and owners shrink what they show.
    Object.assign(node, { active: true, x: 0, y: 0, angle: 0, scale: 1 })
    tile.clear()
    this.nodes.push(node)
  }

  clear(): void {
    for (const node of this.nodes.splice(0).reverse()) node.destroy()
  }
}
