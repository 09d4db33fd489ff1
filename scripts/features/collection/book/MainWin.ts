/*
 * Shows the illustrated book as one window with two states: the entries with their progress, or
 * the list of one category. _specifyCategoryId decides the state and updateView derives what is
 * shown from it, so a change of category sets the field first and then calls updateView. Tabs,
 * combo boxes and check boxes merely set a dirty flag, and update runs the filter afterwards.
 * Closing a list leads back to the entries, and closing the entries closes the window.
 */
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import {
  Align,
  type Label,
  type Node,
  Opacity,
  type RichText,
  type Sprite,
  stopTweens,
  type Touch,
  tween,
} from '#engine'
import { gameconf } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BuildCardListView } from './BuildCardListView'
import { type CollectionList, OwnFilterType } from './CollectionList'
import type { HeroListView } from './HeroListView'
import type { HeroSkinListView } from './HeroSkinListView'

const { RCTHero, RCTSkin, RCTBuildCard } = gameconf.RecruitCategoryType

/** The illustrated book: gods, skins and build cards, each with a list of its own. */
export class MainWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_collect'
  heroProgressText!: RichText
  skinProgressText!: RichText
  buildProgressText!: RichText
  title!: Label
  entryNode!: Node
  content!: Node
  tabGroup!: TabGroup
  newBox!: CheckBox
  ownBox!: CheckBox
  notOwnBox!: CheckBox
  tagBox!: ComboBox
  qualityBox!: ComboBox
  heroListView!: HeroListView
  buildCardListView!: BuildCardListView
  heroSkinListView!: HeroSkinListView
  heroWarningIcon!: Sprite
  skinWarningIcon!: Sprite
  buildWarningIcon!: Sprite
  /** Leads from gods and skins to their collections. */
  booksNode!: Node
  /** The three entries from left to right. */
  entries!: Node[]
  /** 0 while the entries are shown. */
  private _specifyCategoryId = 0
  private _selectedBox: CheckBox | null = null
  private _currentListView: CollectionList | null = null
  /**
   * Set by markDirty and cleared by filter, so that several changes before one update cost a
   * single filter run.
   */
  private _filterIsDirty = false

  override show(category = 0): void {
    super.show()
    this._specifyCategoryId = category
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO, GameCore.NOTIFY_UPDATESKIN, GameCore.NOTIFY_UPDATEBUILDCARD)
    GameCore.onWarning(WarningEvent.illustrated, this.redrawSoon, this)
    this.tabGroup.node.on('onTabChanged', this.markDirty, this)
    for (const { node } of [this.tagBox, this.qualityBox]) node.on('selectedChanged', this.markDirty, this)
    this.entries.forEach(comeIn)
    this.updateView()
  }

  // Entries and lists

  showContent(category: number): void {
    this._specifyCategoryId = category
    this.updateView()
    rise(this.content)
  }

  clickSSC(): void {
    // booksNode is active for gods and skins alone, so whatever is not the skin category means
    // gods here.
    WinMgr.showWin(this._specifyCategoryId === RCTSkin ? WinMgr.SKINBOOKWIN : WinMgr.HEROBOOKWIN, WinMgr.Hide)
  }

  openAllBooks(): void {
    WinMgr.showWin(WinMgr.BOOKWIN, WinMgr.Hide)
  }

  private get banner(): { list: CollectionList | null; items: number[] | null } {
    switch (this._specifyCategoryId) {
      case RCTHero:
        return { list: this.heroListView, items: [GameCore.heroItemId] }
      case RCTBuildCard:
        return { list: this.buildCardListView, items: [GameCore.buildItemId] }
      case RCTSkin:
        return { list: this.heroSkinListView, items: [GameCore.skinItemId] }
      default:
        return { list: null, items: null }
    }
  }

  private updateView(): void {
    const category = this._specifyCategoryId
    const { list, items } = this.banner
    this.entryNode.active = !list
    this.content.active = !!list
    this.booksNode.active = category === RCTHero || category === RCTSkin
    this.title.text = word(`book_title_${category}`) ?? ''
    // Whoever looks at skins wants to see what there is.
    this.choose(list && category !== RCTSkin ? this.ownBox : null)
    // The list is initialised before markDirty asks for a filter, because startFilter reads the
    // tabs and boxes that init sets up.
    this.selectListView(list)
    this.banner_itemIds = items
    this.changeBanner()
    this.markDirty()
    if (!list) this.updateEntries()
  }

  private selectListView(list: CollectionList | null): void {
    // The same list is left as it is. Going back to the entries passes null, which resets the
    // list, so that it is initialised anew at its next opening.
    if (list === this._currentListView) return
    this._currentListView?.reset()
    this._currentListView = list
    if (!list) return
    list.init()
  }

  private updateEntries(): void {
    const { heroData, skinData, buildCardData } = UserDataMgr
    const inBook = ({ HideInBook }: { HideInBook?: boolean }) => !HideInBook
    const write = (text: RichText, owned: number, all: number) => {
      text.text = StringUtils.Format(words_ch.illustrate_progress_label, owned, all)
    }
    write(this.heroProgressText, heroData.heroCount, HeroDataMgr.heroCards.filter(inBook).length)
    write(this.skinProgressText, skinData.skinCount, HeroDataMgr.skinCount)
    write(this.buildProgressText, buildCardData.buildCardCount, CardDataMgr.BuildCards.filter(inBook).length)
    this.updateMarks()
  }

  private updateMarks(): void {
    const { heroData, skinData, buildCardData } = UserDataMgr
    const mark = (icon: Sprite, isWarning: boolean, isNew: boolean) => {
      // A warning outranks a new item: with both true the icon shows the warning, with neither it
      // is hidden.
      icon.node.active = isWarning || isNew
      icon.picture = `base/baseui/icon_${isWarning ? 'warning' : 'new'}`
    }
    mark(this.heroWarningIcon, heroData.hasHeroQuest, heroData.hasNewget)
    mark(this.skinWarningIcon, skinData.hasCollectionQuest, skinData.hasNewget)
    // No quest is reported for build cards, so their icon can show nothing but new.
    mark(this.buildWarningIcon, false, buildCardData.hasNewget)
  }

  // Filters

  clickCheckbox(box: CheckBox): void {
    // A second click on the selected box clears it, and the list goes back to showing owned and
    // missing alike.
    this.choose(box === this._selectedBox ? null : box)
    this.markDirty()
  }

  private choose(chosen: CheckBox | null): void {
    this._selectedBox = chosen
    for (const box of [this.newBox, this.ownBox, this.notOwnBox]) box.selected = box === chosen
  }

  private markDirty(): void {
    this._filterIsDirty = true
  }

  override update(): void {
    if (this._filterIsDirty) this.filter()
  }

  get selectedCheckboxValue(): OwnFilterType {
    return this._selectedBox?.value ?? OwnFilterType.None
  }

  private filter(keepPosition = false): void {
    this._filterIsDirty = false
    this._currentListView?.startFilter(this.selectedCheckboxValue, keepPosition)
  }

  protected override redraw(): void {
    this._currentListView?.updateView()
    // Runs at once with keepPosition set. The dirty flag is cleared on the way, so no run without
    // it follows in update.
    this.filter(true)
    this.updateEntries()
  }

  /** Back to the entries; from there out of the book. */
  override onClose(touch?: Touch): void {
    if (!this._specifyCategoryId) {
      super.onClose(touch)
      return
    }
    const { heroData, skinData, buildCardData } = UserDataMgr
    this._specifyCategoryId = 0
    // Called before updateView, so that the marks on the entries are drawn from the new state.
    for (const part of [buildCardData, heroData, skinData]) part.updateNewGet()
    this.updateView()
  }
}

function rise(content: Node): void {
  const light = content.get(Opacity) ?? content.add(Opacity)
  light.value = 0
  stopTweens(content)
  // Stops the earlier movement and aligns again before y is read as the goal. A second call during
  // the 0.2 seconds could otherwise take a place halfway for the resting place and leave the
  // content there.
  content.get(Align)?.apply()
  const { y } = content
  content.y = y - 16
  tween(light).to(0.2, { value: 255 }).start()
  tween(content).to(0.2, { y }, 'sineOut').start()
}

/** From the right, one after the other. */
function comeIn(entry: Node, place: number): void {
  const { x } = entry
  const light = entry.get(Opacity) ?? entry.add(Opacity)
  light.value = 0
  // For a width of 300 the first entry starts 150 to the right of its place, the second 300 and
  // the third 450.
  entry.x = x + ((place + 1) * entry.width) / 2
  tween(light)
    .to(0.15 + 0.2 * place, { value: 255 })
    .start()
  // The slide first runs to 2 beside x and covers the rest slowly. The third entry slides for 0.27
  // and then 0.2 seconds, while its fade takes 0.55.
  tween(entry)
    .to(0.15 + 0.06 * place, { x: x + 2 })
    .to(0.2, { x })
    .start()
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/mainWin': Parameters<MainWin['show']>
  }
}
