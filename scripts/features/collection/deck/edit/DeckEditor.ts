/*
 * Joins a grid of cards to choose from with the slots of a deck, with the draft between them. A
 * tap on either side only opens the card window; the change itself is heard as BUILD_UPDATE_CARD,
 * which alters the draft first and then the slots, the counter and the marks in the grid. A
 * subclass supplies the draft and calls listenToCards and openGrid while it opens. Type, tag and
 * quality limit the grid, which is rebuilt whole when one of them changes.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { BuildCardConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Point, ToggleGroup } from '#engine'
import type { DeckSlots } from '#features/collection/deck/DeckSlots'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { isNotchScreen } from '#ui/motion/geometry'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { DeckDraft } from './DeckDraft'

const { CTWeapon, CTArmor, CTTreasure, CTSkill } = gameconf.CardType
/** What the toggles stand for, in their order. */
export const gridTypes = [0, CTWeapon, CTArmor, CTTreasure, CTSkill]

/**
 * The values 1 to 4 find their label by prefix and number, so 'quality_' with 3 looks up
 * 'quality_3'. 0 sets no limit, as filterCard tests for a falsy value.
 */
const choices = (prefix: string) => [
  { label: words_ch.all, value: 0 },
  ...[1, 2, 3, 4].map(value => ({ label: word(prefix + value) ?? '', value })),
]

/** A window in which cards go into a deck and out of it, each by way of what is told of it. */
export abstract class DeckEditor extends BaseWindow {
  slots!: DeckSlots
  cardCount!: Label
  saveBtn!: CommonBtn
  /** The cards to choose from. */
  ctrl!: ListViewCtrl
  toggles!: ToggleGroup
  tagBox!: ComboBox
  qualityBox!: ComboBox
  /**
   * Sizes both the cells of the grid and the tiles in them, so it has to be set before openGrid.
   */
  protected cardScale = 1
  /** Comes before all others. */
  protected firstCard = 0
  /** Templates of the cards that the player is advised to take. */
  protected recommended: ReadonlySet<number> = new Set()
  /** The deck that is on the table now. */
  protected abstract readonly draft: DeckDraft
  /** Cards that were found on the way, in place of the player's collection. */
  private found: readonly BuildCardConfRow[] | null = null

  protected listenToCards(): void {
    GameCore.on(GameCore.BUILD_UPDATE_CARD, this.onUpdateCard, this)
    this.slots.node.on('card', this.showCardInfo, this)
  }

  protected get size(): number {
    return GameCore.globalData.MaxCardCountInDeck
  }

  /** Decks of earlier days may hold cards of another god. The stored one stays as it is until the player saves. */
  protected takeOutStrangers(): void {
    // The draft drops the cards and hands back their ids in the same call, so two strangers give
    // one message with both names, each in its own brackets.
    const strangers = this.draft.takeOutStrangers().map(id => `【${CardDataMgr.GetBuildCardData(id)?.Name}】`)
    if (strangers.length) GameCore.addActionInfo(StringUtils.Format(words_ch.deck_strangers, strangers.join('')))
  }

  /**
   * Draws the slots anew from the draft. Where the slots follow the change by themselves,
   * checkSave alone is enough.
   */
  protected updateView(): void {
    this.slots.show(this.draft.cards)
    this.checkSave()
  }

  /** After every change of the cards. */
  protected checkSave(): void {
    this.cardCount.text = `${this.draft.cards.length}/${this.size}`
    // A card that has just gone in or out changes how its tile looks in the grid.
    this.updateMarks()
  }

  private showCardInfo({ node, templateId: tmplId, isDynamic }: BuildCardComp): void {
    AudioMgr.inst.playClick()
    const { x, y, parent, width } = node
    const { cards, heroId: deckHero } = this.draft
    // The draft's own array is handed over, not a copy; DeckDraft changes that array in place.
    WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, { tmplId, isDynamic, deckHero }, cards, true, { x, y }, parent, width)
  }

  private onUpdateCard(cardId: number, isAdded: boolean, flight?: [scale: number, from: Point]): void {
    const { draft, slots } = this
    if (isAdded) {
      // The card is put at the end first, because the slots are given the array with the new card
      // already in it.
      draft.cards.push(cardId)
      slots.add(draft.cards, flight)
      this.checkSave()
      return
    }
    // The draft compares ids, not templates: if only the other variant lies in the deck, nothing
    // is taken out and nothing needs drawing.
    if (!draft.remove(cardId)) return
    // Animated cards do not burn.
    if (CardDataMgr.GetBuildCardData(cardId)?.IsDynamic) this.updateView()
    else {
      // The draft has lost the card already, so the counter and the marks follow at once, while
      // the slots wait for the callback before they are drawn again.
      slots.burn(cardId, () => this.updateView())
      this.checkSave()
    }
  }

  // The cards to choose from

  protected openGrid(): void {
    const { cardScale: scale } = this
    this.ctrl.initListCtrl(154 * scale, 210 * scale, isNotchScreen() ? 30 : 12, 20)
    this.tagBox.init(words_ch.build_tagName, choices('build_tagtype_'))
    this.qualityBox.init(words_ch.build_qualityName, choices('quality_'))
    for (const { node } of [this.tagBox, this.qualityBox]) node.on('selectedChanged', () => this.filterCard())
    for (const toggle of this.toggles.toggles) {
      toggle.node.on('toggle', () => {
        // Only the toggle that ends up checked filters; one that was switched off is passed over.
        if (!toggle.checked) return
        AudioMgr.inst.playClick()
        this.filterCard()
      })
    }
    // Both boxes must be initialised by now, since the filter reads their selected values.
    this.filterCard()
    // Cards may be crafted in the windows that open from here, and lent ones go back.
    for (const event of [GameCore.NOTIFY_UPDATEBUILDCARD, GameCore.NOTIFY_RECONNECTINFO]) {
      GameCore.on(event, () => this.filterCard(false), this)
    }
  }

  /**
   * Null goes back to the player's collection. An empty list is not the same: it leaves the grid
   * empty.
   */
  protected offer(found: readonly BuildCardConfRow[] | null): void {
    this.found = found
    this.filterCard()
  }

  private get type(): number {
    // The place of the checked toggle is the place in gridTypes, so both must keep the same order.
    // With none checked the index is -1, the lookup gives undefined, and 0 stands for all types.
    return gridTypes[this.toggles.toggles.findIndex(({ checked }) => checked)] ?? 0
  }

  filterCard(fromTop = true): void {
    const { type } = this
    const { selectedValue: tag } = this.tagBox
    const { selectedValue: quality } = this.qualityBox
    const { buildCardData } = UserDataMgr
    // Found cards are listed whether the player has them or not. In the collection a plain card
    // gives way to its animated variant if he has both, so the pair takes one tile.
    const isAtHand = ({ Id, IsDynamic }: BuildCardConfRow) =>
      this.found !== null || (buildCardData.hasCard(Id) && (IsDynamic || !buildCardData.hasDynamicCard(Id)))
    const isListed = ({ TemplateId, Quality, Tags }: BuildCardConfRow) =>
      (!type || CardDataMgr.GetCardTmplData(TemplateId)?.Type === type) &&
      (!quality || Quality === quality) &&
      (!tag || !!Tags?.includes(tag))
    // Higher ranks come first, and a row without a SortIndex counts as 0.
    const rank = ({ Id, SortIndex = 0 }: BuildCardConfRow) => (Id === this.firstCard ? Infinity : SortIndex)
    const all = (this.found ?? CardDataMgr.BuildCards).filter(isAtHand)
    // Equal ranks are caught first because Infinity minus Infinity is NaN, which is no answer to
    // sort by. The filters have made new arrays, so the table keeps its own order.
    const cards = all.filter(isListed).sort((a, b) => (rank(a) === rank(b) ? 0 : rank(b) - rank(a)))
    this.ctrl.recoverAllItem(fromTop)
    this.ctrl.addTiles(cards, ({ Id }) => this.createTile(Id), BuildCardComp)
  }

  private createTile(cardId: number): Node | null {
    const node = GameCore.getBuildCardNode()
    const view = node?.need(BuildCardComp)
    if (!node || !view) return null
    view.showOwnstatu = this.found === null
    view.cardId = cardId
    view.isPlayAnimation = true
    node.scale = this.cardScale
    this.mark(view)
    node.on('touch-end', () => this.showCardInfo(view), this)
    return node
  }

  private mark(view: BuildCardComp): void {
    // Goes by template, so the plain card also counts as used when its animated twin lies in the
    // deck. A used card loses its recommendation.
    const isUsed = this.draft.holds(view.cardId)
    view.isUsed = isUsed
    view.isMask = isUsed || !CardDataMgr.isFor(view.cardId, this.draft.heroId)
    view.isRecommend = !isUsed && this.recommended.has(view.templateId)
  }

  private updateMarks(): void {
    for (const tile of this.ctrl.items) this.mark(tile.need(BuildCardComp))
  }

  protected get firstTile(): Node | null {
    return this.ctrl.items[0] ?? null
  }

  override onDestroy(): void {
    super.onDestroy()
    this.ctrl.recoverAllItem()
  }
}
