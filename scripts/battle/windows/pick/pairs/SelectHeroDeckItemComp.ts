/*
 * Draws one deck as a row, with either a button to use it or a mark that it is in use. A tap
 * closes the window and hands the deck's id on as an event.
 */
import { showTouchableDeck } from '#battle/windows/pick/deckCards'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

/** A deck that may go into battle with the hero. */
export class SelectHeroDeckItemComp extends Component {
  btnUseNode!: Node
  usedNode!: Node
  cardContainer!: Node
  lb_deckname!: Label
  private _deckId = 0

  setData(deck: gamedef.Deck | null): void {
    if (!deck) return
    this._deckId = deck.id
    this.lb_deckname.text = deck.name
    showTouchableDeck(this.cardContainer, deck.cards)
  }

  set canUse(usable: boolean) {
    this.btnUseNode.active = usable
    this.usedNode.active = !usable
  }

  clickUse(): void {
    const deckId = this._deckId
    WinMgr.closeWin()
    // The request to the server goes out from SelectHeroRoleComp, which listens for this event.
    GameCore.emit(GameCore.UPDATE_SELECTHERO_DECK, deckId)
  }
}
