import type { Node } from '#engine'
import { createSpineNode } from '#ui/prefabs/widgetFactories'
import { RuntimeSpine } from './RuntimeSpine'

/** The moving form of a tile's art: made when it is first needed, and fitted to the tile. */
export class LivingArt {
  private spine: RuntimeSpine | null = null

  /** The size is that for which the figures are made. */
  constructor(
    private readonly width: number,
    private readonly height: number,
  ) {}

  play(tile: Node, path: string): void {
    if (!this.spine?.alive) {
      this.spine = createSpineNode()?.need(RuntimeSpine) ?? null
      if (!this.spine) return
      const { node } = this.spine
      node.scaleX = tile.width / this.width
      node.scaleY = tile.height / this.height
      tile.addChild(node, 1)
    }
    this.spine.loadAndPlay(path, 'animation', true, null, false)
  }

  stop(): void {
    if (this.spine?.alive) this.spine.stop()
  }
}

/** The moving form of a skin's picture, for skins that have one. */
export class LivingSkin extends LivingArt {
  constructor() {
    super(420, 560)
  }

  show(tile: Node, skin: { Id: number; battleAnimateSkinId?: number } | undefined): void {
    if (skin?.battleAnimateSkinId) this.play(tile, `skin/${skin.Id}`)
    else this.stop()
  }
}
