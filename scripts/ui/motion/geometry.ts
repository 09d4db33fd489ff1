import { GameCore } from '#core/GameCore'
import { Align, Label, type Node, type Point, type Touch, view } from '#engine'

export function calHypotenuse(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y)
}

export function angle2Rad(degrees: number): number {
  // biome-ignore lint/suspicious/noApproximativeNumericConstant: all angles were set with four decimals
  return Number(((3.1415 / 180) * degrees).toFixed(2))
}

/** Bends the way between two points a little; straight ways are bent too. */
export function calculate2BezierControlPoint(start: Point, end: Point): Point {
  const dx = end.x - start.x || 20
  const dy = end.y - start.y || 20
  return { x: start.x + dx * Math.cos(0.26), y: start.y + dy * Math.sin(0.26) }
}

/** A flight along such a way: where it is after a share of it. */
export function bentWay(from: Point, to: Point): (share: number) => Point {
  const bend = calculate2BezierControlPoint(from, to)
  return share => {
    const [a, b, c] = [(1 - share) ** 2, 2 * share * (1 - share), share ** 2]
    return { x: a * from.x + b * bend.x + c * to.x, y: a * from.y + b * bend.y + c * to.y }
  }
}

export function calculateASpaceToBSpacePos(a: Node, b: Node, point: Point): Point {
  return b.pointFrom(a, point.x, point.y)
}

export function calculateScreenPosToSpacePos(touch: Touch, node: Node): Point {
  return node.toLocal(touch.x, touch.y)
}

export function uniformScale(width: number, height: number, maxWidth: number, maxHeight: number) {
  const ratio = Math.min(maxWidth / width, maxHeight / height)
  return { width: Math.floor(width * ratio), height: Math.floor(height * ratio) }
}

const frameRatio = () => view.frameWidth / view.frameHeight
const minRatio = 1.76665
const maxRatio = 2.22222

export function isNotchScreen(): boolean {
  return GameCore.isNative && frameRatio() >= 2
}

/** Rises from `min` on 16:9 screens to `max` on 20:9 ones. */
export function convertionNotchScreen(max = 0, min = 0): number {
  const most = Math.max(max, 0)
  const span = most - min > 0 ? most - min : most
  const ratio = frameRatio()
  if (ratio < minRatio) return min
  if (ratio > maxRatio) return most
  return most - (span * (maxRatio - ratio)) / (maxRatio - minRatio)
}

export function setNodeLayer(node: Node, layer: number): void {
  node.layer = layer
  for (const child of node.children) setNodeLayer(child, layer)
}

/** Aligns the node and everything below it at once. */
export function updateAllWidgets(node: Node): void {
  node.get(Align)?.apply()
  for (const child of node.children) updateAllWidgets(child)
}

export function addLabelOutLine(node: Node): void {
  const label = node.need(Label)
  label.outline = 1.3
  label.outlineColor = 0x1e1e1e
}
