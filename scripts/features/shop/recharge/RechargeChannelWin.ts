/*
 * Shows what is about to be bought and lets the player choose between Alipay and WeChat Pay. show
 * fills the window and fixes the price, choose keeps the channel and repaints both rows, and
 * clickPay closes the window and passes row, channel and price to createOrder. The price sent is
 * therefore the one on the labels, even if it changed while the window was open.
 */
import { ClientPayChannel, ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Label, Sprite } from '#engine'
import { moneyText } from '#features/shop/money'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createOrder, rechargePrice } from './startRecharge'

const tick = (isChosen: boolean) => `login/loginUI/btn_duigou_0${isChosen ? 1 : 2}`
const ground = (isChosen: boolean) => (isChosen ? 'kit/row_ready' : 'kit/row')

/** The player chooses the app that he pays with. */
export class RechargeChannelWin extends BaseWindow {
  override hideBanner = true
  override openingSound = ''
  /** Diamonds have a picture of their own; of other goods the first thing is shown. */
  picture!: Sprite
  tile!: ItemComp
  itemLabel!: Label
  showPriceLabel!: Label
  uidLabel!: Label
  priceLabel!: Label
  priceLabel2!: Label
  aliRow!: Sprite
  aliSp!: Sprite
  wxRow!: Sprite
  wxSp!: Sprite
  private row: ShopItemConfRow | null = null
  private channel = ClientPayChannel.Alipay
  /** As the player reads it. The server refuses an old one. */
  private price = 0

  override show(row: ShopItemConfRow): void {
    super.show()
    this.row = row
    const isDiamonds = row.ClientTags?.includes(ClientShopTagType.recharge) ?? false
    this.picture.picture = isDiamonds ? `popup/recharge/${row.Id}` : ''
    const [first] = ShopDataMgr.getShopItemPack(row) ?? []
    // Goods with an empty pack get neither picture nor tile.
    this.tile.node.active = !isDiamonds && !!first
    if (first) this.tile.item = { item_id: first.Id, count: first.Count }
    this.itemLabel.text = row.Name
    // The price of the list, which may differ from the amount that rechargePrice gives below.
    this.showPriceLabel.text = words_ch.rechargePriceDesc + moneyText(row.Price)
    this.uidLabel.text = StringUtils.Format(words_ch.uidLabel, GameCore.myUserData.userId)
    this.price = rechargePrice(row)
    this.priceLabel.text = this.priceLabel2.text = moneyText(this.price)
    // Each opening starts from Alipay, whatever was chosen before.
    this.choose(ClientPayChannel.Alipay)
  }

  private choose(channel: ClientPayChannel): void {
    this.channel = channel
    const isAli = channel === ClientPayChannel.Alipay
    // Whatever is not Alipay counts as WeChat Pay here, so a third channel would need a row and a
    // test of its own.
    this.aliSp.picture = tick(isAli)
    this.wxSp.picture = tick(!isAli)
    this.aliRow.picture = ground(isAli)
    this.wxRow.picture = ground(!isAli)
  }

  clickAli(): void {
    this.choose(ClientPayChannel.Alipay)
  }

  clickWx(): void {
    this.choose(ClientPayChannel.Wechatpay)
  }

  clickPay(): void {
    const { row, channel } = this
    if (!row) return
    // Cleared before the window closes, so a second click finds no row and cannot create a second
    // order.
    this.row = null
    this.handleClose()
    createOrder(row, channel as number, GameCore.isOfficialPc ? 1 : 0, '', this.price)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recharge/rechargeChannelWin': Parameters<RechargeChannelWin['show']>
  }
}
