import type { Node, Point } from '#engine'
import { calculateASpaceToBSpacePos } from '#ui/view/geometry'
import type { GameAnimateMgr } from './GameAnimateMgr'

/** Where the running battle shows itself. Between battles, and where nobody watches, it is empty. */
class Stage {
  /** Cards fly over it. */
  layer: Node | null = null
  effects: GameAnimateMgr | null = null

  /** A point of the node, as the layer sees it. */
  fromNode(node: Node, point: Point): Point {
    return this.layer ? calculateASpaceToBSpacePos(node, this.layer, point) : point
  }

  /** A point of the layer, as the node sees it. */
  toNode(node: Node, point: Point): Point {
    return this.layer ? calculateASpaceToBSpacePos(this.layer, node, point) : point
  }

  clear(): void {
    this.effects?.clear()
    this.effects = null
    this.layer = null
  }
}

export const stage = new Stage()
