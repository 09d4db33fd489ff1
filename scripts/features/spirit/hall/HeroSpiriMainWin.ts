/*
 * Shows the hall of spirits as a list of cards with tabs for rarity and boxes for ownership. A
 * change of tab or box and news from the stores all end in startFilter, which gathers the entries
 * anew, narrows them by tab and box together and refills the list. A kind that the player lacks
 * takes part as an entry with id 0, and the cards and boxes tell owned from missing by that id.
 */
import { OwnFilterType, WarningType } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { bySortIndex } from '#features/spirit/data/order'
import { rarityTabs } from '#features/spirit/data/rarities'
import { gamedef } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { isNotchScreen } from '#ui/motion/geometry'
import { createHeroSpiritItem } from '#ui/prefabs/widgetFactories'
import { HeroSpiritItem } from '#ui/tiles/spirits/HeroSpiritItem'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

type Spirit = gamedef.HeroSpirit

const newKinds = -1
const card = { w: 216, h: 338, gapY: 20 }

/** Every kind of spirit, and all that the player has. */
export class HeroSpiriMainWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  newBox!: CheckBox
  ownBox!: CheckBox
  notOwnBox!: CheckBox
  ctrl!: ListViewCtrl
  count!: Label
  private filter = OwnFilterType.None

  override show(): void {
    const { NOTIFY_SPIRITDATA, NOTIFY_UPDATESPIRIT, NOTIFY_UPDATENEWSPIRIT, NOTIFY_DELETESPIRIT } = GameCore
    this.redrawOn(NOTIFY_SPIRITDATA, NOTIFY_UPDATESPIRIT, NOTIFY_UPDATENEWSPIRIT, NOTIFY_DELETESPIRIT)
    super.show()
  }

  override init(): void {
    const isNarrow = GameCore.isNative && !isNotchScreen()
    this.ctrl.mustcolumn = true
    // Six columns take 6 * 216 + 5 * 32 = 1456 units and five take 5 * 216 + 4 * 18 = 1152, so a
    // native screen without a notch gets the smaller set.
    this.ctrl.column = isNarrow ? 5 : 6
    this.ctrl.initListCtrl(card.w, card.h, isNarrow ? 18 : 32, card.gapY)
    const news = HeroSpiritDataMgr.hasNewOnlineHero ? [{ label: words_ch.newitem, value: newKinds }] : []
    // Listening begins before init, so a tab that is chosen during init is not missed.
    this.tabGroup.node.on('onTabChanged', () => this.startFilter(this.filter), this)
    this.tabGroup.init([...news, ...rarityTabs].map(tab => ({ ...tab, needWarning: true })))
  }

  protected override redraw(): void {
    this.updateView()
  }

  updateView(): void {
    // Keeps tab and box as they are. Passing false tells the list that this is a refresh and not a
    // new choice.
    this.startFilter(this.filter, false)
  }

  /**
   * The count ignores tab and box: it sets the kinds of which the player has at least one against
   * all kinds shown in the book. Two spirits of one kind count once.
   */
  startFilter(filter: OwnFilterType, fromTop = true): void {
    const all = entries()
    const kinds = HeroSpiritDataMgr.heroSpirits.filter(({ HideInBook }) => !HideInBook)
    const owned = kinds.filter(({ Id }) => UserDataMgr.spiritData.getSpiritNumById(Id) > 0)
    this.count.text = `${owned.length} / ${kinds.length}`
    // A value of 0 or less does not narrow by rarity; with 3, only kinds whose Rare is 3 stay. An
    // entry whose kind is not in the tables is dropped.
    const rarity = this.tabGroup.selectedValue
    const shown = all.filter(spirit => {
      const kind = HeroSpiritDataMgr.getHeroSpiritData(spirit.hero_spirit_id)
      return kind && !kind.HideInBook && (rarity <= 0 || kind.Rare === rarity) && passes(spirit, filter)
    })
    this.ctrl.removeAllItems(fromTop)
    this.ctrl.addTiles(shown, (spirit, i) => this.card(spirit, i), HeroSpiritItem)
  }

  /**
   * Makes the card for one entry, or null if the prefab gives no node or no view. An id of 0 makes
   * it a card that is not owned, and a tap passes that 0 on to the detail window beside the kind.
   */
  private card({ id, hero_spirit_id: kind }: Spirit, i: number): Node | null {
    const node = createHeroSpiritItem()
    const view = node?.need(HeroSpiritItem)
    if (!node || !view) return null
    node.name = `spirit_${i}`
    Object.assign(view, { spiritId: id, heroId: kind, isOwn: id > 0 })
    const isNew = UserDataMgr.spiritData.isNewget(id)
    view.setWarningType(isNew ? WarningType.New : WarningType.None, isNew)
    node.on('touch-end', () => {
      AudioMgr.inst.playClick()
      WinMgr.showWin(WinMgr.HeroSpiritDetailWin, WinMgr.Hide, kind, id)
    })
    return node
  }

  clickCheckbox(box: CheckBox): void {
    this.selectCheckBox(box)
  }

  /** One at a time; a second tap shows all again. */
  selectCheckBox(box: CheckBox): void {
    // With Own chosen, a tap on the same box gives None and unticks all three; a tap on another
    // box moves the choice there.
    this.filter = this.filter === box.value ? OwnFilterType.None : box.value
    for (const each of [this.newBox, this.ownBox, this.notOwnBox]) each.selected = each.value === this.filter
    this.startFilter(this.filter)
  }

  onClickRecurit(): void {
    WinMgr.showWin(WinMgr.HeroSpiritRECRUIT, WinMgr.Hide)
  }

  override onDestroy(): void {
    // Waits until the window goes, since the cards and the New box ask isNewget as long as it is
    // open.
    UserDataMgr.spiritData.updateNewGet()
    super.onDestroy()
  }
}

/**
 * Own and notOwn split the entries by id alone, so an owned spirit must have an id above 0.
 */
function passes({ id }: Spirit, filter: OwnFilterType): boolean {
  switch (filter) {
    case OwnFilterType.New:
      return UserDataMgr.spiritData.isNewget(id)
    case OwnFilterType.Own:
      return id > 0
    case OwnFilterType.notOwn:
      return id === 0
    default:
      return true
  }
}

/** The player's spirits, and one entry for each kind of which he has none. */
function entries(): Spirit[] {
  const { spiritData } = UserDataMgr
  const missing = HeroSpiritDataMgr.heroSpirits
    .filter(({ Id }) => !spiritData.getSpiritNumById(Id))
    .map(({ Id }) => new gamedef.HeroSpirit({ hero_spirit_id: Id, level: 1 }))
  // The spread makes a new array, so sorting leaves the store's own order alone.
  return [...missing, ...spiritData.spirit].sort(bySortIndex)
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritMainWin': Parameters<HeroSpiriMainWin['show']>
  }
}
