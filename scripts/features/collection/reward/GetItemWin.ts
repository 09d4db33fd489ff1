/*
 * Shows what the player has just received, either as large cards of one kind or as item tiles, and
 * beside them the offer of the advanced battle pass. show chooses the list, fills it and then
 * centres it; fill decides between the two forms. getType governs which list is used and whether
 * the offer appears, so it has to be set before anything else is drawn. Closing the window may
 * announce a build card found among the goods.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { listReceived, type ShowItemData } from '#core/player/ShowItemData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Align, type Label, type Node, type Opacity, type Touch, tween } from '#engine'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { appear } from '#ui/motion/appear'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { RecruitHeroComp } from './RecruitHeroComp'
import { type Received, received } from './received'

const { ITCardHero, ITSkinHero, ITCardBuild, ITOGExpelMapItem } = gameconf.ItemType
const columnGap = 36
const rowGap = 2
/** So much larger few things are shown. */
const maxScale = 1.9
/** Names hang below items, and the tags of what is new stand above cards. */
const cells: Record<number, [w: number, h: number, beyond: number]> = {
  0: [118, 118, 32],
  [ITCardBuild]: [154, 210, 22],
  [ITCardHero]: [191, 266, 22],
  [ITSkinHero]: [191, 266, 22],
}

/** What the player has just received: cards as cards where nothing else came, otherwise everything as tiles. */
export class GetItemWin extends BaseWindow {
  override leadsOn = true
  override openingSound = 'ui_reward'
  bg!: Opacity
  normalList!: ListViewCtrl
  /** Leaves room for what the advanced battle pass would have given. */
  commonContainer!: ListViewCtrl
  bpNode!: Node
  btnBuy!: Label
  lbBuy!: Label
  advanceNode!: Node
  advanceContainer!: ListViewCtrl
  /** Three times as much as usual. */
  sanbei!: Node
  override hideBanner = true
  /**
   * Above 0 while the pass is offered, which selects the smaller list; 0 selects the normal one.
   */
  private getType = 0
  /**
   * Effect id of the first expel map build card among the tiles, 0 when there was none.
   */
  private _wsqzBuildCard = 0

  /** With the type of heroes, skins or build cards only those are shown. */
  override show(data: ShowItemData, kind = 0): void {
    super.show()
    // Without the offer there is room for all of it.
    this.getType = UserDataMgr.bpData.hasAdvanced ? 0 : data.getType
    this.sanbei.active = data.buy_bonus_multi >= 3
    this.btnBuy.text = words_ch.bp_btnBuy
    this.lbBuy.text = words_ch.bp_lbBuy
    // Starts hidden; fillPlain turns it on again if the offer stands.
    this.advanceNode.active = false
    // Buying the pass while the window is open can so remove the offer, without filling the list
    // again.
    this.redrawOn(GameCore.UPDATE_ITEM)
    // Must run before fill, because fillPlain reads whether bpNode is active.
    this.redraw()
    this.normalList.node.active = this.getType === 0
    this.commonContainer.node.active = this.getType > 0
    this.fill(data, kind)
    // Needs the filled list, as it measures the content's height.
    this.centre()
  }

  /** Nobody is offered a second advanced pass. */
  protected override redraw(): void {
    this.bpNode.active = this.getType > 0 && !UserDataMgr.bpData.hasAdvanced
    if (!this.bpNode.active) this.advanceNode.active = false
  }

  private fill(data: ShowItemData, kind: number): void {
    // Keeps only kinds of which something came, and with a given kind only that one.
    const cards = [
      { kind: ITCardHero, all: received(data.allHero, data.heroReplaceItems) },
      { kind: ITSkinHero, all: received(data.allSkin, data.skinReplaceItems) },
      { kind: ITCardBuild, all: received(data.allBuild, data.buildReplaceItems) },
    ].filter(each => each.all.length > 0 && (!kind || each.kind === kind))
    const hasOthers = !kind && (data.get_items.length > 0 || data.replace_items.length > 0)
    // Cards need exactly one kind and nothing besides. Two heroes alone appear as cards; two
    // heroes and an item, or a hero and a skin, all become tiles.
    const isPlain = cards.length !== 1 || hasOthers
    const [w, h, beyond] = cells[isPlain ? 0 : cards[0]!.kind]!
    // The overhang is added to the row gap, so for build cards rows lie 2 + 22 = 24 apart.
    this.list.initListCtrl(w, h, columnGap, rowGap + beyond)
    if (isPlain) this.fillPlain(data)
    else cards[0]!.all.forEach((one, place) => this.add(this.collectible(one), place))
    // Sets the content's height from the added items, which the centring relies on.
    this.list.resizeContent()
  }

  /** What does not fill the band is larger, and lies in its middle. */
  private centre(): void {
    const { list } = this
    const { view, content } = list.scrollView
    const free = view.height - content.height
    // A list that fills the view or scrolls keeps its size and place.
    if (free <= 0) return
    const width = Math.min(list.column, list.items.length) * (list.itemWidth + columnGap) + columnGap
    // Two build cards are 2 * (154 + 36) + 36 = 416 wide. In a view of 1000 by 500 with content
    // 250 high the ratios are 2.4 and 2, so the limit of 1.9 decides.
    const scale = Math.max(1, Math.min(maxScale, view.width / width, view.height / content.height))
    list.node.scale = scale
    // Half the free height is scaled along with the list: with 250 free and scale 1.9 it moves
    // down by 237.5.
    list.node.y -= (free / 2) * scale
  }

  override start(): void {
    // A slow device shows the first picture for a while.
    this.bg.value = 150
    // The ground starts partly visible and reaches full opacity in 0.3 seconds.
    tween(this.bg).to(0.3, { value: 255 }).start()
    GameCore.on(GameCore.NOTIFY_GAMEAPP_FOCUS_CHANGED, this.onFocus, this)
  }

  /** The window's shape can have changed while nobody looked. */
  private onFocus(isHidden?: boolean): void {
    // A missing argument counts as visible, so the alignment is then renewed too.
    if (!isHidden) Align.applyBelow(this.node)
  }

  private get list(): ListViewCtrl {
    return this.getType === 0 ? this.normalList : this.commonContainer
  }

  /**
   * A tile that could not be made is skipped, but the others keep their place in the order of
   * appearance.
   */
  private add(node: Node | null, place: number): void {
    if (!node) return
    this.list.addItem(node)
    appear(node, place)
  }

  // Heroes, skins and build cards

  private collectible(one: Received): Node | null {
    // The item's row tells its type, and its effect id is the card, hero or skin to draw.
    const row = ItemDataMgr.getItemDataById(one.item.Id)
    if (!row) return null
    return row.ItemType === ITCardBuild
      ? this.buildCard(row.EffectId ?? 0, one)
      : this.heroOrSkin(row.ItemType, row.EffectId ?? 0, one)
  }

  private buildCard(cardId: number, { turnedInto }: Received): Node | null {
    const node = ViewUtil.createBuildcard()
    const card = node?.need(BuildCardComp)
    if (!card) return null
    card.cardId = cardId
    // A card that was turned into something else was no new one; it shows what it became instead.
    card.isNew = !turnedInto
    if (turnedInto) card.convertItem = turnedInto
    return node
  }

  private heroOrSkin(type: number, id: number, { turnedInto }: Received): Node | null {
    const cell = createPrefabNode('prefabs/win/recruit/recruitHero')?.need(RecruitHeroComp)
    if (!cell) return null
    if (type === ITCardHero) {
      // Takes the player's own hero and not the table's, so he must already be in the player's
      // data to be drawn.
      const hero = UserDataMgr.heroData.getHeroById(id)
      if (hero) cell.hero = hero
      cell.isNew = !turnedInto
    } else {
      const skin = HeroDataMgr.getHeroSkinData(id)
      if (skin) cell.skin = skin
      cell.isNew = true
    }
    if (turnedInto) cell.convertItem(turnedInto)
    return cell.node
  }

  // Everything else

  private fillPlain(data: ShowItemData): void {
    listReceived(data).forEach((item, place) => this.addPlain(item, place))
    // The advanced rewards are listed only in the tile form, even though the offer itself can
    // stand beside cards.
    if (this.bpNode.active) this.showAdvanced()
  }

  private addPlain(item: ItemPair, place: number): void {
    this.add(this.itemTile(item)?.node ?? null, place)
    const row = ItemDataMgr.getItemDataById(item.Id)
    if (row?.ItemType === ITOGExpelMapItem && row.OGEItemType === gameconf.OGExpelItemType.OGEITBuildCard) {
      // Keeps the first such card; later ones do not replace it.
      this._wsqzBuildCard ||= row.EffectId ?? 0
    }
  }

  private itemTile(item: ItemPair): ItemComp | null {
    const tile = ViewUtil.createItem()?.need(ItemComp)
    if (!tile) return null
    tile.enableTips = true
    tile.enableName = true
    tile.item = ItemDataMgr.createItemData(item)
    return tile
  }

  /** Everything that the advanced pass gives up to the player's level. */
  private showAdvanced(): void {
    const { currentSeason, currentLevel } = UserDataMgr.bpData
    // Sums by item id, so each item gets one tile. Levels giving 10 and 20 of the same item show a
    // single tile of 30.
    const total = new Map<number, number>()
    // Takes the first currentLevel rows, which relies on the rows being in level order from the
    // first level on. At level 0 nothing is listed.
    for (const { AdvanceReward = [] } of (UserConfMgr.getSeasonLevelDatas(currentSeason) ?? []).slice(
      0,
      currentLevel,
    )) {
      for (const { Id, Count } of AdvanceReward) total.set(Id, (total.get(Id) ?? 0) + Count)
    }
    for (const [Id, Count] of total) {
      const tile = this.itemTile({ Id, Count })
      if (!tile) continue
      tile.node.scale = 0.9
      this.advanceContainer.addItem(tile.node)
    }
    this.advanceContainer.resizeContent()
    this.advanceNode.active = true
  }

  onClickBuy(): void {
    WinMgr.showWin(WinMgr.BPBuyAdvanceWin)
  }

  override onClose(touch?: Touch): void {
    super.onClose(touch)
    // Sent after the window's own closing, and only if such a card was among the tiles.
    if (this._wsqzBuildCard) GameCore.emit(GameCore.NOTIFY_GET_ITEM_CLOSED, this._wsqzBuildCard)
  }
}

/**
 * Lets the window arguments for this prefab path follow the signature of show.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/getItem': Parameters<GetItemWin['show']>
  }
}
