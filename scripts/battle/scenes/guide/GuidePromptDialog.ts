import { DirectionType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node, type RichText, view } from '#engine'

const paddingY = 40
/** The frame's picture reaches so far out. */
const frameRim = 22
/** Between the target and the bubble. */
const gap = 60
const { left, right, top, bottom } = DirectionType

interface Rect {
  x: number
  y: number
  width: number
  height: number
}

/** Explains what it points at. Its place is its upper left corner. */
export class GuidePromptDialog extends Component {
  bg!: Node
  /** As large as the text. */
  textUItrans!: Node
  contentText!: RichText
  confirm!: Node
  confirmLabel!: Label
  arrowNode!: Node

  /** Beside the rectangle, whose place is its lower left corner, unless it has a place of its own. */
  setData(
    rectangle: Rect,
    text: string | undefined,
    posx: number,
    posy: number,
    direction: DirectionType | 0,
    offsetx: number,
    offsety: number,
    isLast: boolean,
  ): void {
    const { node, bg, textUItrans, contentText, confirm, confirmLabel } = this
    contentText.text = text ?? ''
    const { height } = textUItrans
    node.height = height + paddingY * 2
    bg.height = node.height + frameRim * 2
    confirm.y = -height - paddingY
    confirmLabel.text = isLast ? words_ch.guidePrompt_finished : words_ch.guidePrompt_nextStep
    if (posx && posy) {
      this.pointTo(direction || left)
      Object.assign(node, { x: posx, y: posy })
    } else this.pointTo(this.place(rectangle, direction || left, offsetx, offsety))
  }

  /** Answers with the side to which the arrow points: where one side has no room, the bubble goes to the other. */
  private place(rect: Rect, wanted: DirectionType, offsetx: number, offsety: number): DirectionType {
    const { width, height } = this.node
    const edge = { x: view.width / 2, y: view.height / 2 }
    const middle = rect.x + (rect.width - width) / 2
    const beside = rect.y + (height + rect.height) / 2
    const places: Record<DirectionType, { x: number; y: number }> = {
      [left]: { x: rect.x + rect.width + gap, y: beside },
      [right]: { x: rect.x - width - rect.width / 2 - gap, y: beside },
      [top]: { x: middle, y: rect.y - gap },
      [bottom]: { x: middle, y: rect.y + rect.height + gap + height },
    }
    let side = wanted
    if (side === right && places[right].x + offsetx < -edge.x) side = left
    else if (side === left && places[left].x + offsetx + width > edge.x) side = right
    const { x, y } = places[side]
    this.node.x = x + offsetx
    this.node.y = Math.max(height - edge.y, Math.min(edge.y, y + offsety))
    return side
  }

  private pointTo(side: DirectionType): void {
    const { width, height } = this.node
    const [x, y, angle] = {
      [left]: [-30, -height / 2, 90],
      [right]: [width + 30, -height / 2, -90],
      [top]: [width / 2, 39, 0],
      [bottom]: [width / 2, -height - 39, 180],
    }[side] as [number, number, number]
    Object.assign(this.arrowNode, { x, y, angle })
  }
}
