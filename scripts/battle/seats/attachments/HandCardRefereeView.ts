/*
 * Lays out another role's hand face up beside his seat. Setting the role adds views for the cards
 * he holds and listens for cardChanged, which adds or removes views later. Changes and hovering
 * only mark the layout as dirty; the next update places all cards once, however many changes came
 * before it.
 */
import { seatOf } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { CardComp } from '#battle/table/card/CardComp'
import { rowOf } from '#battle/table/row'
import { GameCore } from '#core/GameCore'
import { Component } from '#engine'
import { createCard } from '#ui/prefabs/widgetFactories'

/** Somebody else's hand, open for the judge. */
export class HandCardRefereeView extends Component {
  private _role: RoleData | null = null
  private cards: CardComp[] = []
  private layoutmarkDirty = true

  set role(role: RoleData) {
    this._role = role
    // The node grows away from the seat, so its anchor is on the side where the seat is.
    this.node.anchorX = seatOf(role.id)?.isLeftDir ? 1 : 0
    this.addCards(role.handCardIds)
    role.on('cardChanged', this.onCardChanged, this)
  }

  private onCardChanged(ids: readonly number[], removed: boolean): void {
    if (removed) this.removeCards(ids)
    else this.addCards(ids)
  }

  private addCards(ids: readonly number[]): void {
    for (const id of ids) {
      const card = BattleMgr.getGamecardById(id)
      const view = card && createCard()?.need(CardComp)
      if (!view) continue
      view.init(card)
      this.node.addChild(view.node)
      this.cards.push(view)
      // Native builds skip the hover listeners, so there no card widens.
      if (GameCore.isNative) continue
      view.node.on('mouse-enter', () => this.rollOver(view, true), this)
      view.node.on('mouse-leave', () => this.rollOver(view, false), this)
    }
    this.layoutmarkDirty = true
  }

  private removeCards(ids: readonly number[]): void {
    for (const id of ids) {
      const index = this.cards.findIndex(({ cardId }) => cardId === id)
      if (index >= 0) this.cards.splice(index, 1)[0]!.node.destroy()
    }
    this.layoutmarkDirty = true
  }

  private rollOver(card: CardComp, on: boolean): void {
    card.rollovered = on
    this.layoutmarkDirty = true
  }

  override update(): void {
    if (!this.layoutmarkDirty) return
    this.layoutmarkDirty = false
    this.layoutCards()
  }

  /** From the seat outwards: to the right of a seat on the left side. */
  private layoutCards(): void {
    const [first] = this.cards
    if (!first?.alive) return
    const { width } = first
    // The step from card to card is width + gap; a negative gap makes them overlap.
    const { gap } = rowOf(this.cards.length, width, this.node.width)
    const outwards = seatOf(this._role?.id ?? 0)?.isLeftDir ? 1 : -1
    // Half a card from the origin, in the outward direction: a width of 120 starts at 60 or at
    // -60.
    let x = (-width >> 1) * -outwards
    for (const card of this.cards) {
      card.setLayout(x, 0)
      // A pointed card pushes its successors a full width on, so nothing covers it.
      x += outwards * (card.rollovered ? width : width + gap)
    }
  }
}
