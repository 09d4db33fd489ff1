/*
 * Creates the page of packs on the first fill and only refreshes it on later ones. Purchases asked
 * for on the page arrive as requestBuy and go to the handler inherited from ShopPage, while limits
 * and seconds are passed down to the page.
 */
import { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import type { Node } from '#engine'
import { goodsOnTab } from '#features/shop/data/goodsOnTab'
import { ShopPage } from '#features/shop/window/ShopPage'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ShopRecommendPageView } from './ShopRecommendPageView'

/** The first tab: ready-made decks with their gods. */
export class ShopFirstView extends ShopPage {
  pageContent!: Node
  private page: ShopRecommendPageView | null = null

  override fill(): void {
    if (this.page) this.updateShopInfo()
    else this.shopItems = goodsOnTab(ClientShopTagType.first)
  }

  /** Set once. */
  set shopItems(packs: readonly ShopItemConfRow[]) {
    const [first] = packs
    // Without packs or prefab the page stays null, so the next fill tries again and the other
    // methods do nothing.
    const node = first && createPrefabNode('prefabs/win/shop/shopRecommendPageView')
    if (!node) {
      console.error('推荐配置错误')
      return
    }
    this.page = node.need(ShopRecommendPageView)
    node.on('requestBuy', this.requestBuy, this)
    this.pageContent.addChild(node)
    this.page.init(first, packs)
  }

  updateShopInfo(): void {
    this.page?.updateView()
  }

  override updateLimits(): void {
    this.updateShopInfo()
  }

  override onSecond(): void {
    this.page?.onSecond()
  }
}
