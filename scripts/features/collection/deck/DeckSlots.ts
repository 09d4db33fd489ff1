import { GameCore } from '#core/GameCore'
import { Component, Effect, type Node, type Point, tween } from '#engine'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

/** Cards in the deck are a little smaller than those of the collection. */
export const slotScale = 0.85

/** The places of a deck. Added cards fly there, and removed ones burn. A touched one is told as 'card' (view). */
export class DeckSlots extends Component {
  /** One node for each place, of the size of a whole card. */
  places!: Node[]
  /** Lies above everything that a card may fly over; without it cards are there at once. */
  air: Node | null = null
  /** Cards that were only found on the way belong to nobody's collection. */
  showsOwnership = true
  private views: BuildCardComp[] = []
  private isBurning = false

  show(cards: readonly number[]): void {
    this.clear()
    for (const id of cards) this.put(id)
  }

  private clear(): void {
    this.isBurning = false
    for (const { node } of this.views.splice(0)) GameCore.returnBuildCardNode(node)
  }

  /** Into the first free place. */
  private put(cardId: number): BuildCardComp | null {
    const place = this.places[this.views.length]
    const view = place && createCard(cardId, this.showsOwnership)
    if (!view) return null
    view.isPlayAnimation = true
    view.node.on('touch-end', () => this.node.emit('card', view), this)
    place.addChild(view.node)
    this.views.push(view)
    return view
  }

  /** `from` is a point of the layer of popups, `scale` that with which the card starts. */
  add(cards: readonly number[], flight?: readonly [scale: number, from: Point]): void {
    const added = cards.at(-1)
    if (!added) return
    // A card that still burns is out of the deck already: its place is free for the next one.
    if (this.isBurning) this.show(cards.slice(0, -1))
    const view = this.put(added)
    if (view && flight) this.fly(view, ...flight)
  }

  private fly(landing: BuildCardComp, scale: number, from: Point): void {
    const { air } = this
    const view = air && createCard(landing.cardId, this.showsOwnership)
    if (!view || !GameCore.popupLayer) return
    // The next card may be tapped while this one passes over it.
    view.enableTip = false
    const copy = view.node
    landing.node.active = false
    const start = air.pointFrom(GameCore.popupLayer, from.x, from.y)
    Object.assign(copy, { ...start, scale })
    air.addChild(copy)
    tween(copy)
      .wait(0.05)
      .to(0.3, air.pointFrom(landing.node.parent!, 0, 0), 'sineIn', share => {
        copy.scale = slotScale * (scale + (1 - scale) * share)
      })
      .call(() => {
        copy.destroy()
        if (this.views.includes(landing)) landing.node.active = true
      })
      .start()
  }

  /** Tells when nothing is left of the card. */
  burn(cardId: number, done: () => void): void {
    const view = this.views.find(shown => shown.cardId === cardId)
    if (!view) return
    this.isBurning = true
    view.prepareBurn()
    const art = view.cardImg.node
    const flames = art.get(Effect) ?? art.add(Effect, { kind: 'burn' })
    tween(flames)
      .wait(0.016)
      .to(0.5, { amount: 1 })
      .call(() => {
        if (this.isBurning && this.views.includes(view)) done()
      })
      .start()
  }

  get lastCard(): Node | null {
    return this.views.at(-1)?.node ?? null
  }

  override onDestroy(): void {
    this.clear()
  }
}

function createCard(cardId: number, showOwnstatu: boolean): BuildCardComp | null {
  const view = GameCore.getBuildCardNode()?.need(BuildCardComp) ?? null
  if (view) Object.assign(view, { showOwnstatu, cardId, seenAt: slotScale })
  return view
}
