/*
 * Shows the tasks of the pass under two tabs, one for the day and one for the week. Both init and
 * a change of tab refresh with true, which begins a new order of the tasks; updateView refreshes
 * with false, so the order that stands is followed while the data changes. Which quests appear
 * depends on the chosen type and on the running season and week in UserDataMgr.bpData. The weekly
 * tab adds the experience of the week and a strip of week buttons.
 */
import { WarningEvent } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { inClaimOrder } from '#features/quest/pieces/claimState'
import type { QuestList } from '#features/quest/pieces/QuestList'
import { TaskOrder } from '#features/quest/pieces/TaskOrder'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { getWarningType } from '#ui/describe/values'
import { TabPageView } from '#ui/windows/TabPageView'
import type { BattlepassWeekBtn } from './BattlepassWeekBtn'

const { QTBattlePass, QTBattlePassWeek } = gameconf.QuestType

/** Tasks whose experience lifts the pass, for the day and for the week. */
export class BattlepassTaskView extends TabPageView {
  tabGroup!: TabGroup
  dailyCtrl!: QuestList
  weekLabel!: Label
  resetLabel!: Label
  /** Some weeks of the season, the running one in their middle. */
  weeks!: Node
  weekChildren!: readonly BattlepassWeekBtn[]
  private type = QTBattlePass
  /** The line on when tasks begin anew shows only once the player has chosen a tab. */
  private hasChosen = false
  private readonly order = new TaskOrder()

  override init(owner: Node): void {
    super.init(owner)
    // Listener and tabs are set up only while no tab has a value. A later init just goes back to
    // the first tab, so the handler is not registered twice.
    if (!this.tabGroup.selectedValue) {
      this.tabGroup.node.on('onTabChanged', this.onTabSubChanged, this)
      const tabs = [
        { label: words_ch.battlepass_subtab_1, value: QTBattlePass, needWarning: true },
        { label: words_ch.battlepass_subtab_2, value: QTBattlePassWeek, needWarning: true },
      ]
      this.tabGroup.init(tabs, 0, false)
    } else this.tabGroup.selectTabByIndex(0)
    // Choosing the first tab above may already have run onTabSubChanged and set this flag, so it
    // is cleared afterwards. Otherwise the reset line could show before the player has tapped
    // anything.
    this.hasChosen = false
    this.refresh(true)
  }

  private onTabSubChanged(type: gameconf.QuestType): void {
    this.type = type
    this.hasChosen = true
    this.refresh(true)
  }

  override updateView(): void {
    this.refresh(false)
  }

  private refresh(isNew: boolean): void {
    const { questData } = UserDataMgr
    // Both lists are joined so that a task whose reward has been taken can still be shown.
    const all = [...questData.quests, ...questData.questRewarded].map(({ quest_id }) => quest_id)
    const tasks = inClaimOrder(all.filter(id => this.isListed(id)))
    this.dailyCtrl.show(isNew ? this.order.begin(tasks) : this.order.follow(tasks), isNew)
    this.onWeekly()
    const isDue = (kind: WarningEvent) => getWarningType(questData.getCompleteQuestCount(kind) > 0, false)
    this.tabGroup.setWarningActive(QTBattlePass, isDue(WarningEvent.pbPassSeason))
    this.tabGroup.setWarningActive(QTBattlePassWeek, isDue(WarningEvent.pbPassWeek))
  }

  /** Tasks may belong to some seasons, and to some of their weeks. */
  private isListed(questId: number): boolean {
    const row = QuestDataMgr.getQuestData(questId)
    const { currentSeason, currentWeek } = UserDataMgr.bpData
    // A row without a list of seasons or weeks fits all of them, because the fallback is true. An
    // id without a row has no type to match and is left out.
    return (
      row?.QuestType === this.type &&
      (row.BattlePassSeason?.includes(currentSeason) ?? true) &&
      (row.BattlePassWeek?.includes(currentWeek) ?? true)
    )
  }

  private onWeekly(): void {
    const { currentSeasonData, currentWeekExp } = UserDataMgr.bpData
    const isWeek = this.type === QTBattlePassWeek
    const most = currentSeasonData?.WeekMaxExp ?? 0
    this.weekLabel.text = isWeek ? StringUtils.Format(words_ch.bg_week_getexp_prompt, currentWeekExp, most) : ''
    const reset = isWeek ? words_ch.bp_weektask_rest_prompt : words_ch.bp_daytask_rest_prompt
    this.resetLabel.text = this.hasChosen ? reset : ''
    this.weeks.active = isWeek
    this.showWeeks()
  }

  private showWeeks(): void {
    const { currentWeek, lastWeek } = UserDataMgr.bpData
    const { length } = this.weekChildren
    // The running week stands in the middle unless the season's start or end is near. With 5
    // buttons and 12 weeks, week 6 gives first = 4 and the weeks 4 to 8, week 11 gives min(9, 8) =
    // 8, and week 1 gives -1, which is raised to 1.
    const first = Math.max(1, Math.min(currentWeek - Math.floor(length / 2), lastWeek - length + 1))
    this.weekChildren.forEach((button, i) => {
      // Must come first, since the two lines below read the week that it stores.
      button.setData(first + i)
      button.isActive = button.week <= currentWeek
      button.selected = button.week === currentWeek
    })
  }
}
