/*
 * Runs the shop page of the pass: a list of goods, the details of the selected one and a row to
 * buy it. `init` builds the cells while the list is empty and selects the first; otherwise it only
 * refreshes. A selection fills all details from the good's row, whereas `updateView` renews just
 * what changes with time and purchases: the cells, the number left, the level and the countdown. A
 * purchase comes back as the buy row's event and goes to `startBuy`.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node, RichText } from '#engine'
import { isOfUse } from '#features/shop/data/isOfUse'
import { goodPicture } from '#features/shop/shelf/goodPicture'
import { gameconf } from '#schema/messages'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuyRow } from '#ui/tiles/money/BuyRow'
import { startBuy } from '#ui/ways/startBuy'
import { TabPageView } from '#ui/windows/TabPageView'
import { BattlepassShopItem } from './BattlepassShopItem'

const { SBPTBattlePassCoin } = gameconf.ShopBuyPriceType

/** How many more of it the player may buy now; undefined without a limit. */
function leftOf({ Id, BuyLimitCount = 0, MinBattlePassLevelReq = 0 }: ShopItemConfRow): number | undefined {
  // Comes before the limit, so that a good above the player's level has 0 left even if it is
  // otherwise unlimited.
  if (!UserDataMgr.bpData.isLevelSatisfy(MinBattlePassLevelReq)) return 0
  // With a limit of 5, two bought leave 3, and six would leave 0 and not -1. A limit of 0 or none
  // gives undefined.
  return BuyLimitCount ? Math.max(0, BuyLimitCount - UserDataMgr.instance.getBuyCount(Id)) : undefined
}

/** What the coins of the season buy. */
export class BattlepassShopView extends TabPageView {
  ctrl!: ListViewCtrl
  /**
   * Has to return a new cell at each call, since every good keeps its own in the list.
   */
  makeCell!: () => BattlepassShopItem
  itemInfoNode!: Node
  shopItemImg!: RuntimeImg
  shopItemName!: Label
  desc!: Label
  limitCountLabel!: RichText
  buyRow!: BuyRow
  /** Opens what is locked. */
  level!: NumLabel
  remainText!: RichText
  /**
   * Stays null while there are no goods; `updateView` and `clickBuy` then pass over it.
   */
  private selected: BattlepassShopItem | null = null

  override onLoad(): void {
    // Connected here and not in `init`, which is written to run more than once.
    this.buyRow.node.on('buy', this.clickBuy, this)
    GameCore.on(GameCore.SECOND_TICK, this.updateRemainTime, this)
  }

  override init(owner: Node): void {
    super.init(owner)
    if (this.ctrl.items.length === 0) this.build()
    this.updateView()
  }

  private build(): void {
    // The `!` relies on every id that the shop lists for this type having a row.
    const ids = (ShopDataMgr.getShopItemsByType(gameconf.ShopType.STBattlePass) ?? []).filter(id =>
      isOfUse(ShopDataMgr.getShopDataById(id)!),
    )
    this.ctrl.addTiles(ids, id => this.createCell(id))
    this.ctrl.appear()
    const [first] = this.ctrl.items
    // Without goods there is nothing to describe, so the whole panel is hidden.
    this.itemInfoNode.active = !!first
    if (first) this.selectItemComp(first.need(BattlepassShopItem))
  }

  private createCell(shopId: number): Node {
    // Object.assign runs the setter of `shopId`, which looks up the row, so `shopItem` is there
    // before the cell can be selected.
    const cell = Object.assign(this.makeCell(), { shopId })
    cell.node.name = `good_${shopId}`
    cell.node.on('click', () => this.onTouchItem(cell))
    return cell.node
  }

  private onTouchItem(cell: BattlepassShopItem): void {
    this.selectItemComp(cell)
  }

  selectItemComp(cell: BattlepassShopItem): void {
    // A second click on the same good changes nothing, and its offer is not set anew.
    if (cell === this.selected) return
    if (this.selected) this.selected.selected = false
    this.selected = cell
    cell.selected = true
    if (cell.shopItem) this.updateShopItemView(cell.shopItem)
  }

  private updateShopItemView(row: ShopItemConfRow): void {
    const { ShopBuyPriceType, Price = 0, CurrencyType, MaxBuyCount } = row
    const coin = UserDataMgr.bpData.currentSeasonData?.CurrencyItem
    this.shopItemImg.load(goodPicture(row, 'stage'), true)
    this.shopItemName.text = row.Name
    // The good's own text comes first, then that of the first item in its pack, then none.
    this.desc.text = row.Desc ?? ItemDataMgr.getItemDataById(row.ItemPack?.[0]?.Id ?? 0)?.Desc ?? ''
    // Goods for the pass's coin are paid with an item, whose id the current season gives; all
    // others name a currency type.
    this.buyRow.offer = {
      price: Price,
      ...(ShopBuyPriceType === SBPTBattlePassCoin ? { itemId: coin } : { currencyType: CurrencyType }),
      most: MaxBuyCount,
      left: leftOf(row),
    }
    this.updateLimit(row)
  }

  private updateLimit({ BuyLimitCount }: ShopItemConfRow): void {
    this.limitCountLabel.text = BuyLimitCount ? StringUtils.Format(words_ch.bp_buy_limit, BuyLimitCount) : ''
  }

  override updateView(): void {
    for (const item of this.ctrl.items) item.need(BattlepassShopItem).updateView()
    const row = this.selected?.shopItem
    // Only the number left is renewed; the rest of the offer stays as the selection set it.
    if (row) this.buyRow.left = leftOf(row)
    this.level.num = UserDataMgr.bpData.currentLevel
    this.updateRemainTime()
  }

  private updateRemainTime(): void {
    const left = DateUtils.countdownFormatHour(UserDataMgr.bpData.currentTimeRemain)
    this.remainText.text = StringUtils.Format(words_ch.bp_remainTime, left)
  }

  private clickBuy(count: number): void {
    const row = this.selected?.shopItem
    const buyParam = UserDataMgr.bpData.currentSeasonData?.CurrencyItem
    // The season's coin goes along as `buyParam` for every good, whichever way it is paid. The
    // price is that of one piece, the same as in the offer.
    if (row) startBuy(row, row.Price ?? 0, { count, buyParam })
  }
}
