import { ClientShopTagType } from '#common/enums'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Label, type Node, node, register, type Sprite, type Touch } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { gameconf } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { setMark } from '#ui/controls/marks'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { createBuildcard } from '#ui/view/widgetFactories'
import { type Discount, discounted } from './discount'

const { OGEITBuildCard } = gameconf.OGExpelItemType

/** Something that a trader on the way sells. */
export class EventShopItem extends BaseComponent {
  /** The item with its frame, or else a card. */
  thing!: Node
  shopImg!: RuntimeImg
  frame!: Sprite
  priceview!: PriceViewComp
  fullPrice!: Label
  nameLabel!: Label
  ownLabel!: Label
  ownedLabel!: Label
  selectedNode!: Node
  soldOutNode!: Node
  maskSp!: Sprite
  useAtOnce!: Node
  shopId = 0
  leftCount = 0
  private card: BuildCardComp | null = null

  get row() {
    return ShopDataMgr.getShopDataById(this.shopId)
  }

  get item() {
    return ItemDataMgr.getItemDataById(this.row?.ItemPack?.[0]?.Id ?? 0)
  }

  get price(): number {
    return this.priceview.price
  }

  /** A card of the war is needed only once. */
  get isOwned(): boolean {
    return this.item?.OGEItemType === OGEITBuildCard && UserDataMgr.getItemCount(this.item.Id) > 0
  }

  set selected(selected: boolean) {
    this.selectedNode.active = selected
  }

  setData(shopId: number, leftCount: number, discount: Discount | null): void {
    Object.assign(this, { shopId, leftCount })
    const { row, item } = this
    if (!row || !item) return
    const { ClientTags = [], Price = 0, RequireItemId = 0 } = row
    this.nameLabel.text = row.Name.split('·').at(-1)!
    const owned = UserDataMgr.getItemCount(item.Id)
    this.ownLabel.text = owned && !this.isOwned ? `${words_ch.owned}x${owned}` : ''
    this.ownedLabel.text = this.isOwned ? words_ch.owned : ''
    this.soldOutNode.active = leftCount === 0
    setMark(this.maskSp, this.isOwned || leftCount === 0 ? 'shop/dark' : '')
    this.useAtOnce.active = ClientTags.includes(ClientShopTagType.buyAndUse)
    this.showThing(ClientTags.includes(ClientShopTagType.buildCard))
    const price = discounted(Price, discount)
    Object.assign(this.priceview, { itemId: RequireItemId, price })
    this.fullPrice.text = price < Price ? String(Price) : ''
    this.fullPrice.node.active = price < Price
    this.nativeEnableTips = true
    this.toolTip = 'ItemNativeTips'
  }

  private showThing(isCard: boolean): void {
    const { item } = this
    this.thing.active = !isCard
    if (!isCard && item) {
      this.shopImg.load(ItemDataMgr.getItemIconRes(item.Id))
      this.frame.picture = `kit/quality_${item.QualityType}`
    }
    if (isCard && !this.card) {
      this.card = createBuildcard()?.need(BuildCardComp) ?? null
      // The card keeps its own size.
      if (this.card) this.thing.parent!.addChild(node('card', { scale: 0.7, y: 20 }, this.card.node), 3)
    }
    if (isCard && this.card)
      Object.assign(this.card, { showOwnstatu: false, enableTip: false, cardId: item?.EffectId ?? 0 })
  }

  override showTips(touch?: Touch): Node | null {
    const { item } = this
    return item ? TipsMgr.showTip('ItemNativeTips', { item_id: item.Id, count: 1 }, touch) : null
  }
}
register('EventShopItem', EventShopItem)
