/*
 * Lets the player edit the two decks of a hero on a running map, and lists the spells at work on
 * the party. Choosing a head makes fresh drafts from that hero's saved decks; the tab then decides
 * which draft is edited and which cards are on offer. Both drafts go to the server in one request,
 * and its answer or news of the party hands the saved decks to them again. Until they are sent,
 * changes exist only in the drafts, so leaving the hero or the window first asks about those that
 * could be saved.
 */
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, Sprite, Touch } from '#engine'
import { onPartyNews } from '#features/adventure/party/partyNews'
import type { PartySpirit } from '#features/adventure/zone/PartySpirit'
import { partyLine } from '#features/adventure/zone/party.pieces'
import { DeckDraft } from '#features/collection/deck/edit/DeckDraft'
import { DeckEditor } from '#features/collection/deck/edit/DeckEditor'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { landOf } from '#ui/describe/landOf'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { fillByChance } from './fillByChance'
import { WsqzHeroItem } from './WsqzHeroItem'

const { CARD_DECK_TYPE_WAR: warDeck, CARD_DECK_TYPE_NORMAL: fixedDeck } = gamedef.OGExpelCardDeckType
/**
 * Shares the tab values with the two deck types, so it must differ from both of them.
 */
const tabBuff = 2

/**
 * A hero without such a deck gets an empty draft. Hero 0 stands in until the first head is chosen.
 */
const draftOf = (hero_id = 0, deck?: gamedef.OGExpelMapCardDeck) =>
  new DeckDraft({ id: 0, name: '', hero_id, is_common: false, cards: deck?.card_ids ?? [] })

/** The cards of the party: for each god those that were found on the map, and those that he brought. */
export class WsqzBuildcardWin extends DeckEditor {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  land!: Sprite
  god!: RuntimeImg
  force!: Sprite
  heroName!: Label
  spirit!: PartySpirit
  heroNode!: Node
  tabGroup!: TabGroup
  deckNode!: Node
  deckName!: Label
  addAllBtn!: CommonBtn
  noCardPromptNode!: Node
  buffInfoNode!: Node
  /** Of the cards to choose from. */
  filters!: Node
  /** Behind the cards to choose from. */
  vault!: Node
  buffText!: RichText
  noBuffNode!: Node
  protected override cardScale = 0.9
  private mapId = 0
  private heads: WsqzHeroItem[] = []
  private _lastSelectedHeroComp: WsqzHeroItem | null = null
  private _currentBattleDecks = draftOf()
  private _currentNormalDecks = draftOf()

  /**
   * Heads must exist before one can be chosen, and a heroId that is not in the party, such as the
   * default 0, falls back to the first head. The tab listener is attached before init, so a change
   * that init announces is not missed.
   */
  override show(mapId: number, _flag?: unknown, heroId = 0): void {
    super.show()
    this.mapId = mapId
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPOGEXPELSETHERODECK, this.onSaved, this)
    this.listenToCards()
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.WSQZ_MAPHERO_BASEINFO, GameCore.UPDATE_ITEM)
    this.spirit.mapId = mapId
    for (const hero of UserDataMgr.wsqzData.getMapHeroes(mapId)) this.addHead(hero)
    this.openGrid()
    this.tabGroup.node.on('onTabChanged', this.updateTab, this)
    const { wsqz_buildcard_tab_0, wsqz_buildcard_tab_1, wsqz_buildcard_tab_2 } = words_ch
    const head = this.heads.find(head => head.heroId === heroId) ?? this.heads[0]
    if (head) this.choose(head)
    this.tabGroup.init([
      { label: wsqz_buildcard_tab_0, value: warDeck },
      { label: wsqz_buildcard_tab_1, value: fixedDeck },
      { label: wsqz_buildcard_tab_2, value: tabBuff },
    ])
  }

  /**
   * Once the run is over there are no heroes to read, so the window keeps what it shows. Otherwise
   * the heads get their new data first, because followSaved reads the saved decks from the chosen
   * head. The fixed tab does not offer cards from the map and needs just its view refreshed; the
   * other two depend on what the party has now and are rebuilt.
   */
  protected override redraw(): void {
    const { wsqzData } = UserDataMgr
    if (!wsqzData.mapIsOpen(this.mapId)) return
    for (const hero of wsqzData.getMapHeroes(this.mapId)) {
      const head = this.heads.find(({ heroId }) => heroId === hero.base_data?.hero_id)
      if (head) head.heroData = hero
      else this.addHead(hero)
    }
    this.followSaved()
    if (this.isFixed) this.updateView()
    else this.updateTab()
  }

  private followSaved(): void {
    const { _currentBattleDecks: war, _currentNormalDecks: fixed, _lastSelectedHeroComp: head } = this
    war.follow(head?.battleDeck?.card_ids ?? [])
    fixed.follow(head?.normalDeck?.card_ids ?? [])
  }

  private get isFixed(): boolean {
    return this.tabGroup.selectedValue === fixedDeck
  }

  /**
   * The tab of buffs falls to the war deck too; its editing controls are hidden meanwhile.
   */
  protected get draft(): DeckDraft {
    return this.isFixed ? this._currentNormalDecks : this._currentBattleDecks
  }

  // Gods

  private addHead(hero: gamedef.OGExpelMapHero): void {
    const head = createPrefabNode('adventure/prefabs/wsqzHeroItem')?.need(WsqzHeroItem)
    if (!head) return
    head.heroData = hero
    // Read before the push below, so the first head stands at 0 and the third at twice the
    // spacing.
    head.node.x = this.heads.length * partyLine.apart
    head.node.on('click', () => this.onTouchHead(head))
    this.heroNode.addChild(head.node)
    this.heads.push(head)
  }

  private onTouchHead(head: WsqzHeroItem): void {
    // The order matters: hasUnsave opens a dialog, which a touch on the head that is already
    // chosen must not do.
    if (head !== this._lastSelectedHeroComp && !this.hasUnsave()) this.choose(head)
  }

  /**
   * Replaces both drafts without asking, so unsaved changes have to be dealt with before the call.
   * The tab is updated last because it works on the new drafts.
   */
  private choose(head: WsqzHeroItem): void {
    if (this._lastSelectedHeroComp) this._lastSelectedHeroComp.selected = false
    this._lastSelectedHeroComp = head
    head.selected = true
    const row = HeroDataMgr.getHeroCard(head.heroId)
    this.land.picture = `profile/land_${landOf(row?.Force)}`
    this.god.loadByHeroId(head.heroId, true, 'hero_transparent/')
    this.force.picture = `base/baseui/force_${row?.Force ?? 0}`
    this.heroName.text = row?.Name ?? ''
    this._currentBattleDecks = draftOf(head.heroId, head.battleDeck)
    this._currentNormalDecks = draftOf(head.heroId, head.normalDeck)
    this.updateTab()
  }

  // Tabs

  private updateTab(): void {
    const isBuff = this.tabGroup.selectedValue === tabBuff
    this.buffInfoNode.active = isBuff
    const { deckNode, vault, filters, ctrl, saveBtn, addAllBtn } = this
    for (const part of [deckNode, vault, filters, ctrl.node, saveBtn.node, addAllBtn.node]) part.active = !isBuff
    this.noCardPromptNode.active = false
    if (isBuff) {
      this.updateBuffs()
      return
    }
    // Null means the fixed tab, where the map has no say; an empty list means that nothing was
    // found yet, and only that brings up the prompt.
    const found = this.isFixed ? null : UserDataMgr.wsqzData.getMapBuildCards(this.mapId)
    this.noCardPromptNode.active = found?.length === 0
    this.deckName.text = this.isFixed ? words_ch.wsqz_buildcard_tab_1 : words_ch.wsqz_buildcard_tab_0
    this.takeOutStrangers()
    this.offer(found)
    this.updateView()
  }

  /** What helps the party for a while. */
  private updateBuffs(): void {
    const spells = UserDataMgr.wsqzData.getMapInfo(this.mapId)?.active_info?.spell ?? []
    this.noBuffNode.active = spells.length === 0
    this.buffText.text = spells
      .flatMap(({ spell_id, used_times: used, max_used_times: most }) => {
        // The text is given the name, the uses so far, the most there can be and those left: 1
        // used of 3 passes 1, 3 and 2. A spell without a map description adds no line, though it
        // still counts against the notice that there are no buffs.
        const { OGExpelMapDesc, Name } = SpellDataMgr.getSpellPromptData(spell_id) ?? {}
        return OGExpelMapDesc ? `${StringUtils.Format(OGExpelMapDesc, Name, used, most, most - used)}<br/>` : []
      })
      .join('')
  }

  // Cards

  private checkCanSave(): boolean {
    // The fixed deck must be full even if only the war deck was changed, since a save sends both.
    const { _currentBattleDecks: war, _currentNormalDecks: fixed } = this
    return fixed.cards.length === this.size && (fixed.isChanged || war.isChanged)
  }

  protected override checkSave(): void {
    super.checkSave()
    this.saveBtn.interactable = this.checkCanSave()
    // Tries the filling and compares lengths: if it comes out no longer than the draft, there is
    // nothing to add and the button is off.
    this.addAllBtn.interactable = this.filled().length > this.draft.cards.length
  }

  /**
   * The deck that clickAddAll would put in place: the draft's cards with usable ones from the
   * current tab's offer. On the war tab the offer is what was found on this map, on the fixed tab
   * the player's own collection.
   */
  private filled(): number[] {
    const { buildCardData, wsqzData } = UserDataMgr
    const offered = this.isFixed ? buildCardData.buildCardIds : wsqzData.getMapBuildCardIds(this.mapId)
    const { cards, heroId } = this.draft
    const usable = offered.filter(id => CardDataMgr.isFor(id, heroId))
    return fillByChance(cards, usable, this.size)
  }

  clickAddAll(): void {
    this.draft.replace(this.filled())
    this.updateView()
  }

  // Saving

  clickSave(): void {
    const { mapId, _lastSelectedHeroComp: head } = this
    if (!head) return
    // Stays off while the request is under way; onSaved works the state out again.
    this.saveBtn.interactable = false
    WebSocketMgr.instance.ReqOGExpelSetDeck(mapId, head.heroId, {
      [warDeck]: { card_ids: [...this._currentBattleDecks.cards] },
      [fixedDeck]: { card_ids: [...this._currentNormalDecks.cards] },
    })
  }

  /**
   * After an error the drafts are left as they are, so they still count as changed and checkSave
   * lets the player try again.
   */
  private onSaved({ error_code }: cmsg.CRespOGExpelSetHeroDeck): void {
    if (!error_code) {
      GameCore.addActionInfo(words_ch.wsqz_buildcard_saved_prompt)
      this.followSaved()
    }
    this.checkSave()
  }

  /** Answers whether the player is asked. `leave` is what follows if he keeps nothing. */
  private hasUnsave(leave?: () => void): boolean {
    // Changes that cannot be saved, such as those beside a fixed deck that is not full, raise no
    // question.
    if (!this.checkCanSave()) return false
    const name = HeroDataMgr.getHeroCard(this._lastSelectedHeroComp?.heroId ?? 0)?.Name ?? ''
    const save = () => {
      this.clickSave()
      super.onClose()
    }
    WinMgr.showConfirm(
      StringUtils.Format(words_ch.wsqz_buildcard_save_confirm, name),
      { btnName: words_ch.confirm, callback: save },
      { btnName: words_ch.cancel, callback: leave },
    )
    return true
  }

  override onClose(touch?: Touch): void {
    // If the player is asked, closing waits for his answer; the callback closes through the
    // parent, as calling this method again would ask once more.
    if (!this.hasUnsave(() => super.onClose())) super.onClose(touch)
  }

  /**
   * The mark goes before the warning is sent, so whoever reads newBuildRed on hearing it finds the
   * new state. A mark that belongs to another map is kept.
   */
  override onDestroy(): void {
    super.onDestroy()
    UserDataMgr.wsqzData.forgetNewCard(this.mapId)
    GameCore.emitWarning(WarningEvent.wsqz_new_get_card)
  }
}

/**
 * Ties the window's key to the parameters of show, so a change of its signature reaches the
 * callers' types.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/wsqzbuildcardWin': Parameters<WsqzBuildcardWin['show']>
  }
}
