/*
 * Adds the choice of a deck to a window where a hero is picked. A subclass hands over the decks
 * with offerDecks and then calls updateDeckView for a hero, which selects his first deck. A deck
 * taken in the other window comes back as NOTIFY_SELECT_BUILD and runs through the same
 * onSelectBuild. Name, strip, preview and the list of alternatives all go by _selectedDeck.
 */
import { GameCore } from '#core/GameCore'
import { type Label, type Node, type Opacity, type Touch, type Tween, tween } from '#engine'
import type { gamedef } from '#schema/messages'
import { getDeckName } from '#ui/describe/values'
import type { SelectBuildItemComp } from '#ui/tiles/cards/SelectBuildItemComp'
import type { DeckStrip } from '#ui/tiles/decks/DeckStrip'
import { WinMgr } from '#ui/windows/WinMgr'
import { OfferedDecks } from './OfferedDecks'
import { PickWindow } from './PickWindow'

type Deck = gamedef.Deck

/** A pick that shows which deck goes into battle with the hero; the player may look into it, or take another. */
export abstract class DeckPickWin extends PickWindow {
  deckNameNode!: Node
  selectedDeckName!: Label
  changeDeckNode!: Node
  strip!: DeckStrip
  selectBuildItemComp!: SelectBuildItemComp
  previewLight!: Opacity
  _selectedDeck: Deck | null = null
  protected decks = new OfferedDecks()
  private deckHeroId = 0
  private _deckTween: Tween<Opacity> | null = null

  /**
   * Meant for one call per window: the arrow functions are new each time, so a second call would
   * add further listeners beside the first.
   */
  protected offerDecks(decks: readonly Deck[]): void {
    this.decks = new OfferedDecks(decks)
    this.selectBuildItemComp.node.active = false
    GameCore.on(GameCore.NOTIFY_SELECT_BUILD, this.onSelectBuild, this)
    this.changeDeckNode.on('click', () => this.changeDeckClick(), this)
    // On native a touch opens the preview; elsewhere it follows the mouse.
    if (GameCore.isNative) this.deckNameNode.on('touch-end', this.openPreview, this)
    else {
      this.deckNameNode.on('mouse-enter', () => this.showPreview(), this)
      this.deckNameNode.on('mouse-leave', () => this.hidePreview(), this)
    }
  }

  /** The hero's first own deck, else the common one. */
  protected updateDeckView(heroId: number): void {
    this.deckHeroId = heroId
    if (!heroId) return
    // The deck must be selected before others is read, since that list leaves out the selected
    // one.
    this.onSelectBuild(this.decks.firstFor(heroId))
    // On a ladder or an adventure every hero has a single deck.
    this.changeDeckNode.active = this.others.length > 0
  }

  private onSelectBuild(deck: Deck | null): void {
    this._selectedDeck = deck
    this.selectedDeckName.text = getDeckName(deck)
    this.strip.showCards(deck?.cards ?? [])
  }

  /** What the hero could take instead. */
  private get others(): Deck[] {
    const own = this.decks.of(this.deckHeroId)
    const { common } = this.decks
    // With a common deck C and own decks 1 and 2, having C offers 1 and 2, while having 1 offers C
    // and 2.
    if (this._selectedDeck?.is_common) return own
    return [...(common ? [common] : []), ...own.filter(({ id }) => id !== this._selectedDeck?.id)]
  }

  changeDeckClick(): void {
    if (this.deckHeroId) WinMgr.showWin(WinMgr.SELECT_BUILD, WinMgr.None, null, null, this.others)
  }

  private openPreview(touch: Touch): void {
    touch.stop()
    // Off while the preview is open, or the touch that closes it could open it again; hidePreview
    // puts it back.
    this.deckNameNode.off('touch-end', this.openPreview, this)
    this.showPreview()
    // Wherever the next touch is, it closes the preview.
    this.node.once('capture:touch-end', () => this.hidePreview(), this)
  }

  private showPreview(): void {
    // A fade still under way is stopped first, so that two never work on the same light.
    this._deckTween?.stop()
    this.selectBuildItemComp.deck = this._selectedDeck
    this.previewLight.value = 0
    this._deckTween = tween(this.previewLight).to(0.3, { value: 255 }).start()
  }

  protected hidePreview(): void {
    this._deckTween?.stop()
    this.selectBuildItemComp.node.active = false
    if (GameCore.isNative) this.deckNameNode.on('touch-end', this.openPreview, this)
  }

  override onDestroy(): void {
    super.onDestroy()
    // Otherwise a running fade would go on changing the light of a destroyed window.
    this._deckTween?.stop()
  }
}
