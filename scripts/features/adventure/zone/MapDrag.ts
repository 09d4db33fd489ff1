import { Component, type Point, type Touch } from '#engine'

/** A finger that went this far moves the map and means no stop. */
const minDragDistance = 10

/** Moves a map under the finger. Each step is told by the event 'dragged' of the node. */
export class MapDrag extends Component {
  /** The map rests while it moves by itself. */
  isFree = false
  /** The nearest place to which it may be moved. */
  clamped = (at: Point): Point => at
  private startDragPos: Point | null = null
  private isDragged = false

  override onLoad(): void {
    this.node.on('capture:touch-start', this.hold, this)
    this.node.on('capture:touch-move', this.move, this)
    this.node.on('capture:touch-end', this.letGo, this)
    this.node.on('capture:touch-cancel', this.letGo, this)
  }

  private hold(): void {
    if (this.isFree) this.startDragPos = { x: this.node.x, y: this.node.y }
  }

  private move(touch: Touch): void {
    if (!this.startDragPos) return
    const parent = this.node.parent!
    const [now, start] = [parent.toLocal(touch.x, touch.y), parent.toLocal(touch.startX, touch.startY)]
    const [dx, dy] = [now.x - start.x, now.y - start.y]
    if (!this.isDragged) {
      if (Math.hypot(dx, dy) < minDragDistance) return
      this.isDragged = true
      // From here on no stop gets the tap.
      touch.take(this.node)
    }
    Object.assign(this.node, this.clamped({ x: this.startDragPos.x + dx, y: this.startDragPos.y + dy }))
    this.node.emit('dragged')
  }

  private letGo(): void {
    this.startDragPos = null
    this.isDragged = false
  }
}
