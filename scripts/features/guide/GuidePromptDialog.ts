/*
 * Puts a text bubble with an arrow beside a target box. show first measures the text, since the
 * bubble's height decides where it can stand; place then picks a side and sets the position, and
 * pointTo puts the arrow on that side. A position fixed by the marker comes last and replaces the
 * computed one.
 */
import { DirectionType } from '#common/enums'
import { words_ch } from '#common/words_ch'
import { Component, type Label, type Node, type RichText, register, view } from '#engine'
import type { Box } from './boxOf'
import type { GuidePromptComp } from './GuidePromptComp'

/** Above and below the text. */
const room = 40
/** Between the target and the bubble. */
const gap = 60
const { left, right, top, bottom } = DirectionType

/** Explains what it points at. Its place is its upper left corner. */
export class GuidePromptDialog extends Component {
  bg!: Node
  contentText!: RichText
  confirmLabel!: Label
  arrowNode!: Node

  show(target: Box, text: string, marker: GuidePromptComp): void {
    const { node, bg, contentText, confirmLabel } = this
    contentText.text = text
    const { height } = contentText.node
    node.height = height + room * 2
    bg.height = node.height
    // The origin is the upper left corner, so y grows negative going down.
    confirmLabel.node.y = -height - room
    confirmLabel.text = marker.isFinished ? words_ch.guidePrompt_finished : words_ch.guidePrompt_nextStep
    const { posx, posy } = marker
    const side = this.place(target, marker)
    this.pointTo(side)
    // Both must be non-zero to count. The arrow keeps the side that place chose.
    if (posx && posy) Object.assign(node, { x: posx, y: posy })
  }

  /** Answers with the side to which the arrow points: where one side has no room, the bubble goes to the other. */
  private place(target: Box, { arrowDirection, offsetx, offsety }: GuidePromptComp): DirectionType {
    const { width, height } = this.node
    const edge = { x: view.width / 2, y: view.height / 2 }
    // The key is the edge of the bubble that carries the arrow: left means that the bubble stands
    // to the right of the target. The target's x and y are its centre.
    const places: Record<DirectionType, { x: number; y: number }> = {
      [left]: { x: target.x + target.w / 2 + gap, y: target.y + height / 2 },
      [right]: { x: target.x - target.w / 2 - gap - width, y: target.y + height / 2 },
      [top]: { x: target.x - width / 2, y: target.y - target.h / 2 - gap },
      [bottom]: { x: target.x - width / 2, y: target.y + target.h / 2 + gap + height },
    }
    let side = arrowDirection || left
    // Swaps once at most; the new side is not tested again.
    if (side === right && places[right].x + offsetx < -edge.x) side = left
    else if (side === left && places[left].x + offsetx + width > edge.x) side = right
    const { x, y } = places[side]
    this.node.x = x + offsetx
    // With a view 720 high and a bubble of 200, y stays between -160 and 360.
    this.node.y = Math.max(height - edge.y, Math.min(edge.y, y + offsety))
    return side
  }

  private pointTo(side: DirectionType): void {
    const { width, height } = this.node
    const [x, y, angle] = {
      [left]: [-30, -height / 2, 90],
      [right]: [width + 30, -height / 2, -90],
      [top]: [width / 2, 30, 0],
      [bottom]: [width / 2, -height - 30, 180],
    }[side] as [number, number, number]
    Object.assign(this.arrowNode, { x, y, angle })
  }
}
register('GuidePromptDialog', GuidePromptDialog)
