/*
 * Lists the packs as tabs and shows the chosen one with its name, price, items, cards and ground.
 * init builds the tabs and selects the first; from then on select and NOTIFY_BUYITEM lead to
 * updateView, which redraws it all from the row of the selected tab. Both buy buttons end in
 * askToBuy, which only emits requestBuy on this node and leaves the buying to whoever holds the
 * page.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair, ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { assets, Clips, Component, type Label, type Node } from '#engine'
import type { DiscountView } from '#features/shop/shelf/DiscountView'
import type { PriceComp } from '#features/shop/shelf/PriceComp'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { LayoutComp } from '#ui/lists/LayoutComp'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import type { CardFan } from './CardFan'
import { ShopFirstRecommonTab } from './ShopFirstRecommonTab'
import type { ShopRewardView } from './ShopRewardView'

const { ITCardHero, ITCardBuild } = gameconf.ItemType

/**
 * An id without data gives undefined, which matches neither hero nor card.
 */
const typeOf = ({ Id }: ItemPair) => ItemDataMgr.getItemDataById(Id)?.ItemType
const boughtOf = ({ Id }: ShopItemConfRow) => UserDataMgr.instance.getBuyCount(Id)

/** What is still to be had comes first. */
function inOrder(packs: readonly ShopItemConfRow[], most = 0): ShopItemConfRow[] {
  // With a limit of 1, bought counts 1, 0, 0 and SortIndex 1, 2, 3 give the order 2, 3, 1. A limit
  // of 0 makes all equal here, so SortIndex alone decides.
  const isSold = (row: ShopItemConfRow) => Number(boughtOf(row) >= most)
  return packs.toSorted((a, b) => isSold(a) - isSold(b) || (a.SortIndex ?? 0) - (b.SortIndex ?? 0))
}

/** One pack on its own ground, and a strip to choose between the packs. */
export class ShopRecommendPageView extends Component {
  bg!: Node
  packName!: Label
  itemLayout!: LayoutComp
  priceComp!: PriceViewComp
  btn!: CommonBtn
  disCountView!: DiscountView
  originPrice!: PriceComp
  cards!: CardFan
  listCtrl!: ListViewCtrl
  /** Opens over the page, which shows gods and cards only. */
  reward!: ShopRewardView
  private selected: ShopFirstRecommonTab | null = null
  private isSpecial = false

  override onEnable(): void {
    GameCore.on(GameCore.NOTIFY_BUYITEM, this.updateView, this)
    this.play()
  }

  override onDisable(): void {
    GameCore.removeAll(this)
    this.ground?.stop()
  }

  private get ground(): Clips | undefined {
    return this.bg.children[0]?.get(Clips) ?? undefined
  }

  private play(): void {
    this.ground?.play(undefined, { loop: true })
  }

  /** All packs have the limit of the first. */
  init(first: ShopItemConfRow, packs: readonly ShopItemConfRow[]): void {
    this.reward.node.on('requestBuy', this.askToBuy, this)
    for (const row of inOrder(packs, first.BuyLimitCount)) {
      const node = createPrefabNode('prefabs/win/shop/shopFirstRecommenItem')
      if (!node) return
      const tab = node.need(ShopFirstRecommonTab)
      tab.shopItem = row
      node.on('click', () => {
        // Choosing it again would close the reward and deal the cards anew.
        if (tab === this.selected) return
        this.select(tab)
      })
      this.listCtrl.addItem(node)
      // Row and list entry have to be in place, since select reads the row and updateView walks
      // the list.
      if (!this.selected) this.select(tab)
    }
    this.listCtrl.resizeContent()
  }

  private select(tab: ShopFirstRecommonTab): void {
    if (this.selected) this.selected.selected = false
    this.selected = tab
    tab.selected = true
    this.reward.node.active = false
    this.updateView()
  }

  updateView(): void {
    const row = this.selected?.shopItem
    if (!row) return
    this.packName.text = row.Name
    this.updatePrice(row)
    const pack = ShopDataMgr.getShopItemPack(row) ?? []
    const cards = pack.filter(each => typeOf(each) === ITCardBuild)
    // Heroes and cards keep the order of the pack; other items appear only in the reward.
    const shown = pack.filter(each => typeOf(each) === ITCardHero || cards.includes(each))
    this.itemLayout.initLayout(shown.map(({ Id, Count }) => ({ item_id: Id, count: Count })))
    this.cards.cardIds = cards.map(({ Id }) => ItemDataMgr.getItemEffectId(Id))
    for (const node of this.listCtrl.items) node.need(ShopFirstRecommonTab).updateLimitInfo()
    this.showGround(row.Id)
  }

  /** The special price begins and ends by itself. */
  onSecond(): void {
    const row = this.selected?.shopItem
    // Compares with what was last drawn, so the price is redrawn only when the special time begins
    // or ends.
    if (row && ShopDataMgr.isInSpecialDuration(row) !== this.isSpecial) this.updatePrice(row)
  }

  private updatePrice(row: ShopItemConfRow): void {
    const { btn, priceComp, originPrice, disCountView } = this
    const { CurrencyType = 0, Price = 0, SpecialPrice = 0 } = row
    const isSpecial = ShopDataMgr.isInSpecialDuration(row)
    this.isSpecial = isSpecial
    // The reward shows the same row, so its price changes together with this one.
    this.reward.init(row)
    btn.labelstring = ''
    priceComp.currencyType = CurrencyType
    priceComp.price = ShopDataMgr.getCurrentPrice(row)
    originPrice.node.active = isSpecial
    disCountView.node.active = isSpecial
    originPrice.currencyType = CurrencyType
    originPrice.price = Price
    // A special price of 60 on 100 gives 0.6; the tag is visible only while the offer runs.
    disCountView.discount = SpecialPrice / Price
    btn.interactable = !isSoldOut(row)
    if (btn.interactable) return
    // The price lies inside the button and gives way to the sold text.
    priceComp.hide()
    btn.labelstring = words_ch.ShopSeckillItem
  }

  /** Each pack may have a ground of its own. */
  private showGround(id: number): void {
    const path = `prefabs/win/shop/shopFirst/first_${id}`
    // The path doubles as name, so redrawing the same pack leaves its running ground alone.
    if (this.bg.children[0]?.name === path) return
    this.bg.destroyChildren()
    // A pack without such a prefab leaves the stage empty.
    const ground = assets.prefab(path) && createPrefabNode(path)
    if (!ground) return
    ground.name = path
    this.bg.addChild(ground)
    // Otherwise onEnable starts it when the page appears.
    if (this.node.shown) this.play()
  }

  toggleReward(): void {
    this.reward.node.active = !this.reward.node.active
  }

  buyClick(): void {
    const row = this.selected?.shopItem
    // Asks with the price on display, always for one.
    if (row) this.askToBuy(row, this.priceComp.price, 1)
  }

  private askToBuy(row: ShopItemConfRow, price: number, count: number): void {
    this.node.emit('requestBuy', row, price, count)
  }
}
