/*
 * Shows one hero in a full-screen window, with a tab each for values, skins, exclusive cards and
 * collections. A chosen tab reaches selectTabview, which swaps the page and then brings the
 * picture, the buttons and the crafting panel into line with it. Game events redraw the open page
 * and the warnings on the tabs. The skin on display is shared state: _currentSkinId holds it, but
 * the skin page's own selection goes before it.
 */
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { word } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { event } from '#core/events/GameEvents'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import type { ComposeViewComp } from '#features/collection/craft/ComposeViewComp'
import { tellFailure } from '#features/collection/craft/tellFailure'
import type { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { questEvents } from '#features/quest/data/questEvents'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { landOf } from '#ui/describe/landOf'
import { getWarningType } from '#ui/describe/values'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { CollectionViewCtrl } from './CollectionViewCtrl'
import type { ExclusiveBuildCardCtrl } from './ExclusiveBuildCardCtrl'
import type { HeroAttributeViewCtrl } from './HeroAttributeViewCtrl'
import type { HeroPageCtrl } from './HeroPageCtrl'
import type { HeroSkinViewCtrl } from './HeroSkinViewCtrl'

/**
 * The numbers matter: they end the text keys of the tabs, as in derodetail_tab_2 for BUILD, and
 * show gives a warning mark to the tabs from BUILD on.
 */
export enum HeroTab {
  INFO,
  SKIN,
  BUILD,
  BOOK,
}

/** One god of the illustrated book: his values, skins and cards, before his own land. */
export class HeroDetailWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemIds = [GameCore.heroItemId, GameCore.refineItemId]
  tabGroup!: TabGroup
  land!: Sprite
  /** Before the god's feet. */
  clouds!: Sprite
  skinImg!: RuntimeImg
  countdownLabel!: ExpiryLabel
  heroAttributeViewCtrl!: HeroAttributeViewCtrl
  heroSkinViewCtrl!: HeroSkinViewCtrl
  exclusiveBuildCardCtrl!: ExclusiveBuildCardCtrl
  collectionViewCtrl!: CollectionViewCtrl
  composeComp!: ComposeViewComp
  btnHeroLook!: Node
  btnheroAnimate!: Node
  story!: Node
  lb_title!: Label
  private _heroId = 0
  /**
   * Null until a first tab is selected; redraw allows for that.
   */
  private _currentTabView: HeroPageCtrl | null = null
  private _currentSkinId = 0

  override show(heroId: number, tabIndex = 0, skinId = 0): void {
    super.show()
    // Both ids are stored before the tabs are set up, because the tabs offered and the pages
    // opened depend on them.
    this._heroId = heroId
    this._currentSkinId = skinId
    this.listen()
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (hero) this.lb_title.text = hero.Name
    const land = landOf(hero?.Force)
    this.land.picture = `profile/land_${land}`
    this.clouds.picture = `profile/clouds_${land}`
    const { heroData } = UserDataMgr
    // A given skin decides whose voice greets the player; otherwise the hero does.
    const speaker = skinId ? heroData.getDubSkinId(skinId) : heroData.getDubHeroId(heroId)
    AudioMgr.inst.playDub(`${speaker}_start`, null, true)
    // Attached before init, so that a selection made there can already be heard.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    const tabs = this.offeredTabs.map(value => ({
      label: word(`derodetail_tab_${value}`) ?? '',
      value,
      needWarning: value >= HeroTab.BUILD,
    }))
    this.tabGroup.init(tabs, tabIndex, false)
    // The warnings address tabs by their value, so the tabs have to exist first.
    this.updateBuildwarning()
    this.updateBookWarning()
    // Called without an id, this makes the skin that the hero wears the current one.
    this.updateHeroSkinStatu()
  }

  private listen(): void {
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO, GameCore.NOTIFY_UPDATESKIN, ...questEvents)
    // The event brings the id of the chosen skin, which becomes the argument of the handler.
    GameCore.on(GameCore.SELECT_SKIN_CHANGED, this.updateHeroSkinStatu, this)
    GameCore.on(GameCore.SELECT_SKIN_BTNCHANGE, this.updateLayoutButton, this)
    GameCore.on(GameCore.UPDATE_REWARDED_QUEST, this.updateBookWarning, this)
    GameCore.on(event(GameCore.NOTIFY_WARNING_ + WarningEvent.illustrated), this.updateBuildwarning, this)
    const socket = WebSocketMgr.instance
    // Refusals may not name what they refuse.
    socket.on(
      ProtoBufId.CMSG_CRESPCOMPOSEHEROCARD,
      ({ hero_id, error_code }) => tellFailure(HeroDataMgr.getHeroCard(hero_id || this._heroId)?.Name, error_code),
      this,
    )
    // The fallback is read when the answer arrives, so it names the skin shown at that moment.
    socket.on(
      ProtoBufId.CMSG_CRESPCOMPOSEHEROSKIN,
      ({ skin_id, error_code }) =>
        tellFailure(HeroDataMgr.getHeroSkinData(skin_id || this.shownSkinId)?.Name, error_code),
      this,
    )
  }

  // Tabs

  private get offeredTabs(): HeroTab[] {
    // The values come first for every hero, the others only where there is something to show. A
    // hero with skins but no exclusive cards gets INFO and SKIN, so a tab's place in the row may
    // differ from its value.
    const id = this._heroId
    const tabs = [HeroTab.INFO]
    if (HeroDataMgr.isHasSkin(id)) tabs.push(HeroTab.SKIN)
    if (CardDataMgr.hasExclusiveBuildcard(id)) tabs.push(HeroTab.BUILD)
    // The collections are offered in debug mode only.
    if (GameCore.isDebug && HeroDataMgr.heroHasCollections(id)) tabs.push(HeroTab.BOOK)
    return tabs
  }

  private onTabChanged(tab: HeroTab): void {
    const views = {
      [HeroTab.INFO]: this.heroAttributeViewCtrl,
      [HeroTab.SKIN]: this.heroSkinViewCtrl,
      [HeroTab.BUILD]: this.exclusiveBuildCardCtrl,
      [HeroTab.BOOK]: this.collectionViewCtrl,
    }
    this.selectTabview(views[tab])
  }

  private selectTabview(view: HeroPageCtrl): void {
    // Choosing the open tab again must not set its page up a second time.
    if (view === this._currentTabView) return
    this._currentTabView?.hide()
    // Has to change before the steps below, since isSkinPage and isBuildPage compare against it.
    this._currentTabView = view
    view.init(this._heroId, this._currentSkinId)
    // Off the skin page the hero is seen as he is worn, so a skin picked there is dropped. On the
    // skin page the id handed to init is kept.
    if (!this.isSkinPage) this._currentSkinId = UserDataMgr.heroData.getHeroSkinId(this._heroId)
    this.updateLayoutButton()
    // Comes after init, because shownSkinId may ask the skin page for its selection.
    this.showSkinMask(this.shownSkinId)
    this.updateCompose()
  }

  private get isSkinPage(): boolean {
    return this._currentTabView === this.heroSkinViewCtrl
  }

  private get isBuildPage(): boolean {
    return this._currentTabView === this.exclusiveBuildCardCtrl
  }

  /** Who is held for a time only can be made all the same. */
  private updateCompose(): void {
    const { composeComp, _heroId } = this
    // Crafting belongs to the values page only, and only while hasHero says no.
    const isOffered = this._currentTabView === this.heroAttributeViewCtrl && !UserDataMgr.heroData.hasHero(_heroId)
    composeComp.node.active = isOffered
    if (!isOffered) return
    composeComp.category = gameconf.RecruitCategoryType.RCTHero
    composeComp.showHeroCompose(_heroId)
  }

  private updateBuildwarning(): void {
    const isReady = UserDataMgr.heroData.heroHasExclusiveCompleteQuest(this._heroId)
    // Takes the tab's value, not its place, so it doesn't matter which other tabs are offered.
    this.tabGroup.setWarningActive(HeroTab.BUILD, getWarningType(isReady, false))
  }

  private updateBookWarning(): void {
    const isReady = UserDataMgr.heroData.heroHasCollectionCompleteQuest(this._heroId)
    this.tabGroup.setWarningActive(HeroTab.BOOK, getWarningType(isReady, false))
  }

  // The god and his skin

  /** That of the skin page while it is open. */
  private get shownSkinId(): number {
    // A selection of 0 counts as none and falls back to the current skin.
    return (this.isSkinPage && this.heroSkinViewCtrl.selectedSkinId) || this._currentSkinId
  }

  /** Without a skin, the one that the god wears; one that the tables lack leaves him as he is. */
  private showSkinMask(skinId = 0): void {
    const id = skinId || UserDataMgr.heroData.getHeroSkinId(this._heroId)
    // The cards page shows no skin, so no record is looked up and the countdown gets 0 instead of
    // keeping the last skin's time.
    const record = this.isBuildPage ? undefined : UserDataMgr.skinData.getSkin(id)
    this.countdownLabel.expireTime = Number(record?.expire_time ?? 0)
    this.skinImg.node.active = !this.isBuildPage
    if (this.isBuildPage) return
    const isKnown = !!HeroDataMgr.getHeroSkinData(id)
    if (!isKnown) console.log('不存在配置')
    // An id without a table row is replaced by the hero's own, which is loaded as his plain
    // picture.
    this.skinImg.loadFullSkinById(isKnown ? id : this._heroId, true)
  }

  /**
   * Runs with the id from SELECT_SKIN_BTNCHANGE or, after a change of tab, with none; then the
   * skin page's selection is used.
   */
  private updateLayoutButton(skinId = 0): void {
    const isShown = !this.isBuildPage
    const skin = HeroDataMgr.getHeroSkinData(skinId || this.heroSkinViewCtrl.selectedSkinId)
    this.btnHeroLook.active = isShown
    this.story.active = isShown
    // The animation is offered only on the skin page and for a skin whose row is marked as
    // dynamic.
    this.btnheroAnimate.active = this.isSkinPage && !!skin?.IsDynamic
    if (this.isSkinPage) this.showSkinMask(skinId || this.heroSkinViewCtrl.selectedSkinId)
  }

  private updateHeroSkinStatu(skinId = 0): void {
    const id = skinId || UserDataMgr.heroData.getHeroSkinId(this._heroId)
    this._currentSkinId = id
    // The id is stored even if the tables lack it, but the picture changes only for a known skin.
    // What is drawn is shownSkinId, so on the skin page the selection there still wins.
    if (HeroDataMgr.getHeroSkinData(id)) this.showSkinMask(this.shownSkinId)
  }

  /**
   * The page is updated first, because the picture drawn last may depend on the skin it has
   * selected.
   */
  protected override redraw(): void {
    this._currentTabView?.updateView()
    this.updateCompose()
    this.updateHeroSkinStatu()
  }

  // Buttons

  showHeroSkin(): void {
    // The three buttons pass shownSkinId, so that the window they open matches the picture seen
    // here.
    WinMgr.showWin(WinMgr.HEROFULLSKIN, WinMgr.Hide, this.shownSkinId)
  }

  clickStory(): void {
    WinMgr.showWin(WinMgr.STORYWIN, WinMgr.Hide, this.shownSkinId)
  }

  clickHeroAnimate(): void {
    WinMgr.showWin(WinMgr.HeroAnimateWin, WinMgr.None, this._heroId, this.shownSkinId)
  }

  override onDestroy(): void {
    super.onDestroy()
    // Stops sound effects with the window, so that none plays on after the hero is gone.
    AudioMgr.inst.stopEffect()
  }
}

/**
 * Ties this window's key to the parameters of show, so that the type follows when they change.
 * Callers may give the hero alone: the tab and the skin default to 0.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/illustratedbook/heroDetailWin': Parameters<HeroDetailWin['show']>
  }
}
