import type { Node } from '#engine'
import { ActPasscardView } from '#features/shop/cards/ActPasscardView'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ShopPage } from './ShopPage'

/** Week and month card among the goods of the shop, which tells their page the seconds itself. */
export class ShopCardsPage extends ShopPage {
  content!: Node
  private view: ActPasscardView | null = null

  override fill(): void {
    if (!this.view) {
      const node = createPrefabNode('prefabs/win/activity/actPasscardView')
      if (!node) return
      this.content.addChild(node)
      this.view = node.need(ActPasscardView)
    }
    this.view.updateWeekStatus()
    this.view.updateMonthStatus()
  }

  override onSecond(): void {
    this.view?.onTick()
  }
}
