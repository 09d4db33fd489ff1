/*
 * Shows one good of a trader with its price, its mark of ownership and its state of sale. setData
 * takes the shop id, the stock and the discount, then redraws; row, item, price and ownership are
 * looked up anew from the shop id whenever they are read. The window reuses a tile for other
 * goods, so a redraw has to undo what the last good has left, for example by hiding its card.
 */
import { ClientShopTagType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { type Label, type Node, node, type Sprite, type Touch } from '#engine'
import { gameconf } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { setMark } from '#ui/controls/marks/marks'
import { color } from '#ui/look/look'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { CardTips } from '#ui/tips/CardTips'
import { ItemNativeTips } from '#ui/tips/ItemNativeTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

const { OGEITBuildCard } = gameconf.OGExpelItemType

/** Something that a trader on the way sells. */
export class EventShopItem extends BaseComponent {
  /** The item with its frame, or else a card. */
  thing!: Node
  /**
   * Filled for goods that are no cards; a card is drawn by _buildCard instead.
   */
  shopImg!: RuntimeImg
  frame!: Sprite
  priceview!: PriceViewComp
  fullPrice!: Label
  nameLabel!: Label
  ownLabel!: Label
  selectedNode!: Node
  soldOutNode!: Node
  maskSp!: Sprite
  useAtOnce!: Node
  shopId = 0
  /**
   * 0 means sold out.
   */
  leftCount = 0
  /** 0: none */
  private _discount = 0
  /**
   * 0 means none; any other value goes before the percentage.
   */
  private _fixedPrice = 0
  /**
   * Made when the first card is shown, then kept and hidden while other goods lie here.
   */
  private _buildCard: BuildCardComp | null = null

  get row() {
    return ShopDataMgr.getShopDataById(this.shopId)
  }

  /**
   * Only the first item of the pack stands for the good; its name, picture and tip come from it.
   */
  get item() {
    return ItemDataMgr.getItemDataById(this.row?.ItemPack?.[0]?.Id ?? 0)
  }

  /**
   * Rounds down: 15 at 50 percent gives 7.5 and costs 7, while a fixed price of 1 makes it 1.
   * Since 0 stands for "none" in both fields, neither can make a good free.
   */
  get price(): number {
    const price = this.row?.Price ?? 0
    return this._fixedPrice || (this._discount ? Math.floor((price * this._discount) / 100) : price)
  }

  /** A card of the war is needed only once. */
  get isOwned(): boolean {
    // Other goods are never owned in this sense, however many are held, and so can be bought
    // again.
    return this.item?.OGEItemType === OGEITBuildCard && UserDataMgr.getItemCount(this.item.Id) > 0
  }

  /**
   * The glow itself holds the state; there is no second flag to keep in step.
   */
  get selected(): boolean {
    return this.selectedNode.active
  }
  set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  /** `discount` is what is paid of the price, in percent. */
  setData(shopId: number, leftCount: number, discount = 0, fixedPrice = 0): void {
    // The window passes undefined when no discount is in use; the defaults then clear the one from
    // an earlier call.
    Object.assign(this, { shopId, leftCount, _discount: discount, _fixedPrice: fixedPrice })
    this.updateView()
  }

  private updateView(): void {
    const { row, price, leftCount } = this
    // Without a row there is nothing to draw, and the tile stays as it was.
    if (!row) return
    const { ClientTags = [], Price = 0, RequireItemId = 0 } = row
    const isCard = ClientTags.includes(ClientShopTagType.buildCard)
    this.nameLabel.text = row.Name
    this.showOwned(UserDataMgr.getItemCount(this.item?.Id ?? 0))
    this.soldOutNode.active = leftCount === 0
    setMark(this.maskSp, this.isOwned || leftCount === 0 ? 'shop/dark' : '')
    this.useAtOnce.active = ClientTags.includes(ClientShopTagType.buyAndUse)
    this.showThing(isCard)
    Object.assign(this.priceview, { itemId: RequireItemId, price })
    // The full price appears only beside a lower one: 7 with 15 next to it, but nothing extra if a
    // fixed price is not below the usual one.
    this.fullPrice.text = price < Price ? String(Price) : ''
    this.fullPrice.node.active = price < Price
    this.nativeEnableTips = true
    this.toolTip = isCard ? CardTips : ItemNativeTips
  }

  /**
   * An owned card has large white words across the tile; other goods have a small count below, or
   * no words at a count of 0.
   */
  private showOwned(count: number): void {
    const look = this.isOwned ? { size: 26, color: 0xffffff } : { size: 16, color: color.good }
    const words = this.isOwned ? words_ch.owned : `${words_ch.owned}x${count}`
    Object.assign(this.ownLabel, look, { text: count ? words : '' })
    this.ownLabel.node.y = this.isOwned ? 26 : -66
  }

  private showThing(isCard: boolean): void {
    const { item } = this
    this.thing.active = !isCard
    if (!isCard && item) {
      this.shopImg.load(ItemDataMgr.getItemIconRes(item.Id))
      this.frame.picture = `kit/quality_${item.QualityType}`
    }
    // If no card could be made, the field stays null and the next card tries again.
    if (isCard && !this._buildCard) {
      this._buildCard = createBuildcard()?.need(BuildCardComp) ?? null
      // The card keeps its own size.
      if (this._buildCard) this.thing.parent!.addChild(node('card', { scale: 0.7, y: 20 }, this._buildCard.node), 3)
    }
    if (!this._buildCard) return
    // Other goods may lie here after a refresh.
    this._buildCard.node.active = isCard
    // The card's own tip is off because the tile answers for it in showTips.
    if (isCard) Object.assign(this._buildCard, { showOwnstatu: false, enableTip: false, cardId: item?.EffectId ?? 0 })
  }

  override showTips(touch?: Touch): Node | null {
    const { item } = this
    if (!item) return null
    // False for other goods and empty for an unknown card; both fall back to the tip of the item.
    const card = this._tips === CardTips && CardDataMgr.getTmplDataBy(item.EffectId ?? 0)
    return card
      ? TipsMgr.showTip(CardTips, 'CardTips', card, touch)
      : TipsMgr.showTip(ItemNativeTips, 'ItemNativeTips', { item_id: item.Id, count: 1 }, touch)
  }
}
