import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { isSoldOut } from '#features/shop/data/isSoldOut'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { HeroSkinComp } from '#ui/tiles/HeroSkinComp'
import { createHeroSkin } from '#ui/view/widgetFactories'
import type { BuyViewComp } from '../craft/BuyViewComp'
import type { ComposeViewComp } from '../craft/ComposeViewComp'
import { HeroPage } from '../hero/HeroPage'
import { skinsOf } from './skinsOf'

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
  heroLabel!: Label
  private _heroId = 0
  private _selectedSkinId = 0

  get skinId(): number {
    return this._selectedSkinId
  }

  override open(heroId: number, skinId: number): void {
    this._heroId = heroId
    this._selectedSkinId = skinId || UserDataMgr.heroData.getHeroSkinId(heroId)
    for (const id of skinsOf(heroId)) this.addTile(id)
    this.ctrl.resizeContent()
    this.updateView()
  }

  private addTile(skinId: number): void {
    const node = createHeroSkin()
    if (!node) return
    node.name = `skin_${skinId}`
    node.need(HeroSkinComp).skinId = skinId
    node.on('touch-end', () => {
      if (skinId === this._selectedSkinId) return
      AudioMgr.inst.playClick()
      this._selectedSkinId = skinId
      this.updateView()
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
    if (!skin) return
    const isOwned = UserDataMgr.skinData.isOwnSkin(skin.Id)
    this.notOwn.active = !isOwned
    this.heroName.text = skin.Name
    this.rareNode.picture = HeroDataMgr.getSkinQualityRes(skin.Quality)
    this.forceIcon.picture = `base/baseui/force_${HeroDataMgr.getHeroCard(this._heroId)?.Force}`
    this.updateUseingBtn(isOwned)
    this.buyViewComp.node.active = !isOwned && this.isOnSale(skin.shopId)
    if (skin.shopId) this.buyViewComp.showShopId(skin.shopId)
    this.composeComp.node.active = !isOwned
    if (isOwned) return
    this.composeComp.category = gameconf.RecruitCategoryType.RCTSkin
    this.composeComp.showSkinCompose(skin.Id)
  }

  /** Only who has the god for good can dress him. */
  private updateUseingBtn(isOwned: boolean): void {
    const hasHero = UserDataMgr.heroData.hasHero(this._heroId)
    const isWorn = UserDataMgr.skinData.skinIsUsing(this._selectedSkinId, this._heroId)
    this.useSkinnode.active = isOwned && hasHero && !isWorn
    this.heroLabel.text = isOwned && !hasHero ? words_ch.no_hero : ''
  }

  private isOnSale(shopId = 0): boolean {
    const row = ShopDataMgr.getShopDataById(shopId)
    return !!row && !isSoldOut(row)
  }

  useSkinClick(): void {
    const { _heroId, _selectedSkinId } = this
    const isOrigin = HeroDataMgr.skinIsOrigin(_selectedSkinId)
    WebSocketMgr.instance.ReqSetHeroskin(_heroId, isOrigin ? 0 : _selectedSkinId)
  }
}
