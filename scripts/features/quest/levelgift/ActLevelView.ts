import { ClientShopTagType } from '#common/GameEnum'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import type { Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { ActLevelItem } from './ActLevelItem'

/** What is on offer now, by the player's level that it asks for. */
function offers(): Map<number, number> {
  const rows = ShopDataMgr.getShopItemsByTag(ClientShopTagType.levels).filter(
    row => row.ShopType === gameconf.ShopType.STNormal && ShopDataMgr.canSell(row),
  )
  return new Map(rows.map(row => [row.MinLevelReq ?? 0, row.Id]))
}

/** A market street on which a stall opens every few levels. */
export class ActLevelView extends TabPageView {
  ctrl!: ListViewCtrl
  /** Behind the whole window. */
  ground!: Node
  /** Only where it saves taps. */
  getAllBtn!: CommonBtn
  private items: ActLevelItem[] = []
  /** What was claimed and bought when the list was last moved. */
  private taken = -1

  override init(owner: Node): void {
    super.init(owner)
    this.ground.active = true
    const isNew = this.items.length === 0
    if (isNew) this.build()
    this.taken = -1
    this.updateView()
    const first = this.items.findIndex(item => !item.isAllRewarded)
    if (isNew && !this.items.some(({ canReward }) => canReward))
      this.ctrl.scrollTo((1 / this.items.length + 0.045) * first, 0.05)
  }

  override hide(): void {
    super.hide()
    this.ground.active = false
  }

  private build(): void {
    const byLevel = offers()
    this.items = (QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTExpLevel) ?? []).flatMap(questId => {
      const item = createPrefabNode('prefabs/win/activity/actLevelItem')?.need(ActLevelItem)
      if (!item) return []
      item.init(questId)
      item.initShop(byLevel.get(item.levelReq) ?? 0)
      this.ctrl.addItem(item.node)
      return item
    })
    this.ctrl.resizeContent()
  }

  private get due(): ActLevelItem[] {
    return this.items.filter(({ canReward }) => canReward)
  }

  clickGetAll(): void {
    WebSocketMgr.instance.ReqQuestsReward(this.due.map(({ questId }) => questId))
  }

  /** After each thing that was taken the next gift comes into view. */
  override updateView(): void {
    for (const item of this.items) item.updateView()
    this.getAllBtn.node.active = this.due.length > 1
    const taken = this.items.reduce((sum, { isRewarded, isBought }) => sum + +isRewarded + +isBought, 0)
    if (taken === this.taken) return
    this.taken = taken
    const next = this.items.findIndex(({ canReward }) => canReward)
    if (next > 0) this.ctrl.scrollTo((next - 1) / this.items.length, 0.15)
  }
}
