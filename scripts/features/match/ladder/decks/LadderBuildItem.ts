/*
 * Draws one place in the ladder's deck list and opens the windows for filling, changing or editing
 * it. `init` decides among three states, of which exactly one part is visible, and keeps deck and
 * record for the later clicks. It has to run before those clicks, since `choose` takes ladder type
 * and season from the record.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { showDeckCards } from './deckCards'

/** A place in the set of ladder decks: filled, open, or opened by a higher rank. */
export class LadderBuildItem extends Component {
  deckNode!: Node
  addNode!: Node
  lockNode!: Node
  heroImg!: RuntimeImg
  changeBtn!: Node
  buildName!: Label
  cardsLayout!: Node
  lockLabel!: Label
  private deck: gamedef.LadderDeck | null = null
  private _ladderData: gamedef.LadderData | null = null

  /** `rank` opens the place. */
  init(deck: gamedef.LadderDeck | null, record: gamedef.LadderData, locked = false, rank = 0): void {
    this.deck = deck
    this._ladderData = record
    // Locked wins over a deck: even if one is given, neither it nor the part for adding is shown.
    this.lockNode.active = locked
    this.addNode.active = !locked && !deck
    this.deckNode.active = !locked && !!deck
    if (locked) {
      // Only a locked place uses `rank`, to name the rank in its label.
      this.lockLabel.text = StringUtils.Format(
        words_ch.ladder_deck_lock_label,
        ModeDataMgr.getLadderScoreByRank(rank)?.Name,
      )
    } else if (deck) {
      this.buildName.text = HeroDataMgr.getHeroCard(deck.hero_id)?.Name ?? ''
      this.heroImg.loadHeroHead(deck.hero_id)
      showDeckCards(this.cardsLayout, deck.cards)
    }
  }

  private choose(): void {
    if (!this._ladderData) return
    const { ladder_type, season_id } = this._ladderData
    // An open place passes null, which makes the editor add a deck; a filled one passes the deck
    // to be replaced.
    WinMgr.showWin(WinMgr.EditLadderDeckWin, WinMgr.Hide, ladder_type, season_id, this.deck)
  }

  /** Only an open place leads on. */
  onclick(): void {
    // The visible part serves as the state here, so locked and filled places ignore the click.
    if (this.addNode.active) this.choose()
  }

  onChange(): void {
    this.choose()
  }

  clickEdit(): void {
    WinMgr.showWin(WinMgr.EditBuildWin, WinMgr.Hide, null, this._ladderData, this.deck)
  }

  showHero(): void {
    if (this.deck) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this.deck.hero_id)
  }
}
