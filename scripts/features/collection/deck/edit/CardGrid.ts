/*
 * Fills the editor's list with card tiles, narrowed by type, tag and quality and marked by what
 * the current deck holds. `open` sets up list and filters once, `turnTo` switches to another deck
 * or to found cards, and both end in `filterCard`, which rebuilds the tiles. When only the deck's
 * content changes, `updateMarks` refreshes the existing tiles instead. `scale` has to be set
 * before `open`, as it fixes the cell size.
 */
import { CardDataMgr } from '#common/CardDataMgr'
import type { BuildCardConfRow } from '#common/tables'
import { word, words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node, type ToggleGroup } from '#engine'
import { gameconf } from '#schema/messages'
import type { ComboBox } from '#ui/controls/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { isNotchScreen } from '#ui/view/geometry'
import type { DeckDraft } from './DeckDraft'

const { CTWeapon, CTArmor, CTTreasure, CTSkill } = gameconf.CardType
/** What the toggles stand for, in their order. */
export const gridTypes = [0, CTWeapon, CTArmor, CTTreasure, CTSkill]

/**
 * Value 0 stands for no restriction, which `filterCard` relies on.
 */
const choices = (prefix: string) => [
  { label: words_ch.all, value: 0 },
  ...[1, 2, 3, 4].map(value => ({ label: word(prefix + value) ?? '', value })),
]

/** The cards that the player may put into a deck. A touched one is told as 'card' (view) on the node. */
export class CardGrid extends Component {
  ctrl!: ListViewCtrl
  toggles!: ToggleGroup
  tagBox!: ComboBox
  qualityBox!: ComboBox
  /** Of the cards. */
  scale = 1
  /** Comes before all others. */
  firstCard = 0
  /** Cards that were found on the way, in place of the player's collection. */
  private found: readonly BuildCardConfRow[] | null = null
  /**
   * Until a draft is set, no card counts as used.
   */
  private draft: DeckDraft | null = null
  private recommended: ReadonlySet<number> = new Set()

  /** `recommended` holds templates. */
  open(draft: DeckDraft, recommended: ReadonlySet<number>): void {
    this.draft = draft
    this.recommended = recommended
    const { scale } = this
    // Cells follow the scale of the tiles: at 0.8 a cell is 123.2 by 168.
    this.ctrl.initListCtrl(154 * scale, 210 * scale, isNotchScreen() ? 30 : 12, 20)
    this.tagBox.init(words_ch.build_tagName, choices('build_tagtype_'))
    this.qualityBox.init(words_ch.build_qualityName, choices('quality_'))
    // Listeners are added here, so a second `open` would filter twice for each change; `turnTo` is
    // the way to another deck.
    for (const { node } of [this.tagBox, this.qualityBox]) node.on('selectedChanged', this.filterCard, this)
    for (const toggle of this.toggles.toggles) {
      toggle.node.on('toggle', () => {
        // Without this, a toggle that goes off would start the filter as well.
        if (!toggle.checked) return
        AudioMgr.inst.playClick()
        this.filterCard()
      })
    }
    this.filterCard()
  }

  /** Goes on with another deck. */
  turnTo(draft: DeckDraft, found: readonly BuildCardConfRow[] | null = null): void {
    this.draft = draft
    // Leaving out `found` goes back to the player's collection.
    this.found = found
    this.filterCard()
  }

  private filterCard(): void {
    // With nothing checked the index is -1 and the type undefined, which lists all types just like
    // 0.
    const type = gridTypes[this.toggles.toggles.findIndex(({ checked }) => checked)]
    const { selectedValue: tag } = this.tagBox
    const { selectedValue: quality } = this.qualityBox
    const { buildCardData } = UserDataMgr
    // Found cards are listed whether owned or not. From the collection, a plain card is left out
    // once its animated variant is owned, so the pair shows as one tile.
    const isAtHand = ({ Id, IsDynamic }: BuildCardConfRow) =>
      this.found !== null || (buildCardData.hasCard(Id) && (IsDynamic || !buildCardData.hasDynamicCard(Id)))
    const isListed = ({ TemplateId, Quality, Tags }: BuildCardConfRow) =>
      (!type || CardDataMgr.GetCardTmplData(TemplateId)?.Type === type) &&
      (!quality || Quality === quality) &&
      (!tag || !!Tags?.includes(tag))
    // Infinity puts the first card ahead of any sort index.
    const rank = ({ Id, SortIndex = 0 }: BuildCardConfRow) => (Id === this.firstCard ? Infinity : SortIndex)
    const all = (this.found ?? CardDataMgr.BuildCards).filter(isAtHand)
    // Higher ranks come first. Equal ranks are caught beforehand, because Infinity minus Infinity
    // is NaN. The sort works on the copy made by `filter`, so the card table keeps its order.
    const cards = all.filter(isListed).sort((a, b) => (rank(a) === rank(b) ? 0 : rank(b) - rank(a)))
    // The old tiles go back before new ones are requested.
    this.ctrl.recoverAllItem()
    this.ctrl.addTiles(cards, ({ Id }) => this.createTile(Id), BuildCardComp)
  }

  private createTile(cardId: number): Node | null {
    const node = GameCore.getBuildCardNode()
    const view = node?.need(BuildCardComp)
    if (!node || !view) return null
    // Ownership is shown only for found cards, since the collection holds nothing else than owned
    // ones.
    view.showOwnstatu = this.found === null
    view.cardId = cardId
    view.isPlayAnimation = true
    node.scale = this.scale
    this.mark(view)
    // Passed on through the grid's node, so listeners need not know the single tiles, which change
    // with each filter.
    node.on('touch-end', () => this.node.emit('card', view), this)
    return node
  }

  private mark(view: BuildCardComp): void {
    // A used card is masked and never shown as recommended. The draft is asked by card id, the
    // recommendation by template.
    const isUsed = this.draft?.holds(view.cardId) ?? false
    view.isUsed = isUsed
    view.isMask = isUsed
    view.isRecommend = !isUsed && this.recommended.has(view.templateId)
  }

  updateMarks(): void {
    // Keeps tiles and their order, unlike a new filtering.
    for (const tile of this.ctrl.items) this.mark(tile.need(BuildCardComp))
  }

  get firstTile(): Node | null {
    return this.ctrl.items[0] ?? null
  }

  override onDestroy(): void {
    // Hands the tiles back before the grid goes.
    this.ctrl.recoverAllItem()
  }
}
