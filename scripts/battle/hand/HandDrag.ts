import type { CardComp } from '#battle/table/card/CardComp'
import { app, type Node, view as screen, type Touch } from '#engine'

interface Row {
  readonly node: Node
  readonly cardComps: CardComp[]
  layoutmarkDirty: boolean
}

/** In pixels of the screen; less is a click. */
const leastMove = 5

/** With the mouse a card is pulled to another place in the row. */
export class HandDrag {
  /** Pressed, and perhaps pulled. */
  dragingCard: CardComp | null = null
  isDraging = false
  private pressedAt = 0

  constructor(private readonly row: Row) {}

  press(card: CardComp, touch: Touch): void {
    this.dragingCard = card
    this.pressedAt = touch.x
    const { node } = this.row
    card.node.index = node.children.length - 1
    node.on('touch-move', this.move, this)
    node.on('touch-end', this.release, this)
    node.on('touch-cancel', this.release, this)
    app.on('hide', this.release, this)
  }

  private move(touch: Touch): void {
    const { dragingCard: card, row } = this
    if (!card || (!this.isDraging && Math.abs(touch.x - this.pressedAt) * screen.scale < leastMove)) return
    if (!this.isDraging) {
      this.isDraging = true
      // The others close the gap. Laid out at every move, they would start again and again and never get there.
      row.layoutmarkDirty = true
    }
    const { x } = row.node.toLocal(touch.x, touch.y)
    if (Math.abs(x) > row.node.width / 2) {
      this.stop()
      return
    }
    card.node.x = x
  }

  private release(touch?: Touch): void {
    touch?.stop()
    this.stop()
  }

  /** The card stays where it was let go. */
  stop(): void {
    const { dragingCard: card, row } = this
    this.forget()
    if (!card) return
    if (card.alive) {
      const { cardComps } = row
      cardComps.splice(cardComps.indexOf(card), 1)
      const place = this.getDragCardIndex(card)
      cardComps.splice(place, 0, card)
      card.node.index = place
    }
    row.layoutmarkDirty = true
  }

  forget(): void {
    app.offAll(this)
    this.row.node.offAll(this)
    this.dragingCard = null
    this.isDraging = false
  }

  private getDragCardIndex(card: CardComp): number {
    const { x } = card.node
    const others = this.row.cardComps
    const next = others.findIndex(other => x <= other.node.x)
    return next < 0 ? others.length : next
  }
}
