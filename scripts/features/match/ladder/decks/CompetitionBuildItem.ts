/*
 * Draws one row of the tournament's deck list and opens the windows reached from it. Assigning
 * `deck` redraws the row: null leaves the part for adding, a deck brings its name, head and cards.
 * The click handlers later read that same stored deck.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { showDeckCards } from './deckCards'

/** A deck of the tournament, or the place for one. */
export class CompetitionBuildItem extends Component {
  deckNode!: Node
  addNode!: Node
  heroImg!: RuntimeImg
  changeBtn!: Node
  buildName!: Label
  cardsLayout!: Node
  private _deck: gamedef.CompetitionDeck | null = null

  get deck(): gamedef.CompetitionDeck | null {
    return this._deck
  }
  set deck(deck: gamedef.CompetitionDeck | null) {
    this._deck = deck
    this.deckNode.active = !!deck
    this.changeBtn.active = !!deck
    this.addNode.active = !deck
    if (!deck) return
    this.buildName.text = HeroDataMgr.getHeroCard(deck.hero_id)?.Name ?? ''
    this.heroImg.loadHeroHead(deck.hero_id)
    showDeckCards(this.cardsLayout, deck.cards)
  }

  private choose(): void {
    // Passes null from an empty row and the current deck from a filled one.
    WinMgr.showWin(WinMgr.editCompetitionDeckWin, WinMgr.Hide, UserDataMgr.competitionData.compId, this._deck)
  }

  /**
   * The layout binds this to the whole row, so a filled row must ignore it.
   */
  clickAdd(): void {
    if (!this._deck) this.choose()
  }

  clickChange(): void {
    this.choose()
  }

  clickEdit(): void {
    const { compId } = UserDataMgr.competitionData
    if (compId) WinMgr.showWin(WinMgr.EditBuildWin, WinMgr.Hide, null, null, this._deck, compId)
  }

  showHero(): void {
    if (this._deck) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this._deck.hero_id)
  }
}
