import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import type { ChestTrack } from '#features/quest/pieces/ChestTrack'
import { inClaimOrder } from '#features/quest/pieces/claimState'
import type { DayStrip } from '#features/quest/pieces/DayStrip'
import type { Points } from '#features/quest/pieces/Points'
import type { QuestChest } from '#features/quest/pieces/QuestChest'
import type { QuestList } from '#features/quest/pieces/QuestList'
import { TabPageView } from '#ui/windows/TabPageView'
import { roleDay } from '../roleDay'
import { sevenDayChests } from './sevenDayChests'

/** Tasks for each of the first seven days; their points open chests on the way to a goddess. */
export class ActSevenTaskView extends TabPageView {
  actSevenDayItem!: DayStrip
  actTaskCtrl!: QuestList
  actSevenNewBieItem!: ChestTrack
  lastly!: QuestChest
  lbScore!: Points

  override init(owner: Node): void {
    super.init(owner)
    this.updateView()
    if (!this.actSevenDayItem.day) this.actSevenDayItem.choose(1)
  }

  override updateView(): void {
    const { activityData } = UserDataMgr
    const today = roleDay()
    this.actSevenDayItem.show(
      this.actSevenDayItem.tabs.map((_, i) => ({
        isLocked: i + 1 > today,
        isDue: activityData.isSevenDayRedByDay(i + 1),
      })),
    )
    const chests = sevenDayChests()
    this.actSevenNewBieItem.show(chests)
    this.lastly.show(chests.at(-1) ?? 0)
    this.lbScore.show(this.actSevenNewBieItem.points)
    this.showTasks(false)
  }

  showTasks(isNew: boolean): void {
    const { day } = this.actSevenDayItem
    const tasks = UserDataMgr.activityData.getSevenDailyQuestData(day) ?? []
    this.actTaskCtrl.show(inClaimOrder(tasks.map(({ QuestId }) => QuestId)), isNew)
  }
}
