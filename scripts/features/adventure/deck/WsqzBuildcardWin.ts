import { WarningEvent } from '#common/enums'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Node, Point, RichText, Sprite, Touch } from '#engine'
import { lands } from '#features/collection/deck/DeckHero'
import type { DeckSlots } from '#features/collection/deck/DeckSlots'
import type { CardGrid } from '#features/collection/deck/edit/CardGrid'
import { DeckDraft } from '#features/collection/deck/edit/DeckDraft'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { TabGroup } from '#ui/controls/TabGroup'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { onPartyNews } from '../party/partyNews'
import type { PartySpirit } from '../zone/PartySpirit'
import type { ZoneHeroItem } from '../zone/ZoneHeroItem'
import { fillByChance } from './fillByChance'

const { CARD_DECK_TYPE_WAR: WAR, CARD_DECK_TYPE_NORMAL: FIXED } = gamedef.OGExpelCardDeckType
const TAB_BUFF = 2

const draftOf = (hero: gamedef.OGExpelMapHero | null, kind: gamedef.OGExpelCardDeckType) =>
  new DeckDraft({ id: 0, name: '', hero_id: 0, is_common: false, cards: hero?.decks[kind]?.card_ids ?? [] })

/** The cards of the party: for each god those that were found on the map, and those that he brought. */
export class WsqzBuildcardWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  land!: Sprite
  god!: RuntimeImg
  force!: Sprite
  heroName!: Label
  spirit!: PartySpirit
  heads!: ZoneHeroItem[]
  /** Below the head of the god whose decks are shown. */
  ring!: Node
  tabGroup!: TabGroup
  deckNode!: Node
  slots!: DeckSlots
  deckName!: Label
  cardCount!: Label
  grid!: CardGrid
  saveBtn!: CommonBtn
  addAllBtn!: CommonBtn
  noCardPromptNode!: Node
  buffInfoNode!: Node
  buffText!: RichText
  noBuffNode!: Node
  private mapId = 0
  private chosen: ZoneHeroItem | null = null
  private drafts = { [WAR]: draftOf(null, WAR), [FIXED]: draftOf(null, FIXED) }

  override show(mapId: number, _flag?: unknown, heroId = 0): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.mapId = mapId
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPOGEXPELSETHERODECK, this.onSaved, this)
    GameCore.on(GameCore.BUILD_UPDATE_CARD, this.onUpdateCard, this)
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.WSQZ_MAPHERO_BASEINFO, GameCore.UPDATE_ITEM)
    for (const { node } of [this.grid, this.slots]) node.on('card', this.showCardInfo, this)
    this.spirit.mapId = mapId
    const party = UserDataMgr.wsqzData.getMapHeroes(mapId)
    for (const [i, head] of this.heads.entries()) {
      head.heroData = party[i] ?? null
      head.node.on('click', () => this.onTouchHead(head))
    }
    this.grid.open(this.drafts[WAR], new Set())
    this.tabGroup.node.on('onTabChanged', this.updateTab, this)
    const { wsqz_buildcard_tab_0, wsqz_buildcard_tab_1, wsqz_buildcard_tab_2 } = words_ch
    // Places without a god have the id 0, too.
    this.choose((heroId && this.heads.find(head => head.heroId === heroId)) || this.heads[0]!)
    this.tabGroup.init([
      { label: wsqz_buildcard_tab_0, value: WAR },
      { label: wsqz_buildcard_tab_1, value: FIXED },
      { label: wsqz_buildcard_tab_2, value: TAB_BUFF },
    ])
  }

  protected override redraw(): void {
    const { mapId } = this
    const { wsqzData } = UserDataMgr
    if (!wsqzData.mapIsOpen(mapId)) return
    const party = wsqzData.getMapHeroes(mapId)
    for (const [i, head] of this.heads.entries()) head.heroData = party[i] ?? null
    for (const kind of [WAR, FIXED] as const) this.follow(kind)
    if (this.tabGroup.selectedValue === FIXED) this.updateDeck()
    else this.updateTab()
  }

  /** What the player has changed stays; what he has not is as the server keeps it. */
  private follow(kind: typeof WAR | typeof FIXED): void {
    const draft = this.drafts[kind]
    const isEdited = draft.isChanged
    const saved = this.chosen?.heroData?.decks[kind]?.card_ids ?? []
    draft.saveArrived(saved)
    if (!isEdited) draft.replace(saved)
  }

  private get kind(): typeof WAR | typeof FIXED {
    return this.tabGroup.selectedValue === FIXED ? FIXED : WAR
  }

  private get draft(): DeckDraft {
    return this.drafts[this.kind]
  }

  private get size(): number {
    return GameCore.globalData.MaxCardCountInDeck
  }

  // Gods

  private onTouchHead(head: ZoneHeroItem): void {
    AudioMgr.inst.playClick()
    if (head !== this.chosen && !this.askForSave()) this.choose(head)
  }

  private choose(head: ZoneHeroItem): void {
    this.chosen = head
    const row = HeroDataMgr.getHeroCard(head.heroId)
    head.node.addChild(this.ring, 0)
    this.land.picture = `profile/land_${lands[row?.Force ?? 0] ?? lands[0]}`
    this.god.loadByHeroId(head.heroId, true, 'hero_transparent/')
    this.force.picture = `base/baseui/force_${row?.Force ?? 0}`
    this.heroName.text = row?.Name ?? ''
    this.drafts = { [WAR]: draftOf(head.heroData, WAR), [FIXED]: draftOf(head.heroData, FIXED) }
    this.updateTab()
  }

  // Tabs

  private updateTab(): void {
    const isBuff = this.tabGroup.selectedValue === TAB_BUFF
    this.buffInfoNode.active = isBuff
    for (const part of [this.deckNode, this.grid.node, this.saveBtn.node, this.addAllBtn.node]) part.active = !isBuff
    this.noCardPromptNode.active = false
    if (isBuff) {
      this.updateBuffs()
      return
    }
    const found = this.kind === WAR ? UserDataMgr.wsqzData.getMapBuildCards(this.mapId) : null
    this.noCardPromptNode.active = found?.length === 0
    this.deckName.text = this.kind === WAR ? words_ch.wsqz_buildcard_tab_0 : words_ch.wsqz_buildcard_tab_1
    this.grid.turnTo(this.draft, found)
    this.updateDeck()
  }

  /** What helps the party for a while. */
  private updateBuffs(): void {
    const spells = UserDataMgr.wsqzData.getMapInfo(this.mapId)?.active_info?.spell ?? []
    this.noBuffNode.active = spells.length === 0
    this.buffText.text = spells
      .flatMap(({ spell_id, used_times: used, max_used_times: most }) => {
        const { OGExpelMapDesc, Name } = SpellDataMgr.getSpellPromptData(spell_id) ?? {}
        return OGExpelMapDesc ? `${StringUtils.Format(OGExpelMapDesc, Name, used, most, most - used)}\n` : []
      })
      .join('')
  }

  // Cards

  private updateDeck(): void {
    this.slots.show(this.draft.cards)
    this.checkCanSave()
  }

  private get canSave(): boolean {
    const { [WAR]: war, [FIXED]: fixed } = this.drafts
    return fixed.cards.length === this.size && (fixed.isChanged || war.isChanged)
  }

  private checkCanSave(): void {
    this.cardCount.text = `${this.draft.cards.length}/${this.size}`
    this.saveBtn.interactable = this.canSave
    this.grid.updateMarks()
  }

  private showCardInfo({ node, templateId: tmplId, isDynamic }: BuildCardComp): void {
    AudioMgr.inst.playClick()
    const { x, y, parent, width } = node
    const { cards } = this.draft
    WinMgr.showWin(WinMgr.CARDINFO, WinMgr.None, { tmplId, isDynamic }, cards, true, { x, y }, parent, width)
  }

  private onUpdateCard(cardId: number, isAdded: boolean, flight?: [scale: number, from: Point]): void {
    const { draft, slots } = this
    if (isAdded) {
      draft.cards.push(cardId)
      slots.add(draft.cards, flight)
    } else if (draft.remove(cardId)) slots.burn(cardId, () => this.updateDeck())
    this.checkCanSave()
  }

  clickAddAll(): void {
    const { buildCardData, wsqzData } = UserDataMgr
    const offered = this.kind === WAR ? wsqzData.getMapBuildCardIds(this.mapId) : buildCardData.buildCardIds
    this.draft.replace(fillByChance(this.draft.cards, offered, this.size))
    this.updateDeck()
  }

  // Saving

  clickSave(): void {
    const { mapId, chosen, drafts } = this
    if (!chosen) return
    this.saveBtn.interactable = false
    const [war, fixed] = [{ card_ids: [...drafts[WAR].cards] }, { card_ids: [...drafts[FIXED].cards] }]
    WebSocketMgr.instance.ReqOGExpelSetDeck(mapId, chosen.heroId, { [WAR]: war, [FIXED]: fixed })
  }

  private onSaved({ error_code }: cmsg.CRespOGExpelSetHeroDeck): void {
    if (!error_code) {
      GameCore.addActionInfo(words_ch.wsqz_buildcard_saved_prompt)
      for (const kind of [WAR, FIXED] as const) this.follow(kind)
    }
    this.checkCanSave()
  }

  /** Answers whether the player is asked. `leave` is what follows if he keeps nothing. */
  private askForSave(leave?: () => void): boolean {
    if (!this.canSave) return false
    const name = HeroDataMgr.getHeroCard(this.chosen?.heroId ?? 0)?.Name ?? ''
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
    if (!this.askForSave(() => super.onClose())) super.onClose(touch)
  }

  override onDestroy(): void {
    super.onDestroy()
    UserDataMgr.wsqzData.newBuildRed = false
    GameCore.emitWarning(WarningEvent.wsqz_new_get_card)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/wsqzbuildcardWin': Parameters<WsqzBuildcardWin['show']>
  }
}
