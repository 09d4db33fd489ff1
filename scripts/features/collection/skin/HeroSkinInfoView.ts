/*
 * Lists the skins of a god as tiles and shows for the selected one its name, its rarity and what
 * the player can do with it: wear, buy or make it, or see how it is got. Setting heroId builds the
 * tiles; a tap on one goes through the setter of skinId, which redraws tiles and details from
 * _selectedSkinId. Ownership is asked of UserDataMgr at each redraw and not kept here, so calling
 * updateView is enough after a change.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node, Sprite } from '#engine'
import type { BuyViewComp } from '#features/collection/craft/BuyViewComp'
import type { ComposeViewComp } from '#features/collection/craft/ComposeViewComp'
import { tileScale } from '#features/collection/deck/HeroGrid'
import { HeroPage } from '#features/collection/hero/HeroPage'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroSkin } from '#ui/prefabs/widgetFactories'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { skinsOf } from './skinsOf'

/**
 * Size of a tile at scale 1, from which both the scale and the cells of the list are worked out.
 */
const tile = { width: 162, height: 260 }

/** The skins of a god; the window shows the selected one large. */
export class HeroSkinInfoView extends HeroPage {
  ctrl!: ListViewCtrl
  useSkinnode!: Node
  rareNode!: Sprite
  /** Of the skin, in spite of its name. */
  heroName!: Label
  forceIcon!: Sprite
  composeComp!: ComposeViewComp
  buyViewComp!: BuyViewComp
  notOwn!: Node
  /** To how a skin is got that can be neither bought nor made here. */
  wayNode!: Node
  heroLabel!: Label
  private _heroId = 0
  private _selectedSkinId = 0

  get skinId(): number {
    return this._selectedSkinId
  }
  set skinId(id: number) {
    this._selectedSkinId = id
    this.updateView()
  }

  /**
   * Draws nothing by itself. Called before heroId is set, it makes that setter keep this skin
   * instead of the worn one.
   */
  override setDefaulSkinId(skinId: number): void {
    this._selectedSkinId = skinId
  }

  override set heroId(heroId: number) {
    this._heroId = heroId
    // 0 means that nothing is chosen yet; then the skin that the god wears is selected.
    this._selectedSkinId ||= UserDataMgr.heroData.getHeroSkinId(heroId)
    const skins = skinsOf(heroId)
    const { width, height } = this.ctrl.scrollView.view
    const scale = tileScale(skins.length, width, height, tile)
    // The cells shrink or grow with the tiles: at a scale of 0.5 each is 81 by 130.
    this.ctrl.initListCtrl(tile.width * scale, tile.height * scale)
    for (const id of skins) this.addTile(id, scale)
    this.ctrl.resizeContent()
    // This has to follow the loop, because it marks the worn and the selected skin on tiles that
    // are already in the list.
    this.updateView()
  }

  private addTile(skinId: number, scale: number): void {
    const node = createHeroSkin()
    if (!node) return
    node.scale = scale
    node.name = `skin_${skinId}`
    const view = node.need(HeroSkinComp)
    view.seenAt = scale
    view.skinId = skinId
    node.on('touch-end', () => {
      // A tap on the selected tile makes no sound, no redraw and no event.
      if (skinId === this._selectedSkinId) return
      AudioMgr.inst.playClick()
      // The setter redraws this page first, so listeners to the event find the new choice in
      // place.
      this.skinId = skinId
      GameCore.emit(GameCore.SELECT_SKIN_BTNCHANGE, skinId)
    })
    this.ctrl.addItem(node)
  }

  override updateView(): void {
    for (const tile of this.ctrl.items) {
      const view = tile.need(HeroSkinComp)
      view.updateView()
      view.skinIsUsing = UserDataMgr.skinData.skinIsUsing(view.skinId)
      view.selected = view.skinId === this._selectedSkinId
    }
    this.updateSkinView()
  }

  private updateSkinView(): void {
    const skin = HeroDataMgr.getHeroSkinData(this._selectedSkinId)
    // With an id that has no row, the details of the skin shown before stay as they are.
    if (!skin) return
    const isOwned = UserDataMgr.skinData.isOwnSkin(skin.Id)
    this.notOwn.active = !isOwned
    this.heroName.text = skin.Name
    this.rareNode.picture = HeroDataMgr.getSkinQualityRes(skin.Quality)
    this.forceIcon.picture = `base/baseui/force_${HeroDataMgr.getHeroCard(this._heroId)?.Force}`
    this.updateUseingBtn()
    this.showBuyComp()
    this.showComposeComp()
    // Read only after showBuyComp and showComposeComp, which set both nodes for this skin. Earlier
    // it would tell of the skin selected before.
    const isOffered = this.buyViewComp.node.active || this.composeComp.node.active
    this.wayNode.active = !isOwned && !isOffered && !!skin.HowToGet
  }

  /**
   * Looked up anew for the selected skin at each use; a skin without a shopId is looked up as 0.
   */
  private get offer(): ShopItemConfRow | undefined {
    const { shopId = 0 } = HeroDataMgr.getHeroSkinData(this._selectedSkinId) ?? {}
    return ShopDataMgr.getShopDataById(shopId)
  }

  showBuyComp(): void {
    const { offer } = this
    if (offer) this.buyViewComp.showShopId(offer.Id)
    this.updateLimitBuy()
  }

  /**
   * Settles only whether the offer can be seen, so it can be called alone without filling the view
   * again. Owned skins, skins without an offer and sold out ones hide it.
   */
  updateLimitBuy(): void {
    const { offer } = this
    const isOwned = UserDataMgr.skinData.isOwnSkin(this._selectedSkinId)
    this.buyViewComp.node.active = !isOwned && !!offer && !isSoldOut(offer)
  }

  showComposeComp(): void {
    const isOwned = UserDataMgr.skinData.isOwnSkin(this._selectedSkinId)
    this.composeComp.node.active = !isOwned
    if (isOwned) return
    this.composeComp.category = gameconf.RecruitCategoryType.RCTSkin
    // The node was switched on just before for a skin that the player lacks. The way to get it can
    // therefore appear only if this call switches the node off again.
    this.composeComp.showSkinCompose(this._selectedSkinId)
  }

  /** Only who has the god for good can dress him. */
  updateUseingBtn(skinId = this._selectedSkinId): void {
    const isOwned = UserDataMgr.skinData.isOwnSkin(skinId)
    const hasHero = UserDataMgr.heroData.hasHero(this._heroId)
    const isWorn = UserDataMgr.skinData.skinIsUsing(skinId, this._heroId)
    // An owned skin of a god that the player lacks gives no button but the no_hero text; one
    // already worn gives neither.
    this.useSkinnode.active = isOwned && hasHero && !isWorn
    this.heroLabel.text = isOwned && !hasHero ? words_ch.no_hero : ''
  }

  showWay(): void {
    // The tile knows the way, so the call is passed to it. It relies on updateView having marked
    // the selected tile; with none marked nothing happens.
    const tiles = this.ctrl.items.map(tile => tile.need(HeroSkinComp))
    tiles.find(({ selected }) => selected)?.onClickGetWay()
  }

  showHeroSkin(): void {
    WinMgr.showWin(WinMgr.HEROFULLSKIN, WinMgr.Hide, this._selectedSkinId)
  }

  showStroy(): void {
    WinMgr.showWin(WinMgr.STORYWIN, WinMgr.Hide, this._selectedSkinId)
  }

  clickHeroAnimate(): void {
    WinMgr.showWin(WinMgr.HeroAnimateWin, WinMgr.None, this._heroId, this._selectedSkinId)
  }

  useSkinClick(): void {
    const { _heroId, _selectedSkinId } = this
    const isOrigin = HeroDataMgr.skinIsOrigin(_selectedSkinId)
    // The god's original skin is sent as 0, others by their own id. Nothing is redrawn here, so
    // the button stays until updateUseingBtn runs again.
    WebSocketMgr.instance.ReqSetHeroskin(_heroId, isOrigin ? 0 : _selectedSkinId)
  }
}
