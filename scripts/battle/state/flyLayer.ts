import type { Node, Point } from '#engine'
import { BattleState } from './BattleState'

/** A point of the node, as the layer sees it over which cards fly. */
export function posConvert2CardMove(node: Node, point: Point): Point {
  return BattleState.cardMoveNode?.pointFrom(node, point.x, point.y) ?? point
}

/** A point of that layer, as the node sees it. */
export function posConvert2TargetNode(node: Node, point: Point): Point {
  return BattleState.cardMoveNode ? node.pointFrom(BattleState.cardMoveNode, point.x, point.y) : point
}
