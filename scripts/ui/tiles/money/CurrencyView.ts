/*
 * Shows the player's diamonds and gold, and builds further counters on request. The listeners set
 * up in start rewrite the two fixed labels and the item counters when the player's belongings
 * change. The extras are children of this view's own node, and one array keeps hold of them so
 * that the next request can destroy them.
 */
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node } from '#engine'
import { gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { BannerItemComp } from './BannerItemComp'
import { Currencyitemcomp } from './Currencyitemcomp'

const { CURTDiamond, CURTGold } = gameconf.CurrencyType

/** Diamonds and gold at the upper edge, and whatever else the window below wants counted. */
export class CurrencyView extends Component {
  currencyNode!: Node
  current_1_count!: Label
  current_2_count!: Label
  showCurrency = true
  /** Counters that the window on top asked for. */
  private extras: Node[] = []

  override start(): void {
    this.updateCurrency()
    GameCore.listenOwned(this.updateCurrency, this)
    GameCore.listenOwned(this.onUpdateCurrencyItem, this)
    this.currencyNode.active = this.showCurrency
  }

  /**
   * The new lists replace the old extras as a whole, so asking twice for the same ids does not
   * double the counters; null for both only clears them.
   */
  updateCurrencyItem(itemIds: readonly number[] | null, bannerTypes: readonly number[] | null = null): void {
    for (const extra of this.extras) extra.destroy()
    this.extras = []
    for (const id of itemIds ?? []) {
      const item = this.addExtra('prefabs/common/currencyitemview')?.need(Currencyitemcomp)
      if (item) item.itemId = id
    }
    for (const type of bannerTypes ?? []) {
      const item = this.addExtra('prefabs/common/banneritemview')?.need(BannerItemComp)
      if (item) item.bannerItemType = type
    }
  }

  /**
   * Null when the prefab yields no node; the caller then skips that id.
   */
  private addExtra(prefab: string): Node | null {
    const extra = createPrefabNode(prefab)
    if (extra) this.extras.push(this.node.addChild(extra))
    return extra
  }

  updateCurrency(): void {
    this.current_1_count.text = String(GameCore.myUserData.getCurrencyByType(CURTDiamond))
    this.current_2_count.text = String(GameCore.myUserData.getCurrencyByType(CURTGold))
  }

  onUpdateCurrencyItem(): void {
    // Extras made for banner types carry BannerItemComp instead and are passed over here.
    for (const extra of this.extras) extra.get(Currencyitemcomp)?.updateCount()
  }

  showRecharge(): void {
    WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide)
  }
}
