import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { TabPageView } from '#ui/windows/TabPageView'
import { QuestDataMgr } from '../data/QuestDataMgr'
import { inClaimOrder } from '../pieces/claimState'
import type { Points } from '../pieces/Points'
import type { QuestList } from '../pieces/QuestList'
import type { RewardItemComp } from '../rewards/RewardItemComp'

const { DAILY_SCORE_QUESTIds, WEEKLY_SCORE_QUESTIds } = QuestDataMgr

/** The last chest of a track carries its score. */
function scoreOf(chests: readonly number[]): { score: number; total: number } {
  const chest = chests.at(-1)!
  const condition = QuestDataMgr.getQuestFirstCondition(chest)
  const score = UserDataMgr.questData.getQuestConditonProgress(chest, condition?.ConditionId)
  return { score, total: condition?.Count ?? 0 }
}

/** The tasks of the day, and the chests that their points open in the day and in the week. */
export class DailyContent extends TabPageView {
  dailyCtrl!: QuestList
  dailyScoreLabel!: Points
  weeklyScoreLabel!: Points
  dailyChests!: readonly RewardItemComp[]
  weeklyChests!: readonly RewardItemComp[]
  /** Stands where the day's score is on the way. */
  sun!: Node
  progressTransform!: Node
  progressWidth = 0
  getAllBtn!: CommonBtn

  override init(owner: Node): void {
    super.init(owner)
    this.dailyScoreLabel.follow = points => this.walk(points)
    this.refresh(true)
  }

  private walk(points: number): void {
    const node = this.progressTransform
    node.width = this.progressWidth * Math.min(1, points / scoreOf(DAILY_SCORE_QUESTIds).total)
    node.active = points > 0
    this.sun.x = node.x + node.width
  }

  override updateView(): void {
    this.refresh(false)
  }

  private refresh(isNew: boolean): void {
    const { questData } = UserDataMgr
    this.updateScoreView()
    const all = [...questData.quests, ...questData.questRewarded].map(({ quest_id }) => quest_id)
    const tasks = all.filter(id => {
      const row = QuestDataMgr.getQuestData(id)
      return row && QuestDataMgr.isCommonDailyQuest(row)
    })
    this.dailyCtrl.show(inClaimOrder(tasks), isNew)
    this.getAllBtn.interactable = questData.dailyCompleteIds.length > 0
  }

  updateScoreView(): void {
    this.dailyScoreLabel.show(scoreOf(DAILY_SCORE_QUESTIds).score)
    this.weeklyScoreLabel.show(scoreOf(WEEKLY_SCORE_QUESTIds).score)
    this.dailyChests.forEach((chest, i) => (chest.questId = DAILY_SCORE_QUESTIds[i]!))
    this.weeklyChests.forEach((chest, i) => (chest.questId = WEEKLY_SCORE_QUESTIds[i]!))
  }

  getAllRewards(): void {
    const { dailyCompleteIds } = UserDataMgr.questData
    if (dailyCompleteIds.length > 0) WebSocketMgr.instance.ReqQuestsReward(dailyCompleteIds)
  }
}
