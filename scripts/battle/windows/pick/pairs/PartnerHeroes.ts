import { OfferedDecks } from '#battle/windows/pick/OfferedDecks'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, Component } from '#engine'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'

/** Heroes with decks of their own, or all of them with the common one. */
const tab = { deck: 1, common: 0 }

/** As a finger likes them, and where there are only a few. */
const large = { w: 112, h: 148 }

/** How far one of two partners has come; 0 for nobody. */
export interface Choice {
  /** Thought of, but not for good. */
  preSelected: number
  /** By the other one. */
  recommended: number
  selected: number
  /** The hero of the other one. */
  taken: number
}

/** What one of two partners can choose from. 'hero' (item) and 'listed' on its node. */
export class PartnerHeroes extends Component {
  ctrl!: ListViewCtrl
  tabs!: TabGroup
  isOwn = false
  roleId = 0
  decks = new OfferedDecks()
  /** 0: all */
  force = 0
  /** Null until the server has told them. */
  private heroes: readonly number[] | null = null

  init(): void {
    const isFree = TableDataMgr.is2v2normal
    if (GameCore.isNative || !isFree) this.ctrl.initListCtrl(large.w, large.h)
    // Ladder decks are one for each hero: the list takes the place of the tabs.
    if (!isFree) {
      const place = this.ctrl.node.need(Align)
      place.top = (place.top ?? 0) - this.tabs.hotHeight
      place.apply()
    }
    this.tabs.node.active = isFree
    this.tabs.node.on('onTabChanged', this.filter, this)
    this.tabs.init([
      { label: words_ch.selecthero_tab_deck, value: tab.deck },
      { label: words_ch.selecthero_tab_common, value: tab.common },
    ])
  }

  offer(heroes: readonly number[]): void {
    this.heroes = heroes
    this.filter()
    // One kind of decks is no choice: then everybody is shown.
    if (this.decks.kinds === 1) this.tabs.selectTabByIndex(1)
  }

  filter(): void {
    if (!this.heroes) return
    const isCommon = this.tabs.selectedValue === tab.common
    const has = (id: number) => isCommon || this.decks.of(id).length > 0
    const isOf = (id: number) => !this.force || HeroDataMgr.getHeroCard(id)?.Force === this.force
    this.ctrl.removeAllItems()
    for (const id of this.heroes) if (has(id) && isOf(id)) this.add(id)
    this.ctrl.resizeContent()
    this.node.emit('listed')
  }

  private add(heroId: number): void {
    const item = createPrefabNode('prefabs/win/ladder/ladderHeroItem')?.need(LadderHeroItemComp)
    if (!item) return
    item.isSelf = this.isOwn
    item.showDeckCountLabel = TableDataMgr.is2v2normal
    item.setData(heroId)
    item.deckCount = this.decks.of(heroId).length
    item.roleId = this.roleId
    item.node.scale = this.ctrl.itemWidth / item.node.width
    item.node.on('touch-end', () => this.node.emit('hero', item))
    this.ctrl.addItem(item.node)
  }

  /** Who has no deck of his own yet stands on the other tab. */
  reveal(heroId: number): void {
    if (this.tabs.selectedValue === tab.deck && !this.decks.of(heroId).length) this.tabs.selectTabByIndex(1)
  }

  get offered(): readonly number[] {
    return this.heroes ?? []
  }

  get first(): number {
    return this.ctrl.items[0]?.need(LadderHeroItemComp).heroId ?? 0
  }

  updateHeroItemState({ preSelected, recommended, selected, taken }: Choice): void {
    for (const node of this.ctrl.items) {
      const item = node.need(LadderHeroItemComp)
      const { heroId } = item
      item.isSelectConfirm = heroId === selected
      item.isPreselect = !selected && heroId === preSelected
      if (!selected) item.isRecommend = heroId === recommended
      item.otherSideSelected = heroId === taken
      if (this.isOwn) item.isTeamerSelectConfirm = heroId === taken
    }
  }
}
