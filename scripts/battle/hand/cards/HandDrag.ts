import { BattleMgr } from '#battle/state/BattleMgr'
import type { CardComp } from '#battle/table/card/CardComp'
import { GameCore } from '#core/GameCore'
import { app, type Node, view as screen, type Touch } from '#engine'
import type { PulledCard } from './PulledCard'

interface Row {
  readonly node: Node
  readonly cardComps: CardComp[]
  layoutmarkDirty: boolean
  readonly pulled: PulledCard
}

/** Less is a click. */
const minDragPixels = 5
/** A finger never rests. */
const minSlidePixels = 10

/** A card is pulled onto the table to be used, and with the mouse to another place in the row. */
export class HandDrag {
  /** Pressed, and perhaps pulled. */
  dragingCard: CardComp | null = null
  isDraging = false
  /** It has left the row. */
  private isLifted = false
  private isRefused = false
  private pressed = { x: 0, y: 0 }

  constructor(private readonly row: Row) {}

  press(card: CardComp, { x, y }: Touch): void {
    this.dragingCard = card
    this.pressed = { x, y }
    const { node } = this.row
    card.node.index = node.children.length - 1
    node.on('touch-move', this.move, this)
    node.on('touch-end', this.release, this)
    node.on('touch-cancel', this.release, this)
    app.on('hide', this.stop, this)
  }

  private move(touch: Touch): void {
    const { dragingCard: card, row } = this
    if (!card || touch.usedUp) return
    const [dx, dy] = [touch.x - this.pressed.x, touch.y - this.pressed.y]
    // Whoever pulls a card does not want to read it.
    if (Math.hypot(dx, dy) * screen.scale >= minSlidePixels) card.clearcountDown()
    const { x, y } = row.node.toLocal(touch.x, touch.y)
    if (!this.isLifted && !this.isRefused && this.isOver(card, y)) {
      this.isLifted = row.pulled.lift(card)
      this.isRefused = !this.isLifted
      if (this.isLifted) {
        this.begin()
        // What it was for is over: it must not answer the next question.
        BattleMgr.on('endOperate', this.stop, this)
      }
    }
    if (this.isLifted) Object.assign(card.node, { x, y })
    else if (!GameCore.isNative) this.slide(card, x, dx)
  }

  private isOver(card: CardComp, y: number): boolean {
    return y > card.height / 2
  }

  private begin(): void {
    if (this.isDraging) return
    this.isDraging = true
    // The others close the gap. If every move laid them out, they would begin anew each time and never get there.
    this.row.layoutmarkDirty = true
  }

  private slide(card: CardComp, x: number, dx: number): void {
    if (!this.isDraging && Math.abs(dx) * screen.scale < minDragPixels) return
    this.begin()
    if (Math.abs(x) > this.row.node.width / 2) this.stop()
    else card.node.x = x
  }

  private release(touch: Touch): void {
    const { dragingCard: card, isLifted, row } = this
    touch.stop()
    this.stop()
    if (!card?.alive || !isLifted) return
    // Where the system took the finger away, nobody has let the card go.
    const isLetGo = touch.type === 'touch-end'
    if (isLetGo && this.isOver(card, row.node.toLocal(touch.x, touch.y).y)) row.pulled.drop(touch)
    else row.pulled.putBack(card)
  }

  /** Within the row the card stays where it was let go. */
  stop(): void {
    const { dragingCard: card, row } = this
    const isMoved = this.isDraging && !this.isLifted
    this.forget()
    if (!card) return
    if (card.alive) card.node.index = isMoved ? this.moveTo(card) : row.cardComps.indexOf(card)
    row.layoutmarkDirty = true
  }

  forget(): void {
    app.offAll(this)
    BattleMgr.removeAll(this)
    this.row.node.offAll(this)
    this.dragingCard = null
    this.isDraging = false
    this.isLifted = false
    this.isRefused = false
  }

  private moveTo(card: CardComp): number {
    const { cardComps } = this.row
    cardComps.splice(cardComps.indexOf(card), 1)
    const place = this.getDragCardIndex(card)
    cardComps.splice(place, 0, card)
    return place
  }

  private getDragCardIndex(card: CardComp): number {
    const { x } = card.node
    const others = this.row.cardComps
    const next = others.findIndex(other => x <= other.node.x)
    return next < 0 ? others.length : next
  }
}
