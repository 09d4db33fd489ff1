/*
 * Runs the page with the tasks of the day and two tracks of score chests. `init` binds the chests
 * to their quests once, then every refresh reads the quest data anew and redraws chests, task
 * list, scores and the button that claims everything. Messages from the server end in `follow`,
 * which touches only the chests concerned and shows the list again only if a task is among them.
 * The day's score label drives the bar and the sun through its `follow` callback.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { inClaimOrder } from '#features/quest/pieces/claimState'
import type { Points } from '#features/quest/pieces/Points'
import type { QuestList } from '#features/quest/pieces/QuestList'
import { TaskOrder } from '#features/quest/pieces/TaskOrder'
import { RewardItemComp } from '#features/quest/rewards/RewardItemComp'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { TabPageView } from '#ui/windows/TabPageView'

const { DAILY_SCORE_QUESTIds, WEEKLY_SCORE_QUESTIds } = QuestDataMgr

/** The last chest of a track carries its score. */
function scoreOf(chests: readonly number[]): { score: number; total: number } {
  // Needs a list with at least one chest. The last one gives both the progress and the full length
  // of the track.
  const chest = chests.at(-1)!
  const total = QuestDataMgr.getQuestFirstCondition(chest)?.Count ?? 0
  return { score: UserDataMgr.questData.getQuestProgress(chest), total }
}

const isTask = (questId: number) => {
  const row = QuestDataMgr.getQuestData(questId)
  return !!row && QuestDataMgr.isCommonDailyQuest(row)
}

/**
 * A quest can be both open and rewarded, so an id may occur twice here; `inClaimOrder` keeps it
 * once.
 */
function tasks(): number[] {
  const { quests, questRewarded } = UserDataMgr.questData
  return inClaimOrder([...quests, ...questRewarded].map(({ quest_id }) => quest_id).filter(isTask))
}

/** The tasks of the day, and the chests that their points open in the day and in the week. */
export class DailyContent extends TabPageView {
  dailyCtrl!: QuestList
  dailyScoreLabel!: Points
  weeklyScoreLabel!: Points
  /** Each holds its chests. */
  dailyContainer!: Node
  weeklyContainer!: Node
  /** Stands where the day's score is on the way. */
  sun!: Node
  progressBg!: Node
  progressTransform!: Node
  /** Of the whole way. */
  progressWidth = 0
  getAllBtn!: CommonBtn
  /**
   * By quest id, for the day and the week together. While it is empty, `init` has not yet bound
   * the chests.
   */
  private readonly chests = new Map<number, RewardItemComp>()
  private readonly order = new TaskOrder()

  override init(owner: Node): void {
    super.init(owner)
    if (this.chests.size === 0) {
      // Read before the first `updateView`, because `walk` scales the bar from this width.
      this.progressWidth = this.progressBg.width
      this.dailyScoreLabel.follow = points => this.walk(points)
      this.fill(this.dailyContainer, DAILY_SCORE_QUESTIds)
      this.fill(this.weeklyContainer, WEEKLY_SCORE_QUESTIds)
    }
    this.updateView(true)
  }

  private fill(container: Node, questIds: readonly number[]): void {
    questIds.forEach((id, i) => {
      // Chests and quests are paired by position, so the container needs a child with a
      // RewardItemComp for each id, in the same order.
      const chest = container.children[i]!.need(RewardItemComp)
      chest.questId = id
      this.chests.set(id, chest)
    })
  }

  private walk(points: number): void {
    const { progressTransform: way, sun } = this
    // Stops at the full width: with a total of 100, 60 points give 0.6 of the way, and 130 give
    // all of it.
    way.width = this.progressWidth * Math.min(1, points / scoreOf(DAILY_SCORE_QUESTIds).total)
    way.active = points > 0
    // Uses the width just set, so the sun stands at the end of the filled part, or at its start
    // with 0 points.
    sun.x = way.x + way.width
  }

  override updateView(isNew = false): void {
    for (const chest of this.chests.values()) chest.udpateView()
    // `begin` is used for a whole refresh, while single changes go through `follow` of the same
    // TaskOrder.
    this.dailyCtrl.show(this.order.begin(tasks()), isNew)
    this.updateScoreView()
  }

  private updateScoreView(): void {
    this.dailyScoreLabel.show(scoreOf(DAILY_SCORE_QUESTIds).score)
    this.weeklyScoreLabel.show(scoreOf(WEEKLY_SCORE_QUESTIds).score)
    this.getAllBtn.interactable = UserDataMgr.questData.dailyCompleteIds.length > 0
  }

  // What the server tells while the page is shown

  onNotifyQuestData(questId: number): void {
    this.follow([questId])
  }

  onUpdateRewarded(questId: number): void {
    this.follow([questId])
  }

  /** They are over, or their rewards were taken. */
  onNotifyQuest(questIds: readonly number[]): void {
    this.follow(questIds)
  }

  private follow(questIds: readonly number[]): void {
    // Ids without a chest on this page are passed over.
    for (const id of questIds) this.chests.get(id)?.udpateView()
    if (questIds.some(isTask)) this.dailyCtrl.show(this.order.follow(tasks()))
    this.updateScoreView()
  }

  getAllRewards(): void {
    const { dailyCompleteIds } = UserDataMgr.questData
    // Asks for all complete quests in a single request, and sends nothing when there are none.
    if (dailyCompleteIds.length > 0) WebSocketMgr.instance.ReqQuestsReward(dailyCompleteIds)
  }
}
