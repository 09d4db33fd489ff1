import { ClientShopTagType } from '#common/enums'
import type { ShopItemConfRow } from '#common/tables'
import type { Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { TabPageView } from '#ui/windows/TabPageView'
import type { ActLevelItem } from './ActLevelItem'

/** What is on offer now, by the player's level that it asks for. */
function offers(): Map<number, ShopItemConfRow> {
  const rows = ShopDataMgr.getShopItemsByTag(ClientShopTagType.levels).filter(
    row => row.ShopType === gameconf.ShopType.STNormal && ShopDataMgr.canSell(row),
  )
  return new Map(rows.map(row => [row.MinLevelReq ?? 0, row]))
}

/** A market street on which a stall opens every few levels. */
export class ActLevelView extends TabPageView {
  ctrl!: ListViewCtrl
  /** Behind the whole window. */
  ground!: Node
  makeItem!: () => ActLevelItem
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
    if (isNew && !this.hasReward) this.ctrl.scrollTo((1 / this.items.length + 0.045) * first, 0.05)
  }

  override hide(): void {
    super.hide()
    this.ground.active = false
  }

  private build(): void {
    const byLevel = offers()
    this.items = (QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTExpLevel) ?? []).map(questId => {
      const item = this.makeItem()
      const level = QuestDataMgr.getQuestFirstCondition(questId)?.Count ?? 0
      this.ctrl.addItem(item.node)
      return item.init(questId, byLevel.get(level) ?? null)
    })
    this.ctrl.resizeContent()
  }

  private get hasReward(): boolean {
    return this.items.some(({ state }) => state === 'claimable')
  }

  /** After each thing that was taken the next gift comes into view. */
  override updateView(): void {
    for (const item of this.items) item.updateView()
    const taken = this.items.reduce((sum, { state, isBought }) => sum + +(state === 'claimed') + +isBought, 0)
    if (taken === this.taken) return
    this.taken = taken
    const next = this.items.findIndex(({ state }) => state === 'claimable')
    if (next > 0) this.ctrl.scrollTo((next - 1) / this.items.length, 0.15)
  }
}
