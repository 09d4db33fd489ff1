import type { ItemPair } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label, type Node } from '#engine'
import { moneyText } from '#features/shop/money'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import type { DailyCard } from './dailyCards'

/** A card may be bought again when it runs no longer than this. */
const renewedWithin = 3

function addTile(place: Node | undefined, { Id, Count }: ItemPair, look: { scale: number; isAlone?: boolean }): void {
  const tile = createItem()
  const view = tile?.need(ItemComp)
  if (!place || !tile || !view) return
  view.enableTips = true
  view.enableBg = !look.isAlone
  view.item = { item_id: Id, count: Count }
  view.countLabel.node.active = !look.isAlone
  tile.scale = look.scale
  place.addChild(tile)
}

/** Two items in each place; places that stay empty are hidden. */
function fill(places: readonly Node[], items: readonly ItemPair[]): void {
  places.forEach((place, i) => {
    const pair = items.slice(2 * i, 2 * i + 2)
    place.active = pair.length > 0
    for (const item of pair) addTile(place, item, { scale: 0.8 })
  })
}

/** One daily card: what it brings, how long it runs, and the button that buys, claims or renews. */
export class DailyCardPanel extends Component {
  card!: DailyCard
  desc!: Label
  /** What buying it brings at once, and each day. */
  buyPlaces!: Node[]
  /** Round a single large item, which has no frame of its own. */
  setting!: Node
  dailyPlaces!: Node[]
  timeLabel!: Label
  /** For players who have never paid. */
  firstHint!: Node
  btn!: CommonBtn
  /** The midnight of what is shown. */
  private today = 0

  private get row() {
    return ShopDataMgr.getShopDataById(this.card.shopId)
  }

  override onLoad(): void {
    const { row, buyPlaces, card } = this
    const pack = (row && ShopDataMgr.getShopItemPack(row)) ?? []
    this.desc.text = row?.Desc ?? ''
    this.setting.active = pack.length === 1
    if (pack.length === 1) addTile(buyPlaces[1], pack[0]!, { scale: 1.7, isAlone: true })
    else fill(buyPlaces, pack)
    fill(this.dailyPlaces, card.rewards)
    this.updateView()
  }

  updateView(): void {
    const { card, btn } = this
    this.today = DateUtils.getDateZero(GameCore.serverTimeStamp)
    this.firstHint.active = !UserDataMgr.activityData.isActiveFirstCharge
    this.paint(card.isRunning && !card.isClaimedToday)
    if (!card.isRunning) {
      this.showPrice()
      this.timeLabel.text = StringUtils.Format(words_ch.activity_cardtime, card.days)
      return
    }
    const isRenewed = card.daysLeft <= renewedWithin
    if (!card.isClaimedToday) btn.labelstring = words_ch.btl_get
    else btn.labelstring = isRenewed ? words_ch.btn_buy1 : words_ch.btn_buy2
    btn.interactable = !card.isClaimedToday || isRenewed
    this.timeLabel.text = StringUtils.Format(words_ch.activity_weekcardtime, card.daysLeft)
  }

  /** The button is golden when it gives something, and blue when it costs money. */
  private paint(isGift: boolean): void {
    this.btn.normalSpriteFrame = isGift ? 'kit/button_primary' : 'kit/button_second'
    this.btn.labelColor = isGift ? '#4A2206' : '#F3F1E6'
  }

  private showPrice(): void {
    this.btn.labelstring = this.row ? moneyText(this.row.Price) : ''
    this.btn.interactable = true
  }

  /** What has run out is offered again, before the server has told so; a new day may begin here after it has. */
  onTick(): void {
    if (this.card.expires < GameCore.serverTimeStamp) {
      this.paint(false)
      this.showPrice()
    } else if (DateUtils.getDateZero(GameCore.serverTimeStamp) !== this.today) this.updateView()
  }

  press(): void {
    const { card, row } = this
    const isGift = card.isRunning && !card.isClaimedToday
    if (!isGift && row?.ShopBuyPriceType === gameconf.ShopBuyPriceType.SBTLegalTender) {
      GameCore.startRecharge(row)
      return
    }
    if (isGift) card.claim()
    else if (row) {
      WebSocketMgr.instance.ReqBuy(row.Id, 1, row.Price ?? 0, row.ShopBuyPriceType, row.CurrencyType ?? 0)
    }
  }
}
