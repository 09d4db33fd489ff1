/*
 * Draws the deck as a row of picked cards followed by numbered empty places. Each show clears the
 * row and builds it anew, with card nodes borrowed from GameCore and returned in clear. The list
 * of flashed cards outlives these rebuilds.
 */
import { GameCore } from '#core/GameCore'
import { Component, type Layout, label, sprite } from '#engine'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

const size = { w: 154, h: 210 }

/** The picked cards, and a place for each one that is missing. */
export class ArenaDeckRow extends Component {
  deckContent!: Layout
  /** By place: the card that has flashed there. */
  private readonly flashed: number[] = []

  /**
   * Empty places count too, so this tells whether the row has been drawn, not whether the deck is
   * complete.
   */
  get isFilled(): boolean {
    return this.deckContent.node.children.length > 0
  }

  show(cards: readonly number[], count: number): void {
    this.clear()
    for (const [i, id] of cards.entries()) this.addCard(i, id)
    // With 3 cards and a count of 8, indexes 3 to 7 become places numbered 4 to 8, and the one
    // numbered 4 gets the light.
    for (let i = cards.length; i < count; i++) this.addPlace(i, i === cards.length)
  }

  private addCard(place: number, id: number): void {
    const node = GameCore.getBuildCardNode()
    if (!node) return
    const card = node.need(BuildCardComp)
    Object.assign(card, { showOwnstatu: false, enableTip: true, cardId: id })
    this.deckContent.node.addChild(node)
    // A redraw brings back the earlier cards as well; only an id that has not flashed yet goes on
    // to the effect.
    if (this.flashed.includes(id)) return
    this.flashed[place] = id
    EfeMgr.playEffOnce(EfeMgr.jjc_card_selected, node)
  }

  private addPlace(place: number, isNext: boolean): void {
    const number = label('number', { text: String(place + 1), font: 'serif', bold: true, size: 44, color: 0x56648c })
    const light = isNext && sprite('next', { picture: 'arena/next' })
    this.deckContent.node.addChild(sprite('place', { picture: 'arena/place', ...size }, light, number).node)
  }

  clear(): void {
    // Loops over a copy, because nodes leave the list while it runs.
    for (const node of [...this.deckContent.node.children]) {
      if (node.get(BuildCardComp)) GameCore.returnBuildCardNode(node)
      else node.destroy()
    }
  }
}
