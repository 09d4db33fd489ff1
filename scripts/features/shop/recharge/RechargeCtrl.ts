/*
 * Lists the goods of the recharge tab and starts a payment when one is clicked. The first init
 * plays the sound and listens for user data; each init builds the list anew, while updateItems
 * only refreshes the rows already there. A click passes through refusal, and a reason ends it in a
 * dialog before GameCore.startRecharge is reached.
 */
import { ClientShopTagType } from '#common/GameEnum'
import type { ShopItemConfRow } from '#common/tables/rows'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Node } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { fadeIn } from '#ui/motion/tweens'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import { RechargeItemComp } from './RechargeItemComp'

/** A row for some channel is offered there only. */
const isOffered = ({ ChannelLimit }: ShopItemConfRow) =>
  !ChannelLimit?.length || (ChannelLimit.length === 1 && ChannelLimit[0] === GameCore.platform)

/** Why the law forbids a minor this payment. */
function refusal(price: number): string | null {
  // Without baseInfo the age is 0, so an unknown player is treated as a minor.
  const { age = 0, pay_record } = GameCore.myUserData.baseInfo ?? {}
  if (age >= UserConfMgr.ADULT_AGE) return null
  const band = UserConfMgr.getAddcitonData(age)
  if (!band) return words_ch.recharge_unAdult
  const month = price + (pay_record?.monthly_consumption ?? 0)
  // Reaching a limit is allowed, passing it is not. With 50 a payment and 200 a month, 30 after
  // 180 is refused, as 210 exceeds 200.
  return price > band.PayLimit || month > band.PayLimitInMonth ? band.payPrompt : null
}

/** The list of diamonds that can be bought. */
export class RechargeCtrl extends TabPageView {
  ctrl!: ListViewCtrl
  private isOpen = false

  override init(owner: Node): void {
    super.init(owner)
    // A further init of the same view must not add a second listener.
    if (!this.isOpen) {
      this.isOpen = true
      AudioMgr.inst.playUIEffect('ui_shop')
      GameCore.listenUserInfo(0, this.updateItems, this)
    }
    this.updateView()
  }

  override updateView(): void {
    this.ctrl.removeAllItems()
    const rows = ShopDataMgr.getShopItemsByTag(ClientShopTagType.recharge).filter(isOffered)
    // Several rows may share the highest price, and all of them are stressed.
    const dearest = Math.max(...rows.map(({ Price = 0 }) => Price))
    rows.forEach((row, i) => {
      const node = createPrefabNode('prefabs/win/recharge/rechargeItem')
      if (!node) return
      node.name = `recharge_${row.Id}`
      const item = node.need(RechargeItemComp)
      item.data = row
      if (row.Price === dearest) item.stress()
      node.on('click', () => this.onTouchItem(row))
      this.ctrl.addItem(node)
      // The rows appear one after another: the tenth begins 0.27 after the first.
      fadeIn(node, i * 0.03, 0.2, 0.94)
    })
    this.ctrl.resizeContent()
  }

  updateItems(): void {
    for (const node of this.ctrl.items) node.need(RechargeItemComp).updateView()
  }

  /** The price of the list counts, whatever is charged today. */
  private onTouchItem(row: ShopItemConfRow): void {
    const why = refusal(row.Price ?? 0)
    if (why) {
      WinMgr.showConfirm(why)
      return
    }
    GameCore.startRecharge(row)
  }
}
