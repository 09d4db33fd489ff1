/*
 * Fills one hero row of a run from the message: name, force and skin come from the hero table, hit
 * points and both decks from the message itself.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { DeckRow } from '#ui/tiles/decks/DeckRow'

const { CARD_DECK_TYPE_WAR, CARD_DECK_TYPE_NORMAL } = gamedef.OGExpelCardDeckType

/** One of the party with what he has left, and both of his decks. */
export class RankPveDetailItem extends Component {
  skinRunTime!: RuntimeImg
  force!: Sprite
  heroName!: Label
  HP!: Label
  cardLayout!: DeckRow
  cardPveLayout!: DeckRow

  setData({ id, hp, decks }: gamedef.OGExpelMapHero): void {
    const hero = HeroDataMgr.getHeroCard(id)
    this.heroName.text = hero?.Name ?? ''
    this.force.picture = hero ? `base/baseui/force_${hero.Force}` : ''
    // A hero that is not in the table leaves name and force empty, and his own id is tried as the
    // skin.
    this.skinRunTime.loadSkin(hero?.OriginSkin ?? id)
    this.HP.text = String(hp)
    // Decks are looked up by deck type; a missing one gives an empty row of cards, which also
    // clears what was there.
    this.cardLayout.cards = decks[CARD_DECK_TYPE_NORMAL]?.card_ids ?? []
    this.cardPveLayout.cards = decks[CARD_DECK_TYPE_WAR]?.card_ids ?? []
  }
}
