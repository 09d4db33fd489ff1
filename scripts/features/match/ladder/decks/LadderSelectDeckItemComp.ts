/*
 * Draws one selectable deck in the deck editor. Assigning `deckId` looks the deck up and fills in
 * name, head and cards; an unknown id is stored, but the old picture stays.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node } from '#engine'
import { getDeckName } from '#ui/describe/values'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

/** One of the player's decks among those of a hero. */
export class LadderSelectDeckItemComp extends Component {
  selectedNode!: Node
  heroImg!: RuntimeImg
  buildName!: Label
  cardContainer!: Node
  private _deckId = 0

  get deckId(): number {
    return this._deckId
  }
  set deckId(id: number) {
    this._deckId = id
    const deck = UserDataMgr.deckData.getDeck(id)
    if (!deck) return
    this.buildName.text = getDeckName(deck)
    // A common deck has no hero of its own to show, so it gets a general picture.
    if (deck.is_common) this.heroImg.load('popup/buildwin/common_hero')
    else this.heroImg.loadHeroHead(deck.hero_id)
    this.cardContainer.destroyChildren()
    for (const cardId of deck.cards) {
      const card = createBuildcard()
      if (!card) return
      const seenAt = this.cardContainer.scale
      // `Object.assign` sets the properties in the order written, so both display options are in
      // place before `cardId`.
      Object.assign(card.need(BuildCardComp), { showOwnstatu: false, enableTip: true, cardId, seenAt })
      this.cardContainer.addChild(card)
    }
  }

  set selected(selected: boolean) {
    this.selectedNode.active = selected
  }
}
