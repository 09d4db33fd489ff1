/*
 * Lets the player choose name, notice, flag, emblem and two options, and founds a guild from them.
 * The founding costs an item: whoever has enough of it sends the request at once, others confirm a
 * purchase first, and the request follows when the bought items arrive. The choices stay in the
 * controls and are read when the request is sent. A successful answer stores the guild and its
 * members before the windows change.
 */
import { BuyParamType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { GuildDecorationRow, ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { EditBox } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { getCurrencyName } from '#ui/describe/paths'
import { ItemSlider } from '#ui/lists/ItemSlider'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { showArms } from './arms'

const { GuildJoinPolicyOpen, GuildJoinPolicyValidate } = gameconf.GuildJoinPolicyType

/** Founds a guild. */
export class GuildCreateWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg
  nameBox!: EditBox
  noticeBox!: EditBox
  /** Everybody is told of the new guild. */
  zhaomuBox!: CheckBox
  /** Anybody may join at once. */
  autoJoinBox!: CheckBox
  flagNode!: ItemSlider
  emblemNode!: ItemSlider
  createBtn!: CommonBtn
  priceView!: PriceViewComp

  override show(): void {
    super.show()
    const { MaxNameLength, MaxGuildNoticeLength, FlagIds, EmblemIds } = GuildDataMgr.globalData
    this.nameBox.max = MaxNameLength
    this.noticeBox.max = MaxGuildNoticeLength
    this.zhaomuBox.selected = true
    this.offer(this.flagNode, FlagIds, id => GuildDataMgr.getFlagData(id))
    this.offer(this.emblemNode, EmblemIds, id => GuildDataMgr.getEmblemData(id))
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPGUILDCREATE, this.onCreated, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onBought, this)
    GameCore.listenUserInfo(0, this.redrawSoon, this)
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM)
    // The sliders already have their first choice, but showArms was attached to them only
    // afterwards. This call draws the banner for that choice.
    this.showArms()
    this.redraw()
  }

  private offer(
    choices: ItemSlider,
    ids: readonly number[],
    rowOf: (id: number) => GuildDecorationRow | undefined,
  ): void {
    // The sliders show items, not flags or emblems, so each id is turned into the item of its row.
    // An id without a row or without an item is left out.
    const items = ids.flatMap(id => {
      const Id = rowOf(id)?.ItemId
      return Id ? { Id, Count: 0 } : []
    })
    // Begins at a random choice: with 5 items the index lies between 0 and 4, and with none it is
    // 0.
    choices.setItems(items, Math.floor(Math.random() * items.length))
    choices.node.on(ItemSlider.selectChanged, this.showArms, this)
  }

  /**
   * The way back from offer(): the slider knows the item, and the row with that ItemId gives the
   * flag. It is 0 while nothing is selected, which showArms draws as a grey banner.
   */
  private get flagId(): number {
    const item = this.flagNode.selectedComp?.itemId
    return GuildDataMgr.flags.find(({ ItemId }) => ItemId === item)?.Id ?? 0
  }

  private get emblemId(): number {
    const item = this.emblemNode.selectedComp?.itemId
    return GuildDataMgr.elblems.find(({ ItemId }) => ItemId === item)?.Id ?? 0
  }

  private showArms(): void {
    showArms(this, this.flagId, this.emblemId, true)
  }

  // What it costs

  private get cost() {
    return GuildDataMgr.globalData.CreateReqItem
  }

  /**
   * The shop's offer for the item that founding costs. The id 0 stands in where the item has no
   * target in the shop, and the callers have to cope with undefined.
   */
  private get goods(): ShopItemConfRow | undefined {
    return ShopDataMgr.getShopDataById(ItemDataMgr.getItemDataById(this.cost.Id)?.TargetShopItemId ?? 0)
  }

  private get ownsCost(): boolean {
    return UserDataMgr.getItemCount(this.cost.Id) >= this.cost.Count
  }

  /**
   * Either the item itself is there in the needed count, or the shop sells it and the player's
   * currency reaches the price.
   */
  private get canPay(): boolean {
    const { goods } = this
    if (this.ownsCost) return true
    return !!goods && GameCore.myUserData.getCurrencyByType(goods.CurrencyType ?? 0) >= (goods.Price ?? 0)
  }

  /**
   * Shows the price in items as soon as the player has one of them, otherwise in the shop's
   * currency. With neither an item nor an offer the price is hidden. The button also needs a name,
   * which is why the layout calls this whenever the name changes.
   */
  override redraw(): void {
    const { priceView, cost, goods } = this
    const hasItem = UserDataMgr.getItemCount(cost.Id) > 0
    priceView.showOwnCount = hasItem
    if (!hasItem && goods) priceView.currencyType = goods.CurrencyType ?? 0
    priceView.itemId = hasItem ? cost.Id : 0
    priceView.price = hasItem ? cost.Count : (goods?.Price ?? 0)
    priceView.node.active = hasItem || !!goods
    this.createBtn.interactable = !!this.nameBox.text && this.canPay
  }

  // Founding

  clickCreate(): void {
    const { goods, cost } = this
    if (this.ownsCost) this.create()
    else if (goods) {
      const { Id, Price = 0, ShopBuyPriceType, CurrencyType = 0 } = goods
      const { createGuild } = BuyParamType
      // The purchase carries createGuild as its mark. onBought finds it again in buy_param and
      // goes on with the founding.
      const buy = () => {
        WebSocketMgr.instance.ReqBuy(Id, cost.Count, Price, ShopBuyPriceType, CurrencyType, createGuild)
      }
      WinMgr.ask(StringUtils.Format(words_ch.guildCreate_confirm_desc, getCurrencyName(CurrencyType), Price), buy)
    }
  }

  private onBought({ buy_param }: cmsg.CNotifyGetItems): void {
    // Items arrive for other reasons too; without this check any of them would send a founding
    // request.
    if (buy_param === BuyParamType.createGuild) this.create()
  }

  private create(): void {
    WebSocketMgr.instance.ReqGuildCreate(
      this.nameBox.text,
      this.autoJoinBox.selected ? GuildJoinPolicyOpen : GuildJoinPolicyValidate,
      this.emblemId,
      this.flagId,
      this.zhaomuBox.selected,
      this.noticeBox.text,
    )
    restUntilAnswered(this.createBtn.node)
  }

  private onCreated({ error_code, info, members }: cmsg.CRespGuildCreate): void {
    // After an error the window stays open with everything that was entered.
    if (error_code) return
    UserDataMgr.guildData.guildInfo = info
    UserDataMgr.guildData.updateMember(members)
    // With another window on top, only GuildWin and this one are closed, and the guild's own
    // window is not opened. Otherwise all makes way for MyGuildWin.
    if (this.isCovered) {
      WinMgr.closeTargetWin(WinMgr.GuildWin)
      this.handleClose()
      return
    }
    WinMgr.clear()
    WinMgr.showWin(WinMgr.MyGuildWin)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildCreateWin': []
  }
}
