/*
 * Shows one hero's picture, his spells from the hero table and the cards of his deck. `setData`
 * does it all and can be called again for another hero, since it empties the spell list before
 * filling it.
 */
import { showDeck } from '#battle/windows/pick/deckCards'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Node, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createSpellBlock } from '#ui/tiles/cards/spellBlock'

const itemWidth = 365
const lineHeight = 36

/** What a hero can do, and the deck that he brings. */
export class SelectHero2v2InfoItem extends Component {
  god!: Sprite
  /** To which side of the screen he belongs. */
  looks!: 'left' | 'right'
  spells!: ListViewCtrl
  deskLayout!: Node

  setData(heroId: number, deck: gamedef.Deck | null): void {
    // Setting a hero also brings the panel into view.
    this.node.active = true
    this.god.picture = `duel/god_${this.looks}/${heroId}`
    this.spells.removeAllItems()
    // A hero without an entry in the table gets an empty spell list instead of an error.
    for (const id of HeroDataMgr.getHeroCard(heroId)?.SpellIds ?? []) {
      const block = createSpellBlock(id, itemWidth, lineHeight)
      if (block) this.spells.addItem(block, null, true)
    }
    this.spells.resizeContent()
    showDeck(this.deskLayout, deck?.cards)
  }
}
