/*
 * Fills the party of one map, one hero at a time. `show` fixes the map and orders the cards;
 * `redraw` rebuilds the tiles, the party places and the details of the chosen hero, and `select`
 * refreshes the latter two. `onSave` sends the choice, and a good answer clears it so that the
 * next redraw proposes someone else. Once the party is full, a redraw closes the window and opens
 * the map instead. The party is read afresh from UserDataMgr.wsqzData and not kept here.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, Sprite, ToggleGroup } from '#engine'
import type { BonusPanel } from '#features/adventure/lands/BonusPanel'
import type { PartySpirit } from '#features/adventure/zone/PartySpirit'
import type { ZoneHeroItem } from '#features/adventure/zone/ZoneHeroItem'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import { describeSpell } from '#ui/describe/describeSpell'
import { landOf } from '#ui/describe/landOf'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { composeHero } from '#ui/ways/confirms'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { onPartyNews } from './partyNews'

const { HRTCommon, HRTSuperRare } = gameconf.HeroRarityType
const { RCTHero } = gameconf.RecruitCategoryType

/** Who comes along: the gods of the party, one after the other. */
export class EditHeroWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  land!: Sprite
  toggles!: ToggleGroup
  tagBox!: ComboBox
  qualityBox!: ComboBox
  ctrl!: ListViewCtrl
  /** Who is chosen, and what he brings along. */
  hero!: RuntimeImg
  force!: Sprite
  heroName!: Label
  hpLabel!: Label
  atkLabel!: Label
  stengthSp!: Sprite
  stengthLabel!: NumLabel
  intellectSp!: Sprite
  intellectLabel!: NumLabel
  speedSp!: Sprite
  speedLabel!: NumLabel
  spellDesc!: RichText
  saveBtn!: CommonBtn
  getHeroBtn!: CommonBtn
  priceView!: PriceViewComp
  spiritHeadItem!: PartySpirit
  wsqzHero1!: ZoneHeroItem
  wsqzHero2!: ZoneHeroItem
  wsqzHero3!: ZoneHeroItem
  /** Where the next one will stand, and who that may be. */
  freePlaces!: Node[]
  guest!: RuntimeImg
  bonus!: BonusPanel
  /**
   * 0 means that nobody is chosen, which makes `list` propose someone.
   */
  private _lastSelectHeroId = 0
  private _wsqzMapId = 0
  private _heroConfCards: HeroCardConfRow[] = []
  /**
   * The tiles of the latest list only. The loops over them check `alive` before touching one.
   */
  private tiles: HeroItemComp[] = []

  override show(mapId: number): void {
    super.show()
    // Set before the first redraw, because heroCount, the tiles and the party places all look up
    // the map by this id.
    this._wsqzMapId = mapId
    const landId = WSQZDataMgr.getMapData(mapId)?.LandId ?? 0
    const { FirstForce = 0 } = WSQZDataMgr.getLandData(landId) ?? {}
    this.land.picture = `profile/land_${landOf(FirstForce)}`
    this.bonus.show(landId)
    // Those of the land first; the order among them stays.
    const isAtHome = ({ Force }: HeroCardConfRow) => Force === FirstForce
    const all = HeroDataMgr.heroCards.filter(({ HideInBook }) => !HideInBook)
    // With FirstForce 2, cards of the forces 1, 2, 3, 2 come out as 2, 2, 1, 3.
    this._heroConfCards = [...all.filter(isAtHome), ...all.filter(hero => !isAtHome(hero))]
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO, GameCore.UPDATE_ITEM, GameCore.WSQZ_MAPHERO_BASEINFO)
    onPartyNews(this.redrawSoon, this)
    // The boxes are filled before the first redraw, since `list` reads their selected values.
    this.fillBoxes()
    this.redraw()
  }

  // The gods to choose from

  private fillBoxes(): void {
    const { all, herocard_mainstat_1, herocard_mainstat_2, herocard_mainstat_3, rare_1, rare_2 } = words_ch
    // The index becomes the value in the box: 0 for all, 1 to 3 for the stats. `list` relies on
    // this order.
    const stats = [all, herocard_mainstat_1, herocard_mainstat_2, herocard_mainstat_3]
    this.tagBox.init(
      words_ch.build_attrName,
      stats.map((label, value) => ({ label, value })),
    )
    this.qualityBox.init(words_ch.build_qualityName, [
      { label: all, value: 0 },
      { label: rare_1, value: HRTCommon },
      { label: rare_2, value: HRTSuperRare },
    ])
    for (const { node } of [this.tagBox, this.qualityBox]) node.on('selectedChanged', this.filterHero, this)
    for (const { node } of this.toggles.toggles) node.on('toggle', this.filterHero, this)
  }

  protected override redraw(): void {
    // isClosing is asked first, because setOut would otherwise close the window and open the map
    // again when news arrives on the way out. If setOut returns true there is nothing left to
    // draw.
    if (this.isClosing || this.setOut()) return
    // Whoever is proposed next stands at the top.
    this.list(!this._lastSelectHeroId)
    // Comes after `list`, which may choose a hero and makes the tiles that are marked here.
    this.updateWsqzHeroView()
    this.updateView()
  }

  private filterHero(): void {
    this.list(true)
  }

  private list(fromTop: boolean): void {
    // With no toggle checked findIndex gives -1, so the force is 0 and everyone passes. The first
    // toggle stands for force 1, the second for 2, so their order in the layout matters.
    const force = this.toggles.toggles.findIndex(({ checked }) => checked) + 1
    const { selectedValue: stat } = this.tagBox
    const { selectedValue: rarity } = this.qualityBox
    // A card has to pass every filter. MainStat counts from 0 but the box from 1, as 0 there means
    // all: choosing 2 lets through the cards with MainStat 1. A card without MainStat counts as 0.
    const shown = this._heroConfCards.filter(
      ({ Id, Force, MainStat = 0, Rarity }) =>
        this.canCome(Id) &&
        (!force || Force === force) &&
        (stat <= 0 || MainStat + 1 === stat) &&
        (rarity <= 0 || Rarity === rarity),
    )
    // Emptied before addTiles runs, since `tile` pushes each new one into this array.
    this.tiles = []
    this.ctrl.removeAllItems(fromTop)
    this.ctrl.addTiles(shown, ({ Id }) => this.tile(Id))
    const party = UserDataMgr.wsqzData.getMapHeroIds(this._wsqzMapId)
    // The first listed hero outside the party is proposed, but only while nobody is chosen, so
    // changing a filter never replaces the player's choice. If the filters leave nobody, the id
    // stays 0 and the save button stays disabled.
    const next = shown.find(({ Id }) => !party.includes(Id))
    if (!this._lastSelectHeroId && next) this.select(next.Id)
  }

  /** Who may come: owned, or free while the gods' token lasts. */
  private canCome(id: number): boolean {
    const { heroData, itemData } = UserDataMgr
    return heroData.getHeroById(id) !== undefined || (itemData.hasGodsToken && HeroDataMgr.heroCanTokenFree(id))
  }

  private tile(heroId: number): Node | null {
    const node = createHeroItem()
    const tile = node?.need(HeroItemComp)
    if (!node || !tile) return null
    Object.assign(tile, { usePveAttri: true, showZsl: true, heroId })
    tile.isOwn = UserDataMgr.heroData.getHeroById(heroId) !== undefined
    tile.selected = heroId === this._lastSelectHeroId
    // Here the mark stands for membership in the party of this map.
    tile.usedInLadder = UserDataMgr.wsqzData.getMapHeroIds(this._wsqzMapId).includes(heroId)
    node.name = `hero_${heroId}`
    tile.fitWidth(this.ctrl.itemWidth)
    node.on('touch-end', () => {
      AudioMgr.inst.playUIEffect('ui_pick')
      this.select(heroId)
    })
    this.tiles.push(tile)
    return node
  }

  private select(heroId: number): void {
    if (heroId === this._lastSelectHeroId) return
    // Set before the two updates below, which read the id from the field.
    this._lastSelectHeroId = heroId
    for (const tile of this.tiles) if (tile.alive) tile.selected = tile.heroId === heroId
    this.updateView()
    this.updateWsqzHeroView()
  }

  // The chosen god

  private updateView(): void {
    const heroId = this._lastSelectHeroId
    const row = HeroDataMgr.getHeroCard(heroId)
    // Runs before the early return, so with id 0, when nobody is left to propose, the buttons are
    // still set while the details keep the last hero.
    this.updateButtons(heroId)
    if (!row) return
    const { stengthSp, stengthLabel, speedSp, speedLabel, intellectSp, intellectLabel } = this
    const own = UserDataMgr.heroData.getHeroById(row.Id)
    // The pairs go by position: strength, speed, intellect.
    showStats(row, [stengthSp, stengthLabel], [speedSp, speedLabel], [intellectSp, intellectLabel], own)
    this.force.picture = `base/baseui/force_${row.Force ?? 0}`
    this.heroName.text = row.Name
    this.hpLabel.text = `${words_ch.SelectHeroWin1}：${row.Hp}`
    this.atkLabel.text = `${words_ch.SelectHeroWin2}：${row.Atk}`
    this.hero.loadByHeroId(heroId, true, 'hero_transparent/')
    this.spellDesc.text = (row.SpellIds ?? []).map(id => describeSpell(id)).join('')
  }

  /** Whoever cannot come yet is put together or recruited. */
  private updateButtons(heroId: number): void {
    const { saveBtn, getHeroBtn, priceView } = this
    // Tiles are made only for heroes who can come, so for a chosen one this turns true only if
    // that changes later, for instance when hasGodsToken becomes false while the window is open.
    const isMissing = heroId > 0 && !this.canCome(heroId)
    // `||` also replaces the false of a hero who is not missing, so there is always a list to take
    // apart.
    const [piece] = (isMissing && HeroDataMgr.getHeroComposeItemPack(heroId)) || []
    saveBtn.node.active = !isMissing
    getHeroBtn.node.active = isMissing
    priceView.node.active = piece !== undefined
    getHeroBtn.labelstring = piece ? words_ch.compose_1 : words_ch.gotoRecuirt
    // If 50 pieces are needed, 49 keep the button disabled. Without a price it leads to recruiting
    // and stays enabled.
    getHeroBtn.interactable = !piece || UserDataMgr.itemData.getItemCount(piece.Id) >= piece.Count
    if (piece) Object.assign(priceView, { itemId: piece.Id, price: piece.Count })
  }

  getHero(): void {
    if (HeroDataMgr.getHeroComposeItemPack(this._lastSelectHeroId)) composeHero(this._lastSelectHeroId)
    else WinMgr.showWin(WinMgr.RECRUIT, WinMgr.Hide, RCTHero)
  }

  // The party

  private get heroCount(): number {
    return WSQZDataMgr.getMapData(this._wsqzMapId)?.HeroCount ?? 0
  }

  /** A full party waits for nobody. */
  private setOut(): boolean {
    const mapId = this._wsqzMapId
    // With a HeroCount of 3, two members let the window go on and the third makes it give way to
    // the map.
    if (UserDataMgr.wsqzData.getMapHeroes(mapId).length < this.heroCount) return false
    this.handleClose()
    WinMgr.showWin(WinMgr.MapZoneWin, WinMgr.Hide, mapId)
    return true
  }

  private updateWsqzHeroView(): void {
    const mapId = this._wsqzMapId
    const { wsqzData } = UserDataMgr
    const party = wsqzData.getMapHeroes(mapId)
    this.spiritHeadItem.mapId = mapId
    // All three places are gone through, whatever the map allows. With one member and a HeroCount
    // of 2, the first place is taken, the second shows as free, and the third shows neither a
    // member nor a free sign.
    for (const [i, member] of [this.wsqzHero1, this.wsqzHero2, this.wsqzHero3].entries()) {
      member.heroData = party[i] ?? null
      this.freePlaces[i]!.active = i >= party.length && i < this.heroCount
    }
    const isIn = wsqzData.getMapHeroIds(mapId).includes(this._lastSelectHeroId)
    for (const tile of this.tiles)
      if (tile.alive) tile.usedInLadder = wsqzData.getMapHeroIds(mapId).includes(tile.heroId)
    this.saveBtn.interactable = this._lastSelectHeroId > 0 && !isIn
    // The number of members is also the index of the next place: with one member the guest stands
    // at freePlaces[1]. Past the last place the index gives undefined, and the guest hides, as he
    // does when the chosen hero is already in the party.
    this.showGuest(this.freePlaces[party.length], isIn ? 0 : this._lastSelectHeroId)
  }

  /** The chosen god shows faintly where he would stand. */
  private showGuest(place: Node | undefined, heroId: number): void {
    const { guest } = this
    guest.node.active = place !== undefined && heroId > 0
    if (!place || !heroId) return
    // There is a single guest node, hung under whichever place comes next.
    place.addChild(guest.node)
    guest.loadHeroHead(heroId)
  }

  onSave(): void {
    // A hero is sent together with the id of his present deck. Without a deck nothing is sent and
    // the player gets a message instead.
    const deck = UserDataMgr.deckData.getPresentDeck(this._lastSelectHeroId)
    if (!deck) {
      GameCore.addActionInfo(words_ch.wsqz_nodeck)
      return
    }
    // Kept apart from the field, because the player may choose someone else before the answer
    // comes, and onSetHero has to know who was sent.
    const heroId = this._lastSelectHeroId
    const socket = WebSocketMgr.instance
    socket.ReqOGExpelSetHero(this._wsqzMapId, heroId, deck.id)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPOGEXPELSETHERO, answer => this.onSetHero(answer, heroId), this)
  }

  private onSetHero({ error_code }: cmsg.CRespOGExpelSetHero, heroId: number): void {
    // On an error the choice stays, so the player can try again or pick another hero.
    if (error_code) {
      this.updateWsqzHeroView()
      return
    }
    AudioMgr.inst.playUIEffect('ui_land')
    // Cleared only if the choice is still the hero who was sent. If the player has picked another
    // one meanwhile, that choice survives the redraw.
    if (heroId === this._lastSelectHeroId) this._lastSelectHeroId = 0
    // The redraw also asks setOut, so once wsqzData counts the last hero needed, this leads
    // straight to the map.
    this.redraw()
  }
}

/**
 * The arguments for this window key are derived from `show`, so a change to its parameters reaches
 * the typed callers as well.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/editHeroWin': Parameters<EditHeroWin['show']>
  }
}
