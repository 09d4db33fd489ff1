/*
 * Shows a tab for each day, the tasks of the chosen day and the chests that points open. The tabs
 * are created once; a click on one comes back through onClickDayCB, which marks the choice and
 * shows that day's list from the start. The general updateView refreshes tabs, chests and points
 * and lets the list follow the new order instead.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Layout, Node } from '#engine'
import { sevenDayChests } from '#features/activity/data/sevenDayChests'
import { anotherComes } from '#features/quest/pieces/anotherComes'
import type { ChestTrack } from '#features/quest/pieces/ChestTrack'
import { inClaimOrder } from '#features/quest/pieces/claimState'
import type { Points } from '#features/quest/pieces/Points'
import type { QuestChest } from '#features/quest/pieces/QuestChest'
import type { QuestList } from '#features/quest/pieces/QuestList'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { ActSevenDayItem } from './ActSevenDayItem'

/** Tasks for each of the first seven days; their points open chests on the way to a goddess. */
export class ActSevenTaskView extends TabPageView {
  actSevenDayItem!: Layout
  actTaskCtrl!: QuestList
  actSevenNewBieItem!: ChestTrack
  lastlyIcon!: QuestChest
  /** Says that another god comes, where the player has the goddess already. */
  another!: Node
  lbScore!: Points
  private days: readonly ActSevenDayItem[] = []
  private day = 0

  override init(owner: Node): void {
    super.init(owner)
    if (this.days.length === 0) this.createDays()
    this.updateView()
    // Day 0 means that none was chosen yet, so day 1 opens the first time; a later init keeps the
    // player's choice.
    if (!this.day) this.onClickDayCB(1)
  }

  /**
   * A tab that cannot be created is dropped, but the others keep their numbers: without the
   * second, the tabs stand for days 1, 3 and so on.
   */
  private createDays(): void {
    this.days = UserDataMgr.activityData.getSevenDailyDays().flatMap((_, i) => {
      const item = createPrefabNode('prefabs/win/activity/sevendayItem')?.need(ActSevenDayItem)
      if (!item) return []
      item.init(i + 1, day => this.onClickDayCB(day))
      this.actSevenDayItem.node.addChild(item.node)
      return item
    })
  }

  override updateView(): void {
    for (const item of this.days) item.updateView()
    const chests = sevenDayChests()
    this.actSevenNewBieItem.show(chests)
    // The last chest is also shown on its own; 0 is passed when there are none.
    this.lastlyIcon.show(chests.at(-1) ?? 0)
    this.another.active = !!anotherComes(chests.at(-1) ?? 0)
    this.lbScore.show(this.actSevenNewBieItem.points)
    this.showTasks(false)
  }

  /**
   * Choosing the open day again does nothing, so its list is not started over. The day is stored
   * before showTasks, which reads it.
   */
  onClickDayCB(day: number): void {
    if (day === this.day) return
    this.day = day
    for (const item of this.days) item.selected = item.curDay === day
    this.showTasks(true)
  }

  /**
   * A newly chosen day replaces the list, while a refresh of the same day only passes on the
   * order. A day without data gives an empty list.
   */
  private showTasks(isNew: boolean): void {
    const tasks = UserDataMgr.activityData.getSevenDailyQuestData(this.day) ?? []
    const order = inClaimOrder(tasks.map(({ QuestId }) => QuestId))
    if (isNew) this.actTaskCtrl.show(order, true)
    else this.actTaskCtrl.follow(order)
  }
}
