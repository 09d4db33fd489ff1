import { Align, type Node, view } from '#engine'
import { isNotchScreen } from '#ui/motion/geometry'
import { FitsScreen } from './FitsScreen'

/** What the usual margins make room for. */
export const usualMargin = 45

/** On long phones a camera or round corners cover the edges: what lies along them moves inwards. */
export class NotchScreenAdapter extends FitsScreen {
  /** These keep their margins. */
  notChangeNode: Node[] = []
  /** Cameras are lower down: here the usual margins are enough. */
  cornerNodes: Node[] = []
  /** What is stretched between both edges moves less. */
  listLeft = 15
  listRight = 15
  normalLeft = 45
  normalRigth = 45
  /** Otherwise only what lies directly in a kept node moves, and nothing within it. */
  isDeep = true
  private aligns: Align[] = []
  /** How often the margins are added now: where the device covers more than usual, all of them grow. */
  private moved = { left: 0, right: 0 }

  override onLoad(): void {
    this.aligns = this.alignsBelow(this.node)
    super.onLoad()
  }

  /** How far what lies at the right edge has moved. */
  get movedRight(): number {
    return this.moved.right * this.normalRigth
  }

  /** What lies in a part at one edge moves with it; a part with an adapter of its own sees to itself. */
  private alignsBelow(node: Node): Align[] {
    if (node !== this.node && node.get(NotchScreenAdapter)) return []
    const own = node.get(Align)
    const isKept = this.notChangeNode.includes(node)
    const moved = own?.enabled && !isKept ? [own] : []
    const isAtOneEdge = own && (own.left === null) !== (own.right === null)
    if (isAtOneEdge || !(this.isDeep || isKept)) return moved
    return [...moved, ...node.children.flatMap(child => this.alignsBelow(child))]
  }

  /** Adds to the margins: others may have changed them since. */
  protected override fit(): void {
    const least = isNotchScreen() ? 1 : 0
    const left = Math.max(least, view.coveredLeft / usualMargin)
    const right = Math.max(least, view.coveredRight / usualMargin)
    const before = this.moved
    if (left === before.left && right === before.right) return
    this.moved = { left, right }
    for (const align of this.aligns) if (align.alive) this.widen(align, before)
  }

  private widen(align: Align, before: typeof this.moved): void {
    const { left, right } = align
    if (left === null && right === null) return
    const most = this.cornerNodes.includes(align.node) ? 1 : Number.POSITIVE_INFINITY
    const grown = (side: 'left' | 'right') => Math.min(most, this.moved[side]) - Math.min(most, before[side])
    const isStretched = left !== null && right !== null
    if (left !== null) align.left = left + grown('left') * (isStretched ? this.listLeft : this.normalLeft)
    if (right !== null) align.right = right + grown('right') * (isStretched ? this.listRight : this.normalRigth)
    if (align.enabled) align.apply()
  }
}
