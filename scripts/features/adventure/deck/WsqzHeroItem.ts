import type { Node } from '#engine'
import { ZoneHeroItem } from '#features/adventure/zone/ZoneHeroItem'
import { gamedef } from '#schema/messages'

const { CARD_DECK_TYPE_WAR, CARD_DECK_TYPE_NORMAL } = gamedef.OGExpelCardDeckType
type Deck = gamedef.OGExpelMapCardDeck

/** A god of the party with the decks that he carries. */
export class WsqzHeroItem extends ZoneHeroItem {
  selectedNode!: Node

  get selected(): boolean {
    return this.selectedNode.active
  }
  set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  /** Of cards that were found on the map. */
  get battleDeck(): Deck | undefined {
    return this.heroData?.decks[CARD_DECK_TYPE_WAR]
  }

  /** Of cards that he has brought. */
  get normalDeck(): Deck | undefined {
    return this.heroData?.decks[CARD_DECK_TYPE_NORMAL]
  }
}
