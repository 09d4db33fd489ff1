/*
 * Lets the player pick a hero and then a full deck for him, and leaves it to subclasses which
 * heroes are offered and how the choice is sent. `open` starts the chain: `filterHero` builds the
 * heads and picks a default, `showHero` displays him, `updateDecks` lists his decks and
 * `selectDeck` enables saving. `_selectedHero` is only the marked head in the current list, while
 * `heroComp.heroId` is the hero really chosen and outlives a change of filter. Subclasses must
 * store whatever `offered` and `usedHeroes` read before they call `open`.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { ToggleGroup } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { LadderSelectDeckItemComp } from './LadderSelectDeckItemComp'

/** A hero and the cards with which he is played. */
export interface PlayedDeck {
  hero_id: number
  cards: number[]
}

export interface OfferedHero {
  id: number
  /** Everybody may take him. */
  isFree?: boolean
}

/**
 * Order counts, and only as many cards as `wanted` holds are compared: [1, 2, 3] matches a wanted
 * [1, 2], but [2, 1] does not. An empty `wanted` matches anything.
 */
const sameCards = (cards: readonly number[], wanted: readonly number[]) => wanted.every((id, i) => cards[i] === id)

/** A hero and one of the player's decks for him, to be played in a ladder or a tournament. */
export abstract class EditDeckWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  toggles!: ToggleGroup
  heroCtrl!: ListViewCtrl
  deckCtrl!: ListViewCtrl
  heroComp!: HeroItemComp
  saveBtn!: CommonBtn
  /** The deck that is replaced; a new one is added without it. */
  protected _targetDeck: PlayedDeck | null = null
  private _selectedHero: LadderHeroItemComp | null = null
  private _selectedDeck: LadderSelectDeckItemComp | null = null
  /**
   * Set by the first filter, so that switching forces or redrawing does not choose a hero again.
   */
  private _defaultHeroInited = false

  protected abstract get offered(): OfferedHero[]
  /** Each hero is played with one deck. */
  protected abstract get usedHeroes(): readonly number[]
  protected abstract save(deck: PlayedDeck): void

  protected open(target: PlayedDeck | null): void {
    this._targetDeck = target
    this.saveBtn.interactable = false
    this.filterHero()
    // He may be one whom the player could not take any more.
    if (target && !this._selectedHero) this.showHero(target.hero_id)
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO, GameCore.NOTIFY_UPDATE_DECK, GameCore.REMOVE_DECK)
  }

  /** The same hero and the same deck stay chosen, if the player still has them. */
  protected override redraw(): void {
    const { heroId } = this.heroComp
    // Read before the lists are rebuilt, since `updateDecks` forgets the selected deck.
    const deckId = this._selectedDeck?.deckId
    this.filterHero()
    const heroes = this.heroCtrl.items.map(node => node.need(LadderHeroItemComp))
    // The hero of the replaced deck counts as offered even when he is not in the list. Otherwise a
    // redraw would switch away from him.
    const isOffered = heroId === this._targetDeck?.hero_id || this.offered.some(({ id }) => id === heroId)
    // The search covers only the heads under the current filter. If none is free, the present hero
    // stays and just his decks are listed again.
    const other = isOffered ? null : heroes.find(item => !this.taken.includes(item.heroId))
    if (other) this.selectHero(other)
    else this.updateDecks(heroId)
    const decks = this.deckCtrl.items.map(node => node.need(LadderSelectDeckItemComp))
    const deck = decks.find(item => item.deckId === deckId)
    if (deck) this.selectDeck(deck)
  }

  /** All heroes, or those of one force. */
  onToggle(): void {
    this.filterHero()
  }

  /**
   * The hero of the replaced deck is left out, because his place becomes free: with 1 and 5 in use
   * and the deck of 5 as target, only 1 is taken.
   */
  private get taken(): number[] {
    return this.usedHeroes.filter(id => id !== this._targetDeck?.hero_id)
  }

  private filterHero(): void {
    // With no toggle checked, `findIndex` gives -1 and the force becomes 0, which means all
    // heroes. The first toggle gives force 1.
    const force = this.toggles.toggles.findIndex(({ checked }) => checked) + 1
    const { taken } = this
    const target = this._targetDeck?.hero_id
    const isShown = ({ id }: OfferedHero) => !force || HeroDataMgr.getHeroCard(id)?.Force === force
    this.heroCtrl.removeAllItems()
    this._selectedHero = null
    const items = this.offered.filter(isShown).flatMap(hero => this.addHero(hero, taken.includes(hero.id)) ?? [])
    this.heroCtrl.resizeContent()
    // Later filters leave the choice to the player.
    if (this._defaultHeroInited) return
    this._defaultHeroInited = true
    // With a target only its own hero will do. If he is not listed nothing is selected, and `open`
    // shows him without a marked head.
    const first = items.find(({ heroId }) => (target ? heroId === target : !taken.includes(heroId)))
    if (first) this.selectHero(first)
  }

  private addHero({ id, isFree }: OfferedHero, isTaken: boolean): LadderHeroItemComp | null {
    const item = createPrefabNode('prefabs/win/ladder/ladderHeroItem')?.need(LadderHeroItemComp)
    if (!item) return null
    item.setData(id, isFree)
    this.heroCtrl.addItem(item.node)
    // A taken hero stays visible but gets no click handler, so he cannot be selected.
    if (isTaken) {
      item.hasChoosed = true
      return item
    }
    item.node.on('click', () => this.selectHero(item), this)
    // Marks the chosen hero again on his new head, without drawing his decks a second time.
    if (id === this.heroComp.heroId) this.mark(item)
    return item
  }

  private selectHero(item: LadderHeroItemComp): void {
    if (item === this._selectedHero) return
    this.mark(item)
    this.showHero(item.heroId)
  }

  private mark(item: LadderHeroItemComp): void {
    if (this._selectedHero) this._selectedHero.selected = false
    this._selectedHero = item
    item.selected = true
  }

  private showHero(heroId: number): void {
    this.heroComp.node.active = true
    this.heroComp.heroId = heroId
    this.updateDecks(heroId)
  }

  private updateDecks(heroId: number): void {
    this._selectedDeck = null
    this.saveBtn.interactable = false
    this.deckCtrl.removeAllItems()
    const full = UserDataMgr.deckData
      .getHeroDeck(heroId)
      .filter(({ cards }) => cards.length >= GameCore.globalData.MaxCardCountInDeck)
    const items = full.flatMap(({ id }) => {
      const item = createPrefabNode('prefabs/win/ladder/ladderSelectDeckItem')?.need(LadderSelectDeckItemComp)
      if (!item) return []
      item.deckId = id
      this.deckCtrl.addItem(item.node)
      item.node.on('click', () => this.selectDeck(item), this)
      return item
    })
    this.deckCtrl.resizeContent()
    const { _targetDeck: targetDeck } = this
    // For the target's own hero this finds the deck with the same cards as now. No match gives -1,
    // which `Math.max` turns into the first deck; other heroes start at 0 as well. Without any
    // deck nothing is selected and saving stays disabled.
    const same = targetDeck?.hero_id === heroId ? full.findIndex(({ cards }) => sameCards(cards, targetDeck.cards)) : 0
    const first = items[Math.max(0, same)]
    if (first) this.selectDeck(first)
  }

  private selectDeck(item: LadderSelectDeckItemComp): void {
    if (item === this._selectedDeck) return
    if (this._selectedDeck) this._selectedDeck.selected = false
    this._selectedDeck = item
    item.selected = true
    this.saveBtn.interactable = true
  }

  clickSave(): void {
    const deck = this._selectedDeck && UserDataMgr.deckData.getDeck(this._selectedDeck.deckId)
    // The hero comes from the display and not from the deck, since a common deck can be played
    // with various heroes.
    const hero_id = this.heroComp.heroId
    // The deck is looked up again by its id at this moment. If it is gone nothing is sent, but the
    // window closes all the same.
    if (deck && hero_id) this.save({ hero_id, cards: deck.cards })
    this.onClose()
  }
}
