/*
 * Runs the shop page: a list of today's goods, a panel for the chosen one, a countdown and the
 * purchase. updateView filters the goods by what is offered and compares them with the last look;
 * a difference resets the choice to the first good. A touch on a tile changes the choice and
 * redraws the panel, and the panel's buy row starts a purchase that passes through a confirmation.
 * The selection lives in rows, and the rest is looked up from its id.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Node } from '#engine'
import { spend } from '#features/guild/spend'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuyRow } from '#ui/tiles/money/BuyRow'
import { payWith } from '#ui/ways/payWith'
import { gotoCharge } from '#ui/ways/startBuy'
import { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import { buysLeft, GuildShopItemComp } from './GuildShopItemComp'
import { guildGoods } from './guildGoods'

const { STZhanGong } = gameconf.ShopType

/** What the guild sells for merit: other goods each day, and for a token at once. */
export class GuildShopView extends TabPageView {
  ctrl!: ListViewCtrl
  noFlag!: Node
  itemInfoNode!: Node
  shopItemImg!: RuntimeImg
  shopItemName!: Label
  desc!: Label
  limitCountLabel!: Label
  buyRow!: BuyRow
  nextRefreshLabel!: Label
  refreshBtn!: CommonBtn
  private readonly rows = new DataRows<number, GuildShopItemComp>({
    // Given as a function because ctrl is not yet set when this field is initialised.
    list: () => this.ctrl,
    prefab: 'prefabs/win/guild/guildShopItem',
    type: GuildShopItemComp,
    keyOf: id => id,
    made: row => row.node.on('click', () => this.onTouchItem(row)),
  })
  /** What is offered and how much is left of it: a change leads back to the first good. Null before the first look. */
  private assortment: string | null = null

  override onLoad(): void {
    this.buyRow.node.on('buy', this.clickBuy, this)
    // The tick also arrives while another tab is shown, so onTick checks for that.
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
  }

  /** Whoever comes back begins with the first good. */
  override hide(): void {
    // Null equals no string, not even the empty one of a shop without goods, so the next
    // updateView is sure to choose afresh.
    this.assortment = null
    this.rows.clear()
    super.hide()
  }

  /** Seconds until other goods come. */
  get coolDown(): number {
    // Counted from the server's time, so a wrong clock on the device does not shift it.
    return DateUtils.getDateZeroLeft(GameCore.serverTimeStamp)
  }

  private get chosen(): ShopItemConfRow | undefined {
    return ShopDataMgr.getShopDataById(this.rows.selected ?? 0)
  }

  override updateView(): void {
    const offers = UserDataMgr.guildData.getShopDataItem()
    // The filter keeps the order of guildGoods, so the first good is the one with the lowest place
    // among those offered.
    const goods = guildGoods().filter(id => id in offers)
    const left = (id: number) => [id, offers[id]?.left_count, buysLeft(ShopDataMgr.getShopDataById(id)!)]
    // Good 11 with 4 in stock and 2 buys left gives "11,4,2", and goods are parted by semicolons.
    // A purchase changes these numbers, so it too moves the choice back to the first good.
    const assortment = goods.map(id => left(id).join()).join(';')
    if (assortment !== this.assortment) {
      this.assortment = assortment
      // Set before rows.show, so that the list is drawn with the new choice. Without goods it is
      // null, which hides the panel.
      this.rows.selected = goods[0] ?? null
      this.updateShopItemView()
    }
    this.rows.show(goods)
    this.noFlag.active = goods.length === 0
    this.updateTick()
  }

  private onTouchItem(offer: GuildShopItemComp): void {
    this.selectItemComp(offer)
  }

  selectItemComp({ shopId }: GuildShopItemComp): void {
    this.rows.selected = shopId
    this.updateShopItemView()
  }

  updateShopItemView(): void {
    const { chosen } = this
    this.itemInfoNode.active = !!chosen
    if (!chosen) return
    const { Name, Desc, ItemPack, RequireItemId, Price = 0, MaxBuyCount, BuyLimitCount } = chosen
    const item = ItemDataMgr.getItemDataById(ItemPack?.[0]?.Id ?? 0)
    this.shopItemImg.load(`shop/stage/${item?.Id}`, true)
    this.shopItemName.text = Name
    this.desc.text = Desc || (item?.Desc ?? '')
    const left = buysLeft(chosen)
    // An infinite rest is how buysLeft reports a good without a limit.
    const isLimited = Number.isFinite(left)
    this.limitCountLabel.text = isLimited ? StringUtils.Format(words_ch.buy_limit, BuyLimitCount) : ''
    // With a limit of 5 and 3 bought, most is 5 and left is 2. Without a limit, most comes from
    // MaxBuyCount and left stays undefined rather than infinite.
    this.buyRow.offer = {
      price: Price,
      itemId: RequireItemId,
      most: isLimited ? BuyLimitCount : MaxBuyCount,
      left: isLimited ? left : undefined,
      isFree: true,
    }
  }

  updateTick(): void {
    const time = DateUtils.countdownFormatToDate(this.coolDown)
    this.nextRefreshLabel.text = StringUtils.Format(words_ch.guildNextTime, time)
  }

  onTick(): void {
    if (this.isActive()) this.updateTick()
  }

  clickBuy(count: number): void {
    const { chosen } = this
    if (!chosen) return
    const { Id, Name, Price = 0, ShopBuyPriceType, CurrencyType = 0, RequireItemId = 0 } = chosen
    const paid = ItemDataMgr.getItemDataById(RequireItemId)?.Name ?? ''
    // The values are taken when buy is pressed, so the order matches the text of the question even
    // if the choice changes while it is open. The request runs only after the confirmation, and
    // through payWith.
    const request = () =>
      WebSocketMgr.instance.ReqBuy(Id, count, Price, ShopBuyPriceType, CurrencyType, 0, RequireItemId)
    const buy = () => payWith(RequireItemId, request)
    WinMgr.showConfirm(
      StringUtils.Format(words_ch.buy_confirm, Price * count, paid, Name, count),
      { btnName: words_ch.confirm, callback: buy },
      { btnName: words_ch.cancel },
      false,
      false,
    )
  }

  clickrefresh(): void {
    // Only the first item asked for is used, and without one a click does nothing. spend blocks
    // the button for a second and offers a quick purchase if the player has too few.
    const cost = ShopDataMgr.getPersonShopConfig(STZhanGong)?.RefreshItemReq?.[0]
    if (cost) spend(cost, this.refreshBtn, () => WebSocketMgr.instance.ReqPersonalShopRefresh(STZhanGong))
  }

  gotoPreviewWin(): void {
    WinMgr.showWin(WinMgr.GuildShopPreview)
  }

  gotoCharge(): void {
    // The bare name means the imported function, not this method, so it does not call itself.
    gotoCharge()
  }
}
