/*
 * Shows ready-made decks as tabs and lets the player buy one or collect it as the reward of a
 * quest. Opening the window loads the offers once; a tab change then picks the current deck,
 * rebuilds what depends on the deck alone (logo, cards, lines, heroes) and ends in redraw. That
 * last step covers what depends on the player, so events about cards, limits and quests can repeat
 * it without rebuilding the rest. The price is worked out afresh at each reading, and a purchase
 * is sent only if it still equals the amount on show.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { ShopItemConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { type Label, label, type Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { questEvents } from '#features/quest/data/questEvents'
import { countdownText } from '#features/shop/shelf/countdownText'
import type { PriceComp } from '#features/shop/shelf/PriceComp'
import { VipUpgradeItem } from '#features/shop/vip/VipUpgradeItem'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createBuildcard, createUserHead } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { type DeckOffer, deckOffers, hasCard, missingCards, ownsAll, worthOfOwned } from './deckOffers'
import { markOwned } from './markOwned'
import type { ShopCardTips } from './ShopCardTips'

/** A god's head, of which several stand beside each other. */
const headScale = 0.7
/** Quests and rows of the shop have ids of their own. */
const questTabFactor = 100_000
/**
 * Gives each offer a tab value by which it is found again. Quest 12 becomes 1,200,000 while shop
 * row 200 stays 200, so the two kinds cannot meet as long as shop ids stay below 100,000.
 */
const tabOf = ({ id, row }: DeckOffer) => (row ? id : id * questTabFactor)

/** Sells ready-made decks; the player pays only for the cards that he lacks. */
export class ShopCardPrefabWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_shop'
  tabGroup!: TabGroup
  logo!: RuntimeImg
  /** The first card of the deck, and the others. */
  card!: BuildBigCardComp
  /** Lies over the first card, and tells about it. */
  cardFg!: ShopCardTips
  cardLayout!: Node
  listDescView!: ListViewCtrl
  heroList!: Node
  /** A deck for diamonds has the one, a deck for a quest the other. */
  shopNode!: Node
  questNode!: Node
  xiajiaTime!: Label
  priceNode!: Node
  orginprice!: PriceComp
  newPriceLabel!: Label
  priceViewComp!: PriceViewComp
  btnBuy!: CommonBtn
  questCompleCondition!: Label
  btn_quest!: CommonBtn
  questStatusLabel!: Label
  shopAllOwnCard!: Label
  private decks: DeckOffer[] = []
  private deck: DeckOffer | null = null

  override show(): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_UPDATEBUILDCARD, GameCore.NOTIFY_UPDATEHERO, GameCore.UPDATE_SHOP_LIMIT_DATA)
    this.redrawOn(...questEvents)
    this.card.enableTip = false
    // The overlay takes the touches meant for the large card, so a tap on it is passed on to the
    // card's own info window.
    this.cardFg.node.on('touch-end', this.card.showCardInfoWin, this.card)
    this.decks = deckOffers()
    // Listens before init fills the tabs, so that a choice made during init is not missed.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.tabGroup.init(this.decks.map(deck => ({ label: deck.name, value: tabOf(deck) })))
  }

  /**
   * Makes the chosen deck current. The field must be set before the update methods run, because
   * mainCardId and the price getters read it. An unknown value leaves the old deck in place.
   */
  private onTabChanged(value: number): void {
    const deck = this.decks.find(each => tabOf(each) === value)
    if (!deck) return
    this.deck = deck
    this.logo.load(`shop/cardPrefab/logo_${deck.id}`)
    this.updateBuildCard(deck)
    this.updateDesc(deck)
    this.updateHero(deck)
    // A row exists only for decks from the shop, so its presence decides which of the two halves
    // is visible.
    this.shopNode.active = !!deck.row
    this.questNode.active = !deck.row
    if (!deck.row) this.updateQusestView(deck)
    this.redraw()
  }

  private get mainCardId(): number {
    return this.deck?.cardIds[0] ?? 0
  }

  private get isAllOwn(): boolean {
    // A deck without cards does not count as owned, since ownsAll asks for at least one.
    return !!this.deck && ownsAll(this.deck)
  }

  /** Taken off the price for what the player has already. */
  private get freePrice(): number {
    return this.deck ? worthOfOwned(this.deck) : 0
  }

  /** Below zero where the player's own cards are worth more than the deck. */
  private get price(): number {
    // A deck at 7100 of which the player owns cards worth 1700 costs 5400. Zero is still a price
    // that can be paid; a quest deck or no deck gives -1, which onBuy refuses.
    return this.deck?.row ? ShopDataMgr.getCurrentPrice(this.deck.row) - this.freePrice : -1
  }

  private updateBuildCard({ cardIds }: DeckOffer): void {
    this.card.cardId = this.mainCardId
    this.cardFg.init(this.mainCardId)
    this.cardLayout.destroyChildren()
    // The first card is already shown large, so the grid starts with the second.
    for (const cardId of cardIds.slice(1)) {
      const node = createBuildcard()
      // If no widget can be made, the cards added so far stay and the rest are left out.
      if (!node) return
      const view = node.need(BuildCardComp)
      Object.assign(view, { showOwnstatu: false, cardId })
      node.on('touch-end', view.showCardInfoWin, view)
      this.cardLayout.addChild(node)
    }
  }

  private updateDesc({ lines }: DeckOffer): void {
    this.listDescView.removeAllItems()
    for (const line of lines) {
      const node = createPrefabNode('prefabs/win/recharge/vipUpgradeItem')
      if (!node) return
      node.width = this.listDescView.node.width
      node.need(VipUpgradeItem).setSpellText(line)
      this.listDescView.addItem(node, null, true)
    }
    // Runs once after the last line is added, so the content is measured with all lines in it.
    this.listDescView.resizeContent()
  }

  private updateHero({ heroIds }: DeckOffer): void {
    // A quest deck names no heroes, so for it this only clears the heads of the deck before.
    this.heroList.destroyChildren()
    for (const heroId of heroIds) {
      const head = createUserHead()
      if (!head) return
      head.need(UserHeadComp).heroId = heroId
      const text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
      head.addChild(label('name', { text, size: 30, seenAt: headScale, outline: 2, y: -80 }).node)
      head.scale = headScale
      this.heroList.addChild(head)
    }
  }

  /** The player has other cards than before. */
  protected override redraw(): void {
    // Events can arrive before a tab has been chosen, and then there is nothing to draw.
    if (!this.deck) return
    markOwned(this.card, hasCard(this.card.cardId))
    // Reads the card ids back from the views, so marking needs no rebuilding of the grid.
    for (const node of this.cardLayout.children) {
      const view = node.need(BuildCardComp)
      markOwned(view, hasCard(view.cardId))
    }
    this.updateState()
  }

  private updateState(): void {
    const { deck } = this
    if (!deck) return
    // Both branches below only ever set this text, so without clearing it here the words of the
    // previous deck would remain.
    this.shopAllOwnCard.text = ''
    if (deck.row) this.updateShopView(deck.row)
    else this.updateQuestData(deck)
  }

  private updateShopView(row: ShopItemConfRow): void {
    const left = ShopDataMgr.getSellRemainTime(row)
    // Zero or less leaves the line empty, so a deck without a running countdown shows none.
    this.xiajiaTime.text = left > 0 ? countdownText(words_ch.shopsell_endCountdown, left) : ''
    this.orginprice.currencyType = row.CurrencyType ?? 0
    this.orginprice.price = row.Price ?? 0
    this.updateBuyLimitData(row)
  }

  /**
   * Settles what the player may do with a shop deck. Open: price and live button. Sold out: no
   * price, and a button that is visible but dead. Wholly owned and not sold out: no button, only
   * the owned text. Own cards worth more than the deck, say 1000 against 1200: neither price nor
   * button.
   */
  private updateBuyLimitData(row: ShopItemConfRow): void {
    const { price, isAllOwn } = this
    const isSold = isSoldOut(row)
    const isOpen = !isSold && !isAllOwn && price >= 0
    this.newPriceLabel.text = isOpen ? words_ch.cardsCost : ''
    this.priceViewComp.currencyType = row.CurrencyType ?? 0
    // Clamped for display only. The unclamped value still decides isOpen, and onBuy turns a
    // negative price away before it compares with this one.
    this.priceViewComp.price = Math.max(0, price)
    this.priceNode.active = isOpen
    this.btnBuy.node.active = isOpen || isSold
    this.btnBuy.interactable = isOpen
    this.btnBuy.labelstring = isSold ? words_ch.ShopSeckillItem : words_ch.btn_buy
    if (!isSold && isAllOwn) this.shopAllOwnCard.text = words_ch.cards_yongyou
  }

  /**
   * The condition belongs to the quest and not to the player's progress, so it is set on a tab
   * change and not in redraw.
   */
  private updateQusestView({ id }: DeckOffer): void {
    this.questCompleCondition.text = QuestDataMgr.getQuestCondition(id)?.[0]?.Desc ?? ''
  }

  /**
   * A collected reward wins over everything else and shows its own word. Otherwise a wholly owned
   * deck shows the owned text, a completed quest shows the button, and an unfinished one shows the
   * incomplete text. The button and the status label are thus never seen together.
   */
  private updateQuestData(deck: DeckOffer): void {
    const { questData } = UserDataMgr
    const isRewarded = questData.questIsRewarded(deck.id)
    const isComplete = questData.questIsComplete(deck.id)
    const { isAllOwn } = this
    this.btn_quest.node.active = !isRewarded && !isAllOwn && isComplete
    this.btn_quest.interactable = true
    if (isRewarded) this.questStatusLabel.text = words_ch.btn_buy2
    else this.questStatusLabel.text = isAllOwn || isComplete ? '' : words_ch.incomplete1
    if (!isRewarded && isAllOwn) this.shopAllOwnCard.text = words_ch.cards_yongyou
  }

  onBuy(): void {
    const { price } = this
    const row = this.deck?.row
    if (!row || price < 0) return
    // Nobody is asked again: what is paid is what is shown, though a special price may have ended meanwhile.
    if (price !== this.priceViewComp.price) {
      // Draws the new price and sends nothing; the player has to press again to accept it.
      this.redraw()
      return
    }
    const { Id, ShopBuyPriceType, CurrencyType = 0 } = row
    // Asks for one deck at the reduced price and names the cards still missing. That list is built
    // from the row's own ItemPack, not from the deck's cardIds, and leaves out entries that are no
    // cards.
    WebSocketMgr.instance.ReqBuy(Id, 1, price, ShopBuyPriceType, CurrencyType, 0, 0, 0, 0, missingCards(row))
  }

  questReward(): void {
    // Completion is checked again at the press, so nothing is requested for a quest that is not
    // finished.
    if (!this.deck || !UserDataMgr.questData.questIsComplete(this.deck.id)) return
    WebSocketMgr.instance.ReqQuestReward(this.deck.id)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/shop/shopCardPrefabWin': []
  }
}
