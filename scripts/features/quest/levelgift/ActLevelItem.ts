/*
 * Shows one level of the market street, with a free gift that is claimed through a quest and an
 * optional shop offer. The first setup takes the quest, the second adds the offer and relies on
 * the quest being set already. Later refreshes read the claim state first, then the purchase
 * limit, then the mask and colours, because the later steps use the state kept by the first. Both
 * parts are locked by the same level, which comes from the quest's first condition.
 */
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { claimQuest } from '#features/quest/pieces/claimQuest'
import { type ClaimState, claimStateOf } from '#features/quest/pieces/claimState'
import { showFirst } from '#features/quest/pieces/showFirst'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { startBuy } from '#ui/ways/startBuy'

const restingColor = 0xfece70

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
  questId = 0
  /**
   * Kept from the last quest update, so the getters below are only as fresh as that call.
   */
  private state: ClaimState = 'waiting'
  private offer: ShopItemConfRow | null = null

  init(questId: number): void {
    // Must be set first, since the title's level is looked up by it.
    this.questId = questId
    this.lbTitle.text = StringUtils.Format(words_ch.act_level_reward, this.levelReq)
    showFirst(this.itemFreeComp, QuestDataMgr.getQuestData(questId)?.Reward)
    this.offerNode.active = false
    this.updateQuestData()
  }

  /** Not every level has an offer. */
  initShop(shopId: number): void {
    // Kept as null when the shop has no such row, which leaves the offer hidden.
    this.offer = ShopDataMgr.getShopDataById(shopId) ?? null
    this.offerNode.active = !!this.offer
    if (this.offer) showFirst(this.itemShopComp, ShopDataMgr.getShopItemPack(this.offer))
    this.updateBuyLimitData()
    this.updateMaskItem()
  }

  get levelReq(): number {
    // A quest without a condition gives level 0, which locks nothing.
    return QuestDataMgr.getQuestFirstCondition(this.questId)?.Count ?? 0
  }

  get canReward(): boolean {
    return this.state === 'claimable'
  }

  get isRewarded(): boolean {
    return this.state === 'claimed'
  }

  get isBought(): boolean {
    // Without an offer this is false, so a stall that has just a gift is not covered by the mask
    // even after the claim.
    return !!this.offer && isSoldOut(this.offer)
  }

  get isAllRewarded(): boolean {
    return this.isRewarded && this.isBought
  }

  private get isLocked(): boolean {
    return this.levelReq > GameCore.myUserData.level
  }

  updateView(): void {
    this.updateQuestData()
    this.updateBuyLimitData()
    this.updateMaskItem()
  }

  updateQuestData(): void {
    this.state = claimStateOf(this.questId)
    const { canReward, isRewarded } = this
    this.glow.active = canReward
    // The picture ends in 02 while the gift can be claimed and in 01 otherwise.
    this.itemBg.picture = `popup/activity/levelGift/bg_db_0${canReward ? 2 : 1}`
    this.itemFreeComp.isRewarded = isRewarded
    this.itemFreeComp.isLock = this.isLocked
    this.btnGet.node.active = canReward
    this.incomplete.active = this.state === 'waiting'
  }

  updateBuyLimitData(): void {
    const { offer, isBought } = this
    if (!offer) return
    this.itemShopComp.isBuyed = isBought
    this.itemShopComp.isLock = this.isLocked
    this.btnBuy.node.active = !isBought
    this.updatePriceView(offer)
  }

  private updatePriceView(offer: ShopItemConfRow): void {
    const { Price = 0, CurrencyType = 0 } = offer
    const price = ShopDataMgr.getCurrentPrice(offer)
    Object.assign(this.priceViewComp, { currencyType: CurrencyType, price })
    // The old price shows just for a real discount on a stall with something left: 80 instead of
    // 100 shows it, 100 instead of 100 does not.
    this.priceNode.active = !this.isAllRewarded && price < Price
    // Moves the item aside to make room for the old price, and back to the middle without it.
    this.itemShopComp.node.parent!.x = this.priceNode.active ? -46 : 0
    this.labOrgain.text = String(Price)
    // Follows the text, whose width it needs: a label 40 wide gets a line of 46.
    this.gline.node.width = this.labOrgain.node.width + 6
  }

  updateMaskItem(): void {
    const { isLocked, isAllRewarded } = this
    this.mask.active = isAllRewarded
    this.lock.active = isLocked
    this.btnBuy.interactable = !isLocked
    this.itemBg.color = isLocked ? 0xa4a0c4 : 0xffffff
    this.lbTitle.color = isLocked || isAllRewarded ? restingColor : 0xffffff
    this.lbOragin.color = isLocked ? 0x7f7f7f : 0xffffff
    this.labOrgain.color = this.gline.color = isLocked ? 0x397f57 : 0x73ffae
  }

  clickGet(): void {
    claimQuest(this.questId)
  }

  clickBuy(): void {
    // Checks the lock again besides the disabled button, and asks for the price at the moment of
    // the click instead of using the one on display.
    if (this.offer && !this.isLocked) startBuy(this.offer, ShopDataMgr.getCurrentPrice(this.offer))
  }
}
