/*
 * Shows the quest reward for one level together with an optional shop offer. A call to init binds
 * the quest and the offer and fills in the title and tiles; updateView then works out the claim
 * state, the level lock and the sale state and draws both halves from them. The stored state is
 * only as fresh as the last updateView, and isAllRewarded and clickGet rely on it. The click
 * handlers send a request or start a purchase and redraw nothing themselves.
 */
import { StringUtils } from '#common/StringUtils'
import type { ItemPair, ShopItemConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { type ClaimState, claimStateOf } from '#features/quest/pieces/claimState'
import { isSoldOut } from '#features/shop/data/isSoldOut'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { startBuy } from '#features/shop/startBuy'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { ItemComp } from '#ui/tiles/ItemComp'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'

const gold = 0xfece70

/**
 * Shows just the first pair of the pack; an empty or missing pack clears the tile with null. A
 * count of 1 is passed on as 0, while a count of 20 stays 20.
 */
function fill(tile: ItemComp, pack: readonly ItemPair[] = []): void {
  const [first] = pack
  tile.enableTips = true
  tile.item = first ? { item_id: first.Id, count: first.Count > 1 ? first.Count : 0 } : null
}

/** A stall of the market street: a gift for a level, and below it an offer for the same level. */
export class ActLevelItem extends Component {
  glow!: Node
  itemBg!: Sprite
  lbTitle!: Label
  lock!: Node
  /** Lies over a stall that has nothing left. */
  mask!: Node
  itemFreeComp!: ItemComp
  btnGet!: CommonBtn
  incomplete!: Node
  /** All that belongs to the offer. */
  offerNode!: Node
  itemShopComp!: ItemComp
  priceNode!: Node
  lbOragin!: Label
  labOrgain!: Label
  gline!: Sprite
  btnBuy!: CommonBtn
  priceViewComp!: PriceViewComp
  state: ClaimState = 'waiting'
  private questId = 0
  private offer: ShopItemConfRow | null = null

  /**
   * The quest id has to be stored before the title is set, because levelReq looks the quest up by
   * it. The state is not worked out here, so updateView must follow.
   */
  init(questId: number, offer: ShopItemConfRow | null): this {
    this.questId = questId
    this.offer = offer
    this.lbTitle.text = StringUtils.Format(words_ch.act_level_reward, this.levelReq)
    fill(this.itemFreeComp, QuestDataMgr.getQuestData(questId)?.Reward)
    this.offerNode.active = !!offer
    if (offer) fill(this.itemShopComp, ShopDataMgr.getShopItemPack(offer))
    return this
  }

  /**
   * Falls back to 0 when the quest has no condition, which leaves the stall unlocked from level 0
   * on.
   */
  get levelReq(): number {
    return QuestDataMgr.getQuestFirstCondition(this.questId)?.Count ?? 0
  }

  get isBought(): boolean {
    return !!this.offer && isSoldOut(this.offer)
  }

  get isAllRewarded(): boolean {
    return this.state === 'claimed' && this.isBought
  }

  /**
   * The comparison is strict: a stall for level 10 is locked at level 9 and open at level 10.
   */
  private get isLocked(): boolean {
    return this.levelReq > GameCore.myUserData.level
  }

  updateView(): void {
    // Must come before the getters are read below, since isAllRewarded depends on the stored
    // state.
    this.state = claimStateOf(this.questId)
    const { state, isLocked, isAllRewarded } = this
    const isReady = state === 'claimable'
    this.glow.active = isReady
    this.itemBg.picture = `popup/activity/levelGift/bg_db_0${isReady ? 2 : 1}`
    this.itemBg.color = isLocked ? 0xa4a0c4 : 0xffffff
    this.itemFreeComp.isRewarded = state === 'claimed'
    this.itemFreeComp.isLock = isLocked
    this.btnGet.node.active = isReady
    this.incomplete.active = state === 'waiting'
    this.lock.active = isLocked
    this.mask.active = isAllRewarded
    this.lbTitle.color = isLocked || isAllRewarded ? gold : 0xffffff
    if (this.offer) this.updateOffer(this.offer)
  }

  private updateOffer(offer: ShopItemConfRow): void {
    const { isLocked, isBought } = this
    const { Price = 0, CurrencyType = 0 } = offer
    const price = ShopDataMgr.getCurrentPrice(offer)
    this.itemShopComp.isBuyed = isBought
    this.itemShopComp.isLock = isLocked
    // A bought offer hides its price and button, so the tile's parent moves from -46 to 0.
    this.itemShopComp.node.parent!.x = isBought ? 0 : -46
    // The old price appears only beside a lower one: with Price 100, a current price of 80 shows
    // it and one of 100 hides it.
    this.priceNode.active = !isBought && price < Price
    this.lbOragin.color = isLocked ? 0x7f7f7f : 0xffffff
    this.labOrgain.text = String(Price)
    this.labOrgain.color = this.gline.color = isLocked ? 0x397f57 : 0x73ffae
    // Takes its width from the price text, so it comes after that text is set; a text 40 wide
    // gives 46.
    this.gline.node.width = this.labOrgain.node.width + 6
    this.btnBuy.node.active = !isBought
    this.btnBuy.interactable = !isLocked
    Object.assign(this.priceViewComp, { currencyType: CurrencyType, price })
  }

  clickGet(): void {
    if (this.state === 'claimable') WebSocketMgr.instance.ReqQuestReward(this.questId)
  }

  /**
   * Tests the lock and asks for the price again at the click, so neither can be left over from the
   * last redraw.
   */
  clickBuy(): void {
    if (this.offer && !this.isLocked) startBuy(this.offer, ShopDataMgr.getCurrentPrice(this.offer))
  }
}
