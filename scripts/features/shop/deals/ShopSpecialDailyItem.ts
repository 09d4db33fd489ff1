/*
 * A cell with two uses: set `shopItem` for a good that costs money, or `freeGiftQuestId` for the
 * daily present, but not both. Which setter ran decides the rest, for the limits and the button
 * look at `row` and `quest` to choose their way. A good is ordered through the page, while the
 * present is claimed from the server directly.
 */
import { WarningEvent } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { isSoldOut } from '#core/shop/isSoldOut'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { moneyText } from '#features/shop/money'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { DealItem } from './DealItem'

/** A good of the day, or the present that a quest gives each day. */
export class ShopSpecialDailyItem extends DealItem {
  private row: ShopItemConfRow | null = null
  /**
   * 0 means that the cell is not the present.
   */
  private quest = 0

  set shopItem(row: ShopItemConfRow) {
    this.row = row
    this.showPack(row.Name, ShopDataMgr.getShopItemPack(row))
    const { Prob, Multi } = row.ItemBonusMulti ?? {}
    // Without a multiplier the text is empty, which hides the bonus mark.
    this.bonus = Multi ? StringUtils.Format(words_ch.shop_itembonus_multi, Prob, Multi) : ''
    this.updateBuyLimitData()
  }

  set freeGiftQuestId(id: number) {
    this.quest = id
    const row = QuestDataMgr.getQuestData(id)
    this.showPack(row?.Name ?? '', row?.Reward)
    this.bonus = ''
    // The red dot is added here and not in the prefab's other use, so cells for goods get none
    // from this class.
    const dot = this.btnBuy.node.add(WarningComponent, { offsetx: 80, offsety: 25 })
    dot.setData(WarningEvent.shopDailySign)
    this.updateQuestView()
  }

  /** Whether the present is due, the server decides. */
  updateQuestView(): void {
    // A record of the rewarded quest means that the present has been taken. Without one the text
    // gets 0 of 1 and the button can be pressed.
    const rewarded = UserDataMgr.questData.getRewardedQuestById(this.quest)
    this.limit = StringUtils.Format(words_ch.free_gift, rewarded?.rewarded_count ?? 0, 1)
    this.offer(rewarded ? words_ch.ShopSeckillItem : words_ch.btl_get, !rewarded)
  }

  override updateBuyLimitData(): void {
    const { row } = this
    // Without a row this is the present, whose state comes from the quest.
    if (!row) {
      this.updateQuestView()
      return
    }
    const bought = UserDataMgr.instance.getBuyCount(row.Id)
    const isSold = isSoldOut(row)
    // Goods without a limit show no count. With 1 bought of a limit of 3, the text gets 1 and 3.
    this.limit = ShopDataMgr.isBuyLimit(row) ? StringUtils.Format(words_ch.free_gift, bought, row.BuyLimitCount) : ''
    this.offer(isSold ? words_ch.ShopSeckillItem : moneyText(row.Price), !isSold)
  }

  override buyShopItem(): void {
    // No money is involved, so no `requestBuy` is sent. The page refreshes the cell when a quest
    // event follows.
    if (this.quest) WebSocketMgr.instance.ReqQuestReward(this.quest)
    else if (this.row) this.node.emit('requestBuy', this.row, this.row.Price ?? 0, 1)
  }
}
