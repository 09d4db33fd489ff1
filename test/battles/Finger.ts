import { input, type Node, scenes } from '#engine'
import { nextChoice } from '#test/browser/battlePage'
import type { World } from '#test/harness'

/** Taps whatever the real table offers. */
export class Finger {
  private tried: string[] = []

  constructor(private readonly world: World) {}

  /** Answers with whether there was something to tap. */
  tap(): boolean {
    const next = nextChoice(this.tried)
    this.tried = next && /card|seat|skill|cancel/.test(next.what) ? [...this.tried, next.what] : []
    if (next) this.press(next.node, next.share)
    return !!next
  }

  /** Whatever covers the node there is tapped in its place. */
  press(node: Node, share = 0): void {
    const middle = node.toWorld((0.5 - node.anchorX + share) * node.width, (0.5 - node.anchorY) * node.height)
    const { x, y } = scenes.camera.toView(middle.x, middle.y)
    input.down(x, y)
    this.world.steps(3)
    input.up(x, y)
  }
}
