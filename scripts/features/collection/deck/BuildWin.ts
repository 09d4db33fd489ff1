/*
 * Two linked choices make up the window: a hero from a filtered list, then one of that hero's
 * decks from a row of tabs. Control runs downwards from filterHero through selectHero, updateTab
 * and selectTab to updateDeckInfo, and each step sets anew what lies below it, so a change enters
 * at the highest step that it touches. Decks are read from UserDataMgr.deckData, requests leave
 * through WebSocketMgr, and notices on GameCore bring the view up to date. A deck notice that
 * comes while the window is hidden waits in a field until onEnable replays it.
 */
import { GuideStepId } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Toggle, ToggleGroup } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { getDeckName } from '#ui/describe/values'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { BuildHeroComp } from './BuildHeroComp'
import type { DeckHero } from './DeckHero'
import type { DeckSlots } from './DeckSlots'
import type { DeckTabComp } from './DeckTabComp'
import { canUnlockDeck, unLock } from './deckPlaces'
import type { HeroGrid } from './HeroGrid'
import { byUse, canTake } from './heroChoice'

/**
 * The part of a deck that CreateDeck is given. It has no id, and a deck that exists already takes
 * over only the cards.
 */
type Recommended = Pick<gamedef.Deck, 'name' | 'hero_id' | 'cards'>

/** The heroes and the decks that the player has built for each of them. */
export class BuildWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  override openingSound = 'ui_task'
  ctrl!: ListViewCtrl
  grid!: HeroGrid
  toggles!: ToggleGroup
  ownBox!: CheckBox
  allBox!: CheckBox
  hero!: DeckHero
  selectHeroImg!: RuntimeImg
  selectHeroLabel!: Label
  tabs!: DeckTabComp[]
  slots!: DeckSlots
  clearNode!: Node
  recommendNode!: Node
  editBtn!: CommonBtn
  btnModifyName!: Node
  selectDeckLabel!: Label
  cardCount!: Label
  deckCountLabel!: Label
  /** Chosen again whenever the list of heroes changes. */
  private wantedHero = 0
  /** -1 while nobody is chosen. */
  private heroId = -1
  /**
   * Null while no tab is chosen. A chosen tab may still have no deck, as the place for a new one,
   * so the two cases are checked apart.
   */
  private tab: DeckTabComp | null = null
  /** The last notice that came while the window was covered. */
  private pending: [decks: gamedef.Deck[], isCreated: boolean] | null = null

  override show(heroId = 0): void {
    super.show()
    this.wantedHero = heroId
    GameCore.on(GameCore.NOTIFY_UPDATE_DECK, this.onUpdateDeck, this)
    GameCore.on(GameCore.REMOVE_DECK, this.onRemoveDeck, this)
    GameCore.on(GameCore.NOTIFY_RECOMMEND_CARD, this.onRecommended, this)
    GameCore.on(GameCore.Notify_DECK_MAXCOUNT, this.showDeckCount, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPREMOVEDECK, this.onRemoved, this)
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO)
    this.slots.node.on('card', this.showCardInfo, this)
    // Draws the list for the first time by way of filterHero, which reads wantedHero, so that has
    // to be set before.
    this.setOnlyOwn(true)
    this.showDeckCount()
    this.beginLesson()
  }

  override onEnable(): void {
    super.onEnable()
    const { pending } = this
    // Emptied before the replay, because onUpdateDeck fills it again if the node still counts as
    // hidden.
    this.pending = null
    if (pending) this.onUpdateDeck(...pending)
  }

  /** Newcomers learn here how a new card gets into a deck. */
  private beginLesson(): void {
    const { deckData, buildCardData, guideData } = UserDataMgr
    const { commonDeck } = deckData
    const { ENZE } = CardDataMgr
    // The lesson needs a common deck that lacks this card and a player who has the card; otherwise
    // there is nothing to put in.
    if (!commonDeck || commonDeck.cards.includes(ENZE) || !buildCardData.hasCard(ENZE, true)) return
    if (guideData.timingIsFinished(GuideConf.EditBuild_id)) return
    guideData.checkAndAddGuide(this.editBtn.node, GuideStepId.eb_1, false, true)
    guideData.startTimingGuide(GuideStepId.eb_1)
  }

  // Heroes

  /** One of the two boxes is always chosen. */
  setOnlyOwn(isOnlyOwn: boolean): void {
    // Both are set together so that they stay opposite; filterHero itself reads only ownBox.
    this.ownBox.selected = isOnlyOwn
    this.allBox.selected = !isOnlyOwn
    this.filterHero()
  }

  /** 0 stands for all of them. */
  private get force(): number {
    // With no toggle checked, findIndex gives -1 and the sum is 0; the third toggle has index 2
    // and gives force 3.
    return this.toggles.toggles.findIndex(({ checked }) => checked) + 1
  }

  /** The toggle that gives way to another one is heard, too. */
  clickForce({ checked }: Toggle): void {
    // An unchecked toggle is passed over while another one is checked, which spares a second
    // rebuild. With none checked the force is 0, and heroes of every force are listed.
    if (!checked && this.force) return
    this.filterHero()
  }

  filterHero(force = this.force, chosen = this.wantedHero): void {
    const listed = HeroDataMgr.heroCards.filter(
      hero => !hero.HideInBook && (!force || hero.Force === force) && (!this.ownBox.selected || canTake(hero.Id)),
    )
    // 0 goes in front after the filters have run, so the entry for all heroes is listed whatever
    // force or box is chosen.
    const heroIds = [0, ...byUse(listed.map(({ Id }) => Id))]
    this.heroId = -1
    this.ctrl.removeAllItems()
    // Works out grid.scale from the count, and createHero copies that scale into its tile, so this
    // has to come before addTiles.
    this.grid.count = heroIds.length
    this.ctrl.addTiles(heroIds, id => this.createHero(id))
    // If the filters have hidden the hero, -1 leaves nobody chosen, and the tabs and the deck
    // below are emptied.
    this.selectHero(heroIds.includes(chosen) ? chosen : -1)
  }

  private createHero(heroId: number): Node | null {
    const node = createPrefabNode('prefabs/win/build/buildHeroIem')
    const view = node?.need(BuildHeroComp)
    if (!node || !view) return null
    node.name = `hero_${heroId}`
    // canTake can hold for a hero whom the player does not own; the tile then shows the token
    // instead of turning grey.
    view.setData(heroId, canTake(heroId))
    view.scale = this.grid.scale
    view.selected = heroId === this.heroId
    node.on('click', () => {
      // A second tap on the chosen hero is ignored, since selectHero would jump back to his first
      // deck.
      if (heroId !== this.heroId) this.selectHero(heroId)
    })
    return node
  }

  private get heroes(): BuildHeroComp[] {
    return this.ctrl.items.map(node => node.need(BuildHeroComp))
  }

  /**
   * Takes -1 for nobody, 0 for the decks of all heroes and a greater number for one hero. The
   * picture, the name and the recommendations depend on the last case.
   */
  private selectHero(heroId: number): void {
    this.heroId = heroId
    for (const view of this.heroes) view.selected = view.heroId === heroId
    this.hero.show(Math.max(0, heroId))
    this.selectHeroLabel.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    if (heroId > 0) this.selectHeroImg.loadHeroHead(heroId)
    else this.selectHeroImg.unLoad()
    this.recommendNode.active = heroId > 0 && !!CardDataMgr.getHeroRecommendDecks(heroId)?.length
    this.updateTab()
  }

  private updateDeckCounts(): void {
    for (const view of this.heroes) view.updateDeckCount()
  }

  // The decks of the chosen hero

  /** Chooses the deck in that place. */
  private updateTab(place = 0): void {
    const { heroId, tabs } = this
    // Decks beyond the number of tabs are cut off, so a full row has no place left for another
    // one.
    const decks = heroId < 0 ? [] : UserDataMgr.deckData.getHeroDeck(heroId, false).slice(0, tabs.length)
    tabs.forEach((tab, i) => {
      const deck = decks[i]
      // With two decks and four tabs, the first two show decks, the third gets id 0 as the place
      // for a new one, and the fourth is hidden. Hero 0 gets no such place.
      if (deck || (heroId > 0 && i === decks.length)) tab.setData(heroId, deck?.id ?? 0)
      else tab.node.active = false
    })
    // The place may be hidden or out of range, such as -1 when the hero has no deck; then no tab
    // is chosen.
    const chosen = tabs[place]
    this.selectTab(chosen?.node.active ? chosen : null)
  }

  clickTab(tab: DeckTabComp): void {
    this.selectTab(tab)
    // While hasEmptyDeck holds, a tap on the free place only chooses it, and clickEdit makes the
    // deck. Otherwise unlocking begins with the tap, if it is possible.
    if (!tab.deck && !UserDataMgr.deckData.hasEmptyDeck && canUnlockDeck()) unLock()
  }

  private selectTab(chosen: DeckTabComp | null): void {
    this.tab = chosen
    for (const tab of this.tabs) tab.selected = tab === chosen
    this.updateDeckInfo()
  }

  private updateDeckInfo(): void {
    const { tab } = this
    const deck = tab?.deck
    const isOwn = !!deck && !deck.is_common
    this.clearNode.active = isOwn
    this.btnModifyName.active = isOwn
    this.slots.show(deck?.cards ?? [])
    this.cardCount.text = `${deck?.cards.length ?? 0}/${GameCore.globalData.MaxCardCountInDeck}`
    // Stays usable on a free place, because clickEdit creates the deck there.
    this.editBtn.interactable = tab !== null
    if (deck) {
      this.selectDeckLabel.text = getDeckName(deck)
      // The tab writes its label only when told, so a new name would not show there without this
      // call.
      tab.updateName()
    } else this.selectDeckLabel.text = tab ? this.nameOfNext(tab) : ''
  }

  private nameOfNext(tab: DeckTabComp): string {
    // Tabs count from 0 and names from 1: the third tab gives 3. clickEdit sends this text as the
    // name of the new deck.
    return StringUtils.Format(words_ch.buildname_test, this.tabs.indexOf(tab) + 1)
  }

  private showDeckCount(): void {
    const { currentDeckCount, maxDeckCount } = UserDataMgr.deckData
    this.deckCountLabel.text = StringUtils.Format(words_ch.build_deckcount, currentDeckCount, maxDeckCount)
  }

  private showCardInfo({ node, templateId: tmplId, isDynamic }: BuildCardComp): void {
    AudioMgr.inst.playClick()
    openCardInfo(node, { tmplId, isDynamic })
  }

  // What can be done with a deck

  clickEdit(): void {
    const { tab } = this
    if (!tab) return
    const { deck } = tab
    if (deck) WinMgr.showWin(WinMgr.EditBuildWin, WinMgr.Hide, deck)
    else if (UserDataMgr.deckData.hasEmptyDeck) {
      // Nothing is drawn here. The new deck comes back through onUpdateDeck, which chooses its tab
      // and may open the editor.
      WebSocketMgr.instance.CreateDeck({ name: this.selectDeckLabel.text, hero_id: tab.heroId, cards: [] })
    } else if (canUnlockDeck()) unLock()
    else GameCore.addActionInfo(words_ch.unlock_deck_max)
  }

  clickEmptyBg(): void {
    this.clickEdit()
  }

  clickClear(): void {
    // The id is taken before the question, so the answer still concerns this deck if another tab
    // is chosen meanwhile.
    const id = this.tab?.deck?.id
    if (!id) return
    WinMgr.ask(words_ch.removeDeck_confirm, () => WebSocketMgr.instance.DeleteDeck(id))
  }

  clickModifyName(): void {
    const deck = this.tab?.deck
    if (!deck) return
    WinMgr.showWin(WinMgr.DeckModifyNameWin, WinMgr.None, this.selectDeckLabel.text, deck.id)
  }

  clickRecommend(): void {
    WinMgr.showWin(WinMgr.BuildRecommend, WinMgr.None, this.heroId)
  }

  private onRecommended(recommended: Recommended): void {
    // The editor above this window takes it.
    if (!this.node.shown) return
    const deck = this.tab?.deck
    // Without a deck the recommendation becomes a new one. An empty deck is filled without a
    // question, as no cards are lost.
    if (!deck) WebSocketMgr.instance.CreateDeck(recommended)
    else if (deck.cards.length === 0) this.replaceCards(deck, recommended.cards)
    else {
      WinMgr.ask(words_ch.replaceDeck_confirm, () => this.replaceCards(deck, recommended.cards))
    }
  }

  /** Seen at once; taken back if the server refuses. */
  private replaceCards(deck: gamedef.Deck, cards: readonly number[]): void {
    // Keeps the old array for takeBack. The deck gets a copy of the new cards, so the
    // recommendation is not shared with it.
    const before = deck.cards
    deck.cards = [...cards]
    this.updateDeckInfo()
    const takeBack = ({ error_code }: cmsg.CRespUpdateDeck) => {
      // Looked up again by its id, since the deck may be gone by the time the answer comes.
      const kept = UserDataMgr.deckData.getDeck(deck.id)
      if (!error_code || !kept) return
      kept.cards = before
      this.updateDeckInfo()
    }
    WebSocketMgr.instance.UpdateDeck(deck)
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPUPDATEDECK, takeBack, this)
  }

  // What the server tells

  /** The same god and the same deck stay chosen, if they are still there. */
  protected override redraw(): void {
    // Read before filterHero, which ends by choosing the first tab or none.
    const chosen = this.tab?.deck
    this.showDeckCount()
    const { heroId } = this
    // Whoever was wanted may have come.
    this.filterHero(undefined, heroId < 0 ? this.wantedHero : heroId)
    // The common decks take the place of those of a god who is gone.
    if (heroId > 0 && this.heroId < 0) this.selectHero(0)
    // Compared by id, because the deck may have moved to another place. A tab without a deck
    // cannot match, even if none was chosen before; without a match the choice made by filterHero
    // stays.
    const again = this.tabs.find(({ node, deck }) => node.active && deck && deck.id === chosen?.id)
    if (again) this.selectTab(again)
  }

  private onUpdateDeck(decks: gamedef.Deck[], isCreated: boolean): void {
    if (!this.node.shown) {
      this.pending = [decks, isCreated]
      return
    }
    this.showDeckCount()
    const [deck] = decks
    // The player may look at another hero by now.
    if (isCreated && deck?.hero_id === this.heroId) {
      // The new deck is looked for at the end of the hero's list: with three decks now, that is
      // place 2.
      this.updateTab(UserDataMgr.deckData.getHeroDeckCount(this.heroId) - 1)
    } else if (this.tab) this.updateTab(this.tabs.indexOf(this.tab))
    // A deck that is full from the start, as a recommended one can be, needs no editor, and none
    // is opened over another window.
    if (isCreated && deck && !this.isCovered && deck.cards.length < GameCore.globalData.MaxCardCountInDeck) {
      WinMgr.showWin(WinMgr.EditBuildWin, WinMgr.Hide, deck)
    }
    this.updateDeckCounts()
  }

  private onRemoveDeck(): void {
    this.showDeckCount()
    // The remaining decks move up, so the old place may mean another deck; the first one is chosen
    // instead.
    this.updateTab()
    this.updateDeckCounts()
  }

  private onRemoved({ error_code }: cmsg.CRespRemoveDeck): void {
    // Only the message belongs to this answer; the view follows the separate notice that
    // onRemoveDeck hears.
    if (!error_code) GameCore.addActionInfo(words_ch.BuildWin1)
  }

  override handleClose(byUser?: boolean): void {
    super.handleClose(byUser)
    GameCore.emit(GameCore.UPDATE_TABLE_DESKINFO)
  }

  override onDestroy(): void {
    super.onDestroy()
    GameCore.clearCardPool()
  }
}

/**
 * Takes the arguments of this window from show itself, so the two cannot drift apart.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/buildWin': Parameters<BuildWin['show']>
  }
}
