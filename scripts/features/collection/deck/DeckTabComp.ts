/*
 * A tab keeps only the ids of its hero and deck and looks the deck up at each use, so it follows
 * changes in deckData. setData shows and labels it, and deck id 0 turns it into the place for a
 * new deck.
 */
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import { getDeckName } from '#ui/describe/values'

/** Phones show the name in two lines. */
export const deckTabHeight = (): number => (GameCore.isNative ? 70 : 46)

/** One deck of the chosen hero, or the place for another one. */
export class DeckTabComp extends Component {
  addNode!: Node
  bgSp!: Sprite
  deckNameLabel!: Label
  heroId = 0
  private _deckId = 0

  setData(heroId: number, deckId: number): void {
    this.heroId = heroId
    this._deckId = deckId
    this.node.active = true
    this.addNode.active = !deckId
    this.updateName()
  }

  get deck(): gamedef.Deck | undefined {
    // Callers have to expect undefined, as the deck may have been removed since setData.
    return UserDataMgr.deckData.getDeck(this._deckId)
  }

  updateName(): void {
    this.deckNameLabel.text = getDeckName(this.deck)
  }

  set selected(selected: boolean) {
    this.bgSp.picture = `popup/buildwin/deck_tab_${selected ? 'selected' : 'normal'}`
  }
}
