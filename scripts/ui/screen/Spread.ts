import { Align, Component } from '#engine'

/** The parts of a panel that is higher than it was drawn move apart. */
export class Spread extends Component {
  /** The height it was drawn with. */
  h = 0
  private spread = 1

  override start(): void {
    this.update()
  }

  override update(): void {
    const spread = this.node.height / this.h
    if (spread === this.spread) return
    for (const part of this.node.children) if (!part.get(Align)) part.y *= spread / this.spread
    this.spread = spread
  }
}
