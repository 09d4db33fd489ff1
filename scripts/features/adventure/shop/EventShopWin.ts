/*
 * Runs a trader's shop during an adventure: show keeps the ids of map, event and shop, listens for
 * news and draws. Each redraw reads the shop and the discount from the stores and hands them on to
 * the tiles, the speech, the discount panel and the refresh button. News of items keep the chosen
 * good, whereas news of the shop or of received goods clear it. Buying and refreshing only send
 * requests; what they change comes back through those same listeners.
 */
import { BuyParamType, ClientShopTagType } from '#common/GameEnum'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import { costText } from '#features/adventure/event/questions'
import { itemSlot } from '#features/adventure/tiles'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { type Discount, discountInUse } from './discount'
import { EventShopItem } from './EventShopItem'

const { SBTLegalTender } = gameconf.ShopBuyPriceType

/** A trader on the way: his goods lie on a rug, and he tells of the one that is looked at. */
export class EventShopWin extends BaseWindow {
  override isFullScreen = true
  override updateCurrency = false
  override black = 'popup/bg_eventshop'
  itemContent!: Node
  goodName!: Label
  goodDesc!: RichText
  inUse!: Node
  inUseItem!: Node
  inUseName!: Label
  inUseDesc!: Label
  buyBtn!: CommonBtn
  refreshCost!: Label
  refreshLabel!: RichText
  private mapId = 0
  private eventId = 0
  private shopId = 0
  /**
   * Tiles are never removed: the list grows to the largest number of goods seen, and spare ones
   * are hidden.
   */
  private _shopComps: EventShopItem[] = []
  /**
   * The shop id of the chosen good, 0 for none. An id rather than a tile, because tiles get other
   * goods.
   */
  private chosen = 0
  /**
   * Read at the start of a redraw and shared by prices, panel and refresh until the next.
   */
  private discount: Discount | null = null

  override show(
    mapId: number,
    { cur_event_id }: gamedef.OGExpelMapEventInfo,
    { shop_id }: gamedef.OGExpelMapShop,
  ): void {
    super.show()
    // Must come before the redraw below, since shop and event are looked up by these ids.
    Object.assign(this, { mapId, eventId: cur_event_id, shopId: shop_id })
    this.redrawOn(GameCore.UPDATE_ITEM)
    GameCore.on(GameCore.NOTIFY_WSQZ_SHOPITEMINFO, this.layOut, this)
    GameCore.on(GameCore.GET_ITEM, this.layOut, this)
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPBUYSHOPITEM, this.buyResp, this)
    socket.on(ProtoBufId.CMSG_CRESPOGEXPELREFRESHSHOP, this.refreshResp, this)
    this.redraw()
  }

  /** The rug has changed: whoever wants more of it chooses anew. */
  private layOut(): void {
    this.chosen = 0
    this.redraw()
  }

  /**
   * The answer only settles the button; stock and counts are drawn when their own news arrive.
   */
  private buyResp(): void {
    this.updateButton()
  }

  private refreshResp(): void {
    this.layOut()
  }

  /**
   * Looked up on every use, so a shop replaced in the store is seen at once. It may be undefined,
   * which shows an empty rug.
   */
  private get shop(): gamedef.OGExpelMapShop | undefined {
    return UserDataMgr.wsqzData.getMapShop(this.eventId, this.mapId)
  }

  private get event() {
    return WSQZDataMgr.getEventData(this.eventId)
  }

  protected override redraw(): void {
    // The order counts: the tiles need the discount, and initShopItems may clear the choice that
    // updateChosen then shows.
    this.discount = discountInUse(this.mapId)
    this.initShopItems()
    this.updateChosen()
    this.updateInUse()
    this.updateRefreshView()
  }

  private initShopItems(): void {
    // The keys are shop ids as text; compared as numbers, 9 comes before 10.
    const entries = Object.entries(this.shop?.shop_items ?? {}).sort(([a], [b]) => Number(a) - Number(b))
    // With six tiles and four goods none is added, and the last two tiles are hidden below.
    while (this._shopComps.length < entries.length) this.addGood()
    this._shopComps.forEach((good, i) => {
      const entry = entries[i]
      good.node.active = entry !== undefined
      if (entry) good.setData(Number(entry[0]), entry[1].left_count, this.discount?.percent, this.discount?.fixedPrice)
    })
    // A chosen good that is no longer sold must not stay chosen.
    if (!entries.some(([id]) => Number(id) === this.chosen)) this.chosen = 0
  }

  private addGood(): void {
    const good = createPrefabNode('adventure/prefabs/eventShopItem')?.need(EventShopItem)
    if (!good) throw new Error('goods have no tile')
    // Bound to the tile and not to a shop id: the click reads whatever good the tile holds at that
    // moment, so one listener lasts for its whole life.
    good.node.on('click', () => this.onTouchItem(good))
    this.itemContent.addChild(good.node)
    this._shopComps.push(good)
  }

  private onTouchItem(good: EventShopItem): void {
    AudioMgr.inst.playClick()
    this.selectItem(good)
  }

  private selectItem({ shopId }: EventShopItem): void {
    this.chosen = shopId
    this.updateChosen()
  }

  /**
   * Hidden tiles keep their last shop id, so the check for active is needed to pass them over.
   */
  private get selected(): EventShopItem | undefined {
    return this._shopComps.find(({ shopId, node }) => node.active && shopId === this.chosen)
  }

  private updateChosen(): void {
    const { selected } = this
    for (const good of this._shopComps) good.selected = good === selected
    // With nothing chosen the trader speaks for himself, under the title of the event.
    this.goodName.text = (selected ? selected.item?.Name : this.event?.Title) ?? ''
    this.goodDesc.text = (selected ? selected.item?.Desc : words_ch.wsqz_shop_stays) ?? ''
    this.updateButton()
  }

  private updateButton(): void {
    // A sold-out good leaves the button on, so that clickBuy can say why it cannot be had.
    this.buyBtn.interactable = this.selected !== undefined && !this.selected.isOwned
  }

  private updateInUse(): void {
    const { discount } = this
    this.inUse.active = discount !== null
    if (!discount) return
    // The slot is built anew on each redraw; without this the old ones would pile up.
    this.inUseItem.destroyChildren()
    this.inUseItem.addChild(itemSlot({ Id: discount.itemId, Count: 1 }, 64))
    this.inUseName.text = discount.name
    this.inUseDesc.text = discount.desc
  }

  // Buying

  clickBuy(): void {
    // Sends one purchase of the chosen good, or tells that it is sold out. Payment in legal tender
    // goes through the recharge instead.
    const { selected: good, mapId, shopId } = this
    const row = good?.row
    if (!good || !row) return
    if (!good.leftCount) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.wsqz_shopitem_empty, row.Name))
      return
    }
    const isUsedAtOnce = row.ClientTags?.includes(ClientShopTagType.buyAndUse)
    // Goes out with ReqBuy; onGetItem acts only on a notice whose buy_param has this same value.
    const purpose = isUsedAtOnce ? BuyParamType.wsqzShopItemUse : 0
    const socket = WebSocketMgr.instance
    if (isUsedAtOnce) {
      // Taken off first, so that a second purchase before the notice leaves a single listener and
      // the item is used once.
      socket.off(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
      socket.on(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
    }
    if (row.ShopBuyPriceType === SBTLegalTender) GameCore.startRecharge(row)
    else {
      const { Id, ShopBuyPriceType, CurrencyType = 0, RequireItemId } = row
      // The price after the discount, the same that the tile shows: 7 for a good of 15 at 50
      // percent.
      const price = good.price
      socket.ReqBuy(Id, 1, price, ShopBuyPriceType, CurrencyType, purpose, RequireItemId, mapId, shopId)
    }
  }

  /** What is bought to be used is used now. */
  private onGetItem({ buy_param, get_items: [bought] }: cmsg.CNotifyGetItems): void {
    // Notices of other goods pass by and leave the listener in place for the awaited one.
    if (buy_param !== BuyParamType.wsqzShopItemUse || !bought) return
    WebSocketMgr.instance.off(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
    // An item meant for one hero needs a choice first; others are used on this map at once, in the
    // number received.
    if (ItemDataMgr.itemIsChooseHero(bought.Id)) {
      // It can be used from the bag as well.
      if (!this.isCovered) WinMgr.showWin(WinMgr.USEITEMFORHEROWIN, WinMgr.None, bought.Id, bought.Count)
    } else WebSocketMgr.instance.ReqUseItem(bought.Id, bought.Count, this.mapId)
  }

  // Other goods

  private get refreshesLeft(): number {
    // A maximum of 0 or none means no limit, given as infinity. With 3 allowed and 1 used, 2 are
    // left; the result never falls below 0.
    const most = this.event?.ShopMaxRefreshTimes
    return most ? Math.max(0, most - (this.shop?.refresh_times ?? 0)) : Number.POSITIVE_INFINITY
  }

  private updateRefreshView(): void {
    const { refreshesLeft: left, event } = this
    this.refreshCost.text = String(event?.ShopRefreshItemReq?.[0]?.Count ?? '')
    this.refreshLabel.text = Number.isFinite(left)
      ? StringUtils.Format(words_ch.wsqz_refresh_count_remain, left)
      : words_ch.wsqz_refresh_count_unLimit
  }

  /**
   * Checks in turn for a discount that holds the goods, for refreshes left and for the cost, so
   * the player hears of the first obstacle only. The request goes out after the player has agreed.
   */
  clickRefresh(): void {
    const { discount, event, mapId, shopId } = this
    const costs = event?.ShopRefreshItemReq ?? []
    const [cost] = costs
    if (discount?.keepsGoods) {
      GameCore.addActionInfo(StringUtils.Format(words_ch.wsqz_shop_cannot_refresh_prompt, discount.name))
    } else if (!this.refreshesLeft) GameCore.addActionInfo(words_ch.wsqz_refresh_count_notenough)
    else if (cost && UserDataMgr.getItemCount(cost.Id) < cost.Count) {
      const item = ItemDataMgr.getItemDataById(cost.Id)
      // What can be bought leads to the quick purchase; for anything else the player is just told
      // what is lacking.
      if (item?.TargetShopItemId) UserDataMgr.wsqzData.quickBuySan()
      else GameCore.addActionInfo(StringUtils.Format(words_ch.wsqz_refresh_notenough, item?.Name ?? ''))
    } else {
      WinMgr.ask(StringUtils.Format(words_ch.wsqz_refresh_confirm, costText(costs)), () =>
        WebSocketMgr.instance.ReqOGExpelRefreshShop(mapId, shopId),
      )
    }
  }
}

/**
 * Takes the arguments from show itself, so a change of its parameters also changes the type
 * registered for this window.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/eventShopWin': Parameters<EventShopWin['show']>
  }
}
