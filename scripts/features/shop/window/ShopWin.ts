/*
 * Runs the lobby's shop: a column of tabs, each of which leads to one of six pages. On show it
 * picks the tabs that are open, and from then on the tab group's event decides which page is
 * visible and filled. Purchases from every page arrive here as 'requestBuy' and go on to the
 * common way of buying. A tick each second reaches the visible page, and the flash sales whether
 * visible or not.
 */
import { ClientShopTagType, FunctionId, WarningEvent } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { goodsOnTab } from '#features/shop/data/goodsOnTab'
import type { ShopFlashPage } from '#features/shop/deals/ShopFlashPage'
import type { ShopFirstView } from '#features/shop/packs/ShopFirstView'
import type { ShopGoodsPage } from '#features/shop/shelf/ShopGoodsPage'
import type { ShopItemInfoComp } from '#features/shop/shelf/ShopItemInfoComp'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { getWarningType } from '#ui/describe/values'
import { gotoCharge, startBuy } from '#ui/ways/startBuy'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { ShopPage } from './ShopPage'

const { first, recommend, diamond, gold, special, dailyspecial, monthCard, secKill } = ClientShopTagType

/**
 * page names the field of ShopWin that holds the page, so the two have to be renamed together.
 */
interface ShopTab {
  value: ClientShopTagType
  label: string
  glyph: string
  page: 'firstMain' | 'goods' | 'special' | 'daily' | 'cards' | 'flash'
  /** Otherwise the tab is always there. */
  isOpen?(): boolean
  /** Whether something waits there for the player. */
  waits?(): boolean
}

/**
 * Returns a function, so the goods are counted when the window opens and not when the module
 * loads.
 */
const sells = (tab: ClientShopTagType) => () => goodsOnTab(tab).length > 0
const isFunctionOpen = (id: FunctionId) => UserDataMgr.instance.checkIsFunctionOpen(id)

const tabs: ShopTab[] = [
  { value: first, label: words_ch.shoptab_1, glyph: 'spartan-helmet', page: 'firstMain' },
  { value: recommend, label: words_ch.shoptab_3, glyph: 'knapsack', page: 'goods', isOpen: sells(recommend) },
  { value: diamond, label: words_ch.shoptab_4, glyph: 'cut-diamond', page: 'goods' },
  {
    value: gold,
    label: words_ch.shoptab_7,
    glyph: 'coins',
    page: 'goods',
    // Asks the shop data directly, unlike the other tabs, which go through goodsOnTab.
    isOpen: () => ShopDataMgr.getShopItemsByTag(gold).length > 0,
  },
  {
    value: special,
    label: words_ch.shoptab_5,
    glyph: 'price-tag',
    page: 'special',
    // The second pair of brackets runs the check that sells returns; without it the function
    // itself would count as true.
    isOpen: () => isFunctionOpen(FunctionId.FLASH_SALE) && sells(special)(),
  },
  {
    value: dailyspecial,
    label: words_ch.shoptab_8,
    glyph: 'present',
    page: 'daily',
    isOpen: () => isFunctionOpen(FunctionId.DAILY_DEALS) && sells(dailyspecial)(),
    waits: () => UserDataMgr.instance.shopSignReward(),
  },
  {
    value: monthCard,
    label: words_ch.shoptab_9,
    glyph: 'calendar',
    page: 'cards',
    waits: () => UserDataMgr.instance.actWeekRewardWarning() || UserDataMgr.instance.actMonthRewardWarning(),
  },
  { value: secKill, label: words_ch.shoptab_6, glyph: 'hourglass', page: 'flash', isOpen: sells(secKill) },
]

/** The shop of the lobby. */
export class ShopWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_shop'
  tabGroup!: TabGroup
  firstMain!: ShopFirstView
  /** Several tabs share the shelves. */
  goods!: ShopGoodsPage
  /** The good that lies beside them. */
  shopItemInfo!: ShopItemInfoComp
  special!: ShopPage
  daily!: ShopPage
  cards!: ShopPage
  flash!: ShopFlashPage
  /**
   * The visible page, null until the first tab is chosen.
   */
  private page: ShopPage | null = null

  override show(): void {
    super.show()
    const { tabGroup, firstMain, goods, special, daily, cards, flash } = this
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    // Either event leads to redraw, which renews the limits of the visible page and the dot of the
    // chosen tab.
    this.redrawOn(GameCore.UPDATE_SHOP_LIMIT_DATA, GameCore.UPDATE_REWARDED_QUEST)
    for (const dot of [WarningEvent.shopDailySign, WarningEvent.actWeekCard, WarningEvent.actMonthCard]) {
      GameCore.onWarning(dot, this.redrawSoon, this)
    }
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSHOPITEMSELLCOUNT, this.onSecKillCountresp, this)
    for (const { node } of [firstMain, goods, special, daily, cards, flash]) node.on('requestBuy', this.startBuy, this)
    this.shopItemInfo.buyBtn.node.on('click', this.clickCommonBuy, this)
    // Listens before init, so that a tab chosen during init is not missed.
    tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    // Decided once per show: a tab that opens or sells out later changes nothing until the next
    // show.
    const open = tabs.filter(({ isOpen }) => isOpen?.() ?? true)
    tabGroup.init(
      open.map(({ value, label, glyph }) => ({
        value,
        label,
        sign: `kit/glyph_${glyph}`,
        needWarning: [dailyspecial, monthCard, secKill].includes(value),
      })),
    )
    // Each dot is set once here, since later redraws touch only the chosen tab.
    for (const tab of open) this.updateDot(tab)
    // What is sold in a flash calls for attention on whatever page the player is.
    flash.fill()
    this.tickFlashSales()
  }

  startBuy(row: ShopItemConfRow, unitPrice: number, count: number): void {
    // Calls the imported function of the same name, not this method.
    startBuy(row, unitPrice, { count })
  }

  gotoCharge(): void {
    gotoCharge()
  }

  clickCommonBuy(): void {
    const { shopData, price, selectedCount } = this.shopItemInfo
    // Nothing is bought while no good lies beside the shelves.
    if (shopData) this.startBuy(shopData, price, selectedCount)
  }

  private onTabChanged(value: ClientShopTagType): void {
    const tab = tabs.find(each => each.value === value)
    if (!tab) return
    const page = this[tab.page]
    // Tabs may share a page: from diamond to gold the shelves stay visible, and only fill below
    // changes what they hold.
    if (page !== this.page) {
      if (this.page) this.page.node.active = false
      page.node.active = true
      this.page = page
    }
    // Comes after the page is made active, as ShopPage promises to fill.
    page.fill(value)
    this.updateTabBtn()
  }

  private onSecond(): void {
    this.page?.onSecond()
    this.tickFlashSales()
  }

  protected override redraw(): void {
    this.page?.updateLimits()
    this.updateTabBtn()
  }

  private onSecKillCountresp({ datas }: cmsg.CRespShopItemSellCount): void {
    // Goes to the flash page even while another one is visible, because its tab's dot depends on
    // it as well.
    this.flash.updateStock(datas)
  }

  private tickFlashSales(): void {
    // The call renews the flash page and also tells whether its tab needs a dot. That tab has no
    // waits, so its dot is set only here.
    this.tabGroup.setWarningActive(secKill, getWarningType(this.flash.updateSeckillData(), false))
  }

  /** Only the chosen tab follows what the player does there. */
  private updateTabBtn(): void {
    const tab = tabs.find(({ value }) => value === this.tabGroup.selectedValue)
    if (tab) this.updateDot(tab)
  }

  private updateDot({ value, waits }: ShopTab): void {
    // Tabs without waits are passed over, which leaves the dot of the flash sales as the tick has
    // set it.
    if (waits) this.tabGroup.setWarningActive(value, getWarningType(waits(), false))
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/shop/shopWin': []
  }
}
