/*
 * Runs the choice of a hero and a deck from the server's ask until the player waits for the
 * others. show stores the offered decks and hit points, fills the list through the tabs and
 * filters, and puts a hero in focus. selectHero then passes him on to the numbers, the deck strip
 * and the mode view. The hero and deck in focus are kept in _lastSelectedHeroId and _selectedDeck,
 * which selectClick sends on a click or when time runs out. The server's answer, a notice about
 * the own role, or a hero already set leads to gotoWaiting.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { WarningType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import {
  type Label,
  type Node,
  type Opacity,
  type RichText,
  type Sprite,
  type ToggleGroup,
  type Touch,
  type Tween,
  tween,
} from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef, logicmsg } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getSkinResId } from '#ui/describe/paths'
import { getDeckName } from '#ui/describe/values'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { SelectBuildItemComp } from '#ui/tiles/cards/SelectBuildItemComp'
import type { DeckStrip } from '#ui/tiles/decks/DeckStrip'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { chosenForce } from './chosenForce'
import { offeredLife, showAttributes } from './heroBrief'
import { OfferedDecks } from './OfferedDecks'
import type { PickModeView } from './PickModeView'
import { PickWindow } from './PickWindow'
import { awaitedHero, goesToFight, inPickOrder } from './pickOrder'
import type { Rival } from './Rival'
import type { SelectHeroInfoComp } from './SelectHeroInfoComp'
import type { SelectHeroWaitingView } from './SelectHeroWaitingView'
import { spellLines } from './spellLines'

/** Who explains a lesson needs this room beside the title and above the numbers. */
const speaker = { width: 120, height: 130 }
/** The only hero whom the lesson on a new hero offers. */
const lessonHero = 1
/** So many fill one row, in their own size. */
const maxLargeTiles = 3
/**
 * Each set is spread as the four arguments of initListCtrl, so the order of the numbers matters.
 */
const tiles = { large: [191, 266, 8, 86], small: [142, 198, 8, 10] } as const

/** The player chooses the hero and the deck for a battle, then waits for the others. */
export class SelectHeroWin extends PickWindow {
  /** All that goes once the player has picked. */
  selectNode!: Node
  ctrl!: ListViewCtrl
  tabBuilded!: CheckBox
  tabCommon!: CheckBox
  /** Tells that gods who came lately wait behind the other tab: nobody has put a deck together for them yet. */
  newGods!: Node
  toggles!: ToggleGroup
  heroImg!: RuntimeImg
  heroName!: Label
  force!: Sprite
  strengthSp!: Sprite
  strengthNumLabel!: NumLabel
  intellectSp!: Sprite
  intellectNumLabel!: NumLabel
  speedSp!: Sprite
  speedNumLabel!: NumLabel
  hpLabel!: Label
  atkLabel!: Label
  spellDesc!: RichText
  heroBg!: Node
  /** His numbers and skills. */
  heroFacts!: Node
  /** Explains that everybody has less life than usual. */
  shortNote!: Node
  /** Says which deck goes into battle with him; whoever points at it sees the whole deck. */
  deckNameNode!: Node
  selectedDeckName!: Label
  strip!: DeckStrip
  changeDeckNode!: Node
  selectBuildItemComp!: SelectBuildItemComp
  previewLight!: Opacity
  modeView!: PickModeView
  rival!: Rival
  selectHeroWaitingView!: SelectHeroWaitingView
  selectHeroInfoComp!: SelectHeroInfoComp
  private heros: number[] = []
  /** Hit points that differ from the tables, by hero. */
  private life = new Map<number, number>()
  private _selectedCheckbox: CheckBox | null = null
  /**
   * Outlives every rebuild of the list, so a hero stays chosen even while a tab or filter hides
   * him. 0 means that nobody has been chosen yet.
   */
  private _lastSelectedHeroId = 0
  /**
   * The marked tile in the present list, or null while the chosen hero is not listed.
   */
  private _selectedHeroComp: HeroItemComp | null = null
  private _useGameBorderId = 0
  private decks = new OfferedDecks()
  _selectedDeck: gamedef.Deck | null = null
  private _deckTween: Tween<Opacity> | null = null

  /**
   * The order counts: decks and hit points have to be stored before the first tab is selected,
   * because filling the list reads both. Only then can an awaited hero be looked up among the
   * tiles.
   */
  override show(ask: logicmsg.CAskSelectHero): void {
    super.show()
    this.titleLabel.text = words_ch.selectHero_title_select
    this.countFor(ask, ask.wait_time)
    const userId = BattleMgr.getRoleById(ask.role_id)?.userId ?? 0
    this._useGameBorderId = TableDataMgr.instance.getTableUserBorderId(userId)
    this.listen()
    this.decks = new OfferedDecks(ask.decks)
    this.selectBuildItemComp.node.active = false
    this.rival.show()
    this.life = offeredLife(ask.heroes)
    this.shortNote.active = this.isShort
    this.heros = this.initHeroList(ask.heroes.map(({ id }) => id))
    this.selectFirstTab()
    this.selectAwaited(awaitedHero(this.heros))
    // The lesson may shorten the list to one hero, so here the first of the unshortened offer is
    // taken. If nothing is offered, the mode view is not set up.
    const [first] = TableDataMgr.isTimingGuideMode ? ask.heroes.map(({ id }) => id) : this.heros
    if (first) this.modeView.updateViewByMode(first, this.ctrl.scrollView.content)
    if (TableDataMgr.isTimingGuideMode) {
      this.modeView.showTimingGuide()
      this.titleLabel.node.x += speaker.width
      this.heroFacts.y -= speaker.height
    }
    // A player whose hero is already set when the window opens goes straight to waiting.
    const picked = BattleMgr.selfRole?.hero_id
    if (picked) this.gotoWaiting(picked)
  }

  /** Newcomers know their gods with more life. */
  private get isShort(): boolean {
    const { isWSQZ, isTimingGuideMode } = TableDataMgr
    if (isWSQZ || isTimingGuideMode) return false
    // One hero below his table value is enough. A hero missing from the tables counts as 0 there
    // and so does not trigger the note.
    return [...this.life].some(([id, hp]) => hp < (HeroDataMgr.getHeroCard(id)?.Hp ?? 0))
  }

  private listen(): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.LOGICMSG_CRESPSELECTHERO, this.selectHeroResp, this)
    socket.on(ProtoBufId.LOGICMSG_CNOTIFYSETHERO, this.onNotifySetHero, this)
    this.followClock()
    GameCore.on(GameCore.NOTIFY_SELECT_BUILD, this.onSelectBuild, this)
    this.changeDeckNode.on('click', () => this.changeDeckClick(), this)
    if (GameCore.isNative) this.deckNameNode.on('touch-end', this.openPreview, this)
    else {
      this.deckNameNode.on('mouse-enter', () => this.showPreview(), this)
      this.deckNameNode.on('mouse-leave', () => this.hidePreview(), this)
    }
  }

  private initHeroList(offered: number[]): number[] {
    if (!TableDataMgr.isTimingGuideMode) return inPickOrder(offered)
    // An offer of 5, 1 and 3 becomes just 1. If the lesson's hero is not offered, the whole offer
    // stays in the order it came.
    return offered.includes(lessonHero) ? [lessonHero] : offered
  }

  // The list

  private selectFirstTab(): void {
    const hasOwn = this.heros.some(id => this.decks.of(id).length > 0)
    this.tabCommon.node.active = !!this.decks.common
    if (hasOwn && !TableDataMgr.isTimingGuideMode) this.selectTab(this.tabBuilded)
    else if (this.decks.common) this.selectTab(this.tabCommon)
  }

  /** He may have no deck of his own yet, and stand on the other tab. */
  private selectAwaited(heroId: number): void {
    if (!heroId) return
    // The switch of tabs rebuilds the tiles, so it has to come before the search for his tile
    // below.
    if (!this.decks.of(heroId).length && this.decks.common) this.selectTab(this.tabCommon)
    const tile = this.ctrl.items.map(node => node.need(HeroItemComp)).find(each => each.heroId === heroId)
    if (!tile) return
    this.selectHero(tile)
    this.ctrl.scrollToItem(tile.node)
  }

  onTabClick(tab: CheckBox): void {
    AudioMgr.inst.playClick()
    this.selectTab(tab)
    // The tab change keeps the chosen hero but puts him back on his default deck, even if the tab
    // was already open.
    this.updateDeckView()
  }

  private selectTab(tab: CheckBox): void {
    if (tab === this._selectedCheckbox) return
    this._selectedCheckbox = tab
    for (const one of [this.tabBuilded, this.tabCommon]) one.selected = one === tab
    this.filterHeros()
  }

  onToggle(): void {
    AudioMgr.inst.playClick()
    this.filterHeros()
  }

  /**
   * Rebuilds the whole list from the open tab and the force toggle. The common tab lists every
   * offered hero, the other only those with a deck of their own; force 0 lets all through.
   */
  private filterHeros(): void {
    const force = chosenForce(this.toggles)
    const isCommon = this._selectedCheckbox === this.tabCommon
    const { heroData } = UserDataMgr
    this.newGods.active = !isCommon && this.heros.some(id => heroData.isNewget(id) && !this.decks.of(id).length)
    // The old tile is about to be removed, so the reference must not survive it. addTile sets it
    // again if the chosen hero is still listed.
    this._selectedHeroComp = null
    this.ctrl.removeAllItems()
    const shown = this.heros.filter(
      id => (isCommon || this.decks.of(id).length > 0) && (!force || HeroDataMgr.getHeroCard(id)?.Force === force),
    )
    // Three heroes still get the large size, a fourth switches all to the small one. This must
    // precede addTile, which fits each tile to the list's itemWidth.
    this.ctrl.initListCtrl(...(shown.length > maxLargeTiles ? tiles.small : tiles.large))
    for (const id of shown) this.addTile(id)
    const [first] = this.ctrl.items
    // The first hero is chosen only while nobody is. Later changes of tab or filter leave the
    // choice alone, even if he is no longer listed.
    if (!this._lastSelectedHeroId && first) this.selectHero(first.need(HeroItemComp))
    this.ctrl.resizeContent()
    this.ctrl.scrollToTop()
  }

  private addTile(heroId: number): void {
    const tile = createHeroItem()?.need(HeroItemComp)
    if (!tile) return
    tile.heroId = heroId
    tile.fitWidth(this.ctrl.itemWidth)
    tile.setHeroBorder(this._useGameBorderId)
    const there = TableDataMgr.isWSQZ ? UserDataMgr.wsqzData.getHeroByLastMapInfo(heroId)?.base_data : null
    if (there) {
      tile.initAttribute(there.strength, there.intellect, there.speed)
      tile.initHpAndAtk(there.hp, there.atk)
    }
    const hp = this.life.get(heroId)
    // Comes after the map values so that the offered hit points win, while the attack from the map
    // is kept. Without a map entry the attack comes from the tables.
    if (hp) tile.initHpAndAtk(hp, there?.atk ?? HeroDataMgr.getHeroCard(heroId)?.Atk)
    if (UserDataMgr.heroData.isNewget(heroId)) tile.setWarningType(WarningType.New)
    tile.selected = heroId === this._lastSelectedHeroId
    if (tile.selected) this._selectedHeroComp = tile
    tile.node.on('touch-end', () => {
      AudioMgr.inst.playUIEffect('ui_pick')
      this.selectHero(tile)
    })
    this.ctrl.addItem(tile.node)
  }

  private selectHero(tile: HeroItemComp): void {
    // A second touch on the same hero ends here, so a deck picked for him in the meantime is not
    // reset to the default.
    if (tile.heroId === this._lastSelectedHeroId) return
    if (this._selectedHeroComp) this._selectedHeroComp.selected = false
    tile.selected = true
    this._selectedHeroComp = tile
    // Must be set before updateDeckView, which looks up the decks by this id.
    this._lastSelectedHeroId = tile.heroId
    this.updateHeroAttributeView(tile.heroId)
    this.updateDeckView()
    this.modeView.showHero(tile.heroId)
  }

  // The hero in focus

  updateHeroAttributeView(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (!hero) return
    this.showValues(hero)
    this.force.picture = `base/baseui/force_${hero.Force ?? 0}`
    this.heroName.text = hero.Name
    this.heroImg.load(`hero_transparent/${getSkinResId(UserDataMgr.heroData.getHeroSkinId(heroId))}`, true)
    this.spellDesc.text = spellLines(hero.SpellIds)
    // The background reaches from the top to below the skills, whose y is negative when they hang
    // beneath it: a text 100 high at y -50 gives 100 + 50 - 24 = 126.
    this.heroBg.height = this.spellDesc.node.height - this.spellDesc.node.y - 24
  }

  /** On the adventure map a hero is as he stands there. */
  private showValues(hero: HeroCardConfRow): void {
    const there = TableDataMgr.isWSQZ ? UserDataMgr.wsqzData.getHeroByLastMapInfo(hero.Id)?.base_data : null
    showAttributes(hero, this, there)
    // On phones there is room for the signs alone.
    const [life, attack] = GameCore.isNative
      ? ['', '']
      : [`${words_ch.SelectHeroWin1}：`, `${words_ch.SelectHeroWin2}：`]
    // The offer comes first, then the map, then the tables: with 3 offered, 5 on the map and 4 in
    // the tables, 3 is shown.
    this.hpLabel.text = `${life}${this.life.get(hero.Id) ?? there?.hp ?? hero.Hp}`
    this.atkLabel.text = `${attack}${there?.atk ?? hero.Atk}`
  }

  // His deck

  /** The hero's first own deck, else the common one. */
  private updateDeckView(): void {
    if (!this._lastSelectedHeroId) return
    this.onSelectBuild(this.decks.firstFor(this._lastSelectedHeroId))
    // On a ladder or an adventure every hero has a single deck.
    this.changeDeckNode.active = this.otherDecks.length > 0
  }

  /**
   * Reached both from updateDeckView and through NOTIFY_SELECT_BUILD. Without a deck the strip is
   * emptied, and selectClick sends nothing.
   */
  private onSelectBuild(deck: gamedef.Deck | null): void {
    this._selectedDeck = deck
    this.selectedDeckName.text = getDeckName(deck)
    this.strip.showCards(deck?.cards ?? [])
  }

  /**
   * Reckoned from the deck in use at this moment, so it changes with it: with one own and one
   * common deck, each is offered while the other is chosen.
   */
  private get otherDecks(): gamedef.Deck[] {
    return this.decks.others(this._lastSelectedHeroId, this._selectedDeck)
  }

  changeDeckClick(): void {
    if (this._lastSelectedHeroId) WinMgr.showWin(WinMgr.SELECT_BUILD, WinMgr.None, null, null, this.otherDecks)
  }

  private openPreview(touch: Touch): void {
    touch.stop()
    // The handler is taken off while the preview is open, so that the touch which closes it on
    // this same node does not open it again. hidePreview puts it back.
    this.deckNameNode.off('touch-end', this.openPreview, this)
    this.showPreview()
    // Wherever the next touch is, it closes the preview.
    this.node.once('capture:touch-end', () => this.hidePreview(), this)
  }

  private showPreview(): void {
    // A fade still running would go on writing to the same light, so it is stopped before the new
    // one starts from 0.
    this._deckTween?.stop()
    this.selectBuildItemComp.deck = this._selectedDeck
    this.previewLight.value = 0
    this._deckTween = tween(this.previewLight).to(0.3, { value: 255 }).start()
  }

  private hidePreview(): void {
    this._deckTween?.stop()
    this.selectBuildItemComp.node.active = false
    if (GameCore.isNative) this.deckNameNode.on('touch-end', this.openPreview, this)
  }

  // The pick

  protected override timeIsUp(): void {
    this.selectClick()
    // Takes the window off GameCore's events, the second tick among them, so the pick is not sent
    // again each second. The server's answer still arrives, since it comes through the socket.
    GameCore.removeAll(this)
  }

  selectClick(): void {
    const { _lastSelectedHeroId: heroId, _selectedDeck: deck } = this
    // Nothing is sent without both a hero and a deck. The window does not change here; it turns to
    // waiting only when the server confirms.
    if (heroId && deck) WebSocketMgr.instance.ReqSelectHero(heroId, Number(deck.id), BattleMgr.selfRoleId)
  }

  private selectHeroResp({ error_code, hero_id }: logicmsg.CRespSelectHero): void {
    // A refusal is shown as the text for its error code, and the player can go on choosing.
    if (error_code) GameCore.addActionInfo(words_ch.SelectHeroWin + error_code)
    else this.gotoWaiting(hero_id)
  }

  private onNotifySetHero({ id, hero_conf_id }: logicmsg.CNotifySetHero): void {
    if (id === BattleMgr.selfRoleId) this.gotoWaiting(hero_conf_id)
  }

  /**
   * Can run more than once, as both the answer and the notice about the own role lead here. A
   * repeated call finds the seats already built.
   */
  private gotoWaiting(heroId: number): void {
    this.selectNode.active = false
    this.titleLabel.text = words_ch.selectHero_title_waiting
    this.hidePreview()
    this.modeView.endPick()
    this.selectHeroWaitingView.node.active = true
    this.selectHeroWaitingView.initData()
    goesToFight(heroId)
    // The large view of the hero needs a mode of two players and a marked tile in the list. If a
    // filter hides the chosen hero, the plain waiting screen is shown instead.
    if (!this._selectedHeroComp || !TableDataMgr.is1v1All) {
      // No god stands before the sun any more.
      this.bgImg.node.x = 0
      return
    }
    // The chosen god has room between the two players.
    this.selectHeroWaitingView.node.scale = 1.2
    this.selectHeroInfoComp.node.active = true
    this.selectHeroInfoComp.setData(heroId)
  }

  override onDestroy(): void {
    super.onDestroy()
    // A fade still under way would otherwise keep writing to the light of a destroyed window.
    this._deckTween?.stop()
  }
}

/**
 * Ties the window's prefab path to the parameters of show, so the argument types registered for
 * this window follow any change to that method.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/selectHeroWin': Parameters<SelectHeroWin['show']>
  }
}
